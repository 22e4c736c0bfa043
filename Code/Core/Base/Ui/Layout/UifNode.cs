namespace Velquor.Core;

/// <summary>One control of a layout file. Texts are Unicode.</summary>
/// <remarks>
/// The region of the root is its place on the virtual screen; every other rectangle counts from the root's top-left corner.
/// </remarks>
public sealed record UifNode
{
    public UiNodeType Type { get; init; }
    public string Id { get; init; } = "";
    public string ToolTip { get; init; } = "";
    public uint ToolTipColor { get; init; } = 0xFFFFFFFF;
    public _RECT Region { get; init; }

    /// <summary>Where a press drags the control; empty for nowhere.</summary>
    public _RECT Movable { get; init; }

    public uint Style { get; init; }
    public int Reserved { get; init; }
    public bool Visible { get; init; } = true;
    public string OpenSound { get; init; } = "";
    public string CloseSound { get; init; } = "";

    /// <summary>What only this kind of control has; null leaves the control as it is made.</summary>
    public UifPayload? Payload { get; init; }

    /// <summary>The children, front first.</summary>
    public IReadOnlyList<UifNode> Children { get; init; } = [];
}
