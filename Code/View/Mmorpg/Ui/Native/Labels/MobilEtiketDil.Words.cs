namespace Velquor.View;

// The table of labels. Blanks do not count in it, and of two equal labels the first does.
public sealed partial class MobilEtiketDil
{
    private static readonly Lazy<Dictionary<string, string>> s_En = new(static () => Map(0, 1)), s_Tr = new(static () => Map(1, 0));

    /// <summary>The English wording of a Turkish label, while the language is English; else the label. In English: "translate".</summary>
    public static string Cevir(string turkish) => Q7Lang.IsTurkish ? turkish : s_En.Value.GetValueOrDefault(Norm(turkish), turkish);

    /// <summary>A text without its blanks. In English: "norm".</summary>
    public static string Norm(string? text) => string.Concat((text ?? "").Where(static c => !char.IsWhiteSpace(c)));

    // What a text of the game says in the present language; null for all others. Pairs that stand in the code go before those of the table.
    private static string? Wording(string text, bool inGameForm)
    {
        if (inGameForm && ShownTexts.Follow(text) is { } numbered)
            return numbered;
        if (Q7Lang.Follow(text, inGameForm) is { } wording)
            return wording;
        if (text.Length is < 2 or > 220 || !Q7Lang.IsOfCode(text) || !(Q7Lang.IsTurkish ? s_Tr : s_En).Value.TryGetValue(Norm(Q7Lang.FromGame(text)), out var label))
            return null;
        return inGameForm ? Q7Lang.ToGame(label) : label;
    }

    private static Dictionary<string, string> Map(int key, int value)
    {
        Dictionary<string, string> map = new(StringComparer.Ordinal);
        for (var i = 0; i < MobilEtiketVeri85.Cift.Length; i += 2)
        {
            var label = Norm(MobilEtiketVeri85.Cift[i + key]);
            if (label.Length > 0 && label != Norm(MobilEtiketVeri85.Cift[i + value]))
                map.TryAdd(label, MobilEtiketVeri85.Cift[i + value]);
        }
        return map;
    }
}
