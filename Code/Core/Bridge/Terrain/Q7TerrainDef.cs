namespace Velquor.Core;

/// <summary>The measures of the ground.</summary>
public static class Q7TerrainDef
{
    // Where the camera's patch went: left, centre or right (x), and top, middle or bottom (z); or farther than to a neighbour
    public const int DIR_LT = 0, DIR_CT = 1, DIR_RT = 2, DIR_LM = 3, DIR_CM = 4, DIR_RM = 5, DIR_LB = 6, DIR_CB = 7, DIR_RB = 8, DIR_WARP = 9;

    /// <summary>Tiles along a side of a patch.</summary>
    public const int PATCH_TILE_SIZE = 8;

    /// <summary>Metres along a side of a tile.</summary>
    public const float TILE_SIZE = 4;

    public const int MAX_LOD_LEVEL = 10;
    public const int MIN_LOD_LEVEL = 0;

    /// <summary>The coarsest level of a patch.</summary>
    public const int MAX_PATCH_LEVEL = 3;

    /// <summary>Pixels of the colour map along a side of a patch.</summary>
    public const int PATCH_PIXEL_SIZE = 32;

    /// <summary>Tiles along a side of one texture of the colour map.</summary>
    public const int UNITUV = 32;

    public const int LIGHTMAP_TEX_SIZE = 16;
    public const int TILE_PIXEL_SIZE = 128;
    public const int COLORMAPTEX_SIZE = 128;
    public const int DISTANCE_TABLE_SIZE = 64;
    public const int MAX_GRASS = 8;
    public const int MAX_TERRAIN_SOUND_EFFECT = 4;

    /// <summary>The answer of every height query that finds no ground.</summary>
    public const float NoGround = float.MinValue;
}
