using System.Diagnostics;

namespace Velquor.Core;

/// <summary>The channel of the mobile features: [feature][operation][body] under one sub-code of the extension channel, in both directions.</summary>
/// <remarks>A feature takes its answers in a method marked <see cref="MobileFeatureAttribute"/>.</remarks>
public static partial class CMobil25
{
    public const byte HOOK_MOBIL = Extension.Mobile;

    // Features. General, market, gifts, fast upgrade, item creator, talisman, devices, party score, hourly ranking, boxes, support, seal.
    public const byte SYS_GENEL = 0, SYS_PAZAR = 1, SYS_HEDIYE = 2, SYS_HIZLI = 3, SYS_CREATOR = 4, SYS_TILSIM = 5, SYS_CIHAZ = 6;
    public const byte SYS_PSKOR = 7, SYS_SAATLIK = 8, SYS_KUTU = 9, SYS_DESTEK = 10, SYS_PM = 11, SYS_MUHUR = 12;

    // Bits of the server's mask, which are not the features' numbers. Uzaktan: buying from afar.
    public const int BIT_PAZAR = 0, BIT_UZAKTAN = 1, BIT_HEDIYE = 2, BIT_HIZLI = 3, BIT_CREATOR = 4, BIT_TILSIM = 5, BIT_CIHAZ = 6;
    public const int BIT_PSKOR = 7, BIT_SAATLIK = 8, BIT_KUTU = 9, BIT_DESTEK = 10, BIT_MUHUR = 11;

    private const byte HelloOperation = 0;
    private const float HelloEvery = 15;

    private static readonly Stopwatch s_Ping = new();
    private static float s_fNextHello;

    // The seconds that the hourly ranking had left, and when the server told them. In English: "hour, seconds left" and "hour, moment".
    private static int s_iSaatKalanSn;
    private static float s_fSaatAn;

    /// <summary>Whether the server has answered the greeting.</summary>
    public static bool Known;

    /// <summary>Which features the server has.</summary>
    public static ushort Bits = ushort.MaxValue;

    /// <summary>How many level gifts wait (bekleyen hediye), and for which level (seviye).</summary>
    public static int BekleyenHediye, BekleyenHediyeSeviye;

    /// <summary>Whether the hourly ranking runs (saatlik etkin).</summary>
    public static bool SaatlikEtkin;

    /// <summary>How long the last answered greeting took; -1 before one.</summary>
    public static int PingMs = -1;

    public static event Action? Changed;

    /// <summary>The seconds that the hourly ranking still runs (kalan: left); -1 until the server has told.</summary>
    public static int SaatlikKalanSn => s_fSaatAn <= 0 ? -1 : Math.Max(0, s_iSaatKalanSn - (int)(CQ7Base.TimeGet() - s_fSaatAn));

    /// <summary>Whether the server has what a bit stands for; everything until it has answered.</summary>
    public static bool Has(int bit) => !Known || ((Bits >> bit) & 1) != 0;

    /// <summary>Sends a request; nothing without a connection.</summary>
    public static void Send(byte feature, byte operation, Body? body = null)
    {
        if (CGameProcedure.s_pSocket != null)
            CGameProcedure.s_pProcMain?.MsgSend_Hook25(HOOK_MOBIL, [feature, operation, .. body == null ? [] : body.Written]);
    }

    public static void Hello()
    {
        s_Ping.Restart();
        s_fNextHello = CQ7Base.TimeGet() + HelloEvery;
        Send(SYS_GENEL, HelloOperation);
    }

    public static void Tick(bool bPeriodic)
    {
        if (bPeriodic && s_fNextHello > 0 && CQ7Base.TimeGet() >= s_fNextHello)
            Hello();
    }

    public static void OnHello(Packet packet)
    {
        if (s_Ping.IsRunning)
        {
            s_Ping.Stop();
            PingMs = (int)s_Ping.ElapsedMilliseconds;
        }
        Bits = R16(packet);
        BekleyenHediye = R16(packet);
        SaatlikEtkin = R8(packet) != 0;
        SaatlikSayac((int)R32(packet));
        Known = true;
        Notify();
    }

    /// <summary>Starts the countdown (sayaç) of the hourly ranking.</summary>
    public static void SaatlikSayac(int seconds) => (s_iSaatKalanSn, s_fSaatAn) = (seconds, CQ7Base.TimeGet());

    public static void Notify()
    {
        try
        {
            Changed?.Invoke();
        }
        catch (Exception e)
        {
            Log.warn("CMobil25.Changed: {}", e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>Forgets what the server has told.</summary>
    public static void Reset()
    {
        Bits = ushort.MaxValue;
        Known = false;
        BekleyenHediye = 0;
        SaatlikEtkin = false;
        PingMs = -1;
        s_fSaatAn = s_fNextHello = 0;
    }

    [MobileFeature(SYS_GENEL)]
    private static void Recv(byte operation, Packet packet)
    {
        if (operation == HelloOperation)
            OnHello(packet);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetCharacter()
    {
        Reset();
        s_Ping.Reset();
        BekleyenHediyeSeviye = s_iSaatKalanSn = 0;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => Changed = null;
}
