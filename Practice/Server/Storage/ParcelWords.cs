/*
 * Registers two words by which a player gets an item of a given number, either in a letter or in
 * the system inventory. WrittenItems calls the handlers with a number and an optional count, and
 * both handlers build the item with Make.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that fill what no player can fill alone: the mail box and the system inventory.</summary>
[JoinsWorld]
internal sealed class ParcelWords
{
    private readonly GameWorld _world;

    public ParcelWords(GameWorld world)
    {
        _world = world;
        var items = new WrittenItems(world);
        world.TryingWords.Add(
            new("+letter", "ITEM [COUNT] (a letter brings it) / EŞYA [ADET] (bir mektup getirir)", items.Behind(SendGift)),
            new("+deliver", "ITEM [COUNT] (into the system inventory) / EŞYA [ADET] (sistem envanterine)", items.Behind(Deliver)));
    }

    private bool SendGift(Visitor visitor, uint number, int? count)
    {
        // Money needs an amount, while an item without a count becomes a single one.
        if (number == Bags.Money && count == null)
            return false;
        var letter = Letter.OfRealm("Post / Posta", "A parcel / Bir paket", "This was left at the inn for you. / Bunu sana hana bıraktılar.", _world.Date);
        // Money has its own field in a letter and is not made into an item. The count cannot be
        // null here, as that case has returned above.
        if (number == Bags.Money)
            letter.Money = (uint)count!;
        else
            letter.Item = Make(number, count);
        if (!_world.Post.Deliver(visitor.Account, visitor.Character, letter))
            Chat.Tell(visitor, "Your mail box is full. / Posta kutun dolu.");
        // A full mail box also ends in true, because the player has already been told why nothing
        // came. False is left for money without an amount.
        return true;
    }

    private bool Deliver(Visitor visitor, uint number, int? count)
    {
        if (number == Bags.Money)
            return false;
        if (!_world.SystemInventory.Deliver(visitor, Make(number, count)))
            Chat.Tell(visitor, "Your system inventory is full. / Sistem envanterin dolu.");
        return true;
    }

    // Of what does not stack, there is room for one.
    private Item Make(uint number, int? count) => _world.Bags.Make(number, (ushort)(_world.Realm.Items[number].IsCountable ? count ?? 1 : 1));
}
