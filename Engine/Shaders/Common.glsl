// The blocks follow CameraValues and ObjectValues; matrices arrive so that "matrix * column" is right.
#global _VelquorFxHdr float
#global _VelquorHero vector
#global _VelquorHeroFeet float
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
    vec4 Detail;     // x = how many bones may move a vertex
};

#ifdef VERTEX
layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 VertexColor;
layout(location = 3) in vec3 Uv;
layout(location = 4) in vec3 Uv2;

#ifdef SKINNED
// The four bones that move a vertex most, the strongest first.
layout(location = 5) in vec4 BoneNumbers;
layout(location = 6) in vec4 BoneWeights;

// Three columns for each bone, from the mesh to the world.
layout(std140) uniform Objects
{
    vec4 bones[768];
};

mat3x4 skin;
bool skinKnown = false;

mat3x4 Bone(float number)
{
    int at = 3 * int(number * 255.0 + 0.5);
    return mat3x4(bones[at], bones[at + 1], bones[at + 2]);
}

// Most vertices follow one bone, and fetching another is the dearest thing that this stage does.
mat3x4 Skin()
{
    if (skinKnown) return skin;
    skinKnown = true;
    vec4 weights = BoneWeights * step(vec4(1.0, 2.0, 3.0, 4.0), vec4(Detail.x));
    weights /= dot(weights, vec4(1.0));
    skin = Bone(BoneNumbers.x) * weights.x;
    if (weights.y > 0.0) skin += Bone(BoneNumbers.y) * weights.y;
    if (weights.z > 0.0) skin += Bone(BoneNumbers.z) * weights.z + Bone(BoneNumbers.w) * weights.w;
    return skin;
}

vec4 ObjectColor() { return vec4(1.0); }

vec3 WorldPosition() { return vec4(Position, 1.0) * Skin(); }

vec3 WorldNormal() { return normalize(vec4(Normal, 0.0) * Skin() + vec3(0.0, 1e-12, 0.0)); }
#else
// Four columns from the mesh to the world and a colour for each object.
layout(std140) uniform Objects
{
    vec4 objects[640];
};

mat4 Model()
{
    int at = 5 * gl_InstanceID;
    return mat4(objects[at], objects[at + 1], objects[at + 2], objects[at + 3]);
}

vec4 ObjectColor() { return objects[5 * gl_InstanceID + 4]; }

vec3 WorldPosition() { return (Model() * vec4(Position, 1.0)).xyz; }

// Also right for objects that are stretched or mirrored.
vec3 WorldNormal()
{
    mat3 m = mat3(Model());
    mat3 turn = mat3(cross(m[1], m[2]), cross(m[2], m[0]), cross(m[0], m[1]));
    return normalize(turn * Normal * sign(dot(m[0], turn[0])) + vec3(0.0, 1e-12, 0.0));
}
#endif

vec4 ToClip(vec3 world) { return ViewProjection * vec4(world, 1.0); }
#endif

#if defined(FRAGMENT) && defined(CASTER)
// Nobody reads it, so the compiler keeps only what decides whether a pixel is discarded.
vec4 Output;
#elif defined(FRAGMENT)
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

// The old device's one texture stage. Operations: 0 both multiplied, 1 texture, 2 vertex, 3 added, 4 and 5 multiplied and doubled once or twice.
vec4 Combine(vec4 picture, vec4 vertex, float colorOperation, float alphaOperation)
{
    vec4 both = picture * vertex;
    vec3 color = colorOperation < 0.5 ? both.rgb
        : colorOperation < 1.5 ? picture.rgb
        : colorOperation < 2.5 ? vertex.rgb
        : colorOperation < 3.5 ? picture.rgb + vertex.rgb
        : both.rgb * (colorOperation < 4.5 ? 2.0 : 4.0);
    return vec4(color, alphaOperation < 0.5 ? both.a : alphaOperation < 1.5 ? picture.a : vertex.a);
}

// The old device's alpha test; the reference counts from 0 to 255, below 0 there is no test. What is quite clear never passes.
bool Passes(float alpha, float reference) { return reference < 0.0 || alpha * 255.0 >= max(reference, 0.5); }

float Luma(vec3 color) { return dot(color, vec3(0.299, 0.587, 0.114)); }

