// Test surfaces for the developer scenes. Without a variant: _Color under one fixed light.
#ifdef VERTEX
out vec3 worldPosition, worldNormal;
out vec2 uv;

void main() {
	worldPosition = toWorld(position);
	worldNormal = toWorldDirection(normal);
	uv = uv0.xy;
	gl_Position = view * vec4(worldPosition, 1.0);
}

#else
in vec3 worldPosition, worldNormal;
in vec2 uv;

#if defined(MIRROR)
// Reflects _Cube. A faint rim shows the outline where that is black.
uniform samplerCube cube;
vec4 shade(vec3 n, vec3 eye) { return vec4(texture(cube, reflect(-eye, n)).rgb + 0.4 * pow(1.0 - sat(dot(n, eye)), 2.0), 1.0); }

#elif defined(SCANLINES)
// Darkens four of every eight pixel rows. _ScreenInfo.y is the number of the top row.
vec4 shade(vec3 n, vec3 eye) { return vec4(0.0, 0.0, 0.0, 0.6 * step(0.5, fract(uv.y * (_ScreenInfo.y + 1.0) / 8.0))); }

#elif defined(LAB)
// Three lights, summed in Lab space. A light's color holds its roughness in w, and its specular its glossiness.
vec3 lit(vec3 n, vec3 eye, vec4 direction, vec4 tint, vec4 specular) {
	float diffuse = pow(sat(-dot(n, direction.xyz)), 2.0 / (1.0 + tint.w));
	float highlight = pow(max(dot(reflect(direction.xyz, n), eye), 1e-4), specular.w);
	vec3 surface = vec3(_TexColorLAB.x * tint.x, _TexColorLAB.yz * tint.x + tint.yz * _TexColorLAB.x);
	return surface * diffuse + specular.xyz * highlight;
}

vec3 labToDisplay(vec3 lab) {
	vec3 f = (100.0 * lab.x + 16.0) / 116.0 + vec3(lab.y, 0.0, -lab.z);
	vec3 xyz = vec3(0.9505, 1.0, 1.089) * mix((f - 16.0 / 116.0) / 7.787, f * f * f, step(0.2069, f));
	vec3 linear = xyz * mat3(3.2406, -1.5372, -0.4986, -0.9689, 1.8758, 0.0415, 0.0557, -0.204, 1.057);
	return pow(max(linear, 0.0), vec3(0.4545));
}

vec4 shade(vec3 n, vec3 eye) {
	vec3 lab = lit(n, eye, _SunDirection, _SunColorLAB, _SunSpecularLAB) +
			   lit(n, eye, _MoonDirection, _MoonColorLAB, _MoonSpecularLAB) +
			   lit(n, eye, _FillDirection, _FillColorLAB, _FillSpecularLAB);
	return vec4(labToDisplay(lab), 1.0);
}

#else
vec4 shade(vec3 n, vec3 eye) { return vec4(_Color.rgb * (0.55 + 0.45 * dot(n, vec3(-0.48, 0.64, -0.6))), 1.0); }
#endif

void main() { result = shade(normalize(worldNormal), toEye(worldPosition)); }
#endif
