R"glsl(
// Glowing outlines: line segments that the vertex shader widens into camera-facing quads.
#ifdef VERTEX
out float u;
out vec3 fromMiddle; // the distance sideways and the half width, both in meters, and the distance along in cap lengths
flat out float end;  // the distance along at which the cap begins
flat out vec2 tone;
#ifdef SPOT
out vec2 viewPos;
#endif

void main() {
	vec3 p = toWorld(position), e = toEye(p);
	float d = eyeDistance(p), across = uv1.w;
	vec3 side = normalize(cross(normalize(toWorldDirection(uv1.xyz)), e));
#ifdef THIN
	float h = _Scale;
	p += side * across * h;
#ifdef SPOT
	p += e * 0.12 * h; // in front of the foot of the bevel, but behind the face
#endif
#else
	bool isIcon = _ZFlatten.x < 1.0 || backwards.w > 0.5; // on UI pages meshes are flattened, or have no perspective
	// In the world the half width stays between 4 and 10 pixels: any wider and a near object is all outline.
	float h = isIcon ? max(3.5 * _Scale, 0.005 * d) : clamp(_Scale, 0.005 * d, 0.012 * d);
	float pull = backwards.w > 0.5 ? h : min(max(h, _Scale), 0.5 * d); // towards the eye, so the mesh can't clip the line
	across *= 0.8; // the rest of the profile is black
	p += side * across * h + e * pull;
#endif
	gl_Position = flatten(view * vec4(p, 1.0));
#ifdef VIGNETTE
	gl_Position.z += 1e-6 * gl_Position.w; // behind the faces at the edge; at equal depth the line would glitter
#endif
	fromMiddle = vec3(across * h, h, uv0.y);
	end = abs(uv0.y) - 1.0;
	tone = glowTone();
	u = uv0.x * min(_Brightness * _Power, 1.0);
#ifdef VIGNETTE // towers ignore fog, but dim in the middle of the screen, where distant enemies appear
	u *= mix(1.0, 0.45, smoothstep(0.93, 0.99, dot(e, backwards.xyz)));
#else
	u = mix(1.0 / 12.0, u, lateFade(d / _fogDistance.x));
#endif
#ifdef SPOT
	viewPos = vec2(dot(p, viewRight), dot(p, viewUp));
#endif
}

#else
in float u;
in vec3 fromMiddle;
flat in float end;
flat in vec2 tone;
#ifdef SPOT
in vec2 viewPos;
#endif

void main() {
	vec2 across = vec2(fromMiddle.x / fromMiddle.y, max(abs(fromMiddle.z) - end, 0.0)); // in half widths
	vec2 uv = vec2(u, sat(1.0 - length(across))); // length() rounds the caps
#ifndef THIN
	uv.y *= 0.97 * sqrt(uv.y); // a thin hot core in a colored halo
#endif
#ifdef SPOT
	vec2 away = viewPos - _GlowPosition.xy;
	uv.y = 0.88 * pow(uv.y, 0.65); // the profile peaks at 0.88; the exponent widens its halo
	uv.x *= 0.7 + 0.3 * exp(-0.25 * _GlowPosition.w * dot(away, away));
#endif
	vec3 c = layeredLight(uv) * tone.x;
#ifndef THIN
	c += gray(c) * vec3(0.15, 0.4, 0.9); // a white core in an icy halo
#endif
#ifdef VIGNETTE
	c = max(c + tone.y, 0.0);
#endif
	result = vec4(c, 1.0);
}
#endif
)glsl"
