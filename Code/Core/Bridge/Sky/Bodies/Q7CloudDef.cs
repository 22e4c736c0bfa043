namespace Velquor.Core;

/// <summary>The kinds of cloud, in the order of their textures in a sky file.</summary>
public static class Q7CloudDef
{
    public const int NUM_CLOUD_VERTEX = 8;
    public const uint CLOUD_WISPS = 0, CLOUD_PUFFS = 1, CLOUD_TATTERS = 2, CLOUD_STREAKS = 3, CLOUD_DENSE = 4, CLOUD_OVERCAST = 5;
    public const int NUM_CLOUD = 6;
    public const uint CLOUD_NONE = 0xFFFFFFFF;
}
