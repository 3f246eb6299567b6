// Draws the ground of a map and the things there. While the player uses dark cards, dusk falls on them, but not on the
// road. At dusk, lamps and windows shine. Their colours are used for nothing else, see tools/maps/things.xml.
uniform float _Dusk;
uniform vec4 _DuskLight;  // the map's light at dusk
uniform vec4 _Light;      // the material's light at dusk, used instead of the map's
uniform vec4 _Shining;    // another colour that shines, besides that of lamps
uniform float _Near;      // how much a colour may differ from a shining one and still shine
uniform float _Depth;     // the higher, the more dark colours darken
#fragment
void main() {
  color = Picture(uv) * tint;
  if (_Dusk == 0.0 || color.a == 0.0) return;
  const vec3 LAMP = vec3(1.0, 0.902, 0.502), LIT = vec3(1.0, 0.88, 0.58), SKY = vec3(0.02, 0.05, 0.17);
  vec3 plain = color.rgb / color.a, light = _Light.a > 0.0 ? _Light.rgb : _DuskLight.rgb;
  float brightness = dot(plain, vec3(0.3, 0.59, 0.11));
  float lit = smoothstep(_Near, 0.3 * _Near, min(distance(plain, LAMP), distance(plain, _Shining.rgb)));
  color.rgb = mix(pow(plain, vec3(_Depth)) * light + SKY * brightness * brightness, LIT, lit) * color.a;
}
