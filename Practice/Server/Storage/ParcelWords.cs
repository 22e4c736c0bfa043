namespace Velquor.Practice.Server;

/// <summary>The words that fill what no player can fill alone: the mail box and the system inventory.</summary>
[JoinsWorld]
internal sealed class ParcelWords
{
    private readonly GameWorld _world;

    public ParcelWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+letter", "ITEM [COUNT] (a letter brings it) / EŞYA [ADET] (bir mektup getirir)", SendGift),
            new("+deliver", "ITEM [COUNT] (into the system inventory) / EŞYA [ADET] (sistem envanterine)", Deliver));
    }

    private bool SendGift(Visitor visitor, int[] numbers)
    {
        var isMoney = numbers is [(int)Bags.Money, > 0];
        var item = isMoney ? null : ItemOf(numbers);
        if (!isMoney && item == null)
            return false;
        var letter = Letter.OfRealm("Post / Posta", "A parcel / Bir paket", "This was left at the inn for you. / Bunu sana hana bıraktılar.", _world.Date);
        (letter.Item, letter.Money) = (item, isMoney ? (uint)numbers[1] : 0);
        if (!_world.Post.Deliver(visitor.Account, visitor.Character, letter))
            Chat.Tell(visitor, "Your mail box is full. / Posta kutun dolu.");
        return true;
    }

    private bool Deliver(Visitor visitor, int[] numbers)
    {
        if (ItemOf(numbers) is not { } item)
            return false;
        if (!_world.SystemInventory.Deliver(visitor, item))
            Chat.Tell(visitor, "Your system inventory is full. / Sistem envanterin dolu.");
        return true;
    }

    private Item? ItemOf(int[] numbers)
    {
        if (numbers is not ([_] or [_, > 0]) || !_world.Realm.Items.Has((uint)numbers[0]))
            return null;
        var number = (uint)numbers[0];
        var count = numbers.Length > 1 && _world.Realm.Items[number].IsCountable ? Math.Min(numbers[1], GiftWords.LargestGift) : 1;
        return _world.Bags.Make(number, (ushort)count);
    }
}
