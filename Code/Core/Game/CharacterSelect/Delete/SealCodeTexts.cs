/*
 * Builds the English and Turkish texts about the seal code around one setting, DefaultCode. While
 * it has a value, the texts name it; when it is empty, they leave the clause out or send the
 * player to the website instead. The texts are built anew on each call, so a change by ReadSetting
 * or ResetStatics shows in the next one.
 */
namespace Velquor.Core;

/// <summary>What the player reads about the seal code, which deleting and sealing a character ask for.</summary>
public static class SealCodeTexts
{
    private const string Usual = "59036147";

    /// <summary>The code that new accounts have on the server; with "" the texts name none.</summary>
    public static string DefaultCode { get; private set; } = Usual;

    /// <summary>
    /// Only a null result falls back to Usual. An entry that is present but empty stays empty,
    /// which is how a server's options switch the default code off.
    /// </summary>
    public static void ReadSetting(CIni options) => DefaultCode = options.GetRaw("Velquor", "DefaultSealCode") ?? Usual;

    /// <summary>
    /// The clause brings its own leading semicolon, so without it the bracket closes directly after
    /// the word "account".
    /// </summary>
    public static string Hint() => Q7Lang.L(
        $"Please enter your 8 digit security code (the seal code of your account{IfKnown($"; {DefaultCode} unless you changed it")}).",
        $"8 haneli güvenlik kodunu girin (hesabınızın mühür kodu{IfKnown($"; değiştirmediyseniz {DefaultCode}")}).");

    /// <summary>
    /// Takes no reason from the caller, so the one text lists the possible causes together.
    /// </summary>
    public static string Refused() => Q7Lang.L(
        $"The character could not be deleted (wrong seal code{IfKnown($" - {DefaultCode} unless you changed it -")} or the character leads a clan or has a Cypher Ring with another character in it)."
        + " After five wrong codes, wait five minutes.",
        $"Karakter silinemedi (mühür kodu yanlış{IfKnown($" — değiştirmediyseniz {DefaultCode} —")} ya da karakter bir klanın lideri veya içinde başka bir karakter olan Cypher Yüzüğü taşıyor)."
        + " Beş yanlış koddan sonra beş dakika bekleyin.");

    /// <summary>Where the player has his code from. A server that gives everybody one has no website for it.</summary>
    public static string Whence() => DefaultCode.Length > 0
        ? Q7Lang.L($"Enter your seal code ({DefaultCode} unless you changed it). Then tap \"Enter code\".",
            $"Mühür kodunu yaz (değiştirmediysen {DefaultCode}). Sonra \"Kodu gir\"e dokun.")
        : Q7Lang.L("Your code is on the website: My Account → Seal code (log in with your password). Then tap \"Enter code\".",
            "Kodun sitede: Hesabım → Mühür kodu (şifrenle gir). Sonra \"Kodu gir\"e dokun.");

    /// <summary>What to do while the server expects no code.</summary>
    public static string NoneYet() => DefaultCode.Length > 0
        ? Q7Lang.L($"Tap \"Send code\". Then you can enter your seal code ({DefaultCode} unless you changed it).",
            $"\"Kod gönder\"e dokun. Sonra mühür kodunu yazabilirsin (değiştirmediysen {DefaultCode}).")
        : Q7Lang.L("Get a seal code on the website (My Account → Seal code → new code), then tap \"Send code\" again. Your VIP warehouse password works too.",
            "Sitede mühür kodu al (Hesabım → Mühür kodu → yeni kod), sonra yeniden \"Kod gönder\"e dokun. VIP depo şifren de geçerlidir.");

    /// <summary>
    /// The wording differs on purpose: a default code is asked for as 8 digits, one from the
    /// website as 8 characters.
    /// </summary>
    public static string Question() => DefaultCode.Length > 0
        ? Q7Lang.L("Seal code (8 digits):", "Mühür kodu (8 hane):")
        : Q7Lang.L("Seal code from the website (8 characters):", "Sitedeki mühür kodu (8 karakter):");

    public static string Expired() => DefaultCode.Length > 0
        ? Q7Lang.L("You took too long. Open this window again, and enter your code.", "Çok uzun sürdü. Bu pencereyi yeniden aç ve kodunu gir.")
        : Q7Lang.L("There is no code or it expired; get a new one on the website.", "Kod yok ya da süresi geçti; sitede yenisini al.");

    /// <summary>
    /// The caller has already formatted the clause with DefaultCode, so an empty code yields a
    /// sentence with a gap, which is discarded here.
    /// </summary>
    private static string IfKnown(string clause) => DefaultCode.Length > 0 ? clause : "";

    /// <summary>
    /// Puts the usual code back, so ReadSetting must run again afterwards for the options to count.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetStatics() => DefaultCode = Usual;
}
