using System.Numerics;

namespace Velquor.View;

/// <summary>Takes touches over a whole rectangle, and draws nothing.</summary>
public sealed class UiHitArea : GuiGraphic
{
    public const string NodeName = "#hit";

    /// <summary>Covers a rectangle, in front of what stands there.</summary>
    public static UiHitArea Create(RectNode root)
    {
        var rect = new Entity(NodeName, root.Entity, rect: true).Rect!;
        rect.Fill();
        var area = rect.Entity.Add<UiHitArea>();
        area.Color = default;
        return area;
    }
}
