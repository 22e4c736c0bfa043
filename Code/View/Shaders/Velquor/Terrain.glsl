// The ground of a zone: colour map times tile, doubled. The first coordinates of a corner lie in the array of the tiles, the second in that
// of the colour maps. A tile is grey detail, what grows in red and trodden earth in green; the colour map's alpha chooses between them.
#property _TileArray array
#property _ColorMapArray array
#keyword _ZU_LIT glows
#lit

#stage vertex
out vec2 onTile;
out vec2 onMap;
flat out vec2 layers;

void main()
{
    vec3 world = WorldPosition();
    gl_Position = ToClip(world);
    LightCorner(world, WorldNormal());
    onTile = Uv.xy;
    onMap = Uv2.xy;
    layers = vec2(Uv.z, Uv2.z);
}

#stage fragment
in vec2 onTile;
in vec2 onMap;
flat in vec2 layers;

void main()
{
    vec4 map = texture(_ColorMapArray, vec3(onMap, layers.y));
    vec2 tile = texture(_TileArray, vec3(onTile, layers.x)).rg;
    // The light blades reach furthest into a path, which frays its edge.
    float grown = smoothstep(0.42, 0.58, map.a + (tile.r - 0.5) * 3.0);
    vec3 ground = 2.0 * map.rgb * mix(tile.g * vec3(1.03, 1.0, 1.0), tile.rrr, grown);
#ifdef _ZU_LIT
    ground *= Light();
#endif
    Output = vec4(Hazed(ground), 1.0);
}
