using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

// The joystick has look and place from the HUD's layout, and hides behind windows.
public sealed partial class MobilRefHud
{
    private const float ReferenceHeight = 1080, MobilRef_DesignH = 1164, KnobShare = 0.41f, RimShare = 0.15f;
    private const string ArrowSprite = "svg_", BoxSprite = "box_";

    // In English: "ring" and "knob".
    private GuiImage? _joyRing, _joyKnob;

    /// <summary>Hands the design of the joystick over to it.</summary>
    private void SetupJoystick(UiWindow hud)
    {
        if (!_joyRing)
        {
            _joyRing = hud.Img("joy_halka");
            _joyKnob = hud.Img("joy_topuz");
        }
        if (TouchJoystick.Instance is not { } joystick || !_joyRing)
            return;
        var k = ReferenceHeight / (_set.DesignH > 1 ? _set.DesignH : MobilRef_DesignH);
        var ring = _joyRing.Entity.Rect!;
        var width = ring.Rect.Width;
        var size = k * width;
        var knob = _joyKnob ? k * _joyKnob.Entity.Rect!.Rect.Width : KnobShare * size;
        var corner = AbsTopLeft(ring) * k;
        corner.Y += k * Math.Max(0, _set.DesignH - hud.Rect.Rect.Height); // a smaller interface leaves room below the layout, and the thumb stays low
        var arrows = ImageBelow(_joyRing, static name => name.StartsWith(ArrowSprite, StringComparison.Ordinal));
        joystick.ApplyRef(GorselSprite(_joyRing), _joyKnob ? GorselSprite(_joyKnob) : null, size, knob,
            new Vector2(size / 2 + corner.X, ReferenceHeight - (size / 2 + corner.Y)),
            arrows?.Sprite, arrows && width > 0 ? arrows.Entity.Rect!.Rect.Width / width : 1);
        SetActive(_joyRing.Entity, false);
        SetActive(_joyKnob?.Entity, false);
    }

    // Takes the joystick away while a window, the menu or the shifted ring lies over its place. In English: "joystick's cover".
    private void JoystickOrtu()
    {
        if (TouchJoystick.Instance is not { } joystick || !_set || joystick.BaseScreenRect is not { Width: > 0 } place)
            return;
        var rim = new Vector2(RimShare * place.Width); // which a box of the HUD may touch: the thumb still has its room
        var heart = RectF.From(place.Min + rim, place.Size - 2 * rim);
        var isCovered = HudNode(MenuList) is { ActiveInTree: true } menu && Overlap(EkranKutu(menu), place) || _halkaKaymis && IsRingOver(place);
        for (var i = 0; i < _set.OpenWindows.Count && !isCovered; i++)
        {
            var window = _set.OpenWindows[i];
            isCovered = window && window.Entity.ActiveInTree && IsInTheWay(window)
                && (Overlap(EkranKutu(window.Entity), IsHudPart(window) ? heart : place) || CardIn(window.Entity) is { ActiveInTree: true } card && Overlap(EkranKutu(card), place));
        }
        joystick.SetObscured(isCovered);
        LeaveToThumb(place);
    }

    // Between its buttons there is room for a thumb.
    private bool IsRingOver(in RectF place)
    {
        foreach (var (part, _) in _halkaOrj)
        {
            if (part.Alive && part.Entity.ActiveInTree && Overlap(EkranKutu(part.Entity), place))
                return true;
        }
        return false;
    }

    // The goods over a stall's keeper lie wherever he is seen, and would take the thumb that wants to walk.
    private void LeaveToThumb(in RectF joystick)
    {
        for (var i = 0; i < _set.OpenWindows.Count; i++)
        {
            if (_set.OpenWindows[i] is not { Alive: true, IsWorldAnchored: true } sign)
                continue;
            var isOver = Overlap(EkranKutu(sign.Entity), joystick);
            var group = GroupOf(sign);
            group.BlocksHits = group.Alpha > 0 && !isOver;
        }
    }

    // Of the HUD's own parts only those that the player has enlarged reach so far.
    private bool IsInTheWay(UiWindow window) => !Katli(window.Id.Value) && (!IsHudPart(window) || _buyuk.Contains(window.Id.Value));

    private IEnumerator JoystickOrtuCo()
    {
        yield return null;
        JoystickOrtu();
    }

    // From the upper left corner of the screen, y down. In English: "absolute top left".
    private static Vector2 AbsTopLeft(RectNode rect)
    {
        Vector2 at = default;
        for (var node = rect.Entity; node?.Rect is { } own; node = node.Parent)
        {
            at += own.Pos * new Vector2(1, -1);
            if (node.Get<UiWindowRoot>() != null)
                break;
        }
        return at;
    }

    // In English: "the sprite of the looks".
    private static Sprite? GorselSprite(GuiImage image) => ImageBelow(image, static name =>
        !name.StartsWith(BoxSprite, StringComparison.Ordinal) && !name.StartsWith(ArrowSprite, StringComparison.Ordinal))?.Sprite ?? image.Sprite;

    private static GuiImage? ImageBelow(GuiImage image, Func<string, bool> wanted)
    {
        var below = new List<GuiImage>();
        image.Entity.All(below, inactive: true);
        return below.Find(other => other != image && other.Sprite is { } sprite && wanted(sprite.Name));
    }

    private static Entity? CardIn(Entity window)
    {
        if (window.Child(Card) is { } own)
            return own;
        foreach (var child in window)
        {
            if (child.Child(Card) is { } inner)
                return inner;
        }
        return null;
    }

    // In window pixels, y up. In English: "box on the screen".
    private static RectF EkranKutu(Entity node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Rect!.Corners(corners);
        var lower = new Vector2(corners[0].X, corners[0].Y);
        return RectF.From(lower, new Vector2(corners[2].X, corners[2].Y) - lower);
    }
}
