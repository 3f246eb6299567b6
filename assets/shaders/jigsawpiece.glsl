// A piece of a puzzle: a part of its picture, cut along an outline whose edges are lit from the upper left. For pieces
// on the board, uv and uv2 choose the part and the outline. For single pieces, _ImageUV and _PieceAtlasUV do.
uniform sampler2D _ImageTex;
uniform sampler2D _PieceAtlasTex;
uniform vec4 _ImageUV;
uniform vec4 _PieceAtlasUV;

#fragment
const vec3 kLight = vec3(1.0);
const vec3 kShade = vec3(0.16, 0.05, 0.02);

void main() {
  vec4 cut = texture(_PieceAtlasTex, uv2 + _PieceAtlasUV.xy + uv * _PieceAtlasUV.zw);
  vec3 image = texture(_ImageTex, _ImageUV.xy + uv * _ImageUV.zw).rgb;
  vec2 edge = cut.rg / max(cut.a, 0.01);
  image = mix(mix(image, kLight, 0.42 * edge.r), kShade, 0.36 * edge.g);
  color = vec4(image, 1.0) * cut.a * tint;
}
