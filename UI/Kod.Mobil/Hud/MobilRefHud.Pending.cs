namespace Velquor.UI.Mobil;

public sealed partial class MobilRefHud
{
    // In English: "item's card".
    private static void EsyaKarti(MobilRefAction a, string item)
    {
    }

    // In English: "close the item's card".
    private static void EsyaKartiKapat(MobilRefAction a)
    {
    }
}
