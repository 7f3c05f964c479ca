// Darkness with holes. Each column of the data is one hole: its middle and size in screen pixels, then the radius of its
// corners, the softness of its edge in pixels, its kind (0 rectangle, 1 ellipse) and how far it is open.
uniform highp sampler2D _DataTexture;
uniform int _ShapeCount;
uniform float _GeneralOpacity;
uniform float _CornerScale;  // pixels for one unit of a radius; 1 when not set

// Pixels to the edge, negative inside.
float distanceTo(vec4 place, vec4 look) {
    vec2 from = position - place.xy, reach = max(place.zw * 0.5, 0.001);
    if (look.z > 0.5) return (length(from / reach) - 1.0) * min(reach.x, reach.y);
    float corner = min(look.x * (_CornerScale > 0.0 ? _CornerScale : 1.0), min(reach.x, reach.y));
    vec2 outside = abs(from) - reach + corner;
    return length(max(outside, 0.0)) + min(max(outside.x, outside.y), 0.0) - corner;
}

void main() {
    float dark = _GeneralOpacity;
    for (int i = 0; i < _ShapeCount; ++i) {
        vec4 place = texelFetch(_DataTexture, ivec2(i, 0), 0), look = texelFetch(_DataTexture, ivec2(i, 1), 0);
        float softness = max(look.y, 1.0);
        dark *= 1.0 - look.w * (1.0 - smoothstep(-0.5 * softness, 0.5 * softness, distanceTo(place, look)));
    }
    pixel = picture() * dark;
}
