/*
 * Adds two typed commands, one that gives items or money to the speaker or a named player, and one
 * that gives the speaker an item for a number of hours. WrittenItems reads item and amount from
 * the words, GiveTo settles who receives, and items pass through Hand, while money goes to the
 * purse. A handler returns true once it has dealt with the words, also when it only explained a
 * refusal.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that put things into a bag.</summary>
[JoinsWorld]
internal sealed class GiftWords
{
    private readonly GameWorld _world;
    private readonly WrittenItems _items;

    public GiftWords(GameWorld world)
    {
        (_world, _items) = (world, new WrittenItems(world));
        world.TryingWords.Add(
            new("+give", "[PLAYER] ITEM [COUNT] (a name or number: Crab Claw 3, Crell 500)"
                + " / [OYUNCU] EŞYA [ADET] (ad ya da numara: Yengeç Kıskacı 3, Crell 500)", GiveTo),
            new("+lend", $"ITEM HOURS (1-{Bags.LargestStack}) / EŞYA SAAT (1-{Bags.LargestStack})", _items.Behind(Lend)));
    }

    // An item comes before a player: one who is called Crab does not get everybody's Crab Claws. But the number of an item is no count.
    private bool GiveTo(Visitor visitor, string[] parts)
    {
        var receiver = visitor;
        var whole = _items.Read(visitor, parts);
        // The first word is tried as a player only when the whole reads as no item or its amount
        // is above 9999. If Crab in "Crab 700011000" reads as an item, the number is still too
        // large for a count, so a player Crab can get item 700011000.
        if (whole is null or { Amount: > Bags.LargestStack } && parts is [var name, .. var rest] && (rest.Length == 0 || _items.Read(visitor, rest) != null))
        {
            if (_world.Players.Named(name) is { } other)
                (receiver, parts) = (other, rest);
            else if (whole == null && rest.Length > 0 && WrittenItems.AmountOf(name) == null)
            {
                Chat.TellNobody(visitor, name);
                return true;
            }
        }
        return _items.Behind((_, item, count) => Give(visitor, receiver, item, count ?? 1))(visitor, parts);
    }

    private bool Give(Visitor giver, Visitor receiver, uint number, int count)
    {
        if (number == Bags.Money)
        {
            if (Bags.HasRoom(receiver, (uint)count, told: giver))
                _world.Bags.GiveMoney(receiver, (uint)count);
            return true;
        }
        // What does not stack needs a slot for each.
        var (slots, each) = _world.Realm.Items[number].IsCountable ? (1, count) : (count, 1);
        Hand(giver, receiver, _world.Bags.Make(number, (ushort)each), slots);
        return true;
    }

    private bool Lend(Visitor visitor, uint number, int? hours)
    {
        if (hours == null || number == Bags.Money || _world.Realm.Items[number].IsCountable)
            return false;
        Hand(visitor, visitor, TimedItems.ForHours(_world.Bags.Make(number), hours.Value));
        return true;
    }

    /// <summary>
    /// WhyNot judges all slots together before the first item is given, so 3 pieces that meet only
    /// 2 free slots give none.
    /// </summary>
    private void Hand(Visitor giver, Visitor receiver, Item item, int slots = 1)
    {
        if (_world.Bags.WhyNot(receiver, item, slots) is { } why)
        {
            Chat.Tell(giver, why);
            return;
        }
        for (var given = 0; given < slots; given++)
            _world.Bags.Give(receiver, item);
    }
}
