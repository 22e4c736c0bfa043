using System.Globalization;

namespace Velquor.Core;

/// <summary>Asks on a phone whether to join a party, for as long as the invitation holds. However it ends without a yes, that is a refusal.</summary>
/// <remarks>In English: "mobile invitation".</remarks>
public sealed class CUIMobilDavet25 : CUIMobilYalniz25
{
    private const float SURE = (float)COffline2622PartyAccess.SecondsToAnswer; // In English: "duration".

    private static CUIMobilDavet25? s_p;

    // When the invitation ends.
    private float m_fBitis;

    // Whether it was answered. In English: "answer".
    private bool m_bYanit = true;

    public override string MobilId => "mobil_pinv";

    public override string Baslik => Q7Lang.L("Party request", "Parti isteği");

    /// <summary>Whoever walks on has not refused yet.</summary>
    public override bool CloseOnWorkHide25 => false;

    /// <summary>Presents an invitation, unless another one waits; false when the prompt cannot be built. In English: "show".</summary>
    public static bool Goster25(string? text)
    {
        if (Get(ref s_p) is not { } prompt)
            return false;
        if (prompt is { IsShown: true, m_bYanit: false })
        {
            PM?.MsgOutput(Q7Lang.L("Another party invitation is waiting for your answer.", "Yanıt bekleyen başka bir parti daveti var."),
                LineColor.Loss);
            return true;
        }
        prompt.Txt(prompt, "text_msg", text);
        prompt.m_bYanit = false;
        prompt.m_fBitis = TimeGet() + SURE;
        prompt.AlsoStyled(Q7UIDef.UISTYLE_HIDE_UNABLE); // else whoever talks to a merchant would never see it again
        prompt.Open();
        prompt.AskUnasked(); // a tap that was on its way is no answer
        return true;
    }

    /// <summary>Answers the invitation, once. In English: "answer".</summary>
    public void Yanit(bool yes)
    {
        if (m_bYanit)
            return;
        m_bYanit = true;
        COffline2622PartyAccess.MobilYanit25(yes);
    }

    public override void Close()
    {
        Yanit(false);
        base.Close();
    }

    public override void OnOpen() => Ciz();

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || m_bYanit)
            return;
        Ciz();
        if (TimeGet() < m_fBitis)
            return;
        TakeNewMeaning();
        Close();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "btn_ok":
                Yanit(true);
                Close();
                return true;
            case "btn_cancel":
                Close();
                return true;
            default:
                return false;
        }
    }

    protected override void Ciz()
    {
        var seconds = Math.Clamp((int)MathF.Ceiling(m_fBitis - TimeGet()), 0, (int)SURE);
        if (Find<CQ7UIProgress>("prg_sure") is { } bar)
        {
            bar.SetRange(0, (int)SURE);
            bar.SetCurValue(seconds);
        }
        CMobilVeri25.DizgiYaz(this, "txt_sure_sn", seconds.ToString(CultureInfo.InvariantCulture));
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
