#include "Common.glsl"
// From one picture (_tex1) to the camera's own while _now runs from _startTime to _endTime; with
// CIRCLE a circle opens from the middle.

uniform sampler2D _MainTex;
uniform sampler2D _tex1;
uniform float _startTime;
uniform float _endTime;
uniform float _now;

BETWEEN vec2 mainUv;

#ifdef VERTEX
void main() {
    mainUv = uv;
    gl_Position = vec4(position.xy * 2.0, 0.0, 1.0);
}
#else
void main() {
    float share = clamp((_now - _startTime) / max(_endTime - _startTime, 0.001), 0.0, 1.0);
#ifdef CIRCLE
    vec2 side = (mainUv - 0.5) * vec2(_PictureSize.x / _PictureSize.y, 1.0);
    float reach = length(vec2(_PictureSize.x / _PictureSize.y, 1.0)) * 0.5;
    share = smoothstep(-0.02, 0.0, share * (reach + 0.02) - length(side));
#endif
    result = mix(texture(_tex1, mainUv), texture(_MainTex, mainUv), share);
}
#endif
