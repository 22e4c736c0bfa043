namespace Velquor.Core;

/// <summary>The panel of the further bags.</summary>
public sealed partial class CUIMobilEkstra25
{
    /// <summary>Opens or closes it; false when that is not possible. In English: "switch".</summary>
    public static bool Gecis25() => false;
}
