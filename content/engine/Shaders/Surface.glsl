#include "Common.glsl"
// Objects of a level: two tones with a soft edge, ink around them. Words switch parts on:
// CUTOUT leaves holes where the texture is clear, DETAILS lays three more pictures over the first one,
// CREAM and BUMPS are for what is painted on cakes, PLAIN is a surface without shade. HAIR is made of
// strands: the second texture coordinates count them, and say how far from straight down they run.

uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec4 _ShadeTint;   // the colour in the shade, as a share of that in the light
uniform float _ShadeEdge;  // where the shade begins: -1 never, 1 everywhere
uniform float _ShadeBlur;
uniform float _Inside;     // how much light falls on the inside of what is open
uniform float _Exposure;   // what the colour is multiplied with
uniform float _Depth;      // how much darker and fuller a dark colour makes the surface: 1 as it is
uniform float _Powder;     // how much less _Color darkens what is painted on the skin: 0 as the skin
uniform float _Rim;        // light along the outline
uniform float _Cutoff;
uniform vec4 _EmissionColor;
uniform vec4 _Discolor;    // a dye for the texture, as strong as its alpha
uniform sampler2D _DetailTex1;
uniform vec4 _DetailTex1_ST;
uniform sampler2D _DetailTex2;
uniform vec4 _DetailTex2_ST;
uniform sampler2D _DetailTex3;
uniform vec4 _DetailTex3_ST;
uniform sampler2D _PropertyTex;
uniform vec4 _PropertyTex_ST;
uniform sampler2D _BumpMap;
uniform vec4 _BumpMap_ST;
uniform float _Below;         // how much deeper it lies than it is, in pixels at 768 lines
uniform float _Outline;       // pixels at 768 lines
uniform vec4 _OutlineColor;

BETWEEN vec3 worldNormal;
BETWEEN vec3 worldPosition;
BETWEEN vec2 mainUv;
BETWEEN vec2 plainUv;
BETWEEN vec2 secondUv;
BETWEEN vec3 tint;

#ifdef VERTEX

void main() {
    vec4 place = _Matrix * vec4(position, 1.0);
    worldPosition = place.xyz;
    worldNormal = mat3(_Matrix) * normal;
    mainUv = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    plainUv = uv;
    secondUv = uv2;
    tint = vertexColor.rgb;
    gl_Position = _ViewProjection * place;
    vec3 away = normalize(place.xyz - _CameraPosition);
    float unit = length(vec3(_ViewProjection[0].y, _ViewProjection[1].y, _ViewProjection[2].y)) * 384.0;
    if (_Below > 0.0) {
        vec4 below = _ViewProjection * vec4(place.xyz + away * _Below * gl_Position.w / unit, 1.0);
        gl_Position.z = below.z / below.w * gl_Position.w;
    }
#ifdef OUTLINE
    // A little behind the surface, so that folds get a thinner line than the shape as a whole.
    vec4 behind = _ViewProjection * vec4(place.xyz + away * 0.03, 1.0);
    vec2 side = (mat3(_ViewProjection) * normalize(worldNormal)).xy * _PictureSize;
    float reach = length(side);
    float lines = _PictureSize.y / 768.0;
    // What is far away would be all outline otherwise: at most a centimetre.
    float centimeter = 0.01 * unit * lines / behind.w;
    float width = min(_Outline * lines, centimeter) * vertexColor.a;
    if (reach > 0.0) behind.xy += side / reach * width * 2.0 / _PictureSize * behind.w;
    gl_Position = behind;
#endif
}

#else

void Lay(inout vec4 below, vec4 above) {
    below.rgb = mix(below.rgb, above.rgb, above.a);
}
// The painter has mixed its colours with the white, clear picture that it began with.
void LayPaint(inout vec4 below, vec4 above) {
    float clear = 1.0 - above.a;
    below.rgb = below.rgb * clear + max(above.rgb - clear, 0.0);
}

