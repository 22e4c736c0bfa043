namespace Velquor.Core;

// Copies of controls, and changes to what was copied.
public static partial class COfflineUI
{
    /// <summary>Copies a control of any kind, with all below it, in front of a parent's children. Null when there is nothing to copy.</summary>
    public static CQ7UIBase? Clone(CQ7UIBase? source, CQ7UIBase? parent) => Clone(source, parent, null);

    /// <summary>A copy with its top-left corner at a point, and with an id of its own when one is given.</summary>
    public static CQ7UIBase? CloneAt(CQ7UIBase? source, CQ7UIBase? parent, int x, int y, string? id = null)
    {
        var copy = Clone(source, parent, id);
        copy?.SetPos(x, y);
        return copy;
    }

    /// <summary>A new text that looks like another one; null without that.</summary>
    /// <param name="parent">Where it goes, in front of the children.</param>
    /// <param name="template">The text whose font it takes.</param>
    /// <param name="text">What it says, also after a change of the language.</param>
    /// <param name="region">Its place.</param>
    /// <param name="style">UISTYLE_STRING_ bits.</param>
    /// <param name="color">0xAARRGGBB.</param>
    /// <param name="id">Its id, "" for none.</param>
    public static CQ7UIString? Label(CQ7UIBase parent, CQ7UIString? template, string? text, _RECT region, uint style, uint color, string id = "")
    {
        if (Clone(template, parent, id) is not CQ7UIString label)
            return null;
        label.m_szStringUif = null;
        label.SetStyle(style);
        label.SetRegion(region);
        label.SetString(text);
        label.SetColor(color);
        label.SetVisible(true);
        return label;
    }

    /// <summary>
    /// Frames a part of a window with the nine pieces of a template's frame: the corners keep their size, the others are
    /// stretched. A template without such a frame gives nothing.
    /// </summary>
    public static void BuildFrame(CQ7UIBase window, CQ7UIBase? template, int x, int y, int width, int height)
    {
        if (FramePieces(template) is not { } pieces)
            return;
        _RECT first = pieces[0].m_rcRegion, last = pieces[8].m_rcRegion;
        int[] xs = [x, x + first.right - first.left, x + width - (last.right - last.left), x + width];
        int[] ys = [y, y + first.bottom - first.top, y + height - (last.bottom - last.top), y + height];
        for (var i = 0; i < pieces.Length; i++)
        {
            int column = i % 3, row = i / 3;
            Clone(pieces[i], window)?.SetRegion(new _RECT(xs[column], ys[row], xs[column + 1], ys[row + 1]));
        }
    }

    /// <summary>Sets what is written on a button.</summary>
    public static void SetButtonText(CQ7UIBase? button, string? text)
    {
        if (button == null)
            return;
        foreach (var child in button.m_Children)
            (child as CQ7UIString)?.SetString(text);
    }

    /// <summary>Writes an English text on a button in the player's language, also when that changes.</summary>
    public static void SetButtonTextUif(CQ7UIBase? button, string english)
    {
        if (button == null)
            return;
        foreach (var child in button.m_Children)
            SetTextUif(child as CQ7UIString, english);
    }

    /// <summary>Writes an English text in the player's language, also when that changes.</summary>
    public static void SetTextUif(CQ7UIString? text, string english)
    {
        text?.m_szStringUif = english;
        text?.SetString(Q7Lang.Ui(english));
    }

    /// <summary>Moves a button and gives it a size, with its pictures and whatever else covered all of it.</summary>
    public static void SetButtonRegion(CQ7UIBase? button, _RECT region)
    {
        if (button == null)
            return;
        button.SetPos(region.left, region.top);
        var before = button.m_rcRegion;
        foreach (var child in button.m_Children)
        {
            if (child is CQ7UIImage || child.m_rcRegion == before)
                child.SetRegion(region);
        }
        button.SetRegion(region);
    }

    private static CQ7UIBase? Clone(CQ7UIBase? source, CQ7UIBase? parent, string? id)
    {
        if (source == null || parent == null)
            return null;
        var copy = UiControls.Copy(source);
        if (id != null)
            copy.m_szID = id;
        parent.AddChild(copy);
        if (UiNative25.Sink is not { } sink)
            return copy;
        // The engine's side pairs the children of the copy with those of the source from the other end.
        ReverseChildren(copy);
        try
        {
            sink.Cloned(source, copy);
        }
        finally
        {
            ReverseChildren(copy);
        }
        return copy;
    }

    private static void ReverseChildren(CQ7UIBase control)
    {
        for (var i = 1; i < control.m_Children.Count; i++)
            control.m_Children.Move(i, 0);
        foreach (var child in control.m_Children)
            ReverseChildren(child);
    }

    // The images that lie at the corners, edges and middle of all images together, row by row; null without such nine.
    private static CQ7UIImage[]? FramePieces(CQ7UIBase? template)
    {
        CQ7UIImage[] images = template == null ? [] : [.. template.m_Children.OfType<CQ7UIImage>()];
        if (images.Length < 9)
            return null;
        int left = images.Min(image => image.m_rcRegion.left), right = images.Max(image => image.m_rcRegion.right);
        int top = images.Min(image => image.m_rcRegion.top), bottom = images.Max(image => image.m_rcRegion.bottom);
        var pieces = new CQ7UIImage[9];
        for (var i = 0; i < pieces.Length; i++)
        {
            int x = left + (right - left) * (i % 3) / 2, y = top + (bottom - top) * (i / 3) / 2;
            // What else the window shows lies in front of its frame.
            if (images.LastOrDefault(image => image.IsIn(x, y) && !pieces.Contains(image)) is not { } piece)
                return null;
            pieces[i] = piece;
        }
        return pieces;
    }
}
