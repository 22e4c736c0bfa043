namespace Velquor.Core;

/// <summary>The limits and tables of character models.</summary>
public static class Q7ChrDef
{
    public const int MAX_CHR_JOINT = 256;
    public const int MAX_CHR_LOD = 4;
    public const int MAX_CHR_LOD_DELTA = 4;
    public const int MAX_CHR_ANI_PART = 2;
    public const int MAX_PLUG_FX_POSITION = 5;
    public const int MAX_FXTAIL = 3;
    public const int MAX_PLUG_TRACE = 2;
    public const int MAX_PLUG_TRACE_VERTEX = 64;

    public const uint PLUGTYPE_NORMAL = 0;
    public const uint PLUGTYPE_CLOAK = 1;
    public const uint PLUGTYPE_MAX = 10;
    public const uint PLUGTYPE_UNDEFINED = 0xFFFFFFFF;

    /// <summary>The smallest normal float. As a blend time it stands for the animation's own.</summary>
    public const float CHR_FLT_MIN = 1.1754944e-38f;

    /// <summary>By table mode and level: a model takes the first level whose bound exceeds its distance ratio.</summary>
    public static readonly float[][] CHR_LOD_CALCULATION_VALUES =
    [
        [8, 16, 48, 128],
        [4, 8, 24, 64],
        [2, 4, 12, 32],
        [1, 3, 5, 7],
    ];

    public static int CrtRand() => GameRandom.Next();
}
