R"glsl(
// Glows drawn through a lookup texture: rims, sky, lasers, flares and UI. u = brightness, v = position in the profile.
#if defined(RIM) || defined(PLANE)
#define STRIP
#endif

#ifdef VERTEX
out vec2 uv;
#ifdef GRID
out vec3 worldPos;
#endif
#ifdef FLARE
out vec2 screen;
#endif

void main() {
#ifdef EFFECT
	vec3 p = toWorld(position * _Radius + uv1.xyz * _Thickness);
#else
	vec3 p = toWorld(position);
#endif
	gl_Position = view * vec4(p, 1.0);
	uv = vec2(uv0.x * min(_Brightness * _Power, 1.0), uv0.y);
#ifdef GRID
	worldPos = p;
#endif
#ifdef STRIP
	float d = length(p), near = sat(1.0 - d / _fogDistance.x);
	float bead = fract(d / 18.0 + 1.4 * _EffectValues.x) - 0.5; // soft beads of light run towards the player
	float lit = near * sqrt(near) * mix(0.6, 1.0, smoothstep(1.0, 12.0, d)) * (0.75 + 0.25 * exp(-60.0 * bead * bead));
	// Fade a rim that is seen edge-on, or it would end in a hard line where the tunnel bends away.
#ifdef PLANE
	vec3 n = tangent.xyz;
#else
	vec3 n = toWorldDirection(normal);
#endif
	float facing = dot(n, n) > 0.0 ? abs(dot(normalize(n), p)) / max(d, 0.001) : 1.0;
	lit *= smoothstep(0.0, 0.12, facing);
#ifdef PLANE
	lit *= (0.4 + 0.6 * facing) * smoothstep(2.0, 10.0, tangent.w);
#endif
	uv.x = mix(1.0 / 12.0, uv.x, lit);
#endif
#ifdef SKY
	// Ease out of the black first column, so that the sky's glow has no visible edge.
	float above = max(uv.x - 1.0 / 12.0, 0.0);
	uv.x = 1.0 / 12.0 + 1.1 * above * above / (above + 0.09);
#endif
#ifdef FLARE
	screen = gl_Position.xy / gl_Position.w;
	uv.x = mix(1.0 / 12.0, 1.0, uv.x); // skip the black half texel, or the faintest ghosts would vanish
#endif
}

#else
in vec2 uv;
#ifdef GRID
in vec3 worldPos;
#endif
#ifdef FLARE
in vec2 screen;
#endif

void main() {
	float gain = max(_Brightness * _Power, 1.0) * _HDR;
#ifdef SKY
	vec3 c = textureLod(light, uv, 0.0).rgb; // the sky is never minified
#elif defined(BONES)
	// A laser stops growing on screen within 2.5 m, so that its halo can't fill the view, and fades at the near plane.
	float depth = 1.0 / gl_FragCoord.w;
	vec3 c = texture(light, vec2(uv.x, 1.0 - (1.0 - uv.y) * max(1.0, 2.5 / depth))).rgb * smoothstep(0.2, 0.5, depth);
#else
	vec3 c = texture(light, uv).rgb;
#endif
#ifdef STRIP
	c *= sat(min(uv.y, 1.0 - uv.y) / fwidth(uv.y)); // antialias the borders without MSAA
#endif
	c *= gain;

#ifdef FLARE
	c *= FLARE * sat(1.0 + _VignetFlareOut.y - _VignetFlareOut.x * length(screen)) / max(_HDR, 0.001); // _HDR doesn't dim flares
#endif
#ifdef GRID
	c *= sat(1.0 - length(worldPos) / _fogDistance.x);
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
	result = vec4(dither(c), 1.0);
#endif
}
#endif
)glsl"
