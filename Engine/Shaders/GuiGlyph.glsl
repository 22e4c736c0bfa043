// The picture holds only how much of each pixel a glyph covers. The second coordinates say how far a corner stands from the text's left
// edge and from the base line: these two are put on whole pixels, or small letters would be blurred.
#property _BaseMap texture
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 8
#property _ZWrite float 0
#property _Cull float 0
#queue 3000

#stage vertex
out vec4 color;
out vec2 uv;

vec3 OnPixels(vec3 world)
{
    mat4 model = Model();
    if (model[0][1] != 0.0 || model[1][0] != 0.0 || Uv2.x < -1e8) return world;
    vec2 start = (model * vec4(Position.xy - Uv2.xy, Position.z, 1.0)).xy;
    // Not 0.5: things often stand on half a pixel, and neighbours would go to different sides.
    return vec3(world.xy + floor(start + 0.49) - start, world.z);
}

void main()
{
    gl_Position = ToClip(OnPixels(WorldPosition()));
    color = VertexColor * ObjectColor();
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;

void main()
{
    Output = vec4(color.rgb, color.a * texture(_BaseMap, uv).r);
}
