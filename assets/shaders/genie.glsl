// Pours a picture from one rectangle of the screen into another. First the picture's sides bend towards the end, then the
// picture flows there. The graphic fills the screen. A rectangle is a corner and a size, in fractions of the screen.
uniform vec4 _TextureBounds;  // the picture's rectangle in its texture
uniform vec4 _StartRect;
uniform vec4 _EndRect;
uniform sampler2D _XShapeCurveTex;  // the picture's width along the way: 1 as at the start, 0 as at the end
uniform float _ShapeWarpFactor;
uniform float _ScrollFactor;

#fragment
void main() {
  vec2 from = vec2(_StartRect.y, _StartRect.y + _StartRect.w);
  vec2 to = vec2(_EndRect.y, _EndRect.y + _EndRect.w);
  bool up = to.x + to.y > from.x + from.y;
  // The picture's lower and upper edge now. The one that is nearer to the end runs ahead.
  vec2 pace = vec2(_ScrollFactor * _ScrollFactor, min(1.0, _ScrollFactor * 1.8));
  vec2 edges = mix(from, to, up ? pace : pace.yx);
  // How far this row is on the whole way.
  float way = clamp(up ? (uv.y - from.x) / (to.y - from.x) : (from.y - uv.y) / (from.y - to.x), 0.0, 1.0);
  float width = mix(1.0, texture(_XShapeCurveTex, vec2(way, 0.5)).r, _ShapeWarpFactor);
  vec2 sides = mix(_EndRect.xz, _StartRect.xz, width);

  vec2 place = vec2((uv.x - sides.x) / sides.y, (uv.y - edges.x) / (edges.y - edges.x));
  bool isInside = all(greaterThanEqual(place, vec2(0.0))) && all(lessThanEqual(place, vec2(1.0)));
  color = isInside ? Picture(_TextureBounds.xy + place * _TextureBounds.zw) * tint : vec4(0.0);
}
