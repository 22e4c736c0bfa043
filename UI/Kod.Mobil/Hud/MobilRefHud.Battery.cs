/*
 * Draws a battery out of plain coloured rectangles to the left of the clock's text, filled and
 * coloured by a charge from 0 to 1. PilSimge86 leads the way: it has the pieces built when they
 * are first to be shown, switches them on or off, and while they show has PlaceBattery follow the
 * text before it sets fill and colour. Position, size, fill and colour are written only when they
 * differ enough from what is there.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The battery that is drawn beside its level.
public sealed partial class MobilRefHud
{
    private const float BatteryHeight = 0.62f, BatteryRatio = 1.9f, LowestBattery = 12, BatteryGap = 6;
    /// <summary>
    /// Both limits belong to the lower colour: 0.2 is still low and 0.5 still half.
    /// </summary>
    private const float LowCharge = 0.2f, HalfCharge = 0.5f, LeastFill = 0.04f;

    private static readonly Color s_shell = new(0.92f, 0.92f, 0.92f), s_hollow = new(0.08f, 0.08f, 0.08f);
    private static readonly Color s_low = new(0.95f, 0.2f, 0.15f), s_half = new(0.98f, 0.82f, 0.1f), s_full = new(0.3f, 0.9f, 0.3f);

    // In English: "battery's root" and "fill".
    private RectNode? _pilKok86;
    private GuiImage? _pilDolgu86;

    /// <summary>The colour of a charge.</summary>
    internal static Color ChargeColor(float level) => level <= LowCharge ? s_low : level <= HalfCharge ? s_half : s_full;

    // In English: "battery sign".
    private void PilSimge86(bool goster, float duzey)
    {
        if (!_saat)
            return;
        if (!_pilKok86 && goster)
            DrawBattery(_saat.Entity);
        if (!_pilKok86)
            return;
        SetActive(_pilKok86.Entity, goster);
        if (!goster)
            return;
        PlaceBattery(_pilKok86, _saat);
        var level = Math.Clamp(duzey, 0, 1);
        var fill = _pilDolgu86!.Entity.Rect!;
        // The fill's right anchor is the level itself, so 0.5 covers half the hollow; an empty
        // battery keeps a sliver of 0.04.
        var top = new Vector2(Math.Max(level, LeastFill), 1);
        if (Vector2.DistanceSquared(fill.AnchorMax, top) >= 1e-10f)
            fill.AnchorMax = top;
        var color = ChargeColor(level);
        if (_pilDolgu86.Color != color)
            _pilDolgu86.Color = color;
    }

    private void DrawBattery(Entity clock)
    {
        // A sibling of the clock, anchored to the middle of their parent; PlaceBattery counts its
        // position from there.
        _pilKok86 = new Entity("pil86", clock.Parent, rect: true, clock.Layer).Rect!;
        var middle = new Vector2(0.5f);
        _pilKok86.AnchorMin = _pilKok86.AnchorMax = _pilKok86.Pivot = middle;
        var body = Piece("govde", _pilKok86, s_shell, Vector2.Zero, new Vector2(0.9f, 1), 0);
        var inside = Piece("ic", body.Entity.Rect!, s_hollow, Vector2.Zero, Vector2.One, 2.5f);
        _pilDolgu86 = Piece("dolgu", inside.Entity.Rect!, s_full, Vector2.Zero, Vector2.One, 1.5f);
        Piece("uc", _pilKok86, s_shell, new Vector2(0.9f, 0.3f), new Vector2(1, 0.7f), 0);
    }

    /// <summary>
    /// The corners are shares of the parent, while the inset is a fixed length taken off at all
    /// four edges.
    /// </summary>
    private static GuiImage Piece(string name, RectNode parent, Color color, Vector2 from, Vector2 to, float inset)
    {
        var entity = new Entity(name, parent.Entity, rect: true, parent.Entity.Layer);
        var rect = entity.Rect!;
        rect.Pivot = new Vector2(0, 0.5f);
        rect.AnchorMin = from;
        rect.AnchorMax = to;
        rect.OffsetMin = new Vector2(inset);
        rect.OffsetMax = new Vector2(-inset);
        var image = entity.Add<GuiImage>();
        image.Color = color;
        image.Hits = false;
        return image;
    }

    // Left of the text, wherever its alignment lets it begin.
    private static void PlaceBattery(RectNode battery, GuiText clock)
    {
        // Text of size 30 gives 18.6 by 35.34; below about 19.4 the least height of 12 holds, 22.8
        // wide.
        var height = Math.Max(clock.Size * BatteryHeight, LowestBattery);
        var size = new Vector2(height * BatteryRatio, height);
        var box = clock.Entity.Rect!.Rect;
        var width = clock.Preferred().X;
        var left = (clock.Align & TextAlign.Right) != 0 ? box.Max.X - width : (clock.Align & TextAlign.Center) != 0 ? box.Center.X - width / 2 : box.X;
        var parent = battery.Entity.Parent!;
        // The battery's middle goes through world space, because the clock's own coordinates are
        // not its parent's.
        var world = Vector3.Transform(new Vector3(left - BatteryGap - size.X / 2, box.Center.Y, 0), clock.Entity.ToWorld);
        var there = Vector3.Transform(world, parent.ToLocal);
        var at = new Vector2(there.X, there.Y) - parent.Rect!.Rect.Center;
        // Small changes in the text's width do not make it jitter.
        if (Vector2.Distance(battery.Pos, at) > 0.5f)
            battery.Pos = at;
        if (Vector2.DistanceSquared(battery.Size, size) >= 1e-10f)
            battery.Size = size;
        if (battery.Entity.SiblingIndex != parent.ChildCount - 1)
            battery.Entity.SiblingIndex = int.MaxValue;
    }
}
