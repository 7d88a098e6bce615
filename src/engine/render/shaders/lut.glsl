R"glsl(
// Strips, sky, lasers, flares and the light of the pages: u = brightness, v = place across the profile.
#if defined(RIM) || defined(PLANE)
#define STRIP
#endif

#ifdef VERTEX
out vec2 uv;
#if defined(STRIP) || defined(GRID)
out vec3 place_;
#endif
#ifdef PLANE
out vec4 plane;
#endif
#ifdef FLARE
out vec2 screen;
#endif

void main() {
#ifdef EFFECT
	vec3 p = place(position * _Radius + uv1.xyz * _Thickness);
#else
	vec3 p = place(position);
#endif
	gl_Position = view * vec4(p, 1.0);
	uv = uv0.xy;
#if defined(STRIP) || defined(GRID)
	place_ = p;
#endif
#ifdef PLANE
	plane = tangent;
#endif
#ifdef FLARE
	screen = gl_Position.xy / gl_Position.w;
#endif
}

#else
in vec2 uv;
#if defined(STRIP) || defined(GRID)
in vec3 place_;
#endif
#ifdef PLANE
in vec4 plane;
#endif
#ifdef FLARE
in vec2 screen;
#endif

#ifdef DOME
// Mixed in full precision: filtered to 8 bits, a dome shows steps.
vec3 readExactly(float u, float v) {
	ivec2 last = textureSize(light0, 0) - 1;
	vec2 at = clamp(vec2(u, v) * vec2(last + 1) - 0.5, vec2(0.0), vec2(last));
	ivec2 i = ivec2(at), j = min(i + 1, last);
	vec2 f = at - vec2(i);
	return mix(mix(texelFetch(light0, i, 0).rgb, texelFetch(light0, ivec2(j.x, i.y), 0).rgb, f.x),
		mix(texelFetch(light0, ivec2(i.x, j.y), 0).rgb, texelFetch(light0, j, 0).rgb, f.x), f.y);
}
#endif

void main() {
	float b = _Brightness * _Power, u = uv.x * min(b, 1.0), gain = max(b, 1.0) * _HDR;
#ifdef STRIP
	float d = length(place_), near = sat(1.0 - d / _fogDistance.x);
#ifdef PLANE
	vec3 n = plane.xyz;
#else
	vec3 n = cross(dFdx(place_), dFdy(place_));
#endif
	float facing = dot(n, n) > 0.0 ? abs(dot(normalize(n), place_)) / d : 1.0;
	float bead = fract(d / 18.0 + 1.4 * _EffectValues.x) - 0.5;
	float k = near * sqrt(near) * smoothstep(0.0, 0.12, facing) * mix(0.6, 1.0, smoothstep(1.0, 12.0, d)) *
		(0.75 + 0.25 * exp(-60.0 * bead * bead));
#ifdef PLANE
	k *= (0.4 + 0.6 * facing) * smoothstep(2.0, 10.0, plane.w);
#endif
	u = mix(1.0 / 12.0, u, k);
#endif

#ifdef DOME
	vec3 c = readExactly(u, uv.y) * gain;
#else
	float width = fwidth(uv.y);
	vec3 c = read(light0, u, uv.y, width);
#ifdef TWO
#ifdef LASER
	c = duo(c, read(light1, 0.5 * u, uv.y, width)); // its colour is random and must stay a breath around the beam
#else
	c = duo(c, read(light1, u, uv.y, width));
#endif
#endif
	c *= gain;
#endif

#ifdef FLARE
	c *= FLARE * sat(1.0 + _VignetFlareOut.y - _VignetFlareOut.x * length(screen)) / max(_HDR, 0.001); // flares cause _HDR
#endif
#ifdef GRID
	c *= sat(1.0 - length(place_) / _fogDistance.x);
#endif
#if defined(DOME) || defined(VIGNETTE) || defined(GRID)
	c = vignette(c);
#endif
#ifdef FLOOR
	c += FLOOR * _fogColor.rgb;
#endif
#ifdef SOLID
	result = vec4(c, max(c.r, max(c.g, c.b)) > 0.002 ? _Power : 0.0);
#else
	result = vec4(grain(c), 1.0);
#endif
}
#endif
)glsl"
