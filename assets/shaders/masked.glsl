uniform sampler2D _Mask;
#fragment
void main() { color = texture(_MainTex, uv) * tint * texture(_Mask, uv2).a; }
