/*
 * Finds, shows, colours, writes and resizes the engine's objects, which callers hold as plain
 * object references and which are cast back to Entity here. Calls that take a control start from
 * NodeOf and change nothing when it gives no node. Find walks down from the window's object and
 * keeps its hits in s_YerliAd. Widen and Fit remember the measures they met first, so repeated
 * calls start from the same values instead of from their own results.
 */
using System.Runtime.CompilerServices;

namespace Velquor.View;

// What the game's windows do to the engine's objects beside their controls.
public sealed partial class PortBridge : IUiNativeNodes
{
    private const string Ground = "zemin:";

    private static readonly Color s_selected = new Color32(255, 246, 192), s_normal = new Color32(185, 184, 122);

    // What was looked up, as long as the objects live: those of a window by their names, what lies behind an object, and the sizes that texts had at first.
    private static readonly ConditionalWeakTable<Entity, Dictionary<string, Entity>> s_YerliAd = [];
    /// <summary>
    /// A null is kept too: what lies behind an object is looked up once, so it must stand beside it
    /// by the first call.
    /// </summary>
    private static readonly ConditionalWeakTable<Entity, StrongBox<Entity?>> s_Zemin87 = [];
    private static readonly ConditionalWeakTable<GuiText, StrongBox<float>> s_SigdirBoy25 = [];
    private static readonly ConditionalWeakTable<RectNode, StrongBox<(float Width, float X)>> s_designed = [];

    object? IUiNativeNodes.Of(CQ7UIBase control) => NodeOf(control)?.Go;

    object? IUiNativeNodes.Find(CQ7UIBase window, string name)
    {
        if (NodeOf(window)?.Go is not { } root)
            return null;
        var known = s_YerliAd.GetOrCreateValue(root);
        // Misses are not kept, so an object added later is still found; a kept one that no longer
        // tests true is searched for anew.
        if (known.TryGetValue(name, out var found) && found)
            return found;
        found = Search(root, name);
        if (found)
            known[name] = found;
        return found;
    }

    bool IUiNativeNodes.IsMobileDesign(CQ7UIBase window) => NodeOf(window)?.Go.Get<UiWindowRoot>() is { set: UiSet.Mobil } root && IsReference(root);

    void IUiNativeNodes.Show(object node, bool on) => ((Entity)node).Active = on;

    bool IUiNativeNodes.IsShown(object node) => ((Entity)node).Active;

    bool IUiNativeNodes.IsWithin(object node, object around) => ReferenceEquals(node, around) || ((Entity)node).IsUnder((Entity)around);

    void IUiNativeNodes.ShowAllNamed(CQ7UIBase window, string parent, string name, bool on) => EachNamed(window, parent, name, found => found.Active = on);

    void IUiNativeNodes.TintAllNamed(CQ7UIBase window, string parent, string name, uint color) => EachNamed(window, parent, name, found =>
    {
        // The colour is packed with alpha in the top byte, then red, green and blue: 0x80FF0000 is
        // red 255 at alpha 128.
        Color tint = new Color32((byte)(color >> 16), (byte)(color >> 8), (byte)color, (byte)(color >> 24));
        if (found.Get<GuiText>() is { } text && text.Color != tint)
            text.Color = tint;
    });

    void IUiNativeNodes.AlignRight(object node, float margin)
    {
        if (((Entity)node).Get<GuiText>() is { } text)
            (text.Align, text.Margins) = (TextAlign.Right | TextAlign.Middle, text.Margins with { Z = margin });
    }

    void IUiNativeNodes.Widen(object node, float factor)
    {
        if (((Entity)node).Rect is not { } rect)
            return;
        (var width, var x) = s_designed.GetValue(rect, static rect => new StrongBox<(float, float)>((rect.Size.X, rect.Pos.X))).Value;
        rect.Size = rect.Size with { X = width * factor };
        // Shifts the object so that its left edge stays: with width 100, pivot 0.5 and factor 1.5
        // the width becomes 150 and X grows by 25.
        rect.Pos = rect.Pos with { X = x + rect.Pivot.X * width * (factor - 1) };
    }

    void IUiNativeNodes.ShowGround(object node, bool on)
    {
        if (GroundOf((Entity)node) is { } ground)
            ground.Active = on;
    }

    void IUiNativeNodes.Write(object node, string text, bool deep)
    {
        var entity = (Entity)node;
        // Deep takes the first text found downward, hidden ones included; otherwise only the
        // object's own text counts.
        if ((deep ? entity.Down<GuiText>(inactive: true) : entity.Get<GuiText>()) is { } shown)
            shown.Text = UiText.ToDisplay(text);
    }

