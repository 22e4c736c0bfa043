namespace Velquor.Practice.Server;

/// <summary>Chat lines that begin with "+" and let a player try what would otherwise take time or luck. Each feature adds its own.</summary>
internal sealed class TryingWords
{
    private const int MostOfTraveller = 10;

    // How "+help" tells of them, from what one needs first. A word that is not here follows behind these, by its name.
    private static readonly string[] s_order =
    [
        "+help", "+language", "+goto", "+zone", "+give", "+letter", "+deliver", "+lend", "+wear", "+bind", "+level", "+notices", "+exp", "+banner",
        "+war", "+flash", "+premium", "+cash", "+sale", "+page", "+santa", "+time", "+weather", "+invite", "+clan", "+command", "+honour", "+duel",
        "+kills", "+assists", "+election", "+siege", "+vanguard", "+wanted", "+draw", "+trade", "+customer", "+answer", "+forget", "+sealcode",
        "+event", "+crowd",
    ];

    private readonly Dictionary<string, TryingWord> _words = [];
    private readonly List<(Visitor Visitor, string Line)> _ofTravellers = [];

    public TryingWords() => Add(new TryingWord("+help", "", visitor => Describe(visitor, _ => true)));

    public void Add(params ReadOnlySpan<TryingWord> words)
    {
        foreach (var word in words)
            _words.Add(word.Name, word);
    }

    /// <summary>
    /// True when the line was meant as such a word. One that makes no sense is answered with its form, and some of a player on his way wait until
    /// he is there: his client knows nothing yet of the place in which they would act.
    /// </summary>
    public bool Take(Visitor visitor, string line)
    {
        if (line is not ['+', var first, ..] || !char.IsLetter(first))
            return false;
        var parts = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (visitor.Stage == Stage.Travelling)
        {
            if (_ofTravellers.Count(kept => kept.Visitor == visitor) < MostOfTraveller)
                _ofTravellers.Add((visitor, line));
            else
                Chat.Tell(visitor, $"You were on your way, and {parts[0]} was not done. Write it again. / Yoldaydın; {parts[0]} yapılmadı. Yeniden yaz.");
            return true;
        }
        if (!_words.TryGetValue(PersonName.KeyOf(parts[0]), out var known))
            Chat.Tell(visitor, "There is no such word. +help lists them. / Böyle bir söz yok. +help hepsini sıralar.");
        else if (!known.Act(visitor, parts[1..]))
            Chat.Tell(visitor, Wording.Join($"Write: {known.Name} / Yaz: {known.Name}", known.Form));
        return true;
    }

    /// <summary>Does what players have asked for on their way and who have arrived.</summary>
    public void TakeArrived()
    {
        for (var i = 0; i < _ofTravellers.Count; i++)
        {
            var (visitor, line) = _ofTravellers[i];
            if (visitor.Stage == Stage.Travelling)
                continue; // also who has just asked for another zone
            _ofTravellers.RemoveAt(i--);
            if (visitor.Stage == Stage.Playing)
                Take(visitor, line);
        }
    }

    /// <summary>Tells a player of some words, with their forms.</summary>
    public void Describe(Visitor visitor, Func<TryingWord, bool> which)
    {
        foreach (var word in _words.Values.Where(which).OrderBy(PlaceOf).ThenBy(word => word.Name, StringComparer.Ordinal))
            Chat.Tell(visitor, Wording.Join(word.Name, word.Form));
    }

    private static int PlaceOf(TryingWord word) => Array.IndexOf(s_order, word.Name) is >= 0 and var place ? place : s_order.Length;
}
