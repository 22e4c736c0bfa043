namespace Ombra;

/// <summary>Lets the canvas beside it take touches and clicks.</summary>
public sealed class GuiHits : Component
{
    [Stored] public bool IgnoreReversed { get; set; } = true;
    [Stored] public uint BlockMask { get; set; } = uint.MaxValue;
    [Stored] public int Blocking { get; set; }
}
