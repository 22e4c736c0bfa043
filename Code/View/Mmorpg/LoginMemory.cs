using System.Security.Cryptography;
using System.Text;

namespace Velquor.View;

/// <summary>Remembers the account between runs, and the password when the player allows it: protected, never in the clear.</summary>
public static class LoginMemory
{
    private const string Section = "Login";

    private static bool s_bWarned25;

    /// <summary>The path of the option file.</summary>
    public static Func<string>? IniPath { get; set; }

    /// <summary>Whether the system's own protection of the user's data is used.</summary>
    public static bool UseDpapi => OperatingSystem.IsWindows();

    /// <summary>Becomes what the log-in procedures remember by.</summary>
    public static void Install()
    {
        RememberedLogIn.Fill = Fill;
        RememberedLogIn.Remember = Remember;
        RememberedLogIn.ForgetPassword = ForgetPassword;
    }

    /// <summary>Hands over the remembered account, and the password if there is one that can be read.</summary>
    public static void Fill(Action<string> setId, Action<string> setPw)
    {
        if (Load() is not { } ini || !ini.GetBool(Section, "SaveID", true))
            return;
        var id = ini.GetString(Section, "ID", "");
        if (id.Length == 0)
            return;
        setId(id);
        if (ini.GetBool(Section, "SavePassword", false) && Unprotect(ini.GetString(Section, "PW", "")) is { Length: > 0 } pw)
            setPw(pw);
    }

    /// <summary>Stores what the player's switches allow and clears the rest.</summary>
    public static void Remember(string? id, string? pw)
    {
        if (Load() is not { } ini)
            return;
        var saveId = ini.GetBool(Section, "SaveID", true);
        var savePassword = ini.GetBool(Section, "SavePassword", false);
        ini.SetString(Section, "ID", saveId ? id : "");
        ini.SetString(Section, "PW", saveId && savePassword ? Protect(pw) : "");
        Save(ini);
    }

    /// <summary>Clears the stored password, if it is that of the account.</summary>
    public static void ForgetPassword(string account)
    {
        if (Load() is not { } ini || ini.GetString(Section, "PW", "").Length == 0 || !Q7Lang.SameText(ini.GetString(Section, "ID", ""), account))
            return;
        ini.SetString(Section, "PW", "");
        Save(ini);
    }

    /// <summary>The form in which a password is stored; empty when it cannot be protected.</summary>
    public static string Protect(string? pw)
    {
        if (string.IsNullOrEmpty(pw))
            return "";
        var bytes = Encoding.UTF8.GetBytes(pw);
        return UseDpapi
            ? DataProtection.Protect(bytes, Entropy) is { } blob ? Convert.ToBase64String(blob) : ""
            : LoginSecret.Protect(bytes, KeyPath, Entropy);
    }

    /// <summary>The password of a stored form; null when it was stored elsewhere or is damaged.</summary>
    public static string? Unprotect(string? text)
    {
        if (string.IsNullOrEmpty(text) || LoginSecret.IsStoredForm(text) == UseDpapi)
            return null;
        try
        {
            var bytes = UseDpapi
                ? DataProtection.Unprotect(Convert.FromBase64String(text), Entropy)
                : LoginSecret.Unprotect(text, KeyPath, Entropy);
            // Of 256 damaged texts one decrypts, to something that is no text.
            return bytes is null ? null : new UTF8Encoding(false, throwOnInvalidBytes: true).GetString(bytes);
        }
        catch (Exception e) when (e is FormatException or CryptographicException or DecoderFallbackException)
        {
            return null;
        }
    }

    private static byte[] Entropy => Encoding.UTF8.GetBytes(ProtocolSettings.Current.RememberedLogInText);

    private static string KeyPath => Path.Combine(Path.GetDirectoryName(IniPath?.Invoke()) ?? "", "Login.key");

    private static CIni? Load()
    {
        if (IniPath?.Invoke() is not { Length: > 0 } path)
            return null;
        var ini = new CIni(path);
        return !File.Exists(path) || ini.LoadFile(path) ? ini : null;
    }

    private static void Save(CIni ini)
    {
        if (ini.SaveFile(ini.Path) || s_bWarned25)
            return;
        s_bWarned25 = true;
        Log.warn("[giris] Option.ini yazilamadi (beni hatirla kaydedilmedi): {}", ini.Path);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_bWarned25 = false;
        IniPath = null;
    }
}
