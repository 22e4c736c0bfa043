using System.Globalization;

namespace Velquor.Core;

/// <summary>The party on a phone: its members with what their leader can do, and on another page what each has done in its fights.</summary>
/// <remarks>In English: "mobile party".</remarks>
public sealed partial class CUIMobilParti25 : CUIMobilYalniz25
{
    private const int Seats = 8, ShownRanges = 5, Nobody = -1;
    private const float DrawEvery = 0.5f;
    private const string MembersTab = "tab_uyeler", ScoreTab = "tab_skor", ScoreHead = "grp_skor_bas", Member = "satir_uye";
    private const string ResetButton = "btn_sifirla";

    private static CUIMobilParti25? s_p;

    // What belongs to the page of the members: a summary, the list, the buttons and what levels go together. In English: "member".
    private static readonly string[] s_Uye = ["grp_ozet", "lst_uye", "grp_dugme", "grp_sv_0", "grp_sv_1", "grp_sv_2", "grp_sv_3", "grp_sv_4"];

    // Whether the next opening shows the score. In English: "open the score".
    private static bool s_bSkorAc;

    private RowList? m_Rows;

    // By his number: rows change hands when somebody leaves. In English of the game's word: "chosen".
    private int _chosen = Nobody;

    // Whether the score shows. In English: "score".
    private bool m_bSkor;

    public override string MobilId => "mobil_party";

    public override string Baslik => Q7Lang.L("Party", "Parti");

    /// <summary>The party's members, the first of whom leads. In English: "members".</summary>
    public static IReadOnlyList<__InfoPartyOrForce> Uyeler => PM?.m_pUIPartyOrForce is { } party ? party.m_Members : [];

    /// <summary>The row of the chosen member, -1 for none. In English: "chosen".</summary>
    private int m_iSec => IndexOf(Uyeler, _chosen);

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>Whether the player's character leads a party. In English: "am I the leader".</summary>
    public static bool BenLider(IReadOnlyList<__InfoPartyOrForce> members) =>
        members is [var first, _, ..] && CGameBase.s_pPlayer is { } own && first.iID == own.IDNumber();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_uye", Member, Seats, bKaydir: true) { Created = BindTap };
        LoadScore();
    }

    public override void OnOpen()
    {
        _chosen = Nobody;
        Sekme(s_bSkorAc);
        s_bSkorAc = false;
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (PM == null)
            return false;
        switch (szID)
        {
            case Member:
                var tapped = Uyeler.ElementAtOrDefault(m_Rows?.IndexOf(pNode) ?? Nobody)?.iID ?? Nobody;
                _chosen = tapped == _chosen ? Nobody : tapped;
                Ciz();
                return true;
            case MembersTab or ScoreTab:
                Sekme(szID == ScoreTab);
                return true;
            case "btn_lider":
                if (ChosenFollower() is { } heir)
                    COffline2622Commander.AskPartyLeader(heir.iID, heir.szID);
                return true;
            case "btn_cikar":
                if (ChosenFollower() is { } member)
                    PartyRequests.AskToRemove(member);
                return true;
            case "btn_ayril" or "btn_dagit":
                PartyRequests.AskToLeave();
                return true;
            case ResetButton:
                CUIPartyScore25.AskToReset();
                return true;
            default:
                return false;
        }
    }

    protected override void Ciz()
    {
        SonraCiz(DrawEvery);
        var members = Uyeler;
        var (leads, chosen) = (BenLider(members), m_iSec);
        Txt(this, "txt_ozet", members.Count < 2
            ? Q7Lang.L("You are not in a party.", "Partide değilsin.")
            : Q7Lang.Fill(Q7Lang.L("Party · {0} / 8", "Parti · {0} / 8"), members.Count));
        if (m_Rows is { Ok: true } rows)
        {
            var shown = Math.Min(rows.Capacity, members.Count);
            rows.Show(shown, static i => Uyeler[i].szID);
            for (var i = 0; i < shown; i++)
                Fill(rows.Row(i), i, members[i], i == chosen);
        }
        // A long list takes their place.
        for (var i = 0; !m_bSkor && i < ShownRanges; i++)
            CMobilVeri25.YerliGoster(this, s_Uye[^(ShownRanges - i)], members.Count < ShownRanges);
        Etkin("btn_lider", leads && chosen > 0);
        Etkin("btn_cikar", leads && chosen > 0);
        Etkin("btn_ayril", !leads && members.Count > 1);
        Etkin("btn_dagit", leads);
        Etkin(ResetButton, leads);
        if (m_bSkor)
            CUIPartyScore25.FollowParty();
        SkorCiz();
    }

    private static int IndexOf(IReadOnlyList<__InfoPartyOrForce> members, int id)
    {
        for (var i = 0; i < members.Count; i++)
        {
            if (members[i].iID == id)
                return i;
        }
        return Nobody;
    }

    private static void Bar(CQ7UIBase row, string id, int value, int most)
    {
        if (COfflineUI.Find<CQ7UIProgress>(row, id) is not { } bar)
            return;
        bar.SetRange(0, Math.Max(1, most));
        bar.SetCurValue(Math.Max(0, value));
    }

    private void Fill(CQ7UIBase? row, int index, __InfoPartyOrForce member, bool isChosen)
    {
        if (row == null)
            return;
        CGameBase.GetTextByClass(member.eClass, out var job);
        Txt(row, "txt_sira", (index + 1).ToString(CultureInfo.InvariantCulture));
        Txt(row, "txt_ad", isChosen ? member.szID + "  ◄" : member.szID);
        Txt(row, "txt_sinif", job);
        Bar(row, "prg_hp", member.iHP, member.iHPMax);
        Bar(row, "prg_mp", member.iMP, member.iMPMax);
    }

    // Whom a leader has chosen; never himself.
    private __InfoPartyOrForce? ChosenFollower() => BenLider(Uyeler) && m_iSec is > 0 and var row ? Uyeler[row] : null;

    // In English: "tab".
    private void Sekme(bool score)
    {
        m_bSkor = score;
        foreach (var id in s_Uye)
            CMobilVeri25.YerliGoster(this, id, !score);
        CMobilVeri25.YerliGoster(this, ScoreHead, score);
        CMobilVeri25.YerliGoster(this, ResetButton, score);
        SekmeSecili(score ? ScoreTab : MembersTab);
        if (score)
            CUIPartyScore25.Ask();
        Ciz();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "party");

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        s_bSkorAc = false;
    }
}
