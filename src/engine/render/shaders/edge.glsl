R"glsl(
// Glowing outlines: lines that the shader widens towards the viewer.
#ifdef VERTEX
out vec2 shine;  // u, distance
out vec2 across; // way from the line in its half widths: to the side, and beyond its end
#ifdef SPOT
out vec2 seen;
#endif

void main() {
	vec3 p = place(position), e = toEye(p);
	float d = eyeDistance(p);
#ifdef RIBBON
	// uv0.z = signed way from the centre line, uv1 = this segment, uv2 = its neighbour at this end
	vec3 side = normalize(cross(turn(uv1.xyz), e)), other = normalize(cross(turn(uv2.xyz), e));
	vec3 join = normalize(side + other + 0.0001 * side);
	p += join * (length(turn(vec3(uv0.z, 0.0, 0.0))) * sign(uv0.z) / max(dot(join, side), 0.5));
	across = vec2(1.0 - uv0.y, 0.0);
#else
	vec3 side = normalize(cross(normalize(turn(uv1.xyz)), e));
	across = vec2(uv1.w, gl_VertexID % 12 < 6 ? 0.0 : 1.0); // of a line's twelve corners the last six are its tips
#ifdef THIN
	float h = _Scale;
	p += side * uv1.w * h;
#else
	float h = max(_Scale, 0.005 * d);                                     // never thinner than a few pixels
	p += side * uv1.w * h + e * (backwards.w > 0.5 ? h : min(h, 0.5 * d)); // the body behind never cuts the line
#endif
#endif
	gl_Position = flatten(view * vec4(p, 1.0));
	shine = vec2(uv0.x, d);
#ifdef SPOT
	seen = vec2(dot(p, viewRight), dot(p, viewUp));
#endif
}

#else
in vec2 shine;
in vec2 across;
#ifdef SPOT
in vec2 seen;
#endif

void main() {
	float b = _Brightness * _Power, v = sat(1.0 - length(across)), u = shine.x * min(b, 1.0); // with round ends
#ifndef VIGNETTE // towers stand on the horizon, beyond all fog
	u = mix(1.0 / 12.0, u, lateFade(shine.y));
#endif
#ifdef SPOT
	vec2 away = seen - _GlowPosition.xy;
	v *= 0.88;
	u *= 0.6 + 0.4 * exp(-0.25 * _GlowPosition.w * dot(away, away));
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
