namespace Velquor.Core;

// The page with what the members have done. Its table belongs to the party's score.
public sealed partial class CUIMobilParti25
{
    private const float RowStep = 1.375f;

    private CMobilSatirlar25? m_Skor;

    /// <summary>Opens the page with what the members have done. In English: "score".</summary>
    public static void Skor25()
    {
        if (Get(ref s_p) is not { } panel)
            return;
        if (panel.IsShown)
        {
            panel.Sekme(true);
            return;
        }
        s_bSkorAc = true;
        panel.Open();
    }

    /// <summary>Tells that the table of <see cref="CUIPartyScore25"/> has changed. In English: "the score has come".</summary>
    public static void SkorGeldi25()
    {
        if (s_p is { IsShown: true, m_bSkor: true } panel)
            panel.SkorCiz();
    }

    private void LoadScore() => m_Skor = new CMobilSatirlar25(this, "satir_pskor", RowStep, Seats);

    // In English: "draw the score".
    private void SkorCiz()
    {
        if (m_Skor is not { Ok: true } rows)
            return;
        var table = CUIPartyScore25.Uyeler;
        var shown = m_bSkor ? Math.Min(rows.Kapasite, table.Count) : 0;
        rows.Goster(shown);
        for (var i = 0; i < shown; i++)
        {
            var (row, member) = (rows.Satir(i), table[i]);
            Txt(row, "txt_ps_ad", member.Ad);
            Txt(row, "txt_ps_pk", Num(member.Pk));
            Txt(row, "txt_ps_hasar", Num(member.Hasar));
        }
    }
}
