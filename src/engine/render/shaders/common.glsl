R"glsl(
precision highp float;
precision highp sampler2D; // light has more than 8 bits

// What a camera gives. Positions are relative to the eye all the way, so that far from the origin nothing trembles.
uniform mat4 view;      // relative world position -> clip space
uniform vec4 backwards; // towards the viewer; w = 1 for a camera without perspective
uniform vec3 viewRight, viewUp;

// Light that the player sees is new + old * (1 - new): it never clips and keeps its colour.
uniform sampler2D light, gradient, ambient;

float sat(float x) { return clamp(x, 0.0, 1.0); }
vec3 toEye(vec3 p) { return backwards.w > 0.5 ? backwards.xyz : normalize(-p); }
float eyeDistance(vec3 p) { return backwards.w > 0.5 ? 0.0 : length(p); }
// 1 close by, 0 at the fog distance, for things that must be seen from afar.
float lateFade(float d) { float f = min(1.0, d / _fogDistance.x); return 1.0 - f * f * f; }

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
layout(location = 9) in vec4 placeX;
layout(location = 10) in vec4 placeY;
layout(location = 11) in vec4 placeZ;
#ifdef BONES
layout(location = 12) in vec4 endX;
layout(location = 13) in vec4 endY;
layout(location = 14) in vec4 endZ;
#endif

vec3 place(vec3 p) {
	vec4 v = vec4(p, 1.0);
#ifdef BONES
	if (bone > 0.5) return vec3(dot(endX, v), dot(endY, v), dot(endZ, v));
#endif
	return vec3(dot(placeX, v), dot(placeY, v), dot(placeZ, v));
}
vec3 turn(vec3 d) { return vec3(dot(placeX.xyz, d), dot(placeY.xyz, d), dot(placeZ.xyz, d)); }
vec4 flatten(vec4 clip) { clip.z = clip.z * _ZFlatten.x + clip.w * _ZFlatten.y; return clip; }
#else
out vec4 result;

// Noise of half a step up and down hides the steps of wide, faint glows; black stays black.
vec3 grain(vec3 c) { return c + (fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5) / 255.0; }
vec3 vignette(vec3 c) { return max(vec3(0.0), c + min(_Vignet.y, 1.0) - 1.0); }
#endif
)glsl"
