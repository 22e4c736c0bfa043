// The blocks follow CameraValues and ObjectValues; matrices arrive so that "matrix * column" is right.
#global _VelquorFxHdr float
#global _VelquorSkyLow float
#global _VelquorWaterLow float
#global _ZUAmbient vector
#global _ZULightPos vector 8
#global _ZULightColor vector 8
#global _ZULightAmbient vector 8
#global _ZULightAtt vector 8
#global _ZULightSpotDir vector 8
#global _ZULightSpot vector 8

layout(std140) uniform Camera
{
    mat4 View;
    mat4 Projection;
    mat4 ViewProjection;
    vec4 Eye;        // w = seconds
    vec4 Viewport;   // width, height, 1 / width, 1 / height
    vec4 FogColor;
    vec4 Fog;        // 0 off, 1 linear, 2 exponential, 3 exponential squared; start, end, density
    vec4 SkyLight;
    vec4 EquatorLight;
    vec4 GroundLight;
};

#ifdef VERTEX
struct ObjectValues
{
    mat4 model;
    vec4 color;
};

layout(std140) uniform Objects
{
    ObjectValues objects[128];
};

layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 VertexColor;
layout(location = 3) in vec3 Uv;
layout(location = 4) in vec3 Uv2;

vec4 ObjectColor() { return objects[gl_InstanceID].color; }

vec3 WorldPosition() { return (objects[gl_InstanceID].model * vec4(Position, 1.0)).xyz; }

// Also right for objects that are stretched or mirrored.
vec3 WorldNormal()
{
    mat3 m = mat3(objects[gl_InstanceID].model);
    mat3 turn = mat3(cross(m[1], m[2]), cross(m[2], m[0]), cross(m[0], m[1]));
    return normalize(turn * Normal * sign(dot(m[0], turn[0])) + vec3(0.0, 1e-20, 0.0));
}

vec4 ToClip(vec3 world) { return ViewProjection * vec4(world, 1.0); }
#endif

#ifdef FRAGMENT
layout(location = 0) out vec4 Output;
#endif

// How much of a thing the fog leaves, 0 to 1.
float Clear(vec3 world)
{
    float distance = length(world - Eye.xyz);
    if (Fog.x < 0.5) return 1.0;
    if (Fog.x < 1.5) return clamp((Fog.z - distance) / max(Fog.z - Fog.y, 1e-4), 0.0, 1.0);
    float thick = distance * Fog.w;
    return exp(-(Fog.x < 2.5 ? thick : thick * thick));
}
