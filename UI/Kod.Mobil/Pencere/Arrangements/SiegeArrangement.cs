using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the windows of sieges.</summary>
internal static class SiegeArrangement
{
    internal const string Petition = "co_warfarepetition";

    /// <summary>Has each line of the siege's clock fit into one line.</summary>
    public static void Information(UiWindow w)
    {
        const float side = 20, least = 26, besideTime = 30;
        var width = w.Rect.Rect.Width - 2 * side;
        foreach (var name in (ReadOnlySpan<string>)["str_info_1", "str_info_2", "str_info_3"])
        {
            if (Bul(w.Entity, name) is not { } line || line.Get<GuiText>() is not { } text)
                continue;
            var box = Yer(line, w.Entity);
            if (Math.Abs(box.Width - width) > 1)
                Kutu(line, w.Entity, side, box.Y, width, Math.Max(box.Height, least));
            (text.Overflow, text.Wrap) = (TextOverflow.Overflow, false);
            FitBetween(text, 14, 20);
            if (name == "str_info_1")
                text.Margins = new Vector4(besideTime, 0, besideTime, 0); // there are a picture and the button that closes it
            text.Align = TextAlign.Center | TextAlign.Middle;
        }
    }

    /// <summary>Gives a small window of a siege a ground, and shows it larger.</summary>
    public static void Applications(UiWindow w)
    {
        const float wanted = 560, largest = 2.2f;
        GroundWithin(w, 6);
        if (w.Id.Value == Petition)
        {
            KusatmaBasvuruDugmeleri(w);
            Yazi(Bul(w.Entity, "metin14"))?.Text = Dil("Mem.", "Üye");
        }
        if (w.Entity.Get<MobilRefAnchor>() is not { } anchor)
            return;
        var scale = Math.Clamp(wanted / Math.Max(w.Rect.Rect.Width, 1), 1, largest);
        if (Math.Abs(scale - anchor.olcek) <= 0.01f)
            return;
        anchor.olcek = scale;
        MobilRefYerlesim.Place(w, keepTaller: false);
    }

    // Its rows come all at once, so it needs no watching.
    [Arranges("re_siege_warfare_challenge")]
    private static void RankingOfSiege(UiWindow w) => Applications(w);
}
