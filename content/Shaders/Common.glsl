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
