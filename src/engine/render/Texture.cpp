#include "engine/render/Texture.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/render/Pixels.h"
#include "engine/resources/Resources.h"

#include <algorithm>
#include <bit>

namespace {
struct TextureStore {
	uint32_t lastSerial = 0;
	Ref<Texture> black, white;
};

const Ref<Texture>& SinglePixel(Ref<Texture>& texture, const char* name, Color32 color) {
	if (!Alive(texture)) {
		texture = New<Texture>(1, 1);
		texture->name = name;
		texture->SetPixels(std::span<const Color32>(&color, 1));
		texture->Apply();
	}
	return texture;
}
} // namespace

const Ref<Texture>& Texture::Black() { return SinglePixel(PerApp<TextureStore>().black, "black", {0, 0, 0, 255}); }
const Ref<Texture>& Texture::White() {
	return SinglePixel(PerApp<TextureStore>().white, "white", {255, 255, 255, 255});
}

Texture::Texture(int width, int height, Format format, bool mipmaps)
	: width_(std::max(width, 1)), height_(std::max(height, 1)), format_(format), mipmaps_(mipmaps),
	  serial_(++PerApp<TextureStore>().lastSerial) {}

void Texture::OnEnd() { gpu_.Release(); }

int Texture::MipCount() const { return mipmaps_ ? std::bit_width(uint32_t(std::max(width_, height_))) : 1; }

void Texture::SetWrapMode(Wrap wrap) {
	RequireAlive();
	wrap_ = wrap;
	settingsChanged_ = true;
}

void Texture::SetFilterMode(Filter filter) {
	RequireAlive();
	filter_ = filter;
	settingsChanged_ = true;
}

std::span<uint8_t> Texture::Bytes() {
	RequireAlive();
	bytes_.resize(size_t(width_) * height_ * PixelBytes());
	return bytes_;
}

void Texture::Store(int x, int y, Color32 c) {
	if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
	const size_t i = size_t(y) * width_ + x;
	if (format_ == Format::Alpha8) {
		bytes_[i] = c.a;
		return;
	}
	uint8_t* to = &bytes_[i * 4];
	to[0] = c.r;
	to[1] = c.g;
	to[2] = c.b;
	to[3] = format_ == Format::RGB24 ? 255 : c.a;
}

void Texture::SetPixels(std::span<const Color32> pixels) {
	Bytes();
	const int count = std::min<int64_t>(pixels.size(), int64_t(width_) * height_);
	for (int i = 0; i < count; i++) Store(i % width_, i / width_, pixels[i]);
}

void Texture::SetPixels(std::span<const Color> pixels) { SetPixels(0, 0, width_, height_, pixels); }

void Texture::SetPixels(int x, int y, int width, int height, std::span<const Color> pixels) {
	Bytes();
	const int count = std::min<int64_t>(pixels.size(), int64_t(width) * height);
	for (int i = 0; i < count; i++) Store(x + i % width, y + i / width, ToColor32(pixels[i]));
}

void Texture::SetPixel(int x, int y, Color color) {
	Bytes();
	Store(x, y, ToColor32(color));
}

Color32 Texture::Stored(int x, int y) const {
	const size_t i = size_t(y) * width_ + x;
	if (i * PixelBytes() >= bytes_.size()) return {};
	if (format_ == Format::Alpha8) return {255, 255, 255, bytes_[i]};
	const uint8_t* from = &bytes_[i * 4];
	return {from[0], from[1], from[2], from[3]};
}

std::vector<Color32> Texture::Pixels() const {
	std::vector<Color32> all;
	all.reserve(size_t(width_) * height_);
	for (int y = 0; y < height_; y++)
		for (int x = 0; x < width_; x++) all.push_back(Stored(x, y));
	return all;
}

Color Texture::Pixel(int x, int y) const {
	const auto inside = [this](int v, int size) {
		return wrap_ == Wrap::Clamp ? std::clamp(v, 0, size - 1) : (v % size + size) % size;
	};
	return ToColor(Stored(inside(x, width_), inside(y, height_)));
}

void Texture::Apply(bool unreadable) {
	ApplyRows(0, height_);
	dropAfterUpload_ = unreadable;
}

void Texture::ApplyRows(int firstRow, int count) {
	RequireAlive();
	version_++;
	const int from = std::clamp(firstRow, 0, height_);
	const int to = std::clamp(firstRow + count, from, height_);
	const bool isClean = changedFrom_ == changedTo_;
	changedFrom_ = isClean ? from : std::min(changedFrom_, from);
	changedTo_ = isClean ? to : std::max(changedTo_, to);
}

static const AssetKind images(typeid(Texture), "png", [](const std::string& file, std::string_view path) {
	const Pixels pixels = DecodePng(Resources::ReadFile(file).value_or(""));
	if (pixels.colors.empty()) {
		Log::Error("expected a PNG image", file);
		return Ref<Object>();
	}
	const Ref<Texture> texture = New<Texture>(pixels.width, pixels.height, Texture::Format::RGBA32, true);
	texture->name = path.substr(path.rfind('/') + 1);
	texture->SetPixels(std::span(pixels.colors));
	texture->Apply();
	return Ref<Object>(texture);
});
