R"glsl(
// Walls, enemies and items: dark glass that is lit at the borders of its faces. With METAL the logo's bronze.
#ifdef VERTEX
out vec3 face, place_; // face: u, v, closeness to a picked edge
out vec3 n_;

void main() {
	vec3 p = place(position);
	gl_Position = flatten(view * vec4(p, 1.0));
	face = vec3(uv0.xy, uv1.w);
	place_ = p;
	n_ = turn(normal);
}

#else
in vec3 face, place_;
in vec3 n_;

void main() {
	vec3 n = normalize(n_), e = toEye(place_);
#ifdef METAL
	vec3 r = reflect(-e, n);
	float s = sin(_RotationRad), c = cos(_RotationRad);
	r = vec3(c * r.x + s * r.z, r.y, c * r.z - s * r.x);
	float bands = 0.5 + 0.5 * sin(6.0 * atan(r.x, r.z) + 11.0 * r.y);
	bands *= bands * bands;
	vec2 away = vec2(dot(place_, viewRight), dot(place_, viewUp)) - vec2(_GlowPosition.x, 3.4);
	float spot = exp(-0.25 * _GlowPosition.w * dot(away, away));
	float lit = sat(0.04 + 0.26 * smoothstep(-0.6, 0.7, r.y) + 0.55 * bands + 0.40 * spot * (0.4 + bands));
	result = vec4(texture(light, vec2(0.25 + 0.7 * lit, 0.78 + 0.17 * lit)).rgb * _HDR, 1.0);
#else
	float nv = abs(dot(n, e)), away = 1.0 - nv;
	float frame = 1.0 - 2.0 * min(min(face.x, 1.0 - face.x), min(face.y, 1.0 - face.y)); // 1 on a face's border
	float frame2 = frame * frame;
	float glow = frame2 * frame2 * frame * (0.35 + 0.65 * face.z);
	float top = 0.5 + 0.5 * n.y;
	float facet = mix(0.15, 1.0, top * top) * (0.35 + 0.65 * away * sqrt(away));
	vec3 c = texture(light, vec2(0.25 + 0.35 * nv, 0.28 + 0.30 * facet + 0.34 * glow)).rgb;
	c += texture(ambient, 0.5 + _AmbUV.xy + 0.2 * n.xy).rgb * (0.04 + 0.30 * away * away + 0.12 * glow);
	result = vec4(mix(_fogColor.rgb, c * _HDR, lateFade(eyeDistance(place_))), 1.0);
#endif
}
#endif
)glsl"
