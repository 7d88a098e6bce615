// A sprite layer: the atlas, tinted by _Color. _uvOffset selects the layer's animation frame.
#ifdef VERTEX
out vec2 uv;

void main() {
	gl_Position = view * vec4(toWorld(position), 1.0);
	uv = uv0.xy + _uvOffset.xy;
}

#else
in vec2 uv;

void main() { result = texture(light, uv) * _Color; }
#endif
