#include "engine/render/GpuPrograms.h"

#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/GpuUploads.h"
#include "engine/render/Material.h"
#include "engine/render/ShaderPrograms.h"

#include <GLES3/gl3.h>

static uint32_t Compile(unsigned kind, const std::string& text, std::string_view name) {
	const uint32_t shader = glCreateShader(kind);
	const char* lines = text.c_str();
	glShaderSource(shader, 1, &lines, nullptr);
	glCompileShader(shader);
	int ok = 0;
	glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
	if (!ok) {
		char message[2048] = "";
		glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
		Log::Error(std::string("a shader doesn't compile: ") + message, name);
	}
	return shader;
}

GpuPrograms::GpuPrograms() : programs_(ShaderPrograms().size() * 2) {}

GpuPrograms::~GpuPrograms() {
	for (const Program& program : programs_) glDeleteProgram(program.name);
}

GpuPrograms::Program& GpuPrograms::Get(int index, bool secondTexture) {
	Program& program = programs_.at(index * 2 + secondTexture);
	if (program.tried) return program;
	program.tried = true;
	const ShaderProgram& source = ShaderPrograms()[index];
	const std::string name = std::string(source.name) + " " + std::string(source.variant);
	program.name = glCreateProgram();
	const uint32_t vertex = Compile(GL_VERTEX_SHADER, ShaderText(source, true, secondTexture), name);
	const uint32_t fragment = Compile(GL_FRAGMENT_SHADER, ShaderText(source, false, secondTexture), name);
	glAttachShader(program.name, vertex);
	glAttachShader(program.name, fragment);
	glLinkProgram(program.name);
	glDeleteShader(vertex);
	glDeleteShader(fragment);
	int ok = 0;
	glGetProgramiv(program.name, GL_LINK_STATUS, &ok);
	if (!ok) {
		char message[2048] = "";
		glGetProgramInfoLog(program.name, sizeof(message), nullptr, message);
		Log::Error(std::string("a shader doesn't link: ") + message, name);
	}

	const auto at = [&](const char* uniform) { return glGetUniformLocation(program.name, uniform); };
	program.view = at("view");
	program.backwards = at("backwards");
	program.viewRight = at("viewRight");
	program.viewUp = at("viewUp");
	program.values = at("values");
	glUseProgram(program.name);
	const char* samplers[] = {"light0", "light1", "gradient", "ambient"};
	for (int unit = 0; unit < Property::TEXTURES; unit++) {
		program.reads[unit] = at(samplers[unit]) >= 0;
		glUniform1i(at(samplers[unit]), unit);
	}
	return program;
}

void GpuPrograms::CompileAll() {
	for (size_t i = 0; i < ShaderPrograms().size(); i++)
		for (int lights = 1; lights <= ShaderPrograms()[i].lights; lights++) Get(int(i), lights == 2);
}

void GpuPrograms::Begin(const Camera& camera) {
	camera_++;
	view_ = camera.View();
	const SceneObject& owner = camera.Owner();
	const Vec3 back = -owner.Forward();
	backwards_ = {back.x, back.y, back.z, camera.orthographic ? 1.0f : 0.0f};
	right_ = owner.Right();
	up_ = owner.Up();
}

void GpuPrograms::Use(const Material& material, const Texture* picture, GpuUploads& uploads) {
	const auto& textures = material.Textures();
	const bool second =
		ShaderPrograms()[material.program].lights == 2 && Alive(textures[1]) && textures[1] != Texture::Black();
	Program& program = Get(material.program, second);
	glUseProgram(program.name);
	if (program.camera != camera_) {
		program.camera = camera_;
		glUniformMatrix4fv(program.view, 1, false, &view_.m[0][0]);
		glUniform4fv(program.backwards, 1, &backwards_.x);
		glUniform3fv(program.viewRight, 1, &right_.x);
		glUniform3fv(program.viewUp, 1, &up_.x);
	}
	glUniform4fv(program.values, Property::SHADER_VALUES, &material.Values()[0].x);

	const bool white = ShaderPrograms()[material.program].whiteWhenUnbound;
	for (int unit = 0; unit < Property::TEXTURES; unit++) {
		if (!program.reads[unit]) continue;
		const Texture* texture = unit == 0 && picture    ? picture
								 : Alive(textures[unit]) ? textures[unit].Get()
														 : nullptr;
		uploads.Use(texture ? *texture : white && unit == 0 ? *Texture::White() : *Texture::Black(), unit);
	}
}
