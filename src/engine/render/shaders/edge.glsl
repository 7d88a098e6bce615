R"glsl(
// Glowing outlines: line segments that the vertex shader widens into camera-facing quads.

// Meshes on UI pages are drawn flattened, or without perspective.
bool isIcon() { return _ZFlatten.x < 1.0 || backwards.w > 0.5; }

#ifdef VERTEX
out vec2 shine;  // u, distance
out vec2 across; // distance from the line in half-widths: sideways, and beyond its end
#ifdef SPOT
out vec2 viewPos;
#endif

void main() {
	vec3 p = toWorld(position), e = toEye(p);
	float d = eyeDistance(p);
	vec3 side = normalize(cross(normalize(toWorldDirection(uv1.xyz)), e));
	across = vec2(uv1.w, gl_VertexID % 12 < 6 ? 0.0 : 1.0); // the last 6 of a segment's 12 vertices are its caps
#ifdef THIN
	float h = _Scale;
	p += side * uv1.w * h;
#ifdef SPOT
	p += e * 0.12 * h; // in front of the foot of the bevel, but behind the face
#endif
#else
	// In the world the half width stays between 4 and 10 pixels: any wider and a near object is all outline.
	float h = isIcon() ? max(_Scale, 0.005 * d) : clamp(_Scale, 0.005 * d, 0.012 * d);
	float pull = backwards.w > 0.5 ? h : min(max(h, _Scale), 0.5 * d); // towards the eye, so the mesh can't clip the line
	p += side * uv1.w * h + e * pull;
#endif
	gl_Position = flatten(view * vec4(p, 1.0));
	shine = vec2(uv0.x, d);
#ifdef SPOT
	viewPos = vec2(dot(p, viewRight), dot(p, viewUp));
#endif
}

#else
in vec2 shine;
in vec2 across;
#ifdef SPOT
in vec2 viewPos;
#endif

void main() {
	float b = _Brightness * _Power, v = sat(1.0 - length(across)), u = shine.x * min(b, 1.0); // length() rounds the caps
#ifndef THIN
	if (!isIcon()) v = 0.97 * v * sqrt(v); // a thin hot core in a coloured halo
#endif
#ifndef VIGNETTE // towers stand on the horizon and ignore fog
	u = mix(1.0 / 12.0, u, lateFade(shine.y));
#endif
#ifdef SPOT
	vec2 away = viewPos - _GlowPosition.xy;
	v = 0.88 * pow(v, 0.65); // the profile peaks at 0.88; the exponent widens its halo
	u *= 0.7 + 0.3 * exp(-0.25 * _GlowPosition.w * dot(away, away));
#endif
	vec3 c = texture(light, vec2(u, v)).rgb;
	c *= max(b, 1.0) * _HDR;
#ifdef VIGNETTE
	c = vignette(c);
#endif
	result = vec4(c, 1.0);
}
#endif
)glsl"
