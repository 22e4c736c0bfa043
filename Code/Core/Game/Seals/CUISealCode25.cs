/*
 * Runs a four-step panel whose look follows two flags, m_bSitede and m_bDogrulandi. Opening it
 * sends a status request and draws what is known so far; TakeStatus then fills the flags, the
 * seconds left and the step, and draws again through Ciz. A typed code goes to the server through
 * Gonder, and a good verdict keeps it and asks for the status once more, which unlocks the choice
 * of a character. Between answers the time left is counted down from the moment of the last
 * status.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>Leads the player from his seal code to sealing a character, and has the server check the code. "/sealcode" opens it.</summary>
public sealed partial class CUISealCode25 : CUIMobil25, IBesideWindow
{
    private const int Steps = 4, LongestCode = 12;
    private const float SecondsBetweenTimes = 5;
    private const uint CurrentStep = 0xFFFFD040, StepDone = 0xFF80FF80, StepToCome = 0xFFA0A0A0;

    private static CUISealCode25? s_p;

    private int m_iAdim = 1; // In English: "step".

    // A code waits on the website; the server has checked it. In English: "on the site" and "verified".
    private bool m_bSitede, m_bDogrulandi;

    // The seconds that the code and the check still hold, and when the server told it. In English: "left" and "moment".
    private uint m_dwKodKalan, m_dwOnayKalan;
    /// <summary>
    /// Both are times of TimeGet: m_fAn is when the last good status came, the start of the
    /// countdown, and m_fNext is when Tick may write the time again.
    /// </summary>
    private float m_fAn, m_fNext;

    /// <summary>
    /// Stays set after either window closes, so PlaceBeside has to test that the neighbour is still
    /// visible.
    /// </summary>
    private CQ7UIBase? _neighbour;

    /// <summary>Whether the panel shows. In English: "open".</summary>
    public static bool Acik25 => s_p is { IsShown: true };

    public override string PcId => "re_seal_code";

    public override string MobilId => "mobil_css";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Character seal", "Karakter mührü");

    public static CUISealCode25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    /// <summary>Opens the panel beside a window, which makes room for it.</summary>
    public static void OpenBeside(CQ7UIBase window)
    {
        if (Get() is not { } panel)
            return;
        panel.Open();
        panel._neighbour = window;
        // Comes last because it reads _neighbour and moves the panel that was just opened.
        panel.PlaceBeside();
    }

    public void PlaceBeside()
    {
        const int gap = 12;
        if (_neighbour is { m_bVisible: true } window)
            this.PutBeside(window, gap);
    }

    /// <summary>In English: "close".</summary>
    public static void Kapat25()
    {
        if (Acik25)
            s_p!.Close();
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        CokSatir("txt_bilgi");
    }

    public override void OnOpen()
    {
        // The state may have changed since the last time, so it is asked for anew; until the
        // answer comes, Ciz shows the old one.
        Send(SYS_MUHUR, Status);
        Ciz();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || TimeGet() < m_fNext)
            return;
        m_fNext = TimeGet() + SecondsBetweenTimes;
        KalanYaz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "btn_kod_gonder":
                // No code goes out here: the button asks for the status, and a code that is found
                // waiting moves the panel to step 2.
                Send(SYS_MUHUR, Status);
                return true;
            case "btn_kodu_gir":
                // A layout without the field, or an empty field, leads to a prompt instead; both
                // ways end in Gonder.
                if (Find<CQ7UIEdit>("edit_kod")?.GetString().Trim() is { Length: > 0 } typed)
                    Gonder(typed);
                else
                    COffline2622Prompt.Ask(Baslik, SealCodeTexts.Question(), "", Gonder);
                return true;
            case "btn_karakter":
                // Step 4 is set here alone; the next good status puts the step back to 1, 2 or 3.
                m_iAdim = Steps;
                Ciz();
                COffline2622CharSeal.OpenInn25();
                return true;
            default:
                return false;
        }
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        // Needs no check of its own, since Gonder trims the text and drops an empty one.
        Gonder(edit.GetString());
        return true;
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        Txt(this, "txt_adim_1", Q7Lang.L("1. Send code", "1. Kod gönder"));
        Txt(this, "txt_adim_2", Q7Lang.L("2. Enter code", "2. Kodu gir"));
        Txt(this, "txt_adim_3", Q7Lang.L("3. Choose character", "3. Karakter seç"));
        Txt(this, "txt_adim_4", Q7Lang.L("4. Confirm", "4. Onay"));
        DugmeYazi("btn_kod_gonder", Q7Lang.L("Send code", "Kod gönder"));
        DugmeYazi("btn_kodu_gir", Q7Lang.L("Enter code", "Kodu gir"));
        DugmeYazi("btn_karakter", Q7Lang.L("Choose character", "Karakter seç"));
    }

    protected override void Ciz()
    {
        for (var step = 1; step <= Steps; step++)
            Str(ControlNumbers.Numbered("txt_adim_", step))?.SetColor(step == m_iAdim ? CurrentStep : step < m_iAdim ? StepDone : StepToCome);
        Txt(this, "txt_bilgi", NextStep());
        KalanYaz();
        // With an edit field in the layout, the send button and the entry controls take turns;
        // without one, just the Etkin calls below tell the states apart.
        var hasCode = m_bSitede || m_bDogrulandi;
        if (Find("edit_kod") != null)
        {
            Vis("btn_kod_gonder", !hasCode);
            Vis("edit_kod", hasCode);
            Vis("btn_kodu_gir", hasCode);
        }
        Etkin("btn_kodu_gir", hasCode);
        Etkin("btn_karakter", m_bDogrulandi);
    }

    /// <summary>
    /// The verified state is tested first, because both flags can be set at once.
    /// </summary>
    private string NextStep() =>
        m_bDogrulandi ? Q7Lang.L("The code is verified. Choose the character to seal; the code is used as the seal password.",
            "Kod doğrulandı. Mühürlenecek karakteri seç; kod mühür şifresi yerine geçer.")
        : m_bSitede ? SealCodeTexts.Whence()
        : SealCodeTexts.NoneYet();

    // In English: "write what is left".
    private void KalanYaz()
    {
        // With 600 seconds told and 61 passed, (600 - 61 + 59) / 60 gives 9 minutes. A uint minus
        // an int is a long in C#, so an overrun turns negative instead of wrapping, and Math.Max
        // makes it 0.
        var passed = (int)(TimeGet() - m_fAn);
        Txt(this, "txt_kalan",
            m_bDogrulandi ? Q7Lang.Fill(Q7Lang.L("Valid for {0} min", "{0} dk geçerli"), MinutesLeft(m_dwOnayKalan))
            : m_bSitede ? Q7Lang.Fill(Q7Lang.L("Code expires in {0} min", "Kodun süresi {0} dk"), MinutesLeft(m_dwKodKalan))
            : "");

        // Begun minutes count.
        long MinutesLeft(uint seconds) => Math.Max(0, (seconds - passed + 59) / 60);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "sealcode", "muhur", "mühür");
        PanelKeys.Register(Toggle25, "css");
    }

    /// <summary>
    /// The confirmed code outlives a change of character, as it belongs to the account; the panel,
    /// the code sent last and its waiting time do not.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        s_szBekleyen = null;
        s_checkedUntil = 0;
    }

    [Reset(Lifetime.Client)]
    private static void ResetCode() => (s_szKod, s_fKodBitis, s_owner) = (null, 0, default);
}
