#state cull=Back depth
// Cards of a model hide each other by depth, so their clear corners may leave none.
#fragment
void main() {
  color = Picture(uv) * tint;
  if (color.a < 0.5) discard;
}
