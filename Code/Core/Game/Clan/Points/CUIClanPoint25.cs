using System.Globalization;

namespace Velquor.Core;

/// <summary>The player's national points and the clan's fund, and giving of the one to the other.</summary>
public sealed class CUIClanPoint25 : CUIClanSub25
{
    public const byte KNIGHTS_POINT_REQ25 = ClanCode.Points, KNIGHTS_DONATE_POINTS25 = ClanCode.Donate;

    /// <summary>What a donor must keep.</summary>
    public const int MIN_NP_TO_DONATE25 = 1000;

    /// <summary>A clan with a lower flag is in training, and has no fund.</summary>
    public const int FirstAccreditedFlag = 3;

    public const int LongestAmount = 11; // "999.999.999"

    private const uint DonatedText = 15703, InTrainingText = 15707, TooFewPointsText = 15714;
    private const float SecondsUntilAskedAgain = 0.7f;

    /// <summary>The fund that was told last, and whether one was. Fon: fund.</summary>
    public static uint s_dwFon25;

    public static bool s_bFonVar25;

    /// <summary>The last fund, and the donation that it does not hold yet.</summary>
    public uint m_dwFund25, m_dwPending25;

    private CQ7UIString? m_pRealm, m_pClan;
    private CQ7UIEdit? m_pEdit;
    private float m_fRefresh25;

    /// <summary>Asks for the figures. In English: "mobile: request".</summary>
    public static void MobilIstek25() => Send25(KNIGHTS_POINT_REQ25);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pRealm = F("text_realm") as CQ7UIString;
        m_pClan = F("text_clan") as CQ7UIString;
        m_pEdit = F("edit_point") as CQ7UIEdit;
        m_pEdit?.SetMaxString(LongestAmount);
        return true;
    }

    public override void Open25()
    {
        base.Open25();
        Set(m_pRealm, "");
        Set(m_pClan, "");
        m_pEdit?.SetString("");
        m_pEdit?.SetFocus();
        MobilIstek25();
    }

    /// <summary>False when the donation is not allowed. One that is sent has no answer: the fund is asked for a moment later.</summary>
    public bool Donate25(uint amount)
    {
        var me = CGameBase.s_pPlayer!;
        uint? refusal = me.m_iOfflineKnightsFlag < FirstAccreditedFlag ? InTrainingText
            : amount == 0 || me.m_InfoExt.iRealmPoint - (long)amount < MIN_NP_TO_DONATE25 ? TooFewPointsText
            : null;
        if (refusal is { } text)
        {
            CGameProcedure.s_pProcMain?.MsgOutput(T(text), LineColor.Loss);
            return false;
        }
        (m_dwPending25, m_fRefresh25) = (amount, SecondsUntilAskedAgain);
        Send25(KNIGHTS_DONATE_POINTS25, amount);
        return true;
    }

    public void Recv25(uint points, uint fund)
    {
        if (m_dwPending25 > 0 && fund >= (long)m_dwFund25 + m_dwPending25)
        {
            COffline2622Window.SystemMsg(OfflineUI.Text(DonatedText, (int)m_dwPending25));
            m_dwPending25 = 0;
            if (COfflineUI.Mobil25)
                MobilIste25(ClanCode.Donations); // small screens list who gave how much
        }
        m_dwFund25 = fund;
        s_dwFon25 = fund;
        s_bFonVar25 = true;
        CGameProcedure.s_pProcMain?.m_pUIClan25.MobilBagisYaz25();
        Set(m_pRealm, points.ToString(CultureInfo.InvariantCulture));
        Set(m_pClan, fund.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Drops the figures of a clan that was left.</summary>
    public void Forget()
    {
        m_dwFund25 = 0;
        m_dwPending25 = 0;
        m_fRefresh25 = 0;
        ResetStatics();
    }

    public override void Tick()
    {
        if (m_fRefresh25 > 0 && (m_fRefresh25 -= s_fSecPerFrm) <= 0)
            MobilIstek25();
        base.Tick();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || !sender.HasId("btn_save"))
            return base.ReceiveMessage(sender, message);
        if (TypedAmount.TryRead(m_pEdit?.GetString(), out var amount) && Donate25((uint)amount))
            m_pEdit?.SetString(""); // or a second click would give as much again
        return true;
    }

    protected override void OnHidden25() => m_pEdit?.KillFocus();

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => (s_dwFon25, s_bFonVar25) = (0, false);
}
