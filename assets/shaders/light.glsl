uniform vec4 _ColorAdd;
uniform vec4 _ColorTint;
#fragment
void main() {
  vec4 picture = Picture(uv) * tint;
  color = vec4(_ColorAdd.rgb * _ColorTint.rgb * picture.a, 0.0);
}
