R"glsl(
// Letters and icons as light: the atlas gives the shape, the gradient its colour, and a halo lies around.
#ifdef VERTEX
out vec2 uv;
flat out vec4 cell;   // the glyph's own rectangle in the atlas; nothing outside belongs to it
flat out vec2 margin; // how far the quad was grown, in texture coordinates

void main() {
	gl_Position = view * vec4(place(position), 1.0);
	uv = uv0.xy;
	cell = tangent;
	margin = abs(normal.xy);
}

#else
in vec2 uv;
flat in vec4 cell;
flat in vec2 margin;

vec4 picture(vec2 p) {
	vec2 inside = step(cell.xy, p) * step(p, cell.zw);
	return texture(light, clamp(p, cell.xy, cell.zw)) * inside.x * inside.y;
}

void main() {
#ifdef IMAGE
	result = picture(uv) * _Power;
#else
	const float D = 0.70710678;
	const vec2 around[8] = vec2[8](vec2(1, 0), vec2(D, D), vec2(0, 1), vec2(-D, D), vec2(-1, 0), vec2(-D, -D), vec2(0, -1), vec2(D, -D));
	float halo = 0.0;
	for (int i = 0; i < 8; i++) {
		vec2 q = around[i] * margin;
		halo += picture(uv + 0.35 * q).a + 0.6 * picture(uv + 0.75 * q).a;
	}
	float row = max(picture(uv).a, 0.55 * halo / 12.8);
	vec3 c = texture(gradient, vec2(_Power, row)).rgb;
	float lit = min(1.0, 4.0 * row);
#ifdef MULTIPLY
	result = vec4(mix(vec3(1.0), c, lit), 1.0); // white leaves what is behind as it is
#else
	result = vec4(c * lit, 1.0);
#endif
#endif
}
#endif
)glsl"
