namespace Velquor.Core;

// On small screens a window hides the message lines, so warnings show in front of it as well.
public partial class CGameProcMain
{
    private const byte LeastWarningRed = 0xD0, MostWarningGreen = 0x90;

    /// <summary>"Is a mobile window open": the mobile layer's own answer, which goes before the host's.</summary>
    public static Func<bool>? MobilPencereAcikMi25;

    /// <summary>"Mobile warning toast": shows a line in a reddish colour as a toast while a window is open.</summary>
    public static void MobilUyariToast25(string? szMsg, uint cr)
    {
        var isWarning = (byte)(cr >> 16) >= LeastWarningRed && (byte)(cr >> 8) <= MostWarningGreen;
        if (string.IsNullOrEmpty(szMsg) || !COfflineUI.Mobil25 || !isWarning || UiHostLink.Current is not { } host)
            return;
        if (MobilPencereAcikMi25?.Invoke() ?? host.HasOpenWindow)
            host.Toast(Q7Lang.Plain(szMsg), cr);
    }

    [Reset(Lifetime.Host)]
    private static void ResetToastHook() => MobilPencereAcikMi25 = null;
}
