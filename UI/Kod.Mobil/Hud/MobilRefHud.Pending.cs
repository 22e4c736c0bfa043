using System.Collections;

namespace Velquor.UI.Mobil;

public sealed partial class MobilRefHud
{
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
