R"glsl(
precision highp float;
precision highp sampler2D; // lookup textures are floats

// A software rasterizer reloads each uniform for every few pixels. Shaders that cover large areas therefore combine
// their uniforms in the vertex stage and pass them on as flat outputs.

// Camera uniforms. All positions are camera-relative, which avoids jitter far from the world origin.
uniform mat4 view;      // relative world position -> clip space
uniform vec4 backwards; // towards the viewer; w = 1 for an orthographic camera
uniform vec3 viewRight, viewUp;

// `light` is the main texture; for glows, a lookup texture with u = brightness and v = position across the profile.
uniform sampler2D light, gradient, ambient;
uniform highp sampler2DArray lightLayers; // the same lookup texture in layers of growing blur; see LightProfile

const float LOOKUP_ROWS = 64.0;
const vec2 FINE_TEXEL = vec2(1.0 / 48.0, 1.0 / 192.0); // of a layer with fine rows
// Reads the first layer, for surfaces on which the profile is never minified.
vec3 sharpLight(vec2 uv) { return texture(lightLayers, vec3(uv, 0.0)).rgb; }

float sat(float x) { return clamp(x, 0.0, 1.0); }
vec3 toEye(vec3 p) { return backwards.w > 0.5 ? backwards.xyz : normalize(-p); }
float eyeDistance(vec3 p) { return backwards.w > 0.5 ? 0.0 : length(p); }
// 1 nearby, 0 at the fog distance, where `share` is 1. It stays high for long, for objects that must be seen from afar.
float lateFade(float share) { float f = min(1.0, share); return 1.0 - f * f * f; }

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 tangent;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 uv0;
layout(location = 5) in vec4 uv1;
layout(location = 6) in vec4 uv2;
layout(location = 7) in vec4 uv3;
layout(location = 8) in float bone;
layout(location = 9) in vec4 modelX;
layout(location = 10) in vec4 modelY;
layout(location = 11) in vec4 modelZ;
#ifdef BONES
layout(location = 12) in vec4 endBoneX;
layout(location = 13) in vec4 endBoneY;
layout(location = 14) in vec4 endBoneZ;
#endif

vec3 toWorld(vec3 p) {
	vec4 v = vec4(p, 1.0);
#ifdef BONES
	if (bone > 0.5) return vec3(dot(endBoneX, v), dot(endBoneY, v), dot(endBoneZ, v));
#endif
	return vec3(dot(modelX, v), dot(modelY, v), dot(modelZ, v));
}
vec3 toWorldDirection(vec3 d) { return vec3(dot(modelX.xyz, d), dot(modelY.xyz, d), dot(modelZ.xyz, d)); }
vec4 flatten(vec4 clip) { clip.z = clip.z * _ZFlatten.x + clip.w * _ZFlatten.y; return clip; }

// The factor on a glow's color, and the offset (0 or less) by which the vignette fades it out.
vec2 glowTone() { return vec2(max(_Brightness * _Power, 1.0) * _HDR, min(_Vignet.y, 1.0) - 1.0); }
#else
out vec4 result;

// Reads the layer whose blur matches the rows that this pixel covers.
vec3 layeredLight(vec2 uv) {
	float rows = max(abs(dFdx(uv.y)), abs(dFdy(uv.y))) * LOOKUP_ROWS;
	float roughLog2 = float(floatBitsToInt(rows)) / 8388608.0 - 127.0; // log2() would add a sixth to a rim's cost
	return texture(lightLayers, vec3(uv, 2.0 * roughLog2)).rgb;
}

// The level of a colorless `c`, falling to 0 as it gains a hue. Plain gray looks like dust among neon, so it is tinted.
float gray(vec3 c) { return max(0.0, 3.0 * min(c.r, min(c.g, c.b)) - 2.0 * max(c.r, max(c.g, c.b))); }

// Pseudorandom, from -0.5 to 0.5.
float noise(vec2 seed) { return fract(dot(seed, vec2(0.7548777, 0.5698403))) - 0.5; }

// Hides banding in wide, faint glows by half an 8-bit step of noise. Black stays black.
vec3 dither(vec3 c, float noise) { return c + noise / 255.0; }
vec3 dither(vec3 c) { return dither(c, noise(gl_FragCoord.xy)); }
#endif
)glsl"
