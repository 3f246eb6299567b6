// Pictures in white with black shades, in two tones.
uniform vec4 _Light;
uniform vec4 _Shade;
#fragment
void main() {
  vec4 picture = Picture(uv);
  color = vec4(_Shade.rgb * picture.a + (_Light.rgb - _Shade.rgb) * picture.r, picture.a) * tint;
}