    void IUiNativeNodes.WriteFirst(CQ7UIBase window, string prefix, string text)
    {
        if (NodeOf(window)?.Go is not { } root)
            return;
        root.All(s_written, inactive: true);
        // Matches the name of the text's own object or of its direct parent, and takes the first
        // hit in the list's order.
        var first = s_written.Find(shown => Begins(shown.Entity) || Begins(shown.Entity.Parent));
        s_written.Clear();
        if (first)
            first.Text = UiText.ToDisplay(text);

        bool Begins(Entity? entity) => entity?.Name.StartsWith(prefix, StringComparison.Ordinal) == true;
    }

    void IUiNativeNodes.ShowSelected(object node, bool on)
    {
        if (((Entity)node).Down<GuiText>(inactive: true) is { } text)
            text.Color = on ? s_selected : s_normal;
    }

    void IUiNativeNodes.WrapAndCut(CQ7UIBase control)
    {
        if (NodeOf(control)?.Go.Get<GuiText>() is { } text)
            (text.Wrap, text.Overflow) = (true, TextOverflow.Truncate);
    }

    void IUiNativeNodes.SyncBack(CQ7UIBase window) => RequestSyncFromNative(NodeOf(window)?.Go.Get<UiWindow>());

    void IUiNativeNodes.Fit(CQ7UIBase control, float least)
    {
        const float step = 0.05f;
        if (NodeOf(control)?.Go.Get<GuiText>() is not { } text)
            return;
        var first = s_SigdirBoy25.GetValue(text, static text => new StrongBox<float>(text.Size)).Value;
        (text.Wrap, text.Overflow) = (false, TextOverflow.Overflow);
        // Converts the width at the current size to the first size: 160 at size 16 needs 200 at a
        // first size of 20. In a room of 150 the size then becomes 15, unless first * least is
        // more. A text that fits again gets its first size back.
        float needed = text.Preferred().X * first / Math.Max(1, text.Size), room = text.Entity.Rect!.Rect.Width;
        var size = needed > room ? Math.Max(first * least, room * first / needed) : first;
        if (Math.Abs(text.Size - size) > step)
            text.Size = size;
    }

    void IUiNativeNodes.Shorten(CQ7UIBase control)
    {
        const float smallest = 0.8f;
        if (NodeOf(control)?.Go.Get<GuiText>() is not { } text)
            return;
        var largest = text.AutoMax > 0 ? text.AutoMax : text.Size;
        text.Wrap = false;
        text.Overflow = TextOverflow.Ellipsis;
        text.AutoSize = true;
        text.Rich = true;
        // Allows shrinking to 0.8 of the largest size, 16 for 20, unless AutoMin is lower already;
        // what still does not fit ends in an ellipsis.
        text.AutoMin = Math.Min(text.AutoMin, smallest * largest);
        UiYaziStandardi.Apply(text);
        // The box must be as high as a line with all that letters have above and below.
        var rect = text.Entity.Rect!;
        var missing = MathF.Ceiling(text.Preferred("Ağ", float.PositiveInfinity, float.PositiveInfinity).Y + 2) - rect.Rect.Height;
        if (missing <= 0)
            return;
        rect.Size += new System.Numerics.Vector2(0, missing);
        // Half of the added height goes up and half down, whatever the pivot: at pivot 1 with 10
        // missing, Y rises by 5.
        rect.Pos += new System.Numerics.Vector2(0, missing * (rect.Pivot.Y - 0.5f));
    }

    void IUiNativeNodes.Frame(CQ7UIBase control, bool on) => UiSecimCercevesi.Ayarla(NodeOf(control)?.Go, on);

    // What lies behind an object stands beside it, named after it.
    private static Entity? GroundOf(Entity go) => s_Zemin87.GetValue(go, static go => new StrongBox<Entity?>(go.Parent?.Child(Ground + go.Name))).Value is { Alive: true } ground ? ground : null;

    /// <summary>
    /// Goes depth first and includes the start; of several objects with the name, the first in
    /// child order wins.
    /// </summary>
    private static Entity? Search(Entity from, string name)
    {
        if (from.Name == name)
            return from;
        foreach (var child in from)
        {
            if (Search(child, name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// Changes each object called name whose direct parent is called parent. The window's own
    /// object can be that parent but is not changed itself, and the walk goes on below a hit.
    /// </summary>
    private void EachNamed(CQ7UIBase window, string parent, string name, Action<Entity> change)
    {
        if (NodeOf(window)?.Go is { } root)
            Visit(root);

        void Visit(Entity from)
        {
            foreach (var child in from)
            {
                if (from.Name == parent && child.Name == name)
                    change(child);
                Visit(child);
            }
        }
    }
}
