namespace Velquor.Core;

/// <summary>Asks whether to join a party, for as long as the invitation holds. However it is closed without a yes, that is a refusal.</summary>
public sealed class COffline2622PartyAccess : COffline2622Window
{
    public const double SecondsToAnswer = 30;

    // Below the target, where a merchant's window hardly reaches.
    private const int Top = 96;

    public static COffline2622PartyAccess? s_pInstance;

    private bool m_bAnswered;
    private double _endsAt;

    /// <summary>Presents an invitation; false when the window cannot be built.</summary>
    public static bool Show(string text)
    {
        var main = CGameProcedure.s_pProcMain;
        if (COption25.RejectParty25())
        {
            main?.MsgSend_PartyOrForcePermit(false);
            SystemMsg(Q7Lang.L("A party invitation was rejected (Quenby Helper option).", "Bir parti daveti reddedildi (Quenby Helper ayarı)."));
            return true;
        }
        if ((s_pInstance = Made(s_pInstance, @"ui\re_party_access_open.uif", 0)) is not { } window)
            return false;

        // An answer names no inviter, so refusing the second invitation could refuse the first.
        if (window is { m_bVisible: true, m_bAnswered: false })
        {
            main?.MsgOutput(Q7Lang.L("Another party invitation is waiting for your answer.", "Yanıt bekleyen başka bir parti daveti var."),
                LineColor.Loss);
            return true;
        }
        window.Text("text_msg", text);
        window.m_bAnswered = false;
        window._endsAt = Utilities.RealTime() + SecondsToAnswer;
        window.SetPos(window.m_rcRegion.left, Top);
        window.Open();
        return true;
    }

    /// <summary>The answer (yanıt) of the prompt for small screens.</summary>
    public static void MobilYanit25(bool accepts)
    {
        if (s_pInstance != null)
            s_pInstance.Answer(accepts);
        else
            CGameProcedure.s_pProcMain?.MsgSend_PartyOrForcePermit(accepts);
    }

    public void Answer(bool accepts)
    {
        if (!m_bAnswered)
            CGameProcedure.s_pProcMain?.MsgSend_PartyOrForcePermit(accepts);
        m_bAnswered = true;
        base.Close();
    }

    public override void Open()
    {
        if (COfflineUI.Mobil25 && CUIMobilDavet25.Goster25(Str("text_msg")?.m_szString ?? ""))
            return;
        base.Open();
        AskUnasked(); // a click that was on its way is no answer
    }

    public override void Close() => Answer(false);

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || Utilities.RealTime() < _endsAt)
            return;
        TakeNewMeaning();
        Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!sender.HasId("btn_ok") && !sender.HasId("btn_cancel"))
            return base.OnButton(id, sender);
        Answer(sender.HasId("btn_ok"));
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
