#state cull=Back
// Locked cards have half-grey vertices, which would make paper and inks look muddy if they were simply multiplied. So the
// paper takes the table's tone instead, _LockedPaper, and the inks stay clean with _LockedInk. Both values come with the
// table. Dark card faces replace the latter by _LockedFaceInk, since their paper hardly changes. The vertex stage works
// out the colours, since a card has far fewer vertices than pixels.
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
