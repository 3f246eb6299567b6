// Draws a photo in its frame, as ZORImagePickerCropTransformation places the photo. With _IsTable or _IsCardBack, the
// photo looks as it will on a table or on a card back.
uniform float _MainTexHorizontalScale;
uniform float _MainTexVerticalScale;
uniform float _MainTexRotation;
uniform float _MainTexHorizontalOffset;
uniform float _MainTexVerticalOffset;
uniform float _IsTable;
uniform float _IsCardBack;

#fragment
// On a brighter table, texts and marks would be hard to see.
const float kBrightest = 0.155;
// Half the size of a card, the radius of its corners, and the width of its white rim, in pixels.
const vec2 kCard = vec2(94.0, 140.0);
const float kCorner = 17.0;
const float kRim = 9.0;

float ToEdge(vec2 place, float inset, float corner) {
  vec2 beyond = abs(place) - (kCard - inset - corner);
  return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - corner;
}

void main() {
  vec2 place = uv - 0.5 + vec2(_MainTexHorizontalOffset, _MainTexVerticalOffset);
  float turned = radians(_MainTexRotation);
  place = mat2(cos(turned), sin(turned), -sin(turned), cos(turned)) * place;
  place /= vec2(_MainTexHorizontalScale, _MainTexVerticalScale);
  vec2 outside = step(vec2(0.5), abs(place));
  vec3 photo = mix(Picture(place + 0.5).rgb, vec3(0.10, 0.12, 0.15), max(outside.x, outside.y));

  if (_IsTable > 0.5) {
    vec3 light = pow(photo, vec3(2.2));
    float brightness = dot(light, vec3(0.2126, 0.7152, 0.0722));
    light /= 1.0 + brightness * (1.0 / kBrightest - 1.0);
    photo = pow(light, vec3(1.0 / 2.2));
  }
  float alpha = 1.0;
  if (_IsCardBack > 0.5) {
    // Leaves one clear pixel all round, or the edges of a moving card look jagged.
    vec2 point = (uv - 0.5) * 2.0 * kCard;
    float pixel = max(fwidth(point.x), fwidth(point.y));
    photo = mix(vec3(1.0), photo, clamp(0.5 - ToEdge(point, kRim, 9.0) / pixel, 0.0, 1.0));
    alpha = clamp(0.5 - ToEdge(point, pixel, kCorner) / pixel, 0.0, 1.0);
  }
  color = vec4(photo, 1.0) * alpha * tint;
}
