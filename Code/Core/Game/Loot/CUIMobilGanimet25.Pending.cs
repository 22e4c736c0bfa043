namespace Velquor.Core;

/// <summary>The panel that lists what a monster may drop.</summary>
public sealed partial class CUIMobilGanimet25
{
    /// <summary>The player has touched something else. In English: "outside touch".</summary>
    public static void DisDokunus25(object? touched)
    {
    }
}
