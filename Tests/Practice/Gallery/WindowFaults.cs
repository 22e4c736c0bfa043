using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>What is wrong with the controls of an open window. Hidden ones count too: they will show some day.</summary>
internal static partial class WindowFaults
{
    // An item's tooltip goes wherever the pointer is, and has exhibits of its own.
    public static IEnumerable<string> Of(CQ7UIBase window) =>
        window.m_Children.Where(child => child is not CUIImageTooltipDlg).SelectMany(child => Of(child, Room(window), ""))
            .Concat(IgnoresEscape(window) ? ["has a button for closing, and does not know Escape"] : []);

    private static bool IgnoresEscape(CQ7UIBase window) => window.GetType().GetMethod(nameof(window.OnKeyPress))!.DeclaringType == typeof(CQ7UIBase)
        && (COfflineUI.Find<CQ7UIButton>(window, "btn_close") ?? COfflineUI.Find<CQ7UIButton>(window, "btn_cancel")) != null;

    // A window with a picture that covers the screen has all of it.
    private static _RECT Room(CQ7UIBase window)
    {
        var screen = new _RECT(0, 0, VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        return window.m_Children.Any(child => child is CQ7UIImage && Contains(child.m_rcRegion, screen)) ? screen : window.m_rcRegion;
    }

    private static bool Contains(_RECT outer, _RECT inner) =>
        inner.left >= outer.left && inner.right <= outer.right && inner.top >= outer.top && inner.bottom <= outer.bottom;

    private static IEnumerable<string> Of(CQ7UIBase control, _RECT window, string path)
    {
        path += "/" + control.m_szID;
        string?[] faults = [Place(control, window), Text(control as CQ7UIString), Edge(control as CQ7UIString), Picture(control as CQ7UIImage), Order(control as CQ7UIButton)];
        return faults.OfType<string>().Select(fault => $"{path} {fault}").Concat(control.m_Children.SelectMany(child => Of(child, window, path)));
    }

    // A picture may reach over the edge, as the band of a title and a backdrop do.
    private static string? Place(CQ7UIBase control, _RECT window)
    {
        var box = control.m_rcRegion;
        var fits = control is CQ7UIImage
            ? box.right >= window.left && box.left <= window.right && box.bottom >= window.top && box.top <= window.bottom
            : Contains(window, box);
        return fits ? null : $"lies outside its window: {Corners(box)} in {Corners(window)}";
    }

    // What the player types, and the rows of a list, scroll in their boxes.
    private static string? Text(CQ7UIString? text)
    {
        if (text is not { m_szString.Length: > 0, m_pParent: not (CQ7UIEdit or CQ7UIList) })
            return null;
        var shown = Q7Lang.Plain(text.m_szString);
        if (text.m_pDFont is not { } font)
            return $"has no font for \"{shown}\"";
        if (Placeholder().IsMatch(shown))
            return $"lacks a part of its text: \"{shown}\"";
        var (width, height) = (font.m_Size.cx, text.m_iLineCount * font.LineHeight);
        return width <= text.GetWidth() && height <= text.GetHeight()
            ? null
            : $"is too small for \"{shown}\": {width} x {height} in {text.GetWidth()} x {text.GetHeight()}";
    }

    // The letters of a line keep off the edges of their button or plate. Icons, which are square, have their numbers in the corners.
    private static string? Edge(CQ7UIString? text)
    {
        const int beside = 3, above = 2;
        if (text is not { m_szString.Length: > 0, m_iLineCount: 1, m_pDFont: { } font, m_pParent: not (CQ7UIEdit or CQ7UIList) })
            return null;
        var ((x, y), line) = (text.m_ptDrawPos, font.LineHeight);
        var letters = new _RECT(x, y + line / 5, x + font.m_Size.cx, y + line * 4 / 5);
        var plate = PlateAt(text, (letters.left + letters.right) / 2, (letters.top + letters.bottom) / 2);
        return plate == null || plate.GetWidth() == plate.GetHeight() || Contains(plate.m_rcRegion, new _RECT(letters.left - beside, letters.top - above, letters.right + beside, letters.bottom + above))
            ? null
            : $"touches the edge of {plate.m_szID}: \"{Q7Lang.Plain(text.m_szString)}\" {Corners(letters)} in {Corners(plate.m_rcRegion)}";
    }

    // The smallest of those that stand nearest to the text among the controls.
    private static CQ7UIBase? PlateAt(CQ7UIString text, int x, int y)
    {
        CQ7UIBase? plate = null;
        for (var parent = text.m_pParent; plate == null && parent is { HoldsWindows25: false }; parent = parent.m_pParent)
            plate = parent.m_Children.Append(parent).Where(near => IsPlate(near) && near.IsIn(x, y)).MinBy(static near => near.GetWidth() * near.GetHeight());
        return plate;
    }

    // Pictures without a name are the ground of what they fill, or pieces of a window's frame.
    private static bool IsPlate(CQ7UIBase control) => control switch
    {
        CQ7UIImage => control.m_szID.Length > 0 || control.m_rcRegion == control.m_pParent?.m_rcRegion,
        CQ7UIButton or CQ7UIStatic or CQ7UIArea => control.m_Children.Any(static part => part is CQ7UIImage),
        _ => false,
    };

    private static string? Picture(CQ7UIImage? image) =>
        image is { m_szTexFN.Length: > 0, m_pTexRef: null } ? $"lacks its picture {image.m_szTexFN}" : null;

    // The button that goes on is the red one, whose letters have a colour of their own, and stands behind the one that doesn't.
    private static string? Order(CQ7UIButton? button)
    {
        const uint letters = 0xFFFFE678;
        if (button == null || !button.m_Children.OfType<CQ7UIString>().Any(static text => text.m_Color == letters))
            return null;
        var box = button.m_rcRegion;
        var refusal = button.m_pParent?.m_Children.FirstOrDefault(other => Refusal().IsMatch(other.m_szID) && other.m_rcRegion.top == box.top && other.m_rcRegion.left > box.left);
        return refusal == null ? null : $"stands at the left of {refusal.m_szID}";
    }

    private static string Corners(_RECT box) => $"({box.left}, {box.top})-({box.right}, {box.bottom})";

    [GeneratedRegex("^btn_.*(cancel|cancle|giveup|_no$|doing1)", RegexOptions.IgnoreCase)] // the last one closes the reports
    private static partial Regex Refusal();

    [GeneratedRegex(@"\{\d*\}|%'?[sd]\b")]
    private static partial Regex Placeholder();
}
