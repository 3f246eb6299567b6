// Draws white pictures with black shades in two tones: _Light for white, _Shade for black.
uniform vec4 _Light;
uniform vec4 _Shade;
#fragment
void main() {
  vec4 picture = Picture(uv);
  color = vec4(_Shade.rgb * picture.a + (_Light.rgb - _Shade.rgb) * picture.r, picture.a) * tint;
}
