using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Small helpers for windows and their controls.</summary>
public static partial class OfflineUI
{
    private const int SmallestFont = 8;

    /// <summary>The first child with an id and a kind. That there is none is no fault here.</summary>
    public static T? Child<T>(CQ7UIBase? parent, string id) where T : CQ7UIBase => parent?.GetChildByID<T>(id);

    /// <summary>A numbered text of the game with its conversions filled in; "" when it is missing or does not fit the arguments.</summary>
    public static string Text(uint id, params ReadOnlySpan<object?> args) => fmt.format_text_resource(id, args);

    /// <summary>A numbered text of the game, or another one when it is missing or empty.</summary>
    public static string TextOr(uint id, string otherwise) => Text(id) is { Length: > 0 } text ? text : otherwise;

    /// <summary>Makes the fonts of nameless texts in one line smaller until they fit, at every depth.</summary>
    public static void FitLabels(CQ7UIBase? window)
    {
        if (window == null)
            return;
        foreach (var child in window.m_Children)
        {
            if (child is CQ7UIString { m_szID: "" } text)
                Fit(text);
            FitLabels(child);
        }
    }

    /// <summary>Moves a window into the middle of a screen of a size.</summary>
    public static void CenterOnScreen(CQ7UIBase window, int width, int height)
    {
        var region = window.m_rcRegion;
        window.SetPos((width + region.left - region.right) / 2, (height + region.top - region.bottom) / 2);
    }

    /// <summary>Makes the font of a text in one line smaller until it fits its control.</summary>
    internal static void Fit(CQ7UIString text)
    {
        if ((text.m_dwStyle & UISTYLE_STRING_SINGLELINE) != 0)
            Fit(text, text.GetWidth());
    }

    /// <summary>Makes the font of a text smaller until it fits a width.</summary>
    internal static void Fit(CQ7UIString text, int width)
    {
        var flags = text.GetFontFlags();
        for (var height = text.GetFontHeight() - 1; height >= SmallestFont && text.GetStringRealWidth(text.m_szString) > width; height--)
            text.SetFont(text.GetFontName(), height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
    }
}
