// Glowing lines whose vertices all lie on the center line, widened here towards the camera.
// uv0 = brightness, position in the profile (1 = center, 0 = border), signed half width in units of _Scale.
// uv1 = the segment's direction, uv2 = that of its neighbor at this end.
// With FAR_POINT, uv1 is a point further along the segment instead. Joints can't be mitered then, so the halos of
// neighboring segments overlap and cross-fade, which hides the wedge between them.

const float OVERLAP = 0.4; // how far the border reaches past a segment's end, in half widths

#ifdef VERTEX
out vec2 uv;
#ifdef FAR_POINT
out vec3 ends; // the distances from the segment's start and end, and the overlap at this distance from the center line
#endif

// Zero for a segment that has no length or points at the eye.
vec3 sideOf(vec3 direction, vec3 eye) {
	vec3 side = cross(toWorldDirection(direction), eye);
	return dot(side, side) > 1e-16 ? normalize(side) : vec3(0.0);
}

// The border's offset at a joint, in half widths. A hairpin turn is left open, as its miter would be a long spike.
vec3 miter(vec3 side, vec3 neighborSide) {
	float cosTurn = dot(side, neighborSide);
	return cosTurn > -0.8 ? (side + neighborSide) / (1.0 + cosTurn) : side;
}

void main() {
	vec3 p = toWorld(position), eye = toEye(p);
	float push = uv0.z * _Scale;
#ifdef FAR_POINT
	vec3 side = sideOf(position - uv1.xyz, eye), along = cross(side, eye);
	float overlap = OVERLAP * abs(push), span = dot(toWorldDirection(uv1.xyz - position), along);
	int index = gl_VertexID % 6;
	bool isEnd = index >= 2 && index <= 4;
	p += side * push + along * (isEnd ? overlap : -overlap);
	ends = vec3(isEnd ? vec2(span + overlap, -overlap) : vec2(-overlap, span + overlap), overlap);
#else
	p += miter(sideOf(uv1.xyz, eye), sideOf(uv2.xyz, eye)) * push;
#endif
	gl_Position = view * vec4(p, 1.0);
	uv = vec2(mix(1.0 / 12.0, uv0.x * min(_Brightness * _Power, 1.0), lateFade(eyeDistance(p) / _fogDistance.x)), uv0.y);
}

#else
in vec2 uv;
#ifdef FAR_POINT
in vec3 ends;
#endif

void main() {
	vec3 c = texture(light, uv).rgb * max(_Brightness * _Power, 1.0) * _HDR;
#ifdef FAR_POINT
	vec2 fade = clamp(0.5 + 0.5 * ends.xy / max(ends.z, 1e-6), 0.0, 1.0);
	// Soft blending multiplies the complements, so two shares that add up to 1 restore the full color.
	c = 1.0 - pow(max(1.0 - c, 0.002), vec3(sat(fade.x + fade.y - 1.0)));
#endif
	result = vec4(dither(c), 1.0);
}
#endif
