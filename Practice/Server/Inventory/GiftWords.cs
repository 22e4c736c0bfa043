namespace Velquor.Practice.Server;

/// <summary>The words that put things into a bag.</summary>
[JoinsWorld]
internal sealed class GiftWords
{
    public const int LargestGift = 9999;

    private const int LongestLoan = 9999;

    private readonly GameWorld _world;

    public GiftWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+give", $"[NAME] ITEM [COUNT] ({Bags.Money} is money) / [AD] EŞYA [ADET] ({Bags.Money} paradır)", GiveTo),
            new("+lend", $"ITEM HOURS (1-{LongestLoan}) / EŞYA SAAT (1-{LongestLoan})", Lend));
    }

    // A name is that of another player, or one's own.
    private bool GiveTo(Visitor visitor, string[] parts)
    {
        if (parts is not [var name, ..] || char.IsAsciiDigit(name[0]))
            return Give(visitor, TryingWord.NumbersOf(parts));
        return _world.Players.Named(name) is { } other && Give(other, TryingWord.NumbersOf(parts[1..]));
    }

    private bool Give(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([_] or [_, > 0]))
            return false;
        var (item, count) = ((uint)numbers[0], numbers.Length > 1 ? numbers[1] : 1);
        if (item == Bags.Money)
            _world.Bags.GiveMoney(visitor, (uint)count);
        else if (_world.Realm.Items.Has(item))
            TellUnless(_world.Bags.Give(visitor, item, (ushort)Math.Min(count, _world.Realm.Items[item].IsCountable ? LargestGift : 1)), visitor);
        else
            return false;
        return true;
    }

    private bool Lend(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var number, >= 1 and <= LongestLoan and var hours] || !_world.Realm.Items.Has((uint)number)
            || _world.Realm.Items[(uint)number].IsCountable)
            return false;
        TellUnless(_world.Bags.Give(visitor, TimedItems.ForHours(_world.Bags.Make((uint)number), hours)), visitor);
        return true;
    }

    private static void TellUnless(bool isGiven, Visitor visitor)
    {
        if (!isGiven)
            Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
    }
}
