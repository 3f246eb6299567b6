// Heeds the texture's mipMapBias.
#fragment
void main() {
  color = BiasedPicture(uv) * tint;
}
