namespace Velquor.Practice.Server;

/// <summary>The word that binds an item to a player, as the realm does with few.</summary>
[JoinsWorld]
internal sealed class BindingWord
{
    private readonly GameWorld _world;

    public BindingWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+bind", $"SLOT (1-{Bags.Slots} of the bag) / YUVA (çantada 1-{Bags.Slots})", Bind));
    }

    // Only the list of the whole bag tells a client of flags.
    private bool Bind(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var place] || Bags.At(visitor.Character, place - 1) is not { IsFree: true } item
            || _world.Realm.Items[item.Number].IsCountable)
            return false;
        _world.Bags.Announce(visitor);
        visitor.Character.Items[ItemSlot.Bag + place - 1] = item with { Flag = ItemFlag.Bound };
        _world.Players.Save(visitor);
        ItemMoves.SendBag(visitor, new Packet());
        return true;
    }
}
