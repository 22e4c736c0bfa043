namespace Velquor.Core;

/// <summary>The numbers of the characters' shadows, corpses and costumes.</summary>
public static class PlayerBaseDef
{
    public const int SHADOW_SIZE = 32; // Cells on a side
    public const float SHADOW_PLANE_SIZE = 4.6f; // Half a side
    public const int SHADOW_COLOR = 10; // The alpha of a dark cell, of 15

    // Seconds after the server's word of a death
    public const float TIME_DYING_AT_LATEST = 3; // Falls even if no strike was seen
    public const float TIME_CORPSE_FADE = 14;
    public const float TIME_CORPSE_REMOVE = 15;

    // The slots of a costume
    public const int OFFLINE_COSP_WINGS = 0;
    public const int OFFLINE_COSP_HELMET = 1;
    public const int OFFLINE_COSP_GLOVE = 2;
    public const int OFFLINE_COSP_GLOVE2 = 3;
    public const int OFFLINE_COSP_BREAST = 4;
    public const int OFFLINE_COSP_EMBLEM = 5;
    public const int OFFLINE_COSP_FAIRY = 7;
    public const int OFFLINE_COSP_TALISMAN = 9;
    public const int OFFLINE_COSP_COUNT = 10;
}
