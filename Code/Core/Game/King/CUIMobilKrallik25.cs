/*
 * Shows the kingdom on a phone in five tabs and sends what the player does there. OnSlot takes the
 * tabs first, then nomination and vote, and leaves other ids to Rule. Ciz writes the texts from
 * fields of CGameProcMain and ends in ShowPage, which shows the groups of the current tab. While
 * the panel is visible, Tick asks for the summary again at intervals and redraws the clan's
 * members when their number changes. The rows of members are made by LoadCandidates and filled by
 * AdayCiz.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The kingdom on a phone: its state, the ways to a king and against him, and what he himself can order.</summary>
/// <remarks>In English: "mobile kingdom".</remarks>
public sealed partial class CUIMobilKrallik25 : CUIMobilYalniz25
{
    /// <summary>
    /// These numbers are places in s_Tab, so a new tab needs its id at the same place there, and
    /// its cases in ShowPage and InfoOf.
    /// </summary>
    private const int GeneralTab = 0, NominationTab = 1, VoteTab = 2, RuleTab = 3, CommandsTab = 4;
    private const int PercentAStep = 10;
    private const float DrawEvery = 1, SummaryEvery = 10;
    private const byte Summary = 2;
    private const string DateFormat = "dd.MM HH:mm", VoteButton = "btn_oy_listesi", Info = "txt_km_bilgi";

    private static CUIMobilKrallik25? s_p;

    // By the number of the tab. In English: "general", "candidate", "voting", "management" and "role".
    private static readonly string[] s_Tab = ["tab_genel", "tab_aday", "tab_oylama", "tab_yonetim", "tab_rol"];

    /// <summary>Writes a title and a second line on a button.</summary>
    public static Action<CQ7UIBase, string, string>? HostCaption25;

    /// <summary>Writes on the button that votes, and says whether it also does what the layout has for it.</summary>
    public static Action<CQ7UIBase, string, bool>? HostVoteButton25;

    private int m_iTab;

    // In English: "moment of the summary".
    private float m_fOzetAn25;

    public override string MobilId => "mobil_kingm";

    public override string Baslik => Q7Lang.L("Kingdom", "Krallık");

    /// <summary>
    /// Comparing with true makes a missing main procedure count as "not the king".
    /// </summary>
    private static bool IsKing => PM?.BenKral25() == true;

    public static void Open25()
    {
        // A panel that already shows is left alone, with its tab.
        if (Get(ref s_p) is { IsShown: false } panel)
            panel.Open();
    }

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        LoadCandidates();
        CokSatir(Info);
    }

    public override void OnOpen()
    {
        // Drops a rate request left over from an earlier opening. Its late answer would otherwise
        // raise the tax prompt in a panel where nobody asked for it.
        _asksForRate = false;
        CUIMobilKral25.Leave(); // the button that leads back to it would close it, unseen below this panel
        AskForSummary();
        Sekme(GeneralTab);
    }

    public override void Tick()
    {
        base.Tick();
        // A hidden panel neither redraws the members nor asks the server.
        if (!m_bVisible)
            return;
        // AdayCiz stores the number it drew, so this runs once for each change. Yazilar sets the
        // stored number to -1, which no count equals, and so forces the rows to be made again with
        // new words.
        if (m_iTab == NominationTab && MemberCount != m_iAdaySayi25)
            AdayCiz();
        // AskForSummary moves the moment on, so this sends one request per interval and not one
        // per tick.
        if (TimeGet() >= m_fOzetAn25)
            AskForSummary();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // Tabs come before the look for the main procedure, so they can be changed without one.
        if (Array.IndexOf(s_Tab, szID) is >= 0 and var tab)
        {
            Sekme(tab);
            return true;
        }
        if (PM is not { } main)
            return false;
        switch (szID)
        {
            case "btn_aday_goster":
                // CandidateAt finds the name by the row in which the button lies. In no row it
                // gives null: nobody is nominated, but the click is handled.
                if (CandidateAt(pNode) is { } name)
                    main.KingNominate25(name);
                return true;
            case VoteButton:
                Vote(main);
                return true;
            default:
                return Rule(main, szID);
        }
    }

    protected override void Ciz()
    {
        SonraCiz(DrawEvery);
        if (PM is not { } main)
            return;
        Txt(this, "txt_kral_baslik", Q7Lang.L("Current king · ", "Mevcut kral · ") + CUIMobilKral25.Nation);
        Txt(this, "txt_kral", main.m_szOfflineKingName.Length > 0 ? main.m_szOfflineKingName : "-");
        Txt(this, "txt_kral_bilgi", KralBilgi25(main));
        // A treasury below zero shows as 0.
        Txt(this, "txt_kasa", CMobilRef25.Sayi(Math.Max(0, main.m_iOfflineKingTreasury)) + " Crell");
        Txt(this, "txt_kasa_bilgi", Q7Lang.L("National treasury (tax income)", "Ulus hazinesi (vergi geliri)"));
        // Below 1 means that no event runs. The EXP event is kept as a percentage: 30 shows as
        // %30.
        CMobilVeri25.YerliYaziAra(this, "span 'EXP etkinliği", main.m_iKingExpEvent25 < 1
            ? Q7Lang.L("EXP event: off", "EXP etkinliği: kapalı")
            : Q7Lang.Fill(Q7Lang.L("EXP event %{0}", "EXP etkinliği %{0}"), main.m_iKingExpEvent25));
        // The Crell event is kept as a step of ten percent, so 2 shows as %20.
        CMobilVeri25.YerliYaziAra(this, "span 'WP etkinliği", main.m_iKingCrellEvent25 < 1
            ? Q7Lang.L("Crell event: off", "Crell etkinliği: kapalı")
            : Q7Lang.Fill(Q7Lang.L("Crell event %{0}", "Crell etkinliği %{0}"), main.m_iKingCrellEvent25 * PercentAStep));
        Txt(this, "txt_duyuru", main.m_szKingLastMsg25.Length > 0 ? main.m_szKingLastMsg25 : "-");
        Txt(this, "txt_duyuru_an", "");
        ShowPage(main);
    }

    // What the election is at. In English: "information on the king".
    private static string KralBilgi25(CGameProcMain main)
    {
        // Up to three remarks, in this order; with none the line is empty. Only a proposed
        // impeachment shows its count: 3 proposals where 5 are needed read "Impeachment 3/5".
        List<string> parts = [];
        if (main.m_szOfflineKingName.Length == 0)
            parts.Add(Q7Lang.L("No king", "Kral yok"));
        if (StageOfElection(main) is { Length: > 0 } stage)
            parts.Add(stage);
        if (main.m_iKralAzil25 == KingCode.Judging)
            parts.Add(Q7Lang.L("Impeachment vote", "Azil oylaması"));
        else if (main.m_iKralAzil25 == KingCode.Proposing)
            parts.Add(Q7Lang.Fill(Q7Lang.L("Impeachment {0}/{1}", "Azil önerisi {0}/{1}"), main.m_iKralAzilOneri25, main.m_iKralAzilGereken25));
        return string.Join(" · ", parts);
    }

    /// <summary>What the nation's election is at, and when it goes on; empty while none is planned.</summary>
    internal static string StageOfElection(CGameProcMain main)
    {
        // The numbered stages come first, so they have a text even without a date. A stage not
        // listed shows the bare date, or nothing if none is set.
        return main.m_iKralAsama25 switch
        {
            1 => Say(Q7Lang.L("Nominations ({0}) · vote {1}", "Aday gösterme ({0}) · oylama {1}"), On(-1)),
            2 => Say(Q7Lang.L("Nominations closed ({0}) · vote {1}", "Adaylık bitti ({0}) · oylama {1}"), On(-1)),
            3 => Say(Q7Lang.L("Voting ({0} candidates) · result {1}", "Oylama ({0} aday) · sonuç {1}"), On(0)),
            7 => Q7Lang.L("Counting votes", "Oylar sayılıyor"),
            _ when main.m_KralSecim25 == default => "",
            _ => Q7Lang.Fill(Q7Lang.L("Election: {0}", "Seçim: {0}"), On(0)),
        };

        // The number of candidates fills {0} and the date {1}, so each form must keep that order.
        string Say(string form, string date) => Q7Lang.Fill(form, main.m_iKralAday25, date);

        // The stored moment is that of the result, and On(-1) gives the vote a day earlier: a
        // result on the 20th at 18:00 puts the vote on the 19th at 18:00. The test for default
        // must come first, since a day before the earliest date would throw.
        string On(int days) => main.m_KralSecim25 == default ? "-" : main.m_KralSecim25.AddDays(days).ToString(DateFormat, CultureInfo.InvariantCulture);
    }

    /// <summary>Asks the server for what all know of the kingdom: its king, its money and its election.</summary>
    internal static void RequestSummary() => CMobil25.Send(COffline2622GlobalMap.SYS_NPC25, Summary);

    private void AskForSummary()
    {
        // Counted from this request, whoever made it: one sent on opening at 100 puts the next at
        // 110.
        m_fOzetAn25 = TimeGet() + SummaryEvery;
        RequestSummary();
    }

    // In English: "tab".
    private void Sekme(int tab)
    {
        // Must be set before Ciz, because ShowPage and InfoOf read it. AdayCiz is called directly,
        // so that the members are filled in on entry even if their number is unchanged.
        m_iTab = tab;
        SekmeSecili(s_Tab[tab]);
        if (tab == NominationTab)
            AdayCiz();
        Ciz();
    }

    // The crown may change hands, and the vote its kind, while the panel is open.
    private void ShowPage(CGameProcMain main)
    {
        // Worked out anew on each draw, so a player who loses the crown with this tab open gets
        // the text "You are not the king" in place of the buttons.
        var rules = m_iTab == RuleTab && IsKing;
        Group("grp_genel_1", m_iTab == GeneralTab);
        Group("grp_genel_2", m_iTab == GeneralTab);
        Group("lst_aday", m_iTab == NominationTab);
        Group(VoteButton, m_iTab == VoteTab);
        Group("grp_yonetim", rules);
        Group("grp_km_bilgi", m_iTab != GeneralTab && !rules);
        Txt(this, Info, InfoOf(main));
        if (rules)
            YonetimYazilari25();
        if (m_iTab == VoteTab)
            OyDugmesi25(main);

        void Group(string id, bool on) => CMobilVeri25.YerliGoster(this, id, on);
    }

    /// <summary>
    /// The order of the cases counts: the one for a player who isn't king must stand before the
    /// commands, or he would be shown them. The general tab, and the king's own rule tab, get no
    /// text.
    /// </summary>
    private string InfoOf(CGameProcMain main) => (m_iTab, main.m_iKralAzil25) switch
    {
        (NominationTab, _) => Q7Lang.L("Leaders of the top 10 clans nominate one member of their own clan.",
            "İlk 10 klanın lideri kendi klanından bir üyeyi aday gösterir."),
        (VoteTab, KingCode.Proposing) => Q7Lang.L("Impeachment: senators (top-10 clan leaders) propose; half of them opens the vote.",
            "Azil: senatörler (ilk 10 klanın lideri) önerir; yarısı önerince oylama açılır."),
        (VoteTab, KingCode.Judging) => Q7Lang.L("Impeachment vote: level 50+, one per account; more Yes than No removes the King.",
            "Azil oyu: 50+ seviye, hesap başına bir; Evet çoğunluğu kralı düşürür."),
        (VoteTab, _) => Q7Lang.L("Voting: level 50+ and Premium; one vote per account.", "Oy şartı: 50+ seviye ve Premium; hesap başına bir oy."),
        (RuleTab or CommandsTab, _) when !IsKing => Q7Lang.L("You are not the king.", "Kral değilsin."),
        (CommandsTab, _) => Q7Lang.Fill(Q7Lang.L(
            "King commands (chat): {0} name amount (Crell from the treasury) · {1}, {2}, {3} 1-100 (weather, 100,000 Crell)",
            "Kral komutları (sohbet): {0} ad miktar (kasadan Crell ödül) · {1}, {2}, {3} 1-100 (hava, 100.000 Crell)"),
            Typed(UICmdListDef.CMD_PRIZE), Typed(UICmdListDef.CMD_RAIN), Typed(UICmdListDef.CMD_SNOW), Typed(UICmdListDef.CMD_CLEAR)),
        _ => "",
    };

    // Each language has words of its own.
    private static string Typed(byte command) => "/" + GameProcMainDef.g_szCmdMsg[command];

    // The button leads to the list of candidates, but while the king is accused. In English: "vote button".
    private void OyDugmesi25(CGameProcMain main)
    {
        if (Find(VoteButton) is not { } button)
            return;
        // The last argument is true only while no impeachment runs. Vote tests the same two
        // states, and the two must agree: otherwise the button would do the layout's action
        // besides sending the impeachment message.
        HostVoteButton25?.Invoke(button, main.m_iKralAzil25 switch
        {
            KingCode.Proposing => Q7Lang.L("Propose the impeachment of the King (senators)", "Kralın azlini öner (senatörler)"),
            KingCode.Judging => Q7Lang.L("Cast your impeachment vote", "Azil oyu ver"),
            _ => Q7Lang.L("Go to the vote list (current king window)", "Oy verme listesine git (mevcut kral penceresi)"),
        }, main.m_iKralAzil25 is not (KingCode.Proposing or KingCode.Judging));
    }

    private void Vote(CGameProcMain main)
    {
        // A proposal and a judgement share one message and differ in its second code. With neither
        // running, the panel only closes and the layout's own action leads to the list.
        if (main.m_iKralAzil25 is KingCode.Proposing or KingCode.Judging)
            CGameProcMain.MsgSend_King(KingCode.Impeachment, main.m_iKralAzil25 == KingCode.Judging ? KingCode.MayJudge : KingCode.MayPropose);
        else
            Close();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "kingm");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);

    /// <summary>
    /// The hooks go with the client and the panel with the character, so ResetStatics drops the
    /// panel and leaves these set.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostCaption25 = null;
        HostVoteButton25 = null;
    }
}
