/*
 * Ties window ids to the classes that arrange those windows. Acildi looks up a window's id when it
 * opens and runs the step found, while AltPencere looks up the name of an inner object and passes
 * it along with the window around it. Both run the step under Guard, which logs an exception
 * instead of passing it on. With enlarged texts a step runs twice in a row, so each must give the
 * same layout when repeated.
 */
namespace Velquor.UI.Mobil;

// Arrangements that have a class of their own, by the names that they had here.
public static partial class MobilPencereDuzen
{
    [Arranges("re_rightclickexchange", Watched = true)]
    public static void KutuAcma(UiWindow w) => BoxOpeningArrangement.Arrange(w);

    [Arranges("re_powerup_store", Watched = true)]
    public static void GucMagazasi(UiWindow w) => PowerUpStoreArrangement.Arrange(w);

    [Arranges("re_quest_viewer", Watched = true)]
    public static void GorevGunlugu(UiWindow w) => QuestLogArrangement.Arrange(w);

    [Arranges("re_resurrection")]
    public static void OlumPenceresi(UiWindow w) => DeathArrangement.Arrange(w);

    [Arranges("mobil_party", Watched = true)]
    public static void Parti(UiWindow w) => PartyArrangement.Arrange(w);

    [Arranges("re_genie", Watched = true)]
    public static void Ridod(UiWindow w) => AutoHuntArrangement.Arrange(w);

    /// <summary>
    /// One method serves four windows; the ids are constants of the class that arranges them, as an
    /// attribute takes only constant values.
    /// </summary>
    [Arranges(ShortRowsArrangement.PuppetMarket, ShortRowsArrangement.MarketList, ShortRowsArrangement.Drops, ShortRowsArrangement.Premium, Watched = true)]
    public static void KucukSatirlar(UiWindow w) => ShortRowsArrangement.Arrange(w);

    [Arranges("mobil_rank", Watched = true)]
    public static void Siralama(UiWindow w) => RankingArrangement.Nation(w);

    /// <summary>
    /// The id here is the name of the inner object, which arrives as the second argument; w is the
    /// window found above it.
    /// </summary>
    [ArrangesInner("re_tradecount")]
    public static void PazarAdet(UiWindow w, Entity box) => StallArrangement.Count(w, box);

    [ArrangesInner("re_tradeprice")]
    public static void PazarFiyat(UiWindow w, Entity box) => StallArrangement.Price(w, box);

    [ArrangesInner("re_page_state")]
    public static void KarakterDurum(UiWindow w, Entity page) => CharacterArrangement.State(w, page);

    [Arranges("re_clan_window", Watched = true)]
    public static void Klan(UiWindow w) => ClanArrangement.Clan(w);

    /// <summary>
    /// Leaving the clan is a window with its own id, so it has its own entry beside that of the
    /// clan.
    /// </summary>
    [Arranges("re_clan_break")]
    public static void KlanAyril(UiWindow w) => ClanArrangement.Leaving(w);

    [Arranges("re_union_window", Watched = true)]
    public static void IttifakDuzen(UiWindow w) => ClanArrangement.Alliance(w);

    [Arranges("re_itemupgrade")]
    public static void Ors(UiWindow w) => AnvilArrangement.Items(w);

    [Arranges("re_ringupgrade")]
    public static void OrsTaki(UiWindow w) => AnvilArrangement.Jewels(w);

    [Arranges("re_stat_preset")]
    public static void StatOnAyar(UiWindow w) => AnvilArrangement.PointPresets(w);

    /// <summary>
    /// Only the arrangement; MobilPlatformUi.SetUpEntry separately centres this window's warning
    /// text.
    /// </summary>
    [Arranges("re_login_intro")]
    public static void GirisEkrani(UiWindow w) => EntryArrangement.LogIn(w);

    [Arranges("re_characterselect")]
    public static void KarakterSecim(UiWindow w) => EntryArrangement.Selection(w);

    /// <summary>
    /// MobilPlatformUi also raises this window above the loading screen; here it is only laid out.
    /// </summary>
    [Arranges("re_messagebox")]
    public static void GirisCercevesi(UiWindow w) => EntryArrangement.Question(w);

    [Arranges("co_siegewarfare", Watched = true)]
    public static void KusatmaBilgi(UiWindow w) => SiegeArrangement.Information(w);

    /// <summary>
    /// These windows share one layout; co_siegewarfare is left out because it has its own method
    /// above.
    /// </summary>
    [Arranges(
        SiegeArrangement.Petition, "co_castleunion", "co_warfareadministrationnpc", "co_warfaretaxcollection", "co_warfaretaxtariff", "co_warfareschedule", "co_warfaretaxrate",
        "co_warfarenpc", Watched = true)]
    public static void Kusatma(UiWindow w) => SiegeArrangement.Applications(w);

    [Arranges("re_exitmenu")]
    public static void Cikis(UiWindow w) => ExitArrangement.Arrange(w);

    [Arranges("re_voteboard")]
    public static void IlanPanosu(UiWindow w) => ListArrangement.Notables(w);

    [Arranges("co_check", Watched = true)]
    public static void SerifListesi(UiWindow w) => ListArrangement.Reports(w);

    [Arranges("re_mailsystem")]
    public static void Hediyeler(UiWindow w) => ListArrangement.Letters(w);
}
