using System.Numerics;

namespace Velquor.UI.Mobil;

// How the box and its badges are laid out and look.
public sealed partial class MobilRefSunucu
{
    private const float OkPay = 16, CerceveIc = 8; // In English: "arrow's margin" and "inside the frame".
    private const float SignMargins = 22;
    private const string SignBeginning = "img", Caption = "metin", Frame = "cerceve", GreenFrame = "base_minimize_resim0__re_main_ui_01";

    private static readonly Quaternion s_openArrow = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 2);
    private static readonly Quaternion s_closedArrow = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);

    /// <summary>Lays out a button with a sign and a text. In English: "arrange a button".</summary>
    public static void DugmeDuzen(RectNode? btn, float w, float h)
    {
        if (!btn)
            return;
        MobilStandart.Kutu(btn, 0, 0, w, h);
        PlaceParts(btn, w, h);
    }

    // The same for a badge, which stands in its place. In English: "arrange a button, 2".
    private static void DugmeDuzen2(RectNode rt) => PlaceParts(rt, rt.Rect.Width, rt.Rect.Height);

    private static void PlaceParts(RectNode button, float w, float h)
    {
        var side = MathF.Round(h - SignMargins);
        foreach (var child in button.Entity)
        {
            if (child.Name.StartsWith(SignBeginning, StringComparison.Ordinal) && child.Rect is { } sign)
                PlaceSign(sign, (h - side) / 2, side);
        }
        if (button.Entity.Child(Caption) is not { } caption)
            return;
        MobilStandart.Kutu(caption.Rect, side + OkPay + CerceveIc, 0, w - side - OkPay - 3 * CerceveIc, h);
        if (caption.Get<GuiText>() is not { } text)
            return;
        text.Margins = default;
        text.Wrap = false;
        text.Overflow = TextOverflow.Ellipsis;
    }

    // The arrow turns about its middle, and keeps that.
    private static void PlaceSign(RectNode sign, float top, float side)
    {
        if (sign.Pivot != new Vector2(0.5f))
        {
            MobilStandart.Kutu(sign, OkPay, top, side, side);
            return;
        }
        sign.Pos = new Vector2(MathF.Round(OkPay) + side / 2, -MathF.Round(top) - side / 2);
        sign.Size = new Vector2(side);
    }

    // In English: "arrow".
    private void Ok()
    {
        if (!_ok)
            return;
        _ok.Entity.LocalRotation = _acik ? s_openArrow : s_closedArrow;
        var middle = new Vector2(0.5f);
        if (_ok.Pivot == middle)
            return;
        _ok.Pos += (middle - _ok.Pivot) * _ok.Rect.Size;
        _ok.Pivot = middle;
    }

    // In English: "green skin".
    private static void YesilDeri(RectNode rt)
    {
        if (rt.Entity.Child(Frame)?.Get<GuiImage>() is not { } frame || frame.Sprite?.Name == GreenFrame)
            return;
        UiAtlasBinder.AtlasSprite("ui_ortak", GreenFrame, sprite =>
        {
            if (!sprite || !frame)
                return;
            frame.Sprite = sprite;
            frame.Mode = GuiDraw.Simple;
            frame.Color = Color.White;
            if (rt.Entity.Get<GuiButton>() is { Look: GuiLook.Swap } button)
                button.Look = GuiLook.Tint;
        });
    }

    // In English: "find the arrow".
    private static RectNode? OkBul(Entity button)
    {
        foreach (var child in button)
        {
            if (child.Name.StartsWith(SignBeginning, StringComparison.Ordinal))
                return child.Rect;
        }
        return null;
    }
}
