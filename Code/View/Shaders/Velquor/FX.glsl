// Everything that effects draw, as the old device would. With _USE_FRAME_ARRAY the picture is one of an array: the number comes from
// the material or its block, or from the second texture coordinate.
#property _BaseMap texture
#property _BaseArray array
#property _BaseMap_ST vector 1 1 0 0
#property _Tint vector 1 1 1 1
#property _Frame float 0
#property _ColorOp float 0
#property _AlphaOp float 0
#property _AlphaRef float -1
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 4
#property _ZWrite float 0
#property _Cull float 0
#queue 3000
#keyword _USE_FRAME_ARRAY
#expect
#expect _USE_FRAME_ARRAY

#stage vertex
out vec4 color;
out vec3 uv;
out vec3 world;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    color = VertexColor * _Tint;
    uv = vec3(Uv.xy * _BaseMap_ST.xy + _BaseMap_ST.zw, _Frame + Uv2.x);
}

#stage fragment
in vec4 color;
in vec3 uv;
in vec3 world;

void main()
{
#ifdef _USE_FRAME_ARRAY
    vec4 picture = texture(_BaseArray, uv);
#else
    vec4 picture = texture(_BaseMap, uv.xy);
#endif
    Output = Combine(picture, color, _ColorOp, _AlphaOp);
    if (!Passes(Output.a, _AlphaRef) || IsInOwnFace()) discard;
    // Only a picture with more than 256 steps can show what is brighter than white.
    if (_VelquorFxHdr < 0.5) Output = min(Output, 1.0);

    // What solid things lose to the fog takes its colour; light that is added goes out, and what darkens the picture no longer does.
    float clear = Clear(world);
    if (_SrcBlend == 2.0 || _DstBlend == 3.0) Output.rgb = mix(vec3(1.0), Output.rgb, clear);
    else if (_DstBlend == 0.0) Output.rgb = mix(FogColor.rgb, Output.rgb, clear);
    else if (_SrcBlend == 5.0) Output.a *= clear;
    else Output *= clear;
}
