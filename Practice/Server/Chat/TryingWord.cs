using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>A word that begins with "+" and lets a player try something at once.</summary>
/// <param name="Form">What follows the word, in both languages where it has words.</param>
/// <param name="Act">False when what follows the word does not fit the form.</param>
internal sealed record TryingWord(string Name, string Form, Func<Visitor, string[], bool> Act)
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

    public static int[] NumbersOf(string[] parts) =>
        Array.ConvertAll(parts, part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : -1);
}
