namespace Velquor.Core;

// The members of the player's clan, of whom its leader can nominate one.
public sealed partial class CUIMobilKrallik25
{
    private const int MostCandidates = 50;
    private const float MembersEvery = 3;

    // The names in the rows. In English: "candidate's name".
    private readonly List<string> m_AdayAd = [];

    private RowList? m_Aday;

    // When the members may be asked for again. In English: "request for members".
    private float m_fUyeIstek25;

    // How many members the rows were made for. In English: "number of candidates".
    private int m_iAdaySayi25;

    private static CUIKnights? Clan => PM?.m_pUIVar?.m_pPageKnights;

    private static int MemberCount => Clan?.m_MemberList.Count ?? 0;

    // The rows have words, too, and are made again for another number.
    protected override void Yazilar()
    {
        base.Yazilar();
        m_iAdaySayi25 = -1;
    }

    private void LoadCandidates() => m_Aday = new RowList(this, "lst_aday", "satir_aday", MostCandidates, bKaydir: true);

    // In English: "draw the candidates".
    private void AdayCiz()
    {
        m_AdayAd.Clear();
        m_iAdaySayi25 = MemberCount;
        if (MemberCount == 0 && TimeGet() >= m_fUyeIstek25)
        {
            m_fUyeIstek25 = TimeGet() + MembersEvery;
            Clan?.MsgSend_MemberInfoAll();
        }
        if (m_Aday is not { Ok: true } rows)
            return;
        var shown = Math.Min(rows.Capacity, MemberCount);
        rows.Show(shown, static i => Clan!.m_MemberList[i].szName);
        rows.Basa();
        for (var i = 0; i < shown; i++)
        {
            var (row, member) = (rows.Row(i), Clan!.m_MemberList[i]);
            m_AdayAd.Add(member.szName);
            Txt(row, "txt_aday_ad", member.szName);
            Txt(row, "txt_aday_sv", Q7Lang.L("Lv. ", "Sv. ") + member.iLevel);
        }
    }

    private string? CandidateAt(CQ7UIBase control) => m_AdayAd.ElementAtOrDefault(m_Aday?.IndexOf(control) ?? -1);
}
