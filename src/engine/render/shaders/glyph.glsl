R"glsl(
// Glowing text and icons: the atlas gives the shape, the gradient texture the color, and extra taps add a halo.
#ifdef VERTEX
out vec2 uv;
flat out vec4 cell;   // the glyph's rectangle in the atlas; samples outside it count as empty
flat out vec2 margin; // padding of the quad, in UV units

void main() {
	gl_Position = view * vec4(toWorld(position), 1.0);
	uv = uv0.xy;
	cell = tangent;
	margin = abs(normal.xy);
}

#else
in vec2 uv;
flat in vec4 cell;
flat in vec2 margin;

vec4 atlas(vec2 p) {
	vec2 inside = step(cell.xy, p) * step(p, cell.zw);
	return texture(light, clamp(p, cell.xy, cell.zw)) * inside.x * inside.y;
}

void main() {
#ifdef IMAGE
	result = atlas(uv) * _Power;
#else
	const float D = 0.70710678;
	const vec2 around[8] = vec2[8](vec2(1, 0), vec2(D, D), vec2(0, 1), vec2(-D, D), vec2(-1, 0), vec2(-D, -D), vec2(0, -1), vec2(D, -D));
	float halo = 0.0;
	for (int i = 0; i < 8; i++) halo += 0.6 * atlas(uv + 0.75 * around[i] * margin).a;
	// Diagonals are enough nearby. Horizontal and vertical samples would show as copies of a letter's strokes.
	for (int i = 1; i < 8; i += 2) halo += 2.0 * atlas(uv + 0.35 * around[i] * margin).a;
	float row = max(atlas(uv).a, 0.55 * halo / 12.8);
	vec3 c = texture(gradient, vec2(_Power, row)).rgb;
	float lit = min(1.0, 4.0 * row);
#ifdef MULTIPLY
	result = vec4(mix(vec3(1.0), c, lit), 1.0); // multiplying by white changes nothing
#else
	result = vec4(c * lit, 1.0);
#endif
#endif
}
#endif
)glsl"
