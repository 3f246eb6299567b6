// Fills the screen, so there is nothing to mix with.
#state blend=None
#fragment
void main() { color = vec4((Picture(uv) * tint).rgb, 1.0); }
