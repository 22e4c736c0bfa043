namespace Velquor.UI.Mobil;

// Arrangements that have a class of their own, by the names that they had here.
public static partial class MobilPencereDuzen
{
    [Duzen("re_rightclickexchange", Izle = true)]
    public static void KutuAcma(UiWindow w) => BoxOpeningArrangement.Arrange(w);

    [Duzen("re_powerup_store", Izle = true)]
    public static void GucMagazasi(UiWindow w) => PowerUpStoreArrangement.Arrange(w);

    [Duzen("re_quest_viewer", Izle = true)]
    public static void GorevGunlugu(UiWindow w) => QuestLogArrangement.Arrange(w);

    [Duzen("re_resurrection")]
    public static void OlumPenceresi(UiWindow w) => DeathArrangement.Arrange(w);

    [Duzen("mobil_party", Izle = true)]
    public static void Parti(UiWindow w) => PartyArrangement.Arrange(w);

    [Duzen("re_genie", Izle = true)]
    public static void Ridod(UiWindow w) => AutoHuntArrangement.Arrange(w);

    [Duzen(ShortRowsArrangement.PuppetMarket, ShortRowsArrangement.MarketList, ShortRowsArrangement.Drops, ShortRowsArrangement.Premium, Izle = true)]
    public static void KucukSatirlar(UiWindow w) => ShortRowsArrangement.Arrange(w);

    [Duzen("mobil_rank", Izle = true)]
    public static void Siralama(UiWindow w) => RankingArrangement.Nation(w);

    [AltDuzen("re_tradecount")]
    public static void PazarAdet(UiWindow w, Entity box) => StallArrangement.Count(w, box);

    [AltDuzen("re_tradeprice")]
    public static void PazarFiyat(UiWindow w, Entity box) => StallArrangement.Price(w, box);
}
