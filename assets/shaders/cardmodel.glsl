#state cull=Back depth
// Cards of a model hide each other by depth. Their clear corners are discarded, or they would hide other cards, too.
#fragment
void main() {
  color = Picture(uv) * tint;
  if (color.a < 0.5) discard;
}
