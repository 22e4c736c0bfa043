/*
 * Changes titles, bars and positions of objects found by name or by their text, and does nothing
 * when the object is missing.
 */
using System.Numerics;

namespace Velquor.View;

// What the game's windows do to objects that they know by name alone.
public sealed partial class PortBridge
{
    void IUiNativeNodes.Retitle(CQ7UIBase window, string text, params string[] beginnings)
    {
        if (NodeOf(window)?.Go is not { } root)
            return;
        root.All(s_written, inactive: true);
        // A later call finds the title again only if the new text also starts with one of its
        // words.
        var title = s_written.Find(shown => beginnings.Any(word => shown.Text.StartsWith(word, StringComparison.Ordinal)));
        s_written.Clear();
        if (title)
            title.Text = UiText.ToDisplay(text);
    }

    void IUiNativeNodes.FillBar(CQ7UIBase window, string name, float ratio) => Named(window, name)?.Get<UiProgressBar>()?.SetRatio(ratio);

    void IUiNativeNodes.CentreOn(CQ7UIBase window, string name, string other)
    {
        const float leastStep = 0.5f;
        if (Named(window, name) is not { Rect: { } moved, Parent: { } around } || Named(window, other)?.Rect is not { } model)
            return;
        if (!Matrix4x4.Invert(around.ToWorld, out var toAround))
            return;
        // Both middles are measured in the parent's space: at 100 and 120 the object moves by 20.
        // Afterwards they agree, so a repeated call stops below leastStep without asking for
        // another sync.
        var step = Middle(model) - Middle(moved);
        if (Math.Abs(step) < leastStep)
            return;
        moved.Pos += new Vector2(step, 0);
        RequestSyncFromNative(NodeOf(window)?.Window);

        float Middle(RectNode rect) => Vector3.Transform(new Vector3(rect.Rect.Min + rect.Rect.Size / 2, 0), rect.Entity.ToWorld * toAround).X;
    }

    /// <summary>
    /// A control that is found but has no node gives null; the search by object name runs only when
    /// there is no control.
    /// </summary>
    private Entity? Named(CQ7UIBase window, string name) =>
        COfflineUI.Find(window, name) is { } control ? NodeOf(control)?.Go : (Entity?)((IUiNativeNodes)this).Find(window, name);
}
