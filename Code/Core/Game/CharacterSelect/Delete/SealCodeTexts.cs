namespace Velquor.Core;

/// <summary>What the player reads about the seal code, which the deletion of a character asks for.</summary>
public static class SealCodeTexts
{
    private const string Usual = "59036147";

    /// <summary>The code that new accounts have on the server; with "" the texts name none.</summary>
    public static string DefaultCode { get; private set; } = Usual;

    public static void ReadSetting(CIni options) => DefaultCode = options.GetRaw("Velquor", "DefaultSealCode") ?? Usual;

    public static string Hint() => Q7Lang.L(
        $"Please enter your 8 digit security code (the seal code of your account{IfKnown($"; {DefaultCode} unless you changed it")}).",
        $"8 haneli güvenlik kodunu girin (hesabınızın mühür kodu{IfKnown($"; değiştirmediyseniz {DefaultCode}")}).");

    public static string Refused() => Q7Lang.L(
        $"The character could not be deleted (wrong seal code{IfKnown($" - {DefaultCode} unless you changed it -")} or the character leads a clan or has a Cypher Ring with another in it)."
        + " After five wrong codes, wait five minutes.",
        $"Karakter silinemedi (mühür kodu yanlış{IfKnown($" — değiştirmediyseniz {DefaultCode} —")} ya da karakter bir klanın lideri veya içinde başka bir karakter olan Cypher Yüzüğü taşıyor)."
        + " Beş yanlış koddan sonra beş dakika bekle.");

    private static string IfKnown(string clause) => DefaultCode.Length > 0 ? clause : "";

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => DefaultCode = Usual;
}
