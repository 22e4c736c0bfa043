/*
 * Shows the party's score table and lets it be reset after a question. The table lives in the
 * static Uyeler and Parti, which Recv fills whether or not a window exists, and Ciz only draws
 * what they hold. Opening draws the kept table and asks for a new one; the answer draws again if
 * the panel is shown. While it is visible, Tick asks anew when the party has changed.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>What each member of the party has done in its fights. "/pscore" opens it.</summary>
/// <remarks>The smallest of the panels: copy it for a new one.</remarks>
public sealed partial class CUIPartyScore25 : CUIMobil25
{
    private const int MostRows = 50;

    /// <summary>
    /// Filled by Get and dropped in ResetStatics; TakeTable reads it directly, so that an answer
    /// does not create a window.
    /// </summary>
    private static CUIPartyScore25? s_p;

    private RowList? m_Rows;

    public override string PcId => "re_party_score";

    public override string MobilId => "mobil_party_score";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Party score", "Parti skoru");

    private static string NoParty => Q7Lang.L("You are not in a party.", "Partide değilsin.");

    public static CUIPartyScore25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_skor", "satir_skor", MostRows, bKaydir: false);
    }

    public override void OnOpen()
    {
        // Drawn before asking, so the last known table shows until the answer arrives.
        Ciz();
        Ask();
    }

    public override void Tick()
    {
        base.Tick();
        // Ask stores the new mark of the members, so one change brings one request and not one for
        // each tick.
        if (m_bVisible)
            FollowParty();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID != "btn_sifirla")
            return false;
        AskToReset();
        return true;
    }

    /// <summary>
    /// The request goes out only from the prompt's callback. The table stays as it is until the
    /// server confirms and TakeReset asks for a fresh one.
    /// </summary>
    internal static void AskToReset() =>
        COffline2622Prompt.Choose(Title, Q7Lang.L("Reset the party score for everyone?", "Parti skoru herkes için sıfırlansın mı?"),
            static () => Send(SYS_PSKOR, ScoreReset), null);

    /// <summary>The tabs that the design for small screens shares with the party's panel.</summary>
    public override bool MobilButton25(string? id, string? act)
    {
        // The score tab counts as handled though nothing happens, as its page is already showing;
        // unknown ids give false.
        if (id != "tab_uyeler")
            return id == "tab_skor";
        Close();
        CUIMobilParti25.Open25();
        return true;
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_b_ad", "Member", "Üye");
        DugmeYazi("btn_sifirla", Q7Lang.L("Reset", "Sıfırla"));
    }

    protected override void Ciz()
    {
        Txt(this, "txt_parti", Parti < 1 ? "" : Q7Lang.L("Party #", "Parti #") + Parti);
        // TakeTable writes the reason for a failure over this text, so it has to do that after
        // calling Ciz.
        Txt(this, "txt_bilgi", Uyeler.Count == 0 ? NoParty : Q7Lang.L("Counted while the party lasts.", "Parti sürdükçe sayılır."));
        if (m_Rows is not { Ok: true } rows)
            return;
        // Members beyond the room are left out: with 8 rows and 10 members the last two do not
        // show.
        var shown = Math.Min(rows.Capacity, Uyeler.Count);
        rows.Show(shown);
        for (var i = 0; i < shown; i++)
            Fill(rows.Row(i), Uyeler[i]);
    }

    private void Fill(CQ7UIBase? row, Uye member)
    {
        if (row == null)
            return;
        Txt(row, "txt_ad", member.Oyunda ? member.Ad : member.Ad + Q7Lang.L(" (off)", " (çevrimdışı)"));
        Txt(row, "txt_npc", Num(member.Npc));
        Txt(row, "txt_pk", Num(member.Pk));
        Txt(row, "txt_hasar", Num(member.Hasar));
        Txt(row, "txt_iyilestirme", Num(member.Iyi));
        Txt(row, "txt_olum", "-"); // nobody counts deaths
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open the score, while the key also closes it.
        ChatCommandWords.Register(() => OpenScore(Open25), "pscore", "partiskor", "skor");
        PanelKeys.Register(() => OpenScore(Toggle25), "pscore", "party_score", "score");
    }

    // On small screens the score is a page of the party's panel, where there is one.
    private static void OpenScore(Action own)
    {
        // Both the small-screen mode and the party panel's prefab are needed; otherwise the
        // window's own action runs.
        if (COfflineUI.Mobil25 && PrefabVar("mobil_party"))
            CUIMobilParti25.Skor25();
        else
            own();
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        // The table is static and would outlast the window, showing the next character the party
        // of the last one.
        WindowSetUp.Drop(ref s_p);
        Uyeler.Clear();
        Parti = s_members = 0;
    }
}
