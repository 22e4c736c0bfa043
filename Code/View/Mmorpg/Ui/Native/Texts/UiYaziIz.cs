namespace Velquor.View;

/// <summary>Remembers the sizes that a text had by design, before it was made readable. In English: "text trace".</summary>
public sealed class UiYaziIz : Component
{
    /// <summary>The font size, and the limits between which it may fit itself; -1 until they are known. In English: "original".</summary>
    public float orj = -1, orjMin = -1, orjMax = -1;

    /// <summary>The text keeps its size. In English: "exempt".</summary>
    public bool muaf;

    /// <summary>The sizes are those that code has given the text: only the player's wish changes them.</summary>
    public bool isGiven;
}
