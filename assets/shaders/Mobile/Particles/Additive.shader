#pragma blend additive
uniform vec4 _Color;

void main() { pixel = picture() * vec4(_Color.rgb * _Color.a, _Color.a); }
