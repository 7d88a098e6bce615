R"glsl(
// The intro: the quad that shows the logo's render texture, and the star streaks (STREAK).
#ifdef VERTEX
out vec2 uv;

void main() {
	gl_Position = view * vec4(toWorld(position), 1.0);
	uv = uv0.xy;
#ifdef STREAK
	// Streaks already glow at power 0. Like all glows they are dimmed by moving left in their lookup texture.
	uv.x *= color.r * mix(0.7, 1.0, _Power);
#endif
}

#else
in vec2 uv;

void main() {
#ifdef STREAK
	result = vec4(texture(light, uv).rgb, 1.0);
#else
	// As the image fades it rushes towards the viewer, and its channels drift apart from a fringe of about a pixel.
	float rush = (1.0 - _Color.a) * (1.0 - _Color.a);
	vec2 fromCenter = (uv - 0.5) / (1.0 + 2.5 * rush);
	vec2 fringe = fromCenter * (2.0 * _UVShift.x + 0.08 * rush);
	vec2 p = 0.5 + fromCenter;
	vec3 c = vec3(texture(light, p - fringe).r, texture(light, p).g, texture(light, p + fringe).b);
	result = vec4(dither(pow(c, vec3(1.0 / _GammaPer1))), _Color.a);
#endif
}
#endif
)glsl"
