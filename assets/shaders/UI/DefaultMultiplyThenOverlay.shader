// Light on a picture: multiplied by one colour, overlaid with the next, each as far as its alpha says, and a third added.
uniform vec4 _Color1, _Color2, _Color3;

void main() {
    vec4 drawn = picture();
    vec3 light = drawn.rgb / max(drawn.a, 0.001);
    light *= mix(vec3(1.0), _Color1.rgb, _Color1.a);
    vec3 overlaid = mix(2.0 * light * _Color2.rgb, 1.0 - 2.0 * (1.0 - light) * (1.0 - _Color2.rgb), step(0.5, light));
    light = mix(light, overlaid, _Color2.a) + _Color3.rgb * _Color3.a;
    pixel = vec4(clamp(light, 0.0, 1.0) * drawn.a, drawn.a);
}
