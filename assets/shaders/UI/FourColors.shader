// Recolours a picture with the four colours of UIGradientImageEffect: what is red, green and blue in it takes the first
// three, what is white the fourth.
void main() {
    vec4 texel = texture(_MainTex, uv.xy);
    float white = min(texel.r, min(texel.g, texel.b));
    vec3 pure = texel.rgb - white;
    vec3 mixed = pure.r * uv1.rgb + pure.g * uv2.rgb + pure.b * uv3.rgb + white * vec3(uv1.w, uv2.w, uv3.w);
    pixel = vec4(mixed * color.rgb, texel.a) * color.a;
}
