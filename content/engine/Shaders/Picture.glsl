#include "Common.glsl"
// Pictures as they are: the interface, sprites, particles. The corners' colours tint them. DYED ones
// can be dyed like hair. What is dimmed with a grey tint gets PALE instead of dirty.

uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec4 _TintColor;
uniform vec4 _Discolor;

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
    vec4 color = texture(_MainTex, mainUv);
#ifdef DYED
    color.rgb = Dyed(color.rgb, _Discolor);
#endif
#ifdef PALE
    result = vec4(mix(vec3(1.0, 0.93, 0.96), color.rgb, tint.rgb), color.a * tint.a);
#else
    result = color * tint;
#endif
}
#endif
