/*
 * Compiles shader programs on demand and sets their uniforms and textures for each material. Begin
 * stores the camera's values once per pass; Use hands them to a program when it is first used in
 * that pass, then sets what depends on the material. A program that fails is logged and not tried
 * again. Compiling and using need a current GL context.
 */
#include "engine/render/GpuPrograms.h"

#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/CubeMap.h"
#include "engine/render/GpuUploads.h"
#include "engine/render/LightProfile.h"
#include "engine/render/Material.h"
#include "engine/render/ShaderPrograms.h"
#include "engine/render/UnlitCulling.h"

#include <GLES3/gl3.h>

#include <algorithm>

// Free for the cube, because the second texture of a light is mixed into unit 0.
static constexpr int CUBE_UNIT = 1;

static uint32_t Compile(unsigned kind, const std::string& text, std::string_view name) {
	const uint32_t shader = glCreateShader(kind);
	const char* lines = text.c_str();
	glShaderSource(shader, 1, &lines, nullptr);
	glCompileShader(shader);
	int ok = 0;
	glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
	// The broken shader is returned all the same; the link then fails as well and logs its own
	// error.
	if (!ok) {
		char message[2048] = "";
		glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
		Log::Error(std::string("a shader doesn't compile: ") + message, name);
	}
	return shader;
}

GpuPrograms::GpuPrograms() : programs_(ShaderPrograms().size()) {}

GpuPrograms::~GpuPrograms() {
	for (const Program& program : programs_) glDeleteProgram(program.name);
}

GpuPrograms::Program& GpuPrograms::Get(int index) {
	// Growing may move the programs, so a reference from an earlier Get must not be kept across
	// another one.
	if (index >= int(programs_.size())) programs_.resize(ShaderPrograms().size()); // a shader asset was loaded
	Program& program = programs_.at(index);
	if (program.tried) return program;
	// Set before compiling, so that a failure isn't repeated on each draw.
	program.tried = true;
	const ShaderProgram& source = ShaderPrograms()[index];
	const std::string name = std::string(source.name) + " " + std::string(source.variant);
	program.name = glCreateProgram();
	const uint32_t vertex = Compile(GL_VERTEX_SHADER, ShaderText(source, true), name);
	const uint32_t fragment = Compile(GL_FRAGMENT_SHADER, ShaderText(source, false), name);
	glAttachShader(program.name, vertex);
	glAttachShader(program.name, fragment);
	glLinkProgram(program.name);
	// Only marks them: GL keeps attached shaders until the program itself is deleted.
	glDeleteShader(vertex);
	glDeleteShader(fragment);
	int ok = 0;
	glGetProgramiv(program.name, GL_LINK_STATUS, &ok);
	if (!ok) {
		char message[2048] = "";
		glGetProgramInfoLog(program.name, sizeof(message), nullptr, message);
		Log::Error(std::string("a shader doesn't link: ") + message, name);
	}

	// A uniform the program lacks gives -1, and GL ignores values set there. So most uniforms are
	// set without a check.
	const auto at = [&](const char* uniform) { return glGetUniformLocation(program.name, uniform); };
	program.view = at("view");
	program.backwards = at("backwards");
	program.viewRight = at("viewRight");
	program.viewUp = at("viewUp");
	program.values = at("values");
	program.litFrom = at("litFrom");
	// The sampler units below go to the program in use. This changes the current program, which is
	// why Use selects its own only after Get.
	glUseProgram(program.name);
	const char* samplers[] = {"light", "", "gradient", "ambient"}; // unit 1 is premixed into unit 0
	for (int unit = 0; unit < Property::TEXTURES; unit++) {
		program.reads[unit] = at(samplers[unit]) >= 0;
		glUniform1i(at(samplers[unit]), unit);
	}
	program.readsLayers = at("lightLayers") >= 0; // on unit 0, in place of `light`
	program.readsCube = at("cube") >= 0;
	glUniform1i(at("cube"), CUBE_UNIT);
	return program;
}

void GpuPrograms::CompileVariantsOf(std::string_view name) {
	for (size_t i = 0; i < programs_.size(); i++)
		if (ShaderPrograms()[i].name == name) Get(int(i));
}

bool GpuPrograms::AreAllCompiled() const { return std::ranges::all_of(programs_, &Program::tried); }

void GpuPrograms::Begin(const Camera& camera, const Mat4& viewProjection) {
	// Outdates the camera uniforms of all programs without touching them. Both counters start at
	// 0, so Begin must come before the first Use.
	pass_++;
	// Kept by pointer: the camera has to live through the last Use of the pass.
	camera_ = &camera;
	viewProjection_ = viewProjection;
	const SceneObject& owner = camera.Owner();
	const Vec3 back = -owner.Forward();
	// The fourth component tells the shader whether the view is orthographic.
	backwards_ = {back.x, back.y, back.z, camera.orthographic ? 1.0f : 0.0f};
	right_ = owner.Right();
	up_ = owner.Up();
}

void GpuPrograms::Use(const Material& material, const Texture* overrideTexture, GpuUploads& uploads) {
	Program& program = Get(material.program);
	glUseProgram(program.name);
	// GL keeps uniforms per program, so switching back to one within the same pass needs no second
	// upload.
	if (program.pass != pass_) {
		program.pass = pass_;
		glUniformMatrix4fv(program.view, 1, false, &viewProjection_.m[0][0]);
		glUniform4fv(program.backwards, 1, &backwards_.x);
		glUniform3fv(program.viewRight, 1, &right_.x);
		glUniform3fv(program.viewUp, 1, &up_.x);
	}
	const ShaderProgram& source = ShaderPrograms()[material.program];
	glUniform4fv(program.values, source.valueCount, &material.Values()[0].x);
	// Depends on both material and camera, so it is set on each use. The check spares the
	// computation, not just the GL call.
	if (program.litFrom >= 0) glUniform1f(program.litFrom, SkyLitFrom(material, *camera_));

	const auto& textures = material.Textures();
	// The override replaces unit 0 only. A texture that is missing or destroyed becomes black, or
	// white on unit 0 if the program asks for it.
	const auto bound = [&](int unit) -> const Texture& {
		if (unit == 0 && overrideTexture) return *overrideTexture;
		if (Alive(textures[unit])) return *textures[unit];
		return unit == 0 && source.textures.whiteWhenUnbound ? *Texture::White() : *Texture::Black();
	};
	// A black second light would add nothing, so it counts as none and needs no mixed texture.
	const bool hasSecond = source.isLight && Alive(textures[1]) && textures[1] != Texture::Black();
	if (hasSecond || source.textures.tintsDim || program.readsLayers)
		uploads.UseMixed({bound(0), hasSecond ? textures[1].Get() : nullptr, source.textures.secondOnlyTints,
						  source.textures.tintsDim, program.readsLayers},
						 0);
	else
		uploads.Use(bound(0), 0);
	for (int unit : {2, 3})
		if (program.reads[unit]) uploads.Use(bound(unit), unit);
	// The same slot holds an ordinary texture in a light's material; the cast picks out real cube
	// maps.
	if (program.readsCube && Alive(textures[CUBE_UNIT]))
		if (auto* cube = dynamic_cast<CubeMap*>(textures[CUBE_UNIT].Get())) uploads.UseCube(*cube, CUBE_UNIT);
}
