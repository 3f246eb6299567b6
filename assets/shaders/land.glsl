// What lies and stands on a map. With dark cards dusk falls on it, but not on the road. Then lamps and windows are lit:
// they have colours that nothing else has, see tools/maps/things.xml.
uniform float _Dusk;
uniform vec4 _DuskLight;  // of the map
uniform vec4 _Light;      // of the material, in its place
uniform vec4 _Shining;    // besides lamps
uniform float _Near;      // how far from its colour something still shines
uniform float _Depth;     // what is dark gets so much darker than what is bright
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