#ifdef HAIR
// Lines between the strands, and a soft band of light that lies across them and moves with the eye.
vec3 Strands(vec3 color, vec3 facing, vec3 toViewer, float lit) {
    float strand = floor(secondUv.x);
    float inside = 1.0 - abs((secondUv.x - strand) * 2.0 - 1.0);
    vec3 fall = facing * facing.y - vec3(0.0, 1.0, 0.0);
    float steep = length(fall);
    vec3 down = fall / max(steep, 0.001);
    // The engine's space is left-handed.
    float lean = 1.0 - secondUv.y;  // as files count from above
    vec3 along = down * cos(lean) + cross(down, facing) * sin(lean);
    float notch = 0.11 * (sin(strand * 2.4) + 1.2 * inside - 0.6);
    float away = dot(along, normalize(_LightDirection + toViewer)) - 0.02 + notch;
    float band = (1.0 - smoothstep(0.12, 0.26, abs(away))) * smoothstep(0.05, 0.4, steep);
    vec3 own = color * mix(0.82, 1.0, smoothstep(0.0, 0.22, inside));
    // A lighter tone of the same colour; white would look like ash.
    return mix(own, pow(own, vec3(0.58)) * 1.12, 0.62 * band * mix(0.3, 1.0, lit));
}
#endif

void main() {
    vec4 color = texture(_MainTex, mainUv);
#ifdef HAIR
    color.rgb = Dyed(color.rgb, _Discolor * vec4(1.0, 1.0, 1.0, 0.8));  // a dye doesn't cover hair wholly
#else
    color.rgb = Dyed(color.rgb, _Discolor);
#endif
    color.a *= _Color.a;
    vec3 tone = pow(_Color.rgb * _Exposure, vec3(_Depth));
#ifdef DETAILS
    // Blush lies in the skin's own texture. As dark as dark skin it would look like a bruise.
    float powder = smoothstep(0.05, 0.5, max(color.r, color.b) - min(color.g, color.b));
    tone = mix(tone, vec3(1.0), _Powder * powder);
#endif
    color.rgb *= tint * tone;
#ifdef DETAILS
    // What is painted on cheeks, lips and lids has the same colours on any skin. The lids lie on the
    // second coordinates.
    Lay(color, texture(_DetailTex3, plainUv * _DetailTex3_ST.xy + _DetailTex3_ST.zw));
    LayPaint(color, texture(_DetailTex1, plainUv * _DetailTex1_ST.xy + _DetailTex1_ST.zw));
    LayPaint(color, texture(_DetailTex2, secondUv * _DetailTex2_ST.xy + _DetailTex2_ST.zw));
#endif
#if defined(CUTOUT) || defined(_ALPHATEST_ON)
    if (color.a < _Cutoff) discard;
#endif

#ifdef OUTLINE
    result = vec4(mix(_OutlineColor.rgb, color.rgb * _OutlineColor.rgb, 0.35), 1.0);
    return;
#endif

    vec3 facing = normalize(gl_FrontFacing ? worldNormal : -worldNormal);
#ifdef BUMPS
    // The painted map gives slopes along the texture; the screen says how those lie in the world.
    vec2 slope = texture(_BumpMap, mainUv).xy * 2.0 - 1.0;
    vec3 right = dFdx(worldPosition), up = dFdy(worldPosition);
    vec2 rightUv = dFdx(mainUv), upUv = dFdy(mainUv);
    vec3 along = normalize(right * upUv.y - up * rightUv.y);
    vec3 across = normalize(up * rightUv.x - right * upUv.x);
    facing = normalize(facing + along * slope.x + across * slope.y);
#endif

#ifndef PLAIN
    float light = dot(facing, _LightDirection);
    float lit = smoothstep(_ShadeEdge - _ShadeBlur, _ShadeEdge + _ShadeBlur, light);
    if (!gl_FrontFacing) lit *= _Inside;
#ifdef CREAM
    // The painted pattern makes ridges in the cream, and lights it up.
    vec4 ridges = texture(_PropertyTex, plainUv * _PropertyTex_ST.xy + _PropertyTex_ST.zw);
    color.rgb *= mix(vec3(1.0), ridges.rgb * 2.0, ridges.a);
#endif
    vec3 shade = color.rgb * _ShadeTint.rgb;
    color.rgb = mix(shade, color.rgb, clamp(lit, 0.0, 1.0));
    vec3 toViewer = normalize(_CameraPosition - worldPosition);
#ifdef HAIR
    if (gl_FrontFacing) color.rgb = Strands(color.rgb, facing, toViewer, clamp(lit, 0.0, 1.0));
#endif
    float edge = 1.0 - max(dot(facing, toViewer), 0.0);
    color.rgb += _Rim * smoothstep(0.6, 0.95, edge) * clamp(light + 0.4, 0.0, 1.0);
#endif
    color.rgb += _EmissionColor.rgb;
#ifdef _ALPHAPREMULTIPLY_ON
    color.rgb *= color.a;
#endif
    result = color;
}

#endif
