#state cull=Back
// What half-grey vertices of locked cards do to paper and to inks. Plainly multiplied, both would turn to mud: paper
// takes the table's tone instead, and inks stay clean. The background sets both. Faces of light inks on dark paper, which
// hardly changes, have a say of their own on the inks. Vertices work it out, since cards have far fewer of them than pixels.
#vertex
uniform vec3 _LockedPaper;
uniform float _LockedInk;
uniform float _LockedFaceInk;
out vec3 onInk;
out vec3 morePaper;
void main() {
  Place();
  vec3 light = max(2.0 * plainTint.rgb - 1.0, 0.0), dark = min(2.0 * plainTint.rgb, 1.0);
  vec3 ink = vec3(_LockedFaceInk > 0.0 ? _LockedFaceInk : _LockedInk);
  onInk = mix(ink, vec3(1.0), light) * dark;
  morePaper = mix(_LockedPaper, vec3(1.0), light) * dark - onInk;
}

#fragment
in vec3 onInk;
in vec3 morePaper;
void main() {
  vec4 card = Picture(uv);
  float paper = min(card.r, min(card.g, card.b));
  color = vec4(card.rgb * (onInk + morePaper * paper), card.a) * plainTint.a;
}
