// Morphological anti-aliasing. The first pass marks edges: red at a pixel's left side, green below it. The second follows each to its
// ends, draws in thought the line of which it is a stair, and mixes the neighbours by the area that this line cuts off.
#property _EdgeMap texture
#property _Threshold float 0.1
#property _Search float 8

ivec2 Inside(ivec2 pixel, sampler2D picture) { return clamp(pixel, ivec2(0), textureSize(picture, 0) - 1); }

vec3 ColorAt(vec2 at, ivec2 offset) { return texelFetch(_BaseMap, Inside(ivec2(at * Viewport.xy) + offset, _BaseMap), 0).rgb; }

#stage picture
void main()
{
    float here = Luma(ColorAt(uv, ivec2(0)));
    vec4 around = vec4(Luma(ColorAt(uv, ivec2(-1, 0))), Luma(ColorAt(uv, ivec2(0, -1))),
        Luma(ColorAt(uv, ivec2(1, 0))), Luma(ColorAt(uv, ivec2(0, 1))));
    vec4 jumps = abs(around - here);
    // Beside a much stronger edge the eye does not see a weak one.
    float strongest = max(max(jumps.x, jumps.y), max(jumps.z, jumps.w));
    Output = vec4(step(max(_Threshold, 0.5 * strongest), jumps.xy), 0.0, 1.0);
}

#stage picture
vec2 Edges(ivec2 pixel) { return texelFetch(_EdgeMap, Inside(pixel, _EdgeMap), 0).rg; }

// How many more pixels an edge runs one way, and where it turns there: 1 into its own row, -1 into the row before, 0 neither or both.
vec2 End(ivec2 pixel, ivec2 way)
{
    ivec2 across = abs(way.yx);
    int run = 0;
    while (run < int(_Search) && dot(Edges(pixel + way * (run + 1)), vec2(across)) > 0.5) run++;
    ivec2 turn = pixel + way * run + max(way, 0);
    return vec2(run, dot(Edges(turn) - Edges(turn - across), vec2(abs(way))));
}

// The share of a pixel that the line cuts off along one edge: side 1 is the pixel that has the edge, -1 the one before it.
float Cut(ivec2 pixel, ivec2 along, float side)
{
    vec2 back = End(pixel, -along), ahead = End(pixel, along);
    // From half a pixel at an end that turns to this side, the line falls to the edge at the middle of the run.
    float middle = 0.5 * (back.x + ahead.x + 1.0);
    vec2 from = min(vec2(back.x, ahead.x), middle), to = min(vec2(back.x, ahead.x) + 1.0, middle);
    vec2 areas = 0.5 * (to - from) * (1.0 - 0.5 * (from + to) / middle);
    return dot(areas, max(side * vec2(back.y, ahead.y), 0.0));
}

void main()
{
    ivec2 pixel = ivec2(corner * vec2(textureSize(_EdgeMap, 0)));
    vec3 color = ColorAt(uv, ivec2(0));
    vec4 edges = vec4(Edges(pixel), Edges(pixel + ivec2(1, 0)).r, Edges(pixel + ivec2(0, 1)).g);
    vec3 change = vec3(0.0);
    // A loop that ends early, so that pixels without an edge, which are nearly all, do none of this.
    for (int i = 0; i < 4 && edges != vec4(0.0); i++)
    {
        ivec2 across = (i & 1) == 0 ? ivec2(1, 0) : ivec2(0, 1), to = i < 2 ? -across : across;
        if (edges.x > 0.5) change += (ColorAt(uv, to) - color) * Cut(pixel + max(to, 0), across.yx, i < 2 ? 1.0 : -1.0);
        edges = vec4(edges.yzw, 0.0);
    }
    Output = vec4(color + change, 1.0);
}
