/*
 * Shows the king's election on a phone as three pages: candidates, vote and reigning king. What it
 * draws is read from fields of CGameProcMain, so a request only asks the server, and a later Ciz
 * picks up what has changed there. OnOpen and the tab buttons go through Sekme, which sets the
 * page and draws it, and Iste asks for the candidates anew. The rows are written again only if the
 * joined names differ from m_szImza; setting that to NotDrawn forces it.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The election of the nation's king on a phone: whom to vote for, and who reigns. It shows what the main procedure was told.</summary>
/// <remarks>In English: "mobile king".</remarks>
public sealed class CUIMobilKral25 : CUIMobilYalniz25
{
    private const int MostRows = 8, CandidatesTab = 0, VoteTab = 1, KingTab = 2;
    private const float RowStep = 1.1923077f, DrawEvery = 0.5f;
    /// <summary>
    /// NotDrawn must differ from what joining the names can give. No candidates join to an empty
    /// string, so an empty marker would pass for "already drawn" and leave old rows standing.
    /// </summary>
    private const string King = "grp_kral", NotDrawn = "\u0001", Unknown = "-";

    private static CUIMobilKral25? s_p;

    // What belongs to the pages with candidates. In English: "list".
    private static readonly string[] s_Liste = ["txt_bilgi", "grp_baslik", "grp_alt"];

    /// <summary>
    /// The place of an id here is its tab number: OnSlot finds the tab by it and Sekme marks the
    /// button by it. Keep the order in step with the tab constants.
    /// </summary>
    private static readonly string[] s_tabs = ["btn_tab_adaylar", "btn_tab_oy", "btn_tab_kral"];

    private CMobilSatirlar25? m_Satir;

    // The candidates that show. In English: "signature".
    private string m_szImza = NotDrawn;

    private int m_iTab;

    public override string MobilId => "mobil_king";

    public override string Baslik => Q7Lang.L("King election", "Kral Seçimi");

    /// <summary>The name of the player's nation.</summary>
    internal static string Nation => CGameBase.s_pPlayer?.Nation() == GameDef.NATION_DORVASK ? "Dorvask" : "Vantiel";

    /// <summary>
    /// A panel that shows keeps its page and only asks for the candidates again; one that doesn't
    /// is opened.
    /// </summary>
    public static void Open25()
    {
        if (Get(ref s_p) is not { } panel)
            return;
        if (panel.IsShown)
            panel.Iste();
        else
            panel.Open();
    }

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>Closes the panel, if it shows.</summary>
    internal static void Leave()
    {
        // Reads s_p itself and not through Get, so nothing happens while no panel is held.
        if (s_p is { IsShown: true } panel)
            panel.Close();
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Satir = new CMobilSatirlar25(this, "satir", RowStep, MostRows);
    }

    public override void OnOpen()
    {
        ShowTitle();
        // The king's page lives on the summary, the other two on the candidates, so both are asked
        // for. Sekme draws what is known until then.
        CUIMobilKrallik25.RequestSummary();
        Sekme(CandidatesTab);
        Iste();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (PM is not { } main)
            return false;
        if (Array.IndexOf(s_tabs, szID) is >= 0 and var tab)
        {
            Sekme(tab);
            // The king's page shows no candidates, so changing to it sends no request.
            if (tab != KingTab)
                Iste();
            return true;
        }
        switch (szID)
        {
            case "btn_oy_ver":
                // Ciz writes row i from nominee i, so the row's number serves as the candidate's:
                // the third row votes for place 2. False means a vote, not a look at the pledge. A
                // control in no row sends nothing, yet counts as handled.
                if (m_Satir?.Sira(pNode) is >= 0 and var row)
                    main.KingVote25(row, false);
                return true;
            case "btn_secim_kurallari":
                CGameProcMain.MsgSend_King(KingCode.Election, KingCode.State);
                return true;
            default:
                return szID == "btn_krallik_paneli"; // the layout says what that one opens
        }
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        m_szImza = NotDrawn; // the rows have words, too
        ShowTitle();
    }

    protected override void Ciz()
    {
        // Stands before the returns, so it is also called when there is no main procedure or
        // nothing has changed.
        SonraCiz(DrawEvery);
        if (PM is not { } main)
            return;
        if (m_iTab == KingTab)
        {
            KralCiz(main);
            return;
        }
        // Written on each pass, ahead of the comparison of names, because the stage of the
        // election can change while the candidates stay the same.
        CMobilVeri25.DizgiYaz(this, "txt_bilgi", KuralMetni25(main));
        var names = string.Join('|', main.m_OfflineKingNominees);
        // While the rows aren't ready the names are not remembered, so a later pass tries again.
        if (m_Satir is not { Ok: true } rows || names == m_szImza)
            return;
        m_szImza = names;
        // With room for 8 rows, 10 candidates show the first 8, and none show no row.
        var shown = Math.Min(rows.Kapasite, main.m_OfflineKingNominees.Count);
        rows.Goster(shown, i => main.m_OfflineKingNominees[i]);
        for (var i = 0; i < shown; i++)
        {
            var row = rows.Satir(i);
            Txt(row, "txt_sira", (i + 1).ToString(CultureInfo.InvariantCulture));
            Txt(row, "txt_aday", main.m_OfflineKingNominees[i]);
            // The clans are a list of their own, matched by place. Where it is shorter than the
            // names, the lookup gives null instead of throwing.
            Txt(row, "txt_klan", main.m_OfflineKingNomineeClans25.ElementAtOrDefault(i));
            Txt(row, "txt_seviye", Unknown);
            Txt(row, "txt_oy", Q7Lang.L("hidden", "gizli"));
        }
    }

    // In English: "text of the rules".
    private static string KuralMetni25(CGameProcMain main)
    {
        var rules = Q7Lang.L("Candidates: top-10 clan leaders nominate · Vote: level 50+, Premium, one per account",
            "Aday: ilk 10 klanın lideri gösterir · Oy: 50+ seviye, Premium, hesap başına bir");
        // A default date stands for no planned election; then the rules go without a stage before
        // them.
        return main.m_KralSecim25 == default ? rules : CUIMobilKrallik25.StageOfElection(main) + " · " + rules;
    }

    private void ShowTitle() => Txt(this, "txt_baslik_pencere", Baslik + " · " + Nation);

    // In English: "draw the king".
    private void KralCiz(CGameProcMain main)
    {
        Txt(this, "txt_kral_ad", main.m_szOfflineKingName.Length > 0 ? main.m_szOfflineKingName : Unknown);
        Txt(this, "txt_kral_klan", "");
        // Zero and below show as a dash, here and for the tariff; a tariff of 5 shows as "%5".
        Txt(this, "txt_hazine", main.m_iOfflineKingTreasury < 1 ? Unknown : CMobilRef25.Sayi(main.m_iOfflineKingTreasury));
        Txt(this, "txt_vergi", main.m_iOfflineKingTariff < 1 ? Unknown : "%" + main.m_iOfflineKingTariff);
        // The target is the nation opposite the player's; without a player it reads as Dorvask,
        // since null equals no nation.
        Txt(this, "txt_savas_hedef", CGameBase.s_pPlayer?.Nation() == GameDef.NATION_DORVASK ? Q7Lang.L("Vantiel", "Vantiel'e") : Q7Lang.L("Dorvask", "Dorvask'a"));
    }

    // In English: "tab".
    private void Sekme(int tab)
    {
        m_iTab = tab;
        // Leaving the king's page needs this: the rows were set to none there, while the names may
        // not have changed since.
        m_szImza = NotDrawn;
        foreach (var id in s_Liste)
            CMobilVeri25.YerliGoster(this, id, tab != KingTab);
        CMobilVeri25.YerliGoster(this, King, tab == KingTab);
        SekmeSecili(s_tabs[tab]);
        if (tab == KingTab)
            m_Satir?.Goster(0);
        Ciz();
    }

    // Asks for the candidates. In English: "ask".
    private void Iste()
    {
        if (PM is not { } main)
            return;
        m_szImza = NotDrawn;
        // The choice is a place in the list, which may mean someone else after the new answer. At
        // -1 no candidate is found, and a vote from the list window asks for a choice first.
        main.m_iOfflineKingSelected = -1;
        CGameProcMain.MsgSend_King(KingCode.Election, KingCode.Ballot, static body => body.U8(KingCode.Candidates));
        Ciz();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register("mobil_king", Toggle25, "king");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