// A pixel blurred along the edge on which it lies, so that the edge loses its steps. How bright the pixels to its right, left, top and bottom
// are tells where the edge leads; "least" and "most" are the limits for the blurred one.
vec3 AlongEdge(sampler2D picture, vec2 uv, vec4 around, float least, float most)
{
    const float longest = 8.0;
    vec2 along = vec2(around.w - around.z, around.x - around.y);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 1.0 / 64.0), -longest, longest) * Viewport.zw;
    vec3 near = 0.5 * (textureLod(picture, uv + along / 6.0, 0.0).rgb + textureLod(picture, uv - along / 6.0, 0.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (textureLod(picture, uv + along / 2.0, 0.0).rgb + textureLod(picture, uv - along / 2.0, 0.0).rgb);
    // The wide one may have run off the edge into something else.
    return Luma(wide) < least || Luma(wide) > most ? near : wide;
}

// Light from all around, by where a surface looks.
vec3 AmbientLight(vec3 normal)
{
    return mix(EquatorLight.rgb, normal.y > 0.0 ? SkyLight.rgb : GroundLight.rgb, abs(normal.y));
}

// The old device's eight lights on a material.
vec3 DeviceLight(vec3 world, vec3 normal, vec3 diffuse, vec3 ambient)
{
    vec3 light = _ZUAmbient.rgb * ambient;
    for (int i = 0; i < 8; i++)
    {
        float kind = _ZULightPos[i].w;
        if (kind < 0.5) continue;
        vec3 to = kind > 2.5 ? -_ZULightPos[i].xyz : _ZULightPos[i].xyz - world;
        float distance = max(length(to), 1e-5);
        to /= distance;
        float reach = 1.0;
        if (kind < 2.5)
        {
            vec4 fall = _ZULightAtt[i];
            reach = distance > fall.w ? 0.0 : 1.0 / max(fall.x + distance * (fall.y + distance * fall.z), 1e-5);
        }
        if (kind > 1.5 && kind < 2.5)
        {
            vec4 cone = _ZULightSpot[i];
            float inside = dot(-to, normalize(_ZULightSpotDir[i].xyz + vec3(0.0, 1e-20, 0.0)));
            reach *= pow(clamp((inside - cone.y) / max(cone.x - cone.y, 1e-5), 0.0, 1.0), max(cone.z, 1e-5));
        }
        light += reach * (_ZULightAmbient[i].rgb * ambient + _ZULightColor[i].rgb * diffuse * max(dot(normal, to), 0.0));
    }
    return light;
}

#ifdef FRAGMENT
// Who looks through the hero's own eyes does not see his face from within, nor what is around it and no wall.
bool IsInOwnFace() { return 1.0 / gl_FragCoord.w < -_VelquorHero.w; }

// Leaves a share of the pixels out, from 0 to 1, by one quarter after the other. They lie so close together that the eye takes it for something clear.
void ThinOut(float gone)
{
#ifndef CASTER
    ivec2 odd = ivec2(gl_FragCoord.xy) & 1;
    if (gone * 4.0 > float((odd.x ^ odd.y) * 2 + odd.y) + 0.5) discard;
#endif
}

// Thins out what the eye sits in, from so many metres on, and, where a surface may hide the hero, what stands before him. For surfaces whose
// pixels may be discarded.
void KeepHeroInSight(bool hides, float near)
{
#if !defined(CASTER) && !defined(_ZU_D3DLIGHTS)
    if (!hides && IsInOwnFace()) discard;
    if (_VelquorHero.w <= 0.0) return;
    float depth = 1.0 / gl_FragCoord.w;
    float gone = 4.0 * (0.8 - depth / near);
    if (hides && depth < _VelquorHero.z - 0.4)
    {
        vec2 off = (gl_FragCoord.xy * Viewport.zw - _VelquorHero.xy) * vec2(Viewport.x / Viewport.y, 1.0) / _VelquorHero.w;
        gone = max(gone, 3.0 * (1.5 - length(off)));
    }
    ThinOut(gone);
#endif
}

// 1 inside the circle between the corners (0, 0) and (1, 1), 0 outside, with an edge of one pixel.
float InCircle(vec2 corner)
{
    float away = length(corner - 0.5);
    return clamp(0.5 - (away - 0.5) / max(fwidth(away), 1e-5), 0.0, 1.0);
}
#endif
