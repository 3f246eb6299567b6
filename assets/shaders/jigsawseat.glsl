// The places of the pieces on an empty board, faintly.
uniform sampler2D _PieceAtlasTex;

#fragment
void main() {
  vec4 cut = texture(_PieceAtlasTex, uv);
  color = vec4(1.0) * (cut.r + cut.g) * 0.15;
}
