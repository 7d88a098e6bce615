// A full-screen image with an ordered dither pattern of strength _Intensity, tiled _ScreenInfo.xy times.
#ifdef VERTEX
out vec2 uv;
out vec4 tint;

void main() {
	gl_Position = view * vec4(toWorld(position), 1.0);
	uv = uv0.xy;
	tint = color * _Color;
}

#else
#define _DitherTex gradient
in vec2 uv;
in vec4 tint;

void main() {
	result = texture(light, uv) * tint;
	result.rgb += (texture(_DitherTex, uv * _ScreenInfo.xy).r - 0.5) * _Intensity;
}
#endif
