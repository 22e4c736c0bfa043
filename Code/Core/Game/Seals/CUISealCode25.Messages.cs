using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The code on its way to the server and back. Nothing of it may be logged.
public sealed partial class CUISealCode25
{
    private const byte Status = 1, Verify = 2;
    private const float SecondsValid = 600, LongestCheck = 5;

    // The code that the server has confirmed, the one sent last, and until when the first one holds.
    private static string? s_szKod, s_szBekleyen;
    private static float s_fKodBitis;

    // The account that the confirmed code belongs to, and its server: there it holds for every character.
    private static (string Account, string Server) s_owner;

    // Until when the code sent last is not sent again: a wrong one would count as two tries
    private static float s_checkedUntil;

    /// <summary>The code that the server has confirmed, as long as it holds: the password for sealing a character.</summary>
    public static string? VerifiedCode => TimeGet() < s_fKodBitis && s_owner == Player ? s_szKod : null;

    private static (string Account, string Server) Player => (CGameProcedure.s_szAccount, CGameProcedure.s_szServer);

    [MobileFeature(SYS_MUHUR)]
    public static void Recv(byte op, Packet packet)
    {
        if (op == Verify)
            TakeVerdict(R8(packet));
        else if (op == Status)
            s_p?.TakeStatus(packet);
    }

    /// <summary>Has the server check a code. In English: "send".</summary>
    public void Gonder(string sz)
    {
        var code = sz.Trim().ToUpperInvariant();
        code = code[..Math.Min(code.Length, LongestCode)];
        if (code.Length == 0 || code == s_szBekleyen && TimeGet() < s_checkedUntil)
            return;
        (s_szBekleyen, s_checkedUntil) = (code, TimeGet() + LongestCheck);
        Send(SYS_MUHUR, Verify, new Body().Str(s_szBekleyen, LongestCode));
    }

    private static void TakeVerdict(int result)
    {
        s_checkedUntil = 0;
        if (result != MobileResult.Done)
        {
            s_szBekleyen = null; // or a check of before would pass for one of this code
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.TooFast => Q7Lang.L("Too many wrong tries; wait 5 minutes.", "Çok yanlış deneme; 5 dk bekle."),
                MobileResult.Forbidden => Q7Lang.L("Wrong code.", "Kod yanlış."),
                MobileResult.Expired => SealCodeTexts.Expired(),
                _ => null,
            });
            return;
        }
        Keep(s_szBekleyen, SecondsValid);
        SystemMsg(Q7Lang.L("Seal code verified.", "Mühür kodu doğrulandı."));
        Send(SYS_MUHUR, Status);
    }

    private void TakeStatus(Packet packet)
    {
        var result = R8(packet);
        if (result != MobileResult.Done)
        {
            Box(result);
            return;
        }
        (m_bSitede, m_dwKodKalan) = (R8(packet) != 0, R32(packet));
        (m_bDogrulandi, m_dwOnayKalan) = (R8(packet) != 0, R32(packet));
        m_fAn = TimeGet();
        if (m_bDogrulandi && VerifiedCode == null && s_szBekleyen != null)
            Keep(s_szBekleyen, m_dwOnayKalan);
        if (m_bDogrulandi && VerifiedCode == null)
            (m_bSitede, m_bDogrulandi) = (true, false); // confirmed before the game was started anew: only the player knows it
        m_iAdim = m_bDogrulandi ? 3 : m_bSitede ? 2 : 1;
        Ciz();
    }

    private static void Keep(string? code, float seconds) => (s_szKod, s_fKodBitis, s_owner) = (code, TimeGet() + seconds, Player);
}
