namespace Velquor.Core;

/// <remarks>
/// A text has one of three forms. Unicode: texts of the code and of the engine. Byte form: received texts, one character
/// for each byte of the client code page. In-game form: Unicode whose characters 128 to 255 stand at U+E100 to U+E17F, so
/// that nobody takes them for such bytes; texts of tables and of this class, and everything typed.
/// </remarks>
public static partial class Q7Lang
{
    /// <summary>Unicode to in-game form. The same object when nothing changes; "" for null.</summary>
    public static string ToGame(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        if (!text.AsSpan().ContainsAnyInRange('\u0080', '\u00FF'))
            return text;
        return string.Create(text.Length, text, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = from[i] is >= '\u0080' and <= '\u00FF' ? (char)(from[i] + ClientCodePage.InGameOffset) : from[i];
        });
    }

    /// <summary>In-game form to Unicode. The same object when nothing changes; "" for null.</summary>
    public static string FromGame(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        if (!text.AsSpan().ContainsAnyInRange('\uE100', '\uE17F'))
            return text;
        return string.Create(text.Length, text, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = FromGame(from[i]);
        });
    }

    /// <summary>One character of in-game form to Unicode.</summary>
    public static char FromGame(char c) => c is >= '\uE100' and <= '\uE17F' ? (char)(c - ClientCodePage.InGameOffset) : c;

    /// <summary>Byte form to in-game form.</summary>
    public static string WireToGame(string? text) => ToGame(ClientCodePage.ToUnicodeString(text));

    /// <summary>Byte or in-game form, also mixed, to Unicode as it is shown. The same object when nothing changes.</summary>
    public static string Plain(string? text) => FromGame(ClientCodePage.ToUnicodeString(text));

    /// <summary>Compares names as <see cref="SameText"/> does, for what is kept by them.</summary>
    public static IEqualityComparer<string> Names { get; } =
        EqualityComparer<string>.Create(SameText, static name => Searchable(name).GetHashCode(StringComparison.Ordinal));

    /// <summary>Whether two names are the same, whatever their forms and case, and with one i for the four of Turkish: İnci is called "inci", too.</summary>
    public static bool SameText(string? a, string? b)
    {
        var (one, other) = (Plain(a), Plain(b));
        if (one.Length != other.Length)
            return false;
        for (var i = 0; i < one.Length; i++)
        {
            if (Small(one[i]) != Small(other[i]))
                return false;
        }
        return true;
    }

    /// <summary>Whether a text contains another, for whoever searches: in any form and case, and with one i for the four of Turkish.</summary>
    public static bool Finds(string? text, string? wanted) => Searchable(text).Contains(Searchable(wanted), StringComparison.Ordinal);

    /// <summary>A text in Unicode and small letters, with "i" for I, İ and ı.</summary>
    public static string Searchable(string? text)
    {
        var plain = Plain(text);
        return string.Create(plain.Length, plain, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = Small(from[i]);
        });
    }

    /// <summary>Lower case as Turkish writes it, in Unicode: for Turkish texts, never for names.</summary>
    public static string LowerTr(string? text)
    {
        var plain = Plain(text);
        return string.Create(plain.Length, plain, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = from[i] switch { 'I' => 'ı', 'İ' => 'i', var c => char.ToLowerInvariant(c) };
        });
    }

    private static char Small(char letter) => letter is 'I' or 'İ' or 'ı' ? 'i' : char.ToLowerInvariant(letter);
}
