// The shadow under a piece. uv goes from 0 to 1 over the piece, and beyond where the shadow fades. uv2 is the corner of
// the piece's outline in the atlas.
uniform sampler2D _ShadowAtlasTex;
uniform vec4 _PieceAtlasUV;

#fragment
void main() {
  vec2 inside = clamp(uv, 0.0, 1.0);
  float fade = 1.0 - smoothstep(0.0, 0.1, distance(uv, inside));
  float shadow = texture(_ShadowAtlasTex, uv2 + _PieceAtlasUV.xy + inside * 0.199).a * fade;
  color = vec4(0.0, 0.02, 0.06, 1.0) * shadow * 0.5 * tint.a;
}
