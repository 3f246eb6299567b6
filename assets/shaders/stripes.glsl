uniform float _StripeAlpha;
#fragment
void main() {
  color = Picture(uv) * tint;
  float stripe = smoothstep(0.4, 0.5, abs(fract((gl_FragCoord.x + gl_FragCoord.y) / 28.0) - 0.5) * 2.0);
  color.rgb += (color.a - color.rgb) * stripe * 0.3 * _StripeAlpha;
}
