// Makes a band round the shape of a picture, pass by pass, from one texture into the next. All lengths are in texels.
uniform vec4 _TextureRect;        // of the picture in the band's texture: corner and size in fractions
uniform vec4 _Target_TexelSize;   // one texel in fractions
uniform vec4 _SampleOffset;
uniform float _OutlineWidth;
uniform float _SampleCount;
uniform float _SampleWeights[64];
uniform float _Cutout_Fade_Texels;
uniform float _Cutout_Inset_Texels;
const float kFar = 8192.0;

// Starts with the ways from each texel to the nearest texel of the shape, xy, and to the nearest texel outside, zw. A way
// is 0 if the texel itself is meant, and far until the next pass finds a way.
#state blend=None
#fragment
void main() {
  vec2 at = (uv - _TextureRect.xy) / _TextureRect.zw;
  bool isOnPicture = all(greaterThan(at, vec2(0.0))) && all(lessThan(at, vec2(1.0)));
  bool isShape = isOnPicture && Picture(at).a > 0.5;
  color = isShape ? vec4(0.0, 0.0, kFar, kFar) : vec4(kFar, kFar, 0.0, 0.0);
}

// Shortens the ways with those that the neighbours on both sides know.
#state blend=None
#fragment
void main() {
  vec4 best = Picture(uv);
  for (float side = -1.0; side <= 1.0; side += 2.0) {
    vec2 way = _SampleOffset.xy * side;
    vec2 at = uv + way * _Target_TexelSize.xy;
    if (any(lessThan(at, vec2(0.0))) || any(greaterThan(at, vec2(1.0)))) continue;
    vec4 other = Picture(at) + way.xyxy;
    if (dot(other.xy, other.xy) < dot(best.xy, best.xy)) best.xy = other.xy;
    if (dot(other.zw, other.zw) < dot(best.zw, best.zw)) best.zw = other.zw;
  }
  color = best;
}

// Turns the ways into the band, which includes the shape, and into the depth of each texel inside the shape.
#state blend=None
#fragment
void main() {
  vec4 ways = Picture(uv);
  color = vec4(clamp(_OutlineWidth - length(ways.xy) + 0.5, 0.0, 1.0), length(ways.zw), 0.0, 1.0);
}

#state blend=None
#fragment
void main() {
  vec2 middle = Picture(uv).rg;
  float sum = middle.r * _SampleWeights[0];
  float first = mod(_SampleCount, 2.0) > 0.5 ? 1.0 : 0.5;
  for (int i = 1; i < int(_SampleCount + 2.0) / 2; ++i) {
    vec2 way = _SampleOffset.xy * _Target_TexelSize.xy * (float(i - 1) + first);
    sum += (Picture(uv + way).r + Picture(uv - way).r) * _SampleWeights[i];
  }
  color = vec4(sum, middle.g, 0.0, 1.0);
}

// Cuts the part out of the band that the picture covers.
#state blend=None
#fragment
void main() {
  vec2 texel = _Target_TexelSize.xy;
  float depth = 0.25 * (Picture(uv + texel).g + Picture(uv - texel).g + Picture(uv + vec2(texel.x, -texel.y)).g +
                        Picture(uv + vec2(-texel.x, texel.y)).g);  // a mean, so that no steps show
  float shown = clamp((_Cutout_Inset_Texels - depth) / max(_Cutout_Fade_Texels, 0.001) + 0.5, 0.0, 1.0);
  color = vec4(Picture(uv).r * (_Cutout_Fade_Texels < 0.0 ? 1.0 : shown), 0.0, 0.0, 1.0);
}
