// Glowing lines whose vertices all lie on the center line, widened here towards the camera.
// uv0 = brightness, position in the profile (1 = center, 0 = border), signed half width in units of _Scale.
// uv1 = the segment's direction, uv2 = that of its neighbour at this end.
// With FAR_POINT, uv1 is a point further along the segment instead, and joints are not mitred.

#ifdef VERTEX
out vec2 uv;

// Zero for a segment that has no length or points at the eye.
vec3 sideOf(vec3 direction, vec3 eye) {
	vec3 side = cross(toWorldDirection(direction), eye);
	return dot(side, side) > 1e-16 ? normalize(side) : vec3(0.0);
}

// The border's offset at a joint, in half widths. A hairpin turn is left open, as its mitre would be a long spike.
vec3 mitre(vec3 side, vec3 neighbourSide) {
	float cosTurn = dot(side, neighbourSide);
	return cosTurn > -0.8 ? (side + neighbourSide) / (1.0 + cosTurn) : side;
}

void main() {
	vec3 p = toWorld(position), eye = toEye(p);
#ifdef FAR_POINT
	vec3 offset = sideOf(position - uv1.xyz, eye);
#else
	vec3 offset = mitre(sideOf(uv1.xyz, eye), sideOf(uv2.xyz, eye));
#endif
	p += offset * (uv0.z * _Scale);
	gl_Position = view * vec4(p, 1.0);
	uv = vec2(mix(1.0 / 12.0, uv0.x * min(_Brightness * _Power, 1.0), lateFade(eyeDistance(p))), uv0.y);
}

#else
in vec2 uv;

void main() {
	vec3 c = texture(light, uv).rgb * max(_Brightness * _Power, 1.0) * _HDR;
	result = vec4(dither(c), 1.0);
}
#endif
