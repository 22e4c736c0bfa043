/*
 * Swaps emoticon codes such as :e12: for runs of unbreakable blanks and lays pictures over them.
 * Show passes text that may hold codes to ShowWithPictures, which sizes the runs, sets the string
 * and only then asks the control where each run landed. The pictures are children of the control,
 * reused from call to call, so the number used tells Show which to hide.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Velquor.Core;

/// <summary>Shows a text with pictures in place of its emoticon codes. The pictures are the children of the control.</summary>
public static partial class EmoticonText
{
    // A blank at which no line is broken.
    private static readonly string s_blank = Q7Lang.ToGame("\u00A0");

    public static void Show(CQ7UIString control, string text)
    {
        var used = 0;
        if (control.m_pDFont is { } font && text.Contains(":e", StringComparison.Ordinal))
            used = ShowWithPictures(control, text, font.LineHeight);
        else
            control.SetString(text);
        // Pictures of an earlier text would otherwise stay over this one.
        for (; used < control.GetChildrenCount(); used++)
            control.GetChildByIndex(used)!.SetVisible(false);
    }

    /// <summary>A text without its emoticon codes, for places that have no pictures.</summary>
    public static string WordsOf(string text) => text.Contains(":e", StringComparison.Ordinal) ? CodeAfterBlanks().Replace(text, "").Trim() : text;

    [GeneratedRegex(":e([0-9]{1,3}):")]
    private static partial Regex Code();

    [GeneratedRegex(" *:e[0-9]{1,3}:")]
    private static partial Regex CodeAfterBlanks();

    // Gives the number of pictures.
    private static int ShowWithPictures(CQ7UIString control, string text, int side)
    {
        var shown = new StringBuilder();
        var from = 0;
        var used = 0;
        // An estimate, lowered while one blank fewer is still wider than the picture: for side 16
        // and blanks 5 wide, 16 / 4 + 1 = 5, then 4, since three make only 15.
        var blanks = side / Math.Max(1, control.GetStringRealWidth(s_blank) - 1) + 1;
        while (blanks > 1 && control.GetStringRealWidth(new string(s_blank[0], blanks - 1)) > side)
            blanks--;
        List<(int Place, int Cell)> pictures = [];
        foreach (Match code in Code().Matches(text))
        {
            var cell = int.Parse(code.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
            // Leaves from unmoved, so a code without a picture stays in the text as typed.
            if (!COffline2622Emoticon.HasPicture(Picture(control, 0), cell))
                continue;
            // The length before the blanks are added is the index of the first one.
            pictures.Add((shown.Append(text, from, code.Index - from).Length, cell));
            shown.Append(s_blank[0], blanks);
            from = code.Index + code.Length;
        }
        control.SetString(shown.Append(text, from, text.Length - from).ToString());
        foreach (var (place, cell) in pictures)
        {
            var at = control.CaretAt(place);
            // A code above the control's top edge gets no picture and uses up no child.
            if (at.top >= control.m_rcRegion.top)
                Place(Picture(control, used++), cell, at with { right = at.left + side });
        }
        return used;
    }

    private static CQ7UIImage Picture(CQ7UIString control, int number)
    {
        if (control.GetChildByIndex(number) is CQ7UIImage known)
            return known;
        var image = new CQ7UIImage();
        control.AddChildBack25(image);
        image.SetTex(COffline2622Emoticon.TEX);
        return image;
    }

    private static void Place(CQ7UIImage image, int cell, _RECT region)
    {
        COffline2622Emoticon.ShowCell(image, cell);
        image.SetRegion(region);
        image.SetVisible(true);
    }
}
