R"glsl(
// A thing that is shot bursts into its triangles, which fly and spin away from where it was hit.
#ifdef VERTEX
out float v;

vec3 spin(vec3 p, vec3 by) {
	vec3 s = sin(by), c = cos(by);
	p = vec3(p.x, c.x * p.y - s.x * p.z, s.x * p.y + c.x * p.z);
	p = vec3(c.y * p.x + s.y * p.z, p.y, c.y * p.z - s.y * p.x);
	return vec3(c.z * p.x - s.z * p.y, s.z * p.x + c.z * p.y, p.z);
}

void main() {
	vec3 centre = uv2.xyz, out_ = centre - _ExplosionCenter.xyz;
	float far = length(out_), time = max(0.0, _ExplosionTime.x - far * _ExplosionTime.y);
	vec3 push = out_ / max(far, 0.0001) * _ExplosionTime.z + uv1.xyz;
	gl_Position = view * vec4(place(centre + spin(position - centre, time * uv3.xyz) + push * uv1.w * time), 1.0);
	v = uv0.y;
}

#else
in float v;

void main() {
	float k = sat(1.0 - _ExplosionTime.x / 6.0); // hot at first, then deep red, then gone
	result = vec4(texture(light, vec2(0.10 + 0.50 * k * sqrt(k), v)).rgb * smoothstep(0.0, 0.15, k), 1.0);
}
#endif
)glsl"
