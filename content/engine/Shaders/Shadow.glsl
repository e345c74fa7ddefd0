#include "Common.glsl"
// A soft round spot on the ground under somebody.

uniform vec4 _Color;

BETWEEN vec2 fromMiddle;

#ifdef VERTEX
void main() {
    fromMiddle = uv * 2.0 - 1.0;
    gl_Position = _ViewProjection * (_Matrix * vec4(position, 1.0));
}
#else
void main() {
    float strength = 1.0 - smoothstep(0.25, 1.0, length(fromMiddle));
    result = vec4(_Color.rgb, _Color.a * strength);
}
#endif
