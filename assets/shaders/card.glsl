#state cull=Back
// What half-grey vertices of locked cards do to paper and to inks. Plainly multiplied, both would turn to mud: paper
// takes the table's tone instead, and inks stay clean. The background sets both. Dark faces darken their inks, too.
uniform vec3 _LockedPaper;
uniform float _LockedInk;
uniform float _LockedFaceShade;

#fragment
void main() {
  vec4 card = Picture(uv);
  float paper = min(card.r, min(card.g, card.b));
  vec3 locked = mix(vec3(_LockedInk * (1.0 - _LockedFaceShade)), _LockedPaper, paper);
  vec3 light = mix(locked, vec3(1.0), max(2.0 * plainTint.rgb - 1.0, 0.0)) * min(2.0 * plainTint.rgb, 1.0);
  color = vec4(card.rgb * light, card.a) * plainTint.a;
}
