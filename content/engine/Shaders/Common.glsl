// What every program knows, and the corners of what is drawn.
precision highp float;
precision highp int;

uniform mat4 _ViewProjection;
uniform mat4 _Matrix;          // from the object to the world
uniform vec3 _CameraPosition;  // in the world
uniform vec3 _ViewDirection;
uniform vec3 _LightDirection;  // to the light
uniform vec2 _PictureSize;     // in pixels
uniform float _Time;           // seconds of game time

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec2 uv2;
layout(location = 4) in vec4 vertexColor;
#define BETWEEN out
// Two materials on one mesh lie exactly on each other.
invariant gl_Position;
#else
#define BETWEEN in
layout(location = 0) out vec4 result;
#endif

const vec3 Ink = vec3(0.353, 0.165, 0.298);
const vec3 Lilac = vec3(0.83, 0.71, 0.9);

// The dye's hue with the light and dark of the texture. What shines does so also in a strong colour.
vec3 Dyed(vec3 color, vec4 dye) {
    float light = dot(color, vec3(0.3, 0.59, 0.11));
    vec3 dyed = light < 0.5 ? dye.rgb * light * 2.0 : mix(dye.rgb, vec3(1.0), min(light * 3.6 - 1.8, 1.0));
    return mix(color, dyed, dye.a);
}
