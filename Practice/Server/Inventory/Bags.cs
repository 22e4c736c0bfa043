namespace Velquor.Practice.Server;

/// <summary>
/// The one place that gives characters items and money and takes them away. Slots count from 0 to 27, as on the wire.
/// Give, Take and Spend save and tell the client. Add and Remove are for requests whose answer makes the client change
/// its bag by itself: their caller saves, answers, and sends the weight.
/// </summary>
internal sealed class Bags(GameWorld world)
{
    /// <summary>The item that stands for money.</summary>
    public const uint Money = 900_000_000;

    public const int Slots = 28;
    public const int LargestStack = 9999;
    public const uint MostMoney = 2_100_000_000;

    private const byte BagSection = 1;

    /// <summary>A slot of a player's bag changes, or more than that (null), as when he loses money, and he has not been told yet.</summary>
    public event Action<Visitor, int?>? Changing;

    public static Item? At(Character character, int slot) => (uint)slot < Slots ? character.Items.GetValueOrDefault(ItemSlot.Bag + slot) : null;

    public static int CountOf(Character character, uint number) => SlotsWith(character, number).Sum(slot => At(character, slot)!.Count);

    public static int FreeSlots(Character character) => Enumerable.Range(0, Slots).Count(slot => At(character, slot) == null);

    /// <summary>New items of a kind, as a shop or a monster has them.</summary>
    public Item Make(uint number, ushort count = 1) => new(number, count, world.Realm.Items[number].Durability);

    public bool CanCarry(Visitor visitor, uint number, int count) =>
        visitor.Values.Weight + (long)world.Realm.Items[number].Weight * count <= visitor.Values.MaxWeight;

    /// <summary>Why a player cannot take items, in words for all who have to do with it; null when he can.</summary>
    /// <param name="slots">More than one for as many items that share none.</param>
    public string? WhyNot(Visitor visitor, Item item, int slots = 1)
    {
        var (who, kind, times) = (visitor.Character.Name, world.Realm.Items[item.Number], slots == 1 ? "" : $"{slots} x ");
        return !CanCarry(visitor, item.Number, item.Count * slots) ? $"{times}{kind.Name} is too heavy for {who}. / {times}{kind.TurkishName}, {who} için fazla ağır."
            : (slots == 1 ? FirstSlot(slot => Fits(visitor.Character, slot, item)) == null : FreeSlots(visitor.Character) < slots)
                ? $"The bag of {who} has no room for {times}{kind.Name}. / {who}: çantada {times}{kind.TurkishName} için yer yok."
                : null;
    }

    /// <summary>Why its owner cannot give an item away, in words for him; null when nothing holds it to him.</summary>
    public string? WhyKept(Item? item)
    {
        if (item == null || (item.Tie ?? (item.Expires == 0 ? null : "it is yours only for a time. / yalnız bir süreliğine senin.")) is not { } tie)
            return null;
        var kind = world.Realm.Items[item.Number];
        return Wording.Join($"{kind.Name} stays with you: / {kind.TurkishName} sende kalıyor:", tie);
    }

    /// <summary>Whether a slot is empty, or holds a stack that has room for the items.</summary>
    public bool Fits(Character character, int slot, Item item) =>
        (uint)slot < Slots && item.Count is > 0 and <= LargestStack && (At(character, slot) is not { } stack || Stacks(stack, item));

    /// <summary>Whether items can go onto a stack, and need no slot of their own.</summary>
    public bool HasStackFor(Character character, Item item) => StackFor(character, item) != null;

    /// <summary>Whether two items can share a slot.</summary>
    public bool Stacks(Item stack, Item item) =>
        AreAlike(stack, item) && stack.Count + item.Count <= LargestStack;

    /// <summary>Whether items of the two lose nothing when they are counted together.</summary>
    public bool AreAlike(Item one, Item other) =>
        one.Number == other.Number && one.Expires == other.Expires && world.Realm.Items[one.Number].IsCountable;

    /// <summary>The slot that has taken new items; null when there is no room or they are too heavy.</summary>
    public int? Add(Visitor visitor, uint number, ushort count) => Add(visitor, Make(number, count));

    /// <summary>Puts items onto their stack, or else into the first empty slot, and gives the slot; null when they cannot be carried.</summary>
    public int? Add(Visitor visitor, Item item)
    {
        var character = visitor.Character;
        var slot = StackFor(character, item) ?? FirstSlot(slot => At(character, slot) == null);
        return slot is { } found && AddAt(visitor, found, item) ? found : null;
    }

    /// <summary>Puts items into the slot that the client chose; false when they do not fit there or are too heavy.</summary>
    public bool AddAt(Visitor visitor, int slot, Item item)
    {
        if (!Fits(visitor.Character, slot, item) || !CanCarry(visitor, item.Number, item.Count))
            return false;
        Put(visitor, slot, At(visitor.Character, slot) is { } stack ? stack with { Count = (ushort)(stack.Count + item.Count) } : item);
        return true;
    }

    /// <summary>Takes items out of a slot and gives them; null when it does not hold that many of that number.</summary>
    public Item? RemoveAt(Visitor visitor, int slot, uint number, int count)
    {
        if (At(visitor.Character, slot) is not { } stack || stack.Number != number || count <= 0 || count > stack.Count)
            return null;
        Put(visitor, slot, stack with { Count = (ushort)(stack.Count - count) });
        return stack with { Count = (ushort)count };
    }

    /// <summary>Turns what lies in a slot into something else of its weight.</summary>
    public void Replace(Visitor visitor, int slot, Item item) => Put(visitor, slot, item);

