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

    [AltDuzen("re_page_state")]
    public static void KarakterDurum(UiWindow w, Entity page) => CharacterArrangement.State(w, page);

    [Duzen("re_clan_window", Izle = true)]
    public static void Klan(UiWindow w) => ClanArrangement.Clan(w);

    [Duzen("re_clan_break")]
    public static void KlanAyril(UiWindow w) => ClanArrangement.Leaving(w);

    [Duzen("re_union_window", Izle = true)]
    public static void IttifakDuzen(UiWindow w) => ClanArrangement.Alliance(w);

    [Duzen("re_itemupgrade")]
    public static void Ors(UiWindow w) => AnvilArrangement.Items(w);

    [Duzen("re_ringupgrade")]
    public static void OrsTaki(UiWindow w) => AnvilArrangement.Jewels(w);

    [Duzen("re_stat_preset")]
    public static void StatOnAyar(UiWindow w) => AnvilArrangement.PointPresets(w);

    [Duzen("re_login_intro")]
    public static void GirisEkrani(UiWindow w) => EntryArrangement.LogIn(w);

    [Duzen("re_characterselect")]
    public static void KarakterSecim(UiWindow w) => EntryArrangement.Selection(w);

    [Duzen("re_messagebox")]
    public static void GirisCercevesi(UiWindow w) => EntryArrangement.Question(w);

    [Duzen("co_siegewarfare", Izle = true)]
    public static void KusatmaBilgi(UiWindow w) => SiegeArrangement.Information(w);

    [Duzen(
        SiegeArrangement.Petition, "co_castleunion", "co_warfareadministrationnpc", "co_warfaretaxcollection", "co_warfaretaxtariff", "co_warfareschedule", "co_warfaretaxrate",
        "co_warfarenpc", Izle = true)]
    public static void Kusatma(UiWindow w) => SiegeArrangement.Applications(w);

    [Duzen("re_exitmenu")]
    public static void Cikis(UiWindow w) => ExitArrangement.Arrange(w);

    [Duzen("re_voteboard")]
    public static void IlanPanosu(UiWindow w) => ListArrangement.Notables(w);

    [Duzen("co_check")]
    public static void SerifListesi(UiWindow w) => ListArrangement.Reports(w);

    [Duzen("re_mailsystem")]
    public static void Hediyeler(UiWindow w) => ListArrangement.Letters(w);
}
