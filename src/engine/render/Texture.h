#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Object.h"
#include "engine/render/GpuNames.h"

#include <span>
#include <string>
#include <vector>

// A picture that shaders read. Row 0 is the bottom one. Colours are display values, never converted.
class Texture : public Object, public Counted<Texture> {
public:
	enum class Format { RGBA32, ARGB32, RGB24, Alpha8 }; // Alpha8 keeps one byte a pixel: white with that alpha
	enum class Wrap { Clamp, Repeat };
	// Profile is for the small textures that light is drawn through, columns of brightness by rows of place: where many
	// rows fall into one pixel they are averaged, but columns never mix with the dark one at the left.
	enum class Filter { Point, Bilinear, Profile };

	Texture(int width, int height, Format format = Format::RGBA32, bool mipmaps = false);
	static const Ref<Texture>& Black(); // 1 x 1, shared
	static const Ref<Texture>& White();

	std::string name;

	int Width() const { return width_; }
	int Height() const { return height_; }
	Format PixelFormat() const { return format_; }
	int MipCount() const; // the picture itself counts
	Wrap WrapMode() const { return wrap_; }
	Filter FilterMode() const { return filter_; }
	void SetWrapMode(Wrap wrap);
	void SetFilterMode(Filter filter);

	// Rows from the bottom up, each from the left. The change is seen after Apply.
	void SetPixels(std::span<const Color32> pixels);
	void SetPixels(std::span<const Color> pixels);
	void SetPixels(int x, int y, int width, int height, std::span<const Color> pixels);
	void SetPixel(int x, int y, Color color);
	std::vector<Color32> Pixels() const;
	Color Pixel(int x, int y) const; // outside: by the wrap mode
	std::span<uint8_t> Bytes();      // four a pixel, one in Alpha8: to be written into directly
	void Apply(bool unreadable = false);
	// The same for a part that has changed; the rest stays on the graphics card as it is.
	void ApplyRows(int firstRow, int count);

	std::string Describe() const override { return "texture \"" + name + "\""; }
	uint32_t SerialNumber() const { return serial_; } // in order of creation

protected:
	void OnEnd() override;

private:
	friend class GpuUploads;

	int PixelBytes() const { return format_ == Format::Alpha8 ? 1 : 4; }
	void Store(int x, int y, Color32 color);
	Color32 Stored(int x, int y) const;

	int width_, height_;
	Format format_;
	bool mipmaps_;
	Wrap wrap_ = Wrap::Clamp;
	Filter filter_ = Filter::Bilinear;
	std::vector<uint8_t> bytes_;
	int changedFrom_ = 0, changedTo_ = 0; // rows that the graphics card doesn't know yet
	uint32_t version_ = 0;                // counts the changes
	bool settingsChanged_ = true, dropAfterUpload_ = false;
	uint32_t serial_;
	GpuNames gpu_;
};
