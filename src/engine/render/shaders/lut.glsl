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
#ifdef STRIP
out float lit;
out vec3 plane; // the strip's normal, smooth over its bends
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
#ifdef STRIP
	float d = length(p), near = sat(1.0 - d / _fogDistance.x);
	float bead = fract(d / 18.0 + 1.4 * _EffectValues.x) - 0.5; // soft beads of light run towards the player
	lit = near * sqrt(near) * mix(0.6, 1.0, smoothstep(1.0, 12.0, d)) * (0.75 + 0.25 * exp(-60.0 * bead * bead));
#endif
#ifdef PLANE
	plane = tangent.xyz;
	lit *= smoothstep(2.0, 10.0, tangent.w);
#elif defined(RIM)
	plane = turn(normal);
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
#ifdef STRIP
in float lit;
in vec3 plane;
#endif
#ifdef FLARE
in vec2 screen;
#endif

void main() {
	float b = _Brightness * _Power, u = uv.x * min(b, 1.0), gain = max(b, 1.0) * _HDR;
#ifdef STRIP
	// Seen from its edge, a strip fades: else it would end in a hard line where a bend turns away.
	float facing = dot(plane, place_), lengths = dot(plane, plane) * dot(place_, place_);
	facing = lengths > 0.0 ? facing * facing / lengths : 1.0;
	float rest = 1.0 - min(facing / 0.0144, 1.0), k = lit * (1.0 - rest * rest);
#ifdef PLANE
	k *= 0.4 + 0.6 * sqrt(facing);
#endif
	u = mix(1.0 / 12.0, u, k);
#endif

#ifdef SKY
	// Light rises softly from the first column, which is black: a sky must not begin with an edge.
	float above = max(u - 1.0 / 12.0, 0.0);
	u = 1.0 / 12.0 + 1.1 * above * above / (above + 0.09);
	vec3 c = textureLod(light, vec2(u, uv.y), 0.0).rgb; // never squeezed
#else
	vec3 c = texture(light, vec2(u, uv.y)).rgb;
#endif
#ifdef STRIP
	// White light turns to ice as it dims, where it would be dust.
	float high = max(c.r, max(c.g, c.b)), grey = min(c.r, min(c.g, c.b)) * (1.0 - high) / (high + 0.001);
	c *= vec3(1.0 - 0.9 * grey, 1.0, 1.0 + 0.45 * grey);
	c *= sat(min(uv.y, 1.0 - uv.y) / fwidth(uv.y)); // smooth borders, also without a graphics card
#endif
	c *= gain;

#ifdef FLARE
	c *= FLARE * sat(1.0 + _VignetFlareOut.y - _VignetFlareOut.x * length(screen)) / max(_HDR, 0.001); // flares cause _HDR
#endif
#ifdef GRID
	c *= sat(1.0 - length(place_) / _fogDistance.x);
#endif
#ifdef VIGNETTE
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
