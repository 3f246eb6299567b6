// Shows the outlines of all pieces faintly on an empty board.
uniform sampler2D _PieceAtlasTex;

#fragment
void main() {
  vec4 cut = texture(_PieceAtlasTex, uv);
  color = vec4(1.0) * (cut.r + cut.g) * 0.15;
}
