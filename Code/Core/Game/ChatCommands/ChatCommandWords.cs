namespace Velquor.Core;

/// <summary>The chat words that open the panels of other features. Each feature registers what its words do, at every entry.</summary>
public static class ChatCommandWords
{
    public static readonly string[] MarketList = ["market", "pazar", "pazarlistesi"];
    public static readonly string[] LevelGift = ["levelgift", "hediye", "seviyehediyesi"];
    public static readonly string[] FastUpgrade = ["fastupgrade", "hizli", "hızlı"];
    public static readonly string[] ItemCreator = ["creator", "itemcreator"];
    public static readonly string[] Talisman = ["tilsim", "tılsım", "relic"];
    public static readonly string[] SafeDevice = ["safe", "cihaz", "guvenlicihaz", "güvenlicihaz"];
    public static readonly string[] PartyScore = ["pscore", "partiskor", "skor"];
    public static readonly string[] HourlyRank = ["hourly", "saatlik"];
    public static readonly string[] BoxBatch = ["boxes", "toplu", "kutu"];
    public static readonly string[] Support = ["tickets", "talep", "destektalebi"];
    public static readonly string[] SealCode = ["sealcode", "muhur", "mühür"];
    public static readonly string[] SkillUnlock = ["skunlock", "kilit", "yetenekkilidi"];
    public static readonly string[] CrossExchange = ["cross", "capraz", "çapraz"];

    private static readonly Dictionary<string, Action> s_actions = [];

    /// <summary>Sets what some words do, which are written in lower case.</summary>
    public static void Register(Action action, params string[] words)
    {
        foreach (var word in words)
            s_actions[word] = action;
    }

    /// <summary>Does what a word, in any case and form, is registered for; false for any other.</summary>
    public static bool Run(string word)
    {
        if (!s_actions.TryGetValue(Lower(word), out var action))
            return false;
        action();
        return true;
    }

    /// <summary>A typed word as the code writes it.</summary>
    internal static string Lower(string? word) => Q7Lang.Plain(word).ToLowerInvariant();

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_actions.Clear();
}
