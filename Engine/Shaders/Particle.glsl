// The square of a particle shows a soft spot, or, as with falling drops, a streak that fades towards both ends.
#property _BaseMap texture
#property _Streak float 0
#property _SrcBlend float 5
#property _DstBlend float 10
#property _ZTest float 4
#property _ZWrite float 0
#property _Cull float 0
#queue 3000
#expect

#stage vertex
out vec4 color;
out vec2 uv;

void main()
{
    gl_Position = ToClip(WorldPosition());
    color = VertexColor;
    uv = Uv.xy;
}

#stage fragment
in vec4 color;
in vec2 uv;

// A falling drop is much finer than its square, and goes out before the eye, where it would be a bar across the view.
float Drop(vec2 away)
{
    float fine = max(1.0 - 2.0 * away.x, 0.0) * max(1.0 - 2.5 * away.y, 0.0);
    return fine * smoothstep(2.0, 7.0, 1.0 / gl_FragCoord.w);
}

void main()
{
    vec2 away = abs(uv * 2.0 - 1.0);
    float soft = _Streak > 0.5 ? Drop(away) : 1.0 - smoothstep(0.3, 1.0, length(away));
    Output = texture(_BaseMap, uv) * color;
    Output.a *= soft;
}
