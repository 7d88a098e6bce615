R"glsl(
// An unlit, tinted texture: plain labels and images, black-outs, debug lines.
#ifdef VERTEX
out vec2 uv;
out vec4 tint;

void main() {
	vec3 p = toWorld(position);
#ifdef PARTICLE
	p += viewRight * uv0.z + viewUp * uv0.w; // from the particle's center to its corner
#endif
	gl_Position = view * vec4(p, 1.0);
	uv = uv0.xy + _UVShift.xy;
	tint = color * _Color;
}

#else
in vec2 uv;
in vec4 tint;

void main() {
	vec4 c = texture(light, uv) * tint;
	result = vec4(pow(c.rgb, vec3(1.0 / _GammaPer1)), c.a);
}
#endif
)glsl"
