uniform vec4 _ColorAdd;
uniform vec4 _ColorTint;
#fragment
void main() { color = Picture(uv) * tint * vec4(_ColorAdd.rgb * _ColorTint.rgb, 1.0); }
