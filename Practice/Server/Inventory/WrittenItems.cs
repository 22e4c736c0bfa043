using System.Numerics;
using System.Text;

namespace Velquor.Practice.Server;

/// <summary>Reads the items that players write behind a word: by name, in either language and however they type it, or by number.</summary>
internal sealed class WrittenItems(GameWorld world)
{
    private const int MostAlike = 5, HighestGrade = 10;
    private const float LeastLikeness = 0.35f;

    private ItemTable Items => world.Realm.Items;

    /// <summary>Has a word act on an item and the number behind it, if any. Who writes what does not exist, or a number that cannot be, is told what can.</summary>
    public Func<Visitor, string[], bool> Behind(Func<Visitor, uint, int?, bool> act) => (visitor, parts) =>
    {
        if (parts.Length == 0)
            return false;
        if (Read(visitor, parts) is not var (item, amount))
        {
            TellAlike(visitor, parts);
            return true;
        }
        var most = item == Bags.Money ? Bags.MostMoney : Bags.LargestStack;
        if (amount is not < 1 && !(amount > most))
            return act(visitor, item, amount);
        Chat.Tell(visitor, Wording.WithAmount("The number behind an item goes from 1 to {0}. / Eşyanın ardındaki sayı 1 ile {0} arasında olur.", most));
        return true;
    };

    /// <summary>The item that some words name, and the number behind it; null when they name none. A name may end in a number, too.</summary>
    public (uint Item, int? Amount)? Read(Visitor visitor, string[] parts) =>
        Find(visitor, parts) is { } whole ? (whole, null)
        : parts is [.. var name, var last] && AmountOf(last) is { } amount && Find(visitor, name) is { } item ? (item, amount)
        : null;

    /// <summary>The number that a text is, or the nearest one that there is room for; null for other texts, also for a grade such as "+3".</summary>
    public static int? AmountOf(string text) =>
        TryingWord.NumberOf(text) is { } amount ? (int)BigInteger.Clamp(amount, 0, int.MaxValue) : null;

    private uint? Find(Visitor visitor, string[] parts)
    {
        if (parts is [var only] && AmountOf(only) is { } number)
            return Items.Has((uint)number) ? (uint)number : null;
        var key = KeyOf(string.Concat(parts));
        return WithName(visitor, key) ?? WithGrade(visitor, key.Split('+'));
    }

    private uint? WithName(Visitor visitor, string key) => Items.Named.Where(number => KeysOf(visitor, number).Contains(key)).Cast<uint?>().FirstOrDefault();

    // All grades of gear share its name.
    private uint? WithGrade(Visitor visitor, string[] apart) =>
        apart is [var name, var digits] && byte.TryParse(digits, out var grade) && WithName(visitor, name) is { } plain
        && (Forge.IsGear(Items[plain]) || Forge.IsAccessory(Items[plain]))
        && (grade == 0 || (grade <= HighestGrade && world.Forge.HasNextGrade(plain + grade - 1))) ? plain + grade : null;

    private void TellAlike(Visitor visitor, string[] parts)
    {
        const string none = "There is no such item. / Böyle bir eşya yok.";
        var written = Enumerable.Range(0, parts.Length).Select(first => PairsOf(KeyOf(string.Concat(parts[first..])))).ToArray(); // other words may stand before the name
        var alike = Items.Named.Where(number => !Items[number].Name.Contains('+')) // the plain one stands for all grades
            .Select(number => (Kind: Items[number], Likeness: KeysOf(visitor, number).Max(LikenessOf)))
            .Where(item => item.Likeness >= LeastLikeness).OrderByDescending(item => item.Likeness).Take(MostAlike).Select(item => item.Kind).ToArray();
        Chat.Tell(visitor, alike.Length == 0 ? none : Wording.Join(none,
            $"Names like it: {string.Join(", ", alike.Select(kind => kind.Name))} / Benzer adlar: {string.Join(", ", alike.Select(kind => kind.TurkishName))}"));

        // From 0 to 1, by the pairs of letters that both have.
        float LikenessOf(string name) => PairsOf(name) is var known ? written.Max(pairs => 2f * known.Intersect(pairs).Count() / (known.Count + pairs.Count)) : 0;
    }

    private static HashSet<(char, char)> PairsOf(string key) => [.. key.Zip(key.Skip(1))];

    private string[] KeysOf(Visitor visitor, uint number) =>
        [KeyOf(Wording.WithReader(visitor, Items[number].Name)), KeyOf(Wording.WithReader(visitor, Items[number].TurkishName))];

    // Neither blanks, signs, accents nor capitals count, and the four i of Turkish are one.
    private static string KeyOf(string name) =>
        string.Concat(name.Normalize(NormalizationForm.FormD).Where(letter => char.IsLetterOrDigit(letter) || letter == '+')).ToLowerInvariant().Replace('ı', 'i');
}
