#include "engine/render/MaterialFile.h"

#include "engine/base/Log.h"
#include "engine/objects/Field.h"
#include "engine/render/CubeMap.h"
#include "engine/render/ShaderPrograms.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextFormat.h"

#include <algorithm>

namespace {
template<class T> struct Word {
	std::string_view text;
	T value;
};
constexpr Word<Blend> BLENDS[] = {{"none", Blend::None},
								  {"soft", Blend::Soft},
								  {"darken", Blend::Darken},
								  {"alpha", Blend::Alpha},
								  {"multiply", Blend::Multiply}};
constexpr Word<Depth> DEPTHS[] = {
	{"none", Depth::None}, {"test", Depth::Test}, {"write", Depth::Write}, {"behind", Depth::Behind}};
constexpr Word<bool> CULLS[] = {{"none", false}, {"back", true}};

template<class T, size_t N> bool ReadWord(const Word<T> (&words)[N], std::string_view text, T& value) {
	const auto found = std::ranges::find(words, text, &Word<T>::text);
	if (found == std::end(words)) return false;
	value = found->value;
	return true;
}

Ref<Texture> TextureNamed(std::string_view name) {
	if (name == "black") return Texture::Black();
	if (name == "white") return Texture::White();
	if (const Ref<Texture> image = Load<Texture>(name); image != nullptr) return image;
	return Load<CubeMap>(name);
}

class MaterialReader {
public:
	explicit MaterialReader(std::string_view file) : file_(file) {}

	Ref<Material> Read(const TextLine& line) {
		made_->name = line.name;
		for (const TextMark& mark : line.marks)
			if (!ReadMark(mark)) Expected(mark.number);
		made_->program = shader_.empty() ? FindShaderProgram(program_, variant_) : LoadShaderProgram(shader_, variant_);
		if (made_->program < 0) {
			expected_ = "a shader program and one of its variants";
			Expected(line.number);
			made_->program = 0;
		}
		return made_;
	}

private:
	bool ReadMark(const TextMark& mark) {
		Material& m = *made_;
		const std::string_view field = mark.field, value = mark.value;
		if (field == "program" || field == "shader" || field == "variant") {
			(field == "program" ? program_ : field == "shader" ? shader_ : variant_) = value;
			return true;
		}
		expected_ = "none, soft, darken, alpha or multiply";
		if (field == "blend") return ReadWord(BLENDS, value, m.blend);
		expected_ = "none, test, write or behind";
		if (field == "depth") return ReadWord(DEPTHS, value, m.depth);
		expected_ = "none or back";
		if (field == "cull") return ReadWord(CULLS, value, m.cullBack);
		expected_ = "yes or no";
		if (field == "hidden") return ReadBool(value, m.hidden);
		const Property property(field);
		if (property.IsTexture()) {
			const Ref<Texture> texture = TextureNamed(value);
			m.Set(property, texture);
			expected_ = "black, white or the path of an image";
			return texture != nullptr || Resources::IsDamaged(typeid(Texture), value) ||
				   Resources::IsDamaged(typeid(CubeMap), value);
		}
		Vec4 numbers;
		expected_ = "one to four numbers";
		if (!ReadNumbers(value, &numbers.x, 1, 4)) return false;
		if (field == "queue") {
			m.queue = ToInt(numbers.x);
			return true;
		}
		expected_ = "colors of 0..1";
		if (field.ends_with("Color") && std::max({numbers.x, numbers.y, numbers.z, numbers.w}) > 1) return false;
		m.Set(property, numbers);
		expected_ = "the name of a shader property";
		return property.IsKnown();
	}
	void Expected(int line) const {
		Log::Error(std::string(file_) + ':' + std::to_string(line) + ": expected " + std::string(expected_));
	}

	const Ref<Material> made_ = New<Material>();
	std::string_view file_, program_ = "plain", variant_, expected_;
	std::string_view shader_; // the path of a shader asset, in place of a built-in program
};
} // namespace

Ref<Material> ReadMaterial(std::string_view file, std::string_view text) {
	for (const TextLine& line : ParseText(file, text))
		if (line.kind == "material") return MaterialReader(file).Read(line);
	Log::Error(std::string(file) + ":1: expected a material");
	return nullptr;
}

static const AssetKind materials(typeid(Material), "material", [](const std::string& file, std::string_view) {
	return Ref<Object>(ReadMaterial(file, Resources::ReadFile(file).value_or("")));
});
