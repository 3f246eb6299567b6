#state cull=Back
// What half-grey vertices of locked cards do to paper and to inks. Plainly multiplied, both would turn to mud: paper
// takes the table's tone instead, and inks stay clean. The background sets both. Faces of light inks on dark paper, which
// hardly changes, have a say of their own on the inks.
uniform vec3 _LockedPaper;
uniform float _LockedInk;
uniform float _LockedFaceInk;

#fragment
void main() {
  vec4 card = Picture(uv);
  float paper = min(card.r, min(card.g, card.b));
  vec3 locked = mix(vec3(_LockedFaceInk > 0.0 ? _LockedFaceInk : _LockedInk), _LockedPaper, paper);
  vec3 light = mix(locked, vec3(1.0), max(2.0 * plainTint.rgb - 1.0, 0.0)) * min(2.0 * plainTint.rgb, 1.0);
  color = vec4(card.rgb * light, card.a) * plainTint.a;
}
