namespace Ombra;

/// <summary>Lets the canvas beside it take touches and clicks.</summary>
public sealed class GuiHits : Component
{
    /// <summary>Graphics that show their back take none.</summary>
    [Stored] public bool IgnoreReversed { get; set; } = true;

    // Kept and read back: nothing in the world stands in front of a canvas.
    [Stored] public uint BlockMask { get; set; } = uint.MaxValue;
    [Stored] public int Blocking { get; set; }
}
