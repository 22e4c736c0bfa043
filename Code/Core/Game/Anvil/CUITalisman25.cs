/*
 * Lets the player choose one talisman, preview the next grade and send the try to the server.
 * Opening the panel requests the rules and the worn talisman, and the answers come in through
 * Recv, which updates the fields and redraws. The choice lives in two places: m_bKusanili for the
 * worn talisman, otherwise the first of Picks. Changes of it go through Choose, and Ciz redraws
 * the panel from these fields. Yukselt asks for consent before anything is sent, and the result
 * returns to Show, which keeps the talisman chosen.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>Raises a talisman, worn or in the bag, by a grade. A booster makes it likelier.</summary>
public sealed partial class CUITalisman25 : UpgradePanel
{
    private const string Bag = "canta_", Target = "yuva_tilsim", Booster = "yuva_malzeme_0";

    /// <summary>
    /// The panel that Recv hands its answers to; while it is null, rules and worn data are dropped.
    /// ResetStatics lets go of it.
    /// </summary>
    private static CUITalisman25? s_p;

    // The player wants a booster (artırıcı); the talisman that he wears (kuşanılı) is meant and not one of the bag.
    private bool m_bArtirici, m_bKusanili;
    /// <summary>
    /// Ciz puts this before the preview; without it the redraw would wipe the result from the text
    /// line.
    /// </summary>
    private string _outcome = ""; // How it went, as long as the same talisman stays chosen

    public override string PcId => "re_talisman_upgrade";

    public override string MobilId => "mobil_upg_relic";

    public override string Baslik => Title;

    public override int AzamiSecim => 1;

    private static string Title => Q7Lang.L("Talisman upgrade", "Tılsım yükseltme");

    private static string TapOne => Q7Lang.L("Tap the relic to upgrade.", "Yükseltilecek tılsıma dokun.");

    private static string SelectFirst => Q7Lang.L("Select a talisman first.", "Önce tılsım seç.");

    private string AtTop => Q7Lang.Fill(Q7Lang.L("Already at the top grade (+{0}).", "Zaten en üst derecede (+{0})."), m_iAzami);

    public static CUITalisman25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        BindTap(Target);
        BindTap(Booster);
    }

    /// <summary>
    /// Clears the last choice before asking the server. Until the rules arrive, the preview works
    /// with the values that the fields already have.
    /// </summary>
    public override void OnOpen()
    {
        base.OnOpen();
        (m_bArtirici, m_bKusanili) = (false, false);
        _outcome = "";
        Send(SYS_TILSIM, Rules);
        Send(SYS_TILSIM, Worn);
        Txt(this, "txt_bilgi", TapOne);
        Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // Bag cells are told apart by their number, so canta_5 becomes a tap on slot 5; other ids
        // go on to the switch.
        if (Index(szID, Bag) is >= 0 and var slot)
        {
            Tap(slot, pNode);
            return true;
        }
        switch (szID)
        {
            case "btn_artirici" or Booster:
                // Only the wish is flipped here; whether the bag holds a booster is checked in
                // Yukselt.
                m_bArtirici = !m_bArtirici;
                Ciz();
                return true;
            // A tap on the target slot takes the talisman out again, be it worn or from the bag.
            case Target:
                Choose(null);
                return true;
            // Has to come before the plain case of the same button, or a choice without a worn
            // talisman would go through.
            case "btn_kusanili" when m_dwKusanili == 0:
                Txt(this, "txt_bilgi", Q7Lang.L("No talisman is equipped.", "Kuşanılı tılsım yok."));
                return true;
            case "btn_kusanili":
                Choose(null, isWorn: true);
                return true;
            case "btn_iptal":
                // Cancel drops the booster too, while emptying the target slot leaves it switched
                // on.
                m_bArtirici = false;
                Choose(null);
                return true;
            case "btn_onizle":
                Txt(this, "txt_bilgi", OnizleMetni());
                return true;
            case "btn_yukselt":
                Yukselt();
                return true;
            default:
                return base.OnSlot(szID, pNode);
        }
    }

    /// <summary>
    /// Null means that the item fits, a text says why not. With a top grade of 8, +7 is accepted
    /// and +8 refused.
    /// </summary>
    protected override string? Uygun(int iSlot, __IconItemSkill sp) => ArtiOf(EsyaNo(sp)) < m_iAzami ? null : AtTop;

    protected override void SecimDegisti()
    {
        Ciz();
        // Ciz writes the text line only for a chosen talisman, so the prompt has to be restored
        // here when none is left.
        if (SeciliEsya() == 0)
            Txt(this, "txt_bilgi", TapOne);
    }

    protected override void Ciz()
    {
        CantaCiz();
        // The slot is -1 both when the booster is off and when the bag has none.
        var (target, booster) = (SeciliEsya(), m_bArtirici ? ArtiriciYuvasi() : -1);
        EsyaSimge(Target, target, 1);
        ShowOwn(Booster, Canta(booster));
        DugmeYazi("btn_artirici", m_bArtirici ? Q7Lang.L("Booster: on", "Artırıcı: açık") : Q7Lang.L("Booster: off", "Artırıcı: kapalı"));
        // The bonus grows by a fixed percentage per grade: at +5 with 1 for HP and 0 for MP it
        // reads HP +%5, MP +%0.
        Txt(this, "txt_bonus", m_dwKusanili == 0 ? "" : Q7Lang.Fill(Q7Lang.L("Equipped +{0}: HP +%{1}, MP +%{2}", "Kuşanılı +{0}: HP +%{1}, MP +%{2}"),
            m_iKusaniliArti, m_iKusaniliArti * m_iHp, m_iKusaniliArti * m_iMp));
        if (target != 0)
            Txt(this, "txt_bilgi", _outcome + OnizleMetni());
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_secim", "Talisman", "Tılsım");
        DugmeYazi("btn_kusanili", Q7Lang.L("Equipped", "Kuşanılı"));
    }

    /// <summary>The talisman that is meant, 0 for none. In English: "chosen item".</summary>
    private uint SeciliEsya() => m_bKusanili ? m_dwKusanili : Picks is [var pick, ..] ? pick.Item : 0;

    /// <summary>Its grade.</summary>
    private int SeciliArti() => m_bKusanili ? m_iKusaniliArti : ArtiOf(SeciliEsya());

    /// <summary>Whether an item is a booster. In English: "is it a booster".</summary>
    private bool ArtiriciMi(uint item) => item != 0 && (item == m_dwArtirici || item == m_dwArtirici2);

    /// <summary>The first slot of the bag with a booster, -1 for none. In English: "the booster's slot".</summary>
    private int ArtiriciYuvasi() => Array.FindIndex(s_bagSlots, slot => ArtiriciMi(EsyaNo(Canta(slot))));

    /// <summary>
    /// Boosters are sorted out first, so a tap on one flips the wish and never makes it the target.
    /// A tap on the slot already chosen clears the choice, and only then is the item checked for
    /// its grade. Empty slots do nothing.
    /// </summary>
    private void Tap(int slot, CQ7UIBase cell)
    {
        if (Canta(slot) is not { } item)
            return;
        if (ArtiriciMi(EsyaNo(item)))
        {
            m_bArtirici = !m_bArtirici;
            Ciz();
            cell.TakeNewMeaning(); // the second tap of two would undo it
        }
        else if (Picks.Any(pick => pick.Slot == slot))
        {
            Choose(null);
        }
        else if (Uygun(slot, item) is { } why)
        {
            Txt(this, "txt_bilgi", why);
        }
        else
        {
            Choose(slot);
        }
    }

    /// <summary>
    /// Flag and outcome are set before the redraw in SecimDegisti, which reads both. A bag slot and
    /// the worn talisman exclude each other: choosing a slot clears the flag, and choosing the worn
    /// one passes null as slot.
    /// </summary>
    private void Choose(int? slot, bool isWorn = false)
    {
        m_bKusanili = isWorn;
        _outcome = "";
        Sec(slot);
        SecimDegisti();
    }

    /// <summary>Tells what the next try does. In English: "text of the preview".</summary>
    private string OnizleMetni()
    {
        var (target, grade) = (SeciliEsya(), SeciliArti());
        if (target == 0)
            return SelectFirst;
        if (grade >= m_iAzami)
            return AtTop;
        // Chance and cost are looked up by the present grade, so entry 0 belongs to the step from
        // +0 to +1. A missing entry counts as 0. The booster adds points: 40 and 30 give 70, while
        // 80 and 30 give 110, shown as 100.
        var chance = m_Oran.ElementAtOrDefault(grade) + (m_bArtirici ? m_iKatki : 0);
        // With a floor of 5, a failure at +4 leaves +4, while one at +7 leads to +5.
        var failure = grade < m_iTaban
            ? Q7Lang.L("on failure the grade stays", "başarısızlıkta derece kalır")
            : Q7Lang.Fill(Q7Lang.L("on failure it drops to +{0}", "başarısızlıkta düşüp +{0} olur"), m_iTaban);
        return Q7Lang.Fill(Q7Lang.L(
            "{0}: +{1} → +{2}, chance %{3}, {4} Crell; {5}. It is never destroyed.\nBonus at +{2}: HP +%{6}, MP +%{7}.",
            "{0}: +{1} → +{2}, şans %{3}, {4} Crell; {5}. Yok olmaz.\n+{2} bonusu: HP +%{6}, MP +%{7}."),
            ItemName(target), grade, grade + 1, Math.Min(100, chance), Num(m_Bedel.ElementAtOrDefault(grade)), failure,
            (grade + 1) * m_iHp, (grade + 1) * m_iMp);
    }

    /// <summary>Asks whether to try it. In English: "upgrade".</summary>
    private void Yukselt()
    {
        var target = SeciliEsya();
        if (target == 0)
        {
            Txt(this, "txt_bilgi", SelectFirst);
            return;
        }
        // The booster may have been switched on without one in the bag, so it is looked for again
        // before asking.
        if (m_bArtirici && ArtiriciYuvasi() < 0)
        {
            Txt(this, "txt_bilgi", Q7Lang.L("No booster in your bag.", "Çantada artırıcı yok."));
            return;
        }
        // The order is worn flag, bag slot, item id, booster flag; the slot is 0 for a worn
        // talisman. Picks[0] exists here, because a target that isn't worn comes from Picks. The
        // body is built before the question, so a yes sends the choice that was described.
        var body = new Body().U8(m_bKusanili ? 1 : 0).U8(m_bKusanili ? 0 : Picks[0].Slot).U32(target).U8(m_bArtirici ? 1 : 0);
        Ask(OnizleMetni() + "\n" + Q7Lang.L("Upgrade?", "Yükseltilsin mi?"), () => Send(SYS_TILSIM, Raise, body));
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open the panel, while the key also closes it again.
        ChatCommandWords.Register(Open25, "tilsim", "tılsım", "relic");
        PanelKeys.Register(Toggle25, "upg_relic");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
