// Uses the texture's mipMapBias, which keeps pictures sharp that are shown much smaller than they are.
#fragment
void main() {
  color = BiasedPicture(uv) * tint;
}
