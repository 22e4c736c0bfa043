// Everything that effects draw, as the old device would.
#property _BaseMap texture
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

#stage vertex
out vec4 color;
out vec2 uv;
out vec3 world;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    color = VertexColor;
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;
in vec3 world;

void main()
{
    Output = Combine(texture(_BaseMap, uv), color, _ColorOp, _AlphaOp);
    if (!Passes(Output.a, _AlphaRef)) discard;
    // Only a picture with more than 256 steps can show what is brighter than white.
    if (_VelquorFxHdr < 0.5) Output = min(Output, 1.0);
    Output.a *= Clear(world);
}
