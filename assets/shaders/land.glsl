// What lies and stands on a map. It gets dark with the cards, as what is on the road does not.
uniform float _Dusk;
#fragment
void main() {
  color = Picture(uv) * tint;
  color.rgb *= mix(vec3(1.0), vec3(0.37, 0.45, 0.66), _Dusk);
}
