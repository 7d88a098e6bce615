R"glsl(
// Explosions: a mesh breaks into its triangles, which fly and spin away from the hit point.
#ifdef VERTEX
out float v, heat;

vec3 spin(vec3 p, vec3 by) {
	vec3 s = sin(by), c = cos(by);
	p = vec3(p.x, c.x * p.y - s.x * p.z, s.x * p.y + c.x * p.z);
	p = vec3(c.y * p.x + s.y * p.z, p.y, c.y * p.z - s.y * p.x);
	return vec3(c.z * p.x - s.z * p.y, s.z * p.x + c.z * p.y, p.z);
}

void main() {
	vec3 center = uv2.xyz, fromHit = center - _ExplosionCenter.xyz;
	float hitDistance = length(fromHit);
	float time = max(0.0, _ExplosionTime.x - hitDistance * _ExplosionTime.y); // the blast reaches far pieces later
	vec3 push = fromHit / max(hitDistance, 0.0001) * _ExplosionTime.z + uv1.xyz;
	vec3 offset = spin((position - center) * mix(1.0, 0.25, sat(time / 6.0)), time * uv3.xyz);
	gl_Position = view * vec4(toWorld(center + offset + push * uv1.w * time), 1.0);
	v = uv0.y;
	heat = 0.5 + 0.5 * sin(dot(uv3.xyz, vec3(7.0, 11.0, 13.0)) + time * uv3.x); // each piece glints as it spins
}

#else
in float v, heat;

void main() {
	float k = sat(1.0 - _ExplosionTime.x / 6.0); // hot at first, then deep red, then gone
	vec3 ember = texture(light, vec2(0.12 + 0.30 * k, 0.97 * v)).rgb + vec3(1.0, 0.75, 0.25) * heat * heat * heat * k;
	result = vec4(ember * smoothstep(0.0, 0.15, k), 1.0);
}
#endif
)glsl"
