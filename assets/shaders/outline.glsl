// Shows a band that outline_generate has made.
#fragment
void main() { color = tint * Picture(uv).r; }
