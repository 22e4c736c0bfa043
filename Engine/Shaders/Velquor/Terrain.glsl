// The ground of a zone. Each quad has one or two tiles: the third number of its texture coordinates picks them from the array, below 0
// there is none. Far away, and where there is no tile, the colour maps show: one for each block of the zone, row by row along x.
#property _TileArray array
#property _ColorMapArray array
#property _BaseColor vector 1 1 1 1
#property _ColorMapSize float 128
#property _ColorMapsPerRow float 1
#property _TileDistance float 200
#keyword _ZU_LIT
#lit

#stage vertex
out vec3 first;
out vec3 second;
out vec2 block;
out vec3 world;

void main()
{
    world = WorldPosition();
    gl_Position = ToClip(world);
    LightCorner(world, WorldNormal());
    first = Uv;
    second = Uv2;
    block = Position.xz / _ColorMapSize;
}

#stage fragment
in vec3 first;
in vec3 second;
in vec2 block;
in vec3 world;

// Old pictures begin with the row that lies farthest along z. The place jumps at the edge of a block, its size on the screen does not.
vec3 FromAbove()
{
    vec2 number = floor(block), within = block - number;
    vec2 dx = dFdx(block), dy = dFdy(block);
    vec3 at = vec3(within.x, 1.0 - within.y, number.x * _ColorMapsPerRow + number.y);
    return textureGrad(_ColorMapArray, at, vec2(dx.x, -dx.y), vec2(dy.x, -dy.y)).rgb;
}

void main()
{
    // Both are read everywhere, since the card compares neighbours to find the level.
    vec3 ground = texture(_TileArray, first).rgb, above = FromAbove();
    vec4 over = texture(_TileArray, second);
    if (second.z >= 0.0) ground = mix(ground, over.rgb, over.a);
    float near = first.z < 0.0 ? 0.0 : 1.0 - smoothstep(0.7, 1.0, length(world - Eye.xyz) / _TileDistance);
    ground = mix(above, ground, near) * _BaseColor.rgb;
#ifdef _ZU_LIT
    ground *= Light();
#endif
    Output = vec4(Hazed(ground), 1.0);
}
