using System.Globalization;

namespace Velquor.Core;

// The announcements that pass the filter of levels. A page of the server takes several screens where the list cannot scroll.
public sealed partial class CUIMobilIlan25
{
    // The announcements that show, by their place on the board. In English: "seen".
    private readonly List<int> m_Gorunen = [];

    private RowList? m_Rows;

    // The screen of the server's page. In English: "sub-page".
    private int m_iAlt;

    // In English: "capacity".
    private int Kapasite => Math.Max(1, m_Rows is { Ok: true } rows ? rows.Capacity : 1);

    private int Screens => Math.Max(1, (m_Gorunen.Count + Kapasite - 1) / Kapasite);

    protected override void Ciz()
    {
        var board = Pano;
        Suz(board);
        m_iAlt = Math.Min(m_iAlt, Screens - 1);
        var shown = Math.Clamp(m_Gorunen.Count - Kapasite * m_iAlt, 0, Kapasite);
        m_Rows?.Show(shown, i =>
        {
            board!.MobilSatir25(m_Gorunen[Kapasite * m_iAlt + i], out var name, out _, out _, out _, out var isParty);
            return (name, isParty);
        });
        for (var row = 0; row < shown; row++)
        {
            if (m_Rows?.Row(row) is { } controls)
                Fill(controls, board!, m_Gorunen[Kapasite * m_iAlt + row]);
        }
        ShowPage(board?.MobilSayfa25 ?? 0, board?.MobilSayfaSayisi25 ?? 1);
        ShowChoices();
    }

    private static bool IsOwn(string name) => CGameBase.s_pPlayer is { } own && Q7Lang.SameText(name, own.IDString());

    private void LoadRows() => m_Rows = new RowList(this, "lst_ilan", "satir", CUIPartyBBS.SERVER_PAGE25, bKaydir: true);

    // In English: "filter".
    private void Suz(CUIPartyBBS? board)
    {
        m_Gorunen.Clear();
        var range = s_SvAralik[m_iSvSuz];
        for (var i = 0; i < (board?.MobilSayi25 ?? 0); i++)
        {
            if (board!.MobilSatir25(i, out _, out _, out var level, out _, out _) && (range == 0 || Math.Abs(level - OwnLevel) <= range))
                m_Gorunen.Add(i);
        }
    }

    private void Fill(CQ7UIBase row, CUIPartyBBS board, int place)
    {
        board.MobilSatir25(place, out var name, out var note, out var level, out var members, out var isParty);
        var isOwn = IsOwn(name);
        Txt(row, "txt_lider", isOwn ? name + Q7Lang.L(" (you)", " (sen)") : name);
        Txt(row, "txt_seviye", level.ToString(CultureInfo.InvariantCulture));
        Txt(row, "txt_uye", isParty ? string.Create(CultureInfo.InvariantCulture, $"{members}/{SeatsOfAParty}") : Q7Lang.L("solo", "tek"));
        Txt(row, "txt_not", note);
        CMobilDugme25.Yazi(COfflineUI.Find(row, "btn_katil"), isParty ? Q7Lang.L("Join", "Katıl") : Q7Lang.L("Invite", "Davet"));
        Show(row, "btn_katil", !isOwn);
        Show(row, "btn_pm", !isOwn);
    }

    private void ShowPage(int page, int pages)
    {
        Txt(this, "txt_sayfa", string.Create(CultureInfo.InvariantCulture, $"{page + 1}{(Screens > 1 ? "." + (m_iAlt + 1) : "")} / {pages}"));
        Etkin("btn_sayfa_onceki", m_iAlt > 0 || page > 0);
        Etkin("btn_sayfa_sonraki", m_iAlt + 1 < Screens || page + 1 < pages);
    }

    private void ShowChoices()
    {
        var (range, hasAd) = (s_SvAralik[m_iSvSuz], CGameBase.s_pPlayer?.m_bRecruitParty == true);
        Say(KindChoice, m_iTur switch
        {
            1 => Q7Lang.L("Type: players", "Tür: kişiler"),
            2 => Q7Lang.L("Type: parties", "Tür: partiler"),
            _ => Q7Lang.L("Type: all", "Tür: hepsi"),
        });
        Say(ZoneChoice, m_bBolge ? Q7Lang.L("Zone: mine", "Bölge: bulunduğum") : Q7Lang.L("Zone: all", "Bölge: hepsi"));
        Say(LevelChoice, range == 0
            ? Q7Lang.L("All levels", "Tüm seviyeler")
            : Q7Lang.Fill(Q7Lang.L("Lv. {0}–{1}", "Sv. {0}–{1}"), Math.Max(1, OwnLevel - range), OwnLevel + range));
        Say(AutoJoin, OtoKatil25 ? Q7Lang.L("Auto join: on", "Oto. katıl: açık") : Q7Lang.L("Auto join: off", "Oto. katıl: kapalı"));
        Say("btn_ilan_ver", hasAd ? Q7Lang.L("Change ad", "İlanı Değiştir") : Q7Lang.L("Post ad", "İlan Ver"));
        Etkin("btn_ilan_kaldir", hasAd);

        void Say(string id, string text) => CMobilDugme25.Yazi(Find(id), text);
    }
}
