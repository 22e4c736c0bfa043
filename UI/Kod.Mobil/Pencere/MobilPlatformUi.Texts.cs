namespace Velquor.UI.Mobil;

// Windows whose texts a finger scrolls, and those that lie over all others.
public sealed partial class MobilPlatformUi
{
    private const int LoadingOrder = 31000; // above the cards of items
    private const int MessageOrder = 31500; // a message may say why the loading does not end

    [OnOpening("re_npcmenu")]
    private static void ScrollTitle(UiWindow w) => MobilMetinKaydir.Bagla(w.Txt("Text_Title"), null, null);

    [OnOpening("re_notice")]
    private static void ScrollNotice(UiWindow w) =>
        MobilMetinKaydir.Bagla(w.Txt("text_notice"), w.Get<GuiScrollBar>("scroll"), MobilPencereDuzen.Bul(w.Entity, "scroll_iz_resim0")?.Rect);

    [OnOpening("re_loadingscreen2022")]
    private static void RaiseLoading(UiWindow w)
    {
        Raise(w, LoadingOrder);
        w.Entity.GetOrAdd<MobilYuklemeZemin>();
    }

    [OnOpening("re_messagebox")]
    private static void RaiseMessage(UiWindow w) => Raise(w, MessageOrder);

    private static void Raise(UiWindow w, int order)
    {
        if (w.Entity.Get<MobilKartUstte>() is not { } card)
        {
            card = w.Entity.Add<MobilKartUstte>();
            card.sira = order;
        }
        card.Uygula();
    }
}