    /// <summary>Gives a player new items; false when it cannot carry them.</summary>
    public bool Give(Visitor visitor, uint number, ushort count = 1) => Give(visitor, Make(number, count));

    /// <inheritdoc cref="Give(Visitor, uint, ushort)"/>
    public bool Give(Visitor visitor, Item item)
    {
        if (Add(visitor, item) is not { } slot)
            return false;
        world.Players.Save(visitor);
        TellGain(visitor, slot);
        SendWeight(visitor);
        return true;
    }

    /// <summary>Takes items from a player, from as many stacks as it needs; false, and nothing is taken, when it has too few.</summary>
    public bool Take(Visitor visitor, uint number, int count = 1)
    {
        var character = visitor.Character;
        if (count <= 0 || CountOf(character, number) < count)
            return false;
        List<(int Slot, Item Left)> changes = [];
        foreach (var slot in SlotsWith(character, number).TakeWhile(_ => count > 0))
        {
            var taken = RemoveAt(visitor, slot, number, Math.Min(count, At(character, slot)!.Count))!;
            count -= taken.Count;
            changes.Add((slot, At(character, slot) ?? taken with { Count = 0 }));
        }
        world.Players.Save(visitor);
        changes.ForEach(change => SendStack(visitor, change.Slot, change.Left));
        SendWeight(visitor);
        return true;
    }

    public static void AddMoney(Character character, uint amount) => character.Money = (uint)Math.Min(MostMoney, (ulong)character.Money + amount);

    /// <summary>False, and nothing is taken, when the character has less.</summary>
    public static bool RemoveMoney(Character character, long amount)
    {
        if (amount < 0 || amount > character.Money)
            return false;
        character.Money -= (uint)amount;
        return true;
    }

    /// <summary>Whether a purse has room for more money. If not, somebody is told why it stays where it is: what a purse cannot hold is lost.</summary>
    public static bool HasRoom(Visitor receiver, uint amount, Visitor told)
    {
        if (WhyNot(receiver, amount) is not { } why)
            return true;
        Chat.Tell(told, why);
        return false;
    }

    /// <summary>Why a purse cannot take more money, in words for all who have to do with it; null when it can.</summary>
    public static string? WhyNot(Visitor receiver, long amount) => receiver.Character.Money + amount <= MostMoney
        ? null : $"The purse of {receiver.Character.Name} has no room for that much. / {receiver.Character.Name}: kesede o kadar yer yok.";

    public void GiveMoney(Visitor visitor, uint amount)
    {
        var before = visitor.Character.Money;
        AddMoney(visitor.Character, amount);
        TellMoney(visitor, Packets.GOLD_CHANGE_GAIN, visitor.Character.Money - before);
    }

    /// <inheritdoc cref="RemoveMoney"/>
    public bool SpendMoney(Visitor visitor, uint amount)
    {
        if (!RemoveMoney(visitor.Character, amount))
            return false;
        TellMoney(visitor, Packets.GOLD_CHANGE_SPEND, amount);
        return true;
    }

    /// <summary>Tells a player what a slot of its bag holds now; a count of 0 empties it.</summary>
    public static void SendStack(Visitor visitor, int slot, Item item) => SendStack(visitor, slot, item, Packets.ITEM_COUNT_CHANGE_EXISTING);

    /// <summary>Tells a player what a slot holds after something was put into it. The client says by name what was received, also when it joined a stack.</summary>
    public static void TellGain(Visitor visitor, int slot) =>
        SendStack(visitor, slot, At(visitor.Character, slot)!, Packets.ITEM_COUNT_CHANGE_NEW);

    /// <summary>Raises <see cref="Changing"/>, for those who change what a player has by themselves.</summary>
    public void Announce(Visitor visitor, int? slot = null) => Changing?.Invoke(visitor, slot);

    public static void SendWeight(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_WEIGHT_CHANGE).U32(visitor.Values.Weight));

    private static void SendStack(Visitor visitor, int slot, Item item, byte news)
    {
        var change = new StackChange { Section = BagSection, Slot = (byte)slot, NewFlag = news, Num = item.Number, Count = item.Count };
        change.Dur = (ushort)item.Durability;
        change.Expire = item.Expires;
        change.Unique = item.Unique;
        var message = PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE);
        StackChange.Write(message, [change]);
        visitor.Send(message);
    }

    private static IEnumerable<int> SlotsWith(Character character, uint number) =>
        Enumerable.Range(0, Slots).Where(slot => At(character, slot)?.Number == number);

    private int? StackFor(Character character, Item item) => FirstSlot(slot => At(character, slot) is { } stack && Stacks(stack, item));

    private static int? FirstSlot(Func<int, bool> fits) => Enumerable.Range(0, Slots).Where(fits).Cast<int?>().FirstOrDefault();

    private void Put(Visitor visitor, int slot, Item item)
    {
        Announce(visitor, slot);
        if (item.Count > 0)
            visitor.Character.Items[ItemSlot.Bag + slot] = item;
        else
            visitor.Character.Items.Remove(ItemSlot.Bag + slot);
        world.Sheet.Refresh(visitor);
    }

    /// <summary>Tells a player that his money has changed. What comes leaves his trade as it is: somebody else may have paid him.</summary>
    public void TellMoney(Visitor visitor, byte change, uint amount)
    {
        if (change != Packets.GOLD_CHANGE_GAIN)
            Announce(visitor);
        world.Players.Save(visitor);
        TellPurse(visitor, change, amount);
    }

    /// <summary>Tells a player's client what money he has. Without a change it says nothing to him.</summary>
    public void TellPurse(Visitor visitor, byte change = 0, uint amount = 0) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_GOLD_CHANGE).U8(change).U32(amount).U32(world.Trades.PurseOf(visitor)));
}
