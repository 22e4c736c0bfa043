using System.Collections;

namespace Velquor.UI.Mobil;

public sealed partial class MobilRefHud
{
    /// <summary>Lays out all parts. In English: "arrange".</summary>
    public void Duzenle() => Guard(DuzenKur, "düzen kurulumu");

    // In English: "set up the arrangement".
    private void DuzenKur()
    {
        var bar = _parts.GetValueOrDefault("re_hpbar");
        MobilBufSatiri.Kur(bar);
        MobilKazanimYazisi.Kur(_set, bar?.Txt("text_level_id")?.Font);
    }

    /// <summary>A window was placed that was drawn for the phone. In English: "settled in its place".</summary>
    public void Yerlesti(UiWindow w)
    {
    }

    /// <summary>The player has chosen another size of texts. In English: "the text size has changed".</summary>
    public void YaziBoyuDegisti85()
    {
    }

    // In English: "folded".
    private static bool Katli(string id) => false;

    // In English: "folding".
    private static void Katlama()
    {
    }

    // In English: "text that opens the chat".
    private static void SohbetAcYazi()
    {
    }

    // In English: "party names".
    private static void PartiAdlariTick()
    {
    }

    // In English: "what covers the ring while the auto-hunt is on".
    private static void GenieHalkaOrtu()
    {
    }

    // In English: "item's card".
    private static void EsyaKarti(MobilRefAction a, string item)
    {
    }

    // In English: "close the item's card".
    private static void EsyaKartiKapat(MobilRefAction a)
    {
    }

    // In English: "shift the ring".
    private static IEnumerator HalkaKaydirCo()
    {
        yield break;
    }

    // In English: "place the points".
    private static IEnumerator PuanYerlestirCo()
    {
        yield break;
    }

    // In English: "auto-hunt side by side".
    private static IEnumerator GenieYanYanaCo()
    {
        yield break;
    }

    // In English: "carry".
    private static IEnumerator TasiCo(UiWindow w, bool horizontalOnly)
    {
        yield break;
    }
}
