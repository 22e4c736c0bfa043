/*
 * Holds the static settings that shape effects consult.
 */
namespace Velquor.Core;

public static partial class CQ7Shape
{
    public static Func<CQ7FXBundle>? s_OfflineFXFactory;

    /// <summary>
    /// Zero or less stops effects; the default sets no limit.
    /// </summary>
    public static float s_fOfflineFxRange25 = float.MaxValue;
}
