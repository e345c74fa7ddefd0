#include "Common.glsl"
// Pictures as they are: the interface, sprites, particles. The corners' colours tint them.

uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec4 _TintColor;

BETWEEN vec2 mainUv;
BETWEEN vec4 tint;

#ifdef VERTEX
void main() {
    mainUv = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = vertexColor * _Color * _TintColor;
    gl_Position = _ViewProjection * (_Matrix * vec4(position, 1.0));
}
#else
void main() {
    result = texture(_MainTex, mainUv) * tint;
}
#endif
