using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Velquor.Practice.Server;

/// <summary>A word that begins with "+" and lets a player try something at once.</summary>
/// <param name="Form">What follows the word, in both languages where it has words.</param>
/// <param name="Act">False when what follows the word does not fit the form.</param>
internal sealed partial record TryingWord(string Name, string Form, Func<Visitor, string[], bool> Act)
{
    /// <summary>A word that numbers follow.</summary>
    public TryingWord(string name, string form, Func<Visitor, int[], bool> act)
        : this(name, form, (visitor, parts) => NumbersOf(parts) is var numbers && !numbers.Contains(-1) && act(visitor, numbers))
    {
    }

    /// <summary>A word that needs nothing behind it.</summary>
    public TryingWord(string name, string form, Action<Visitor> act)
        : this(name, form, (Visitor visitor, int[] _) =>
        {
            act(visitor);
            return true;
        })
    {
    }

    /// <summary>It starts an event that takes numbers or several steps, so "+event" names it too.</summary>
    public bool IsEvent { get; init; }

    /// <summary>The number that a text is, also as either language writes it, with a sign between its thousands; null for other texts.</summary>
    public static BigInteger? NumberOf(string text) =>
        Number.IsMatch(text) ? BigInteger.Parse(text.Replace(",", "").Replace(".", ""), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture) : null;

    /// <summary>The numbers that some texts are, and -1 for each that is none or has no room.</summary>
    public static int[] NumbersOf(string[] parts) =>
        Array.ConvertAll(parts, part => NumberOf(part) is { } number && number >= 0 && number <= int.MaxValue ? (int)number : -1);

    [GeneratedRegex(@"^-?([0-9]+|[0-9]{1,3}((,[0-9]{3})+|(\.[0-9]{3})+))\z")]
    private static partial Regex Number { get; }
}
