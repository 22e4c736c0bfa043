using System.Numerics;

namespace Velquor.View;

/// <summary>Keeps where an object stood before the mobile layout moved it. In English: "mobile reference: base".</summary>
public sealed class MobilRefTaban : Component
{
    /// <summary>In its parent, as <see cref="RectNode.Pos"/>. In English: "position".</summary>
    public Vector2 konum;

    public Vector2 boyut; // In English: "size".
}
