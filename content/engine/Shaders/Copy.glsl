#include "Common.glsl"
// A finished picture, as it is.

uniform sampler2D _MainTex;

BETWEEN vec2 mainUv;

#ifdef VERTEX
void main() {
    mainUv = uv;
    gl_Position = vec4(position.xy * 2.0, 0.0, 1.0);
}
#else
void main() {
    result = texture(_MainTex, mainUv);
}
#endif
