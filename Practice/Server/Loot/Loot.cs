namespace Velquor.Practice.Server;

/// <summary>What dead monsters leave to those who killed them, and to their parties.</summary>
internal sealed class Loot(GameWorld world)
{
    private const int Entries = 6;
    private const double SecondsKept = 60;

    // Who picks up by hand stands near. What does it for its owner brings also what he has killed with a spell or an arrow.
    private const float Reach = 14, ReachOfHelpers = 30;

    // The costume slot of Fenwyrd's Lamp and Quorran's Stone, and both without their grades.
    private const int HelperSlot = 7;
    private const uint Lamp = 700_039, Stone = 700_042;

    private const byte Refused = 0, Taken = 1, MoneyShared = 2, TakenByOther = 3, Gone = 4, TooHeavy = 6, NoRoom = 7;
    private const byte ChangeFilter = 0;

    private readonly Dictionary<uint, Bundle> _bundles = [];
    private uint _lastId;

    public void Drop(Creature monster, Visitor owner)
    {
        var (breed, dice, percent) = (monster.Breed, world.Dice, world.Premiums.PercentOf(Premiums.ForDrops, owner));
        var money = world.Kingdoms.WithBounty(owner, breed.Money / 2 + dice.Next(breed.Money)) * percent / 100;
        List<(uint, ushort)> found = [(Bags.Money, (ushort)Math.Clamp(money, 1, ushort.MaxValue))];
        found.AddRange(breed.Drops.Where(drop => dice.NextDouble() * 100 < drop.Value * percent / 100.0).Select(drop => (drop.Key, (ushort)1)));
        Drop(monster, owner, found);
    }

    /// <summary>Leaves a box with the first six of some items at a creature, and gives its number.</summary>
    public uint Drop(Creature body, Visitor owner, List<(uint Item, ushort Count)> found)
    {
        var entries = new (uint Item, ushort Count)[Entries];
        found.CopyTo(0, entries, 0, Math.Min(found.Count, Entries));
        var owners = world.Parties.Sharers(owner);
        _bundles[++_lastId] = new Bundle(owners.ConvertAll(one => one.Character), body, entries, world.Now + SecondsKept);
        owners.ForEach(one => one.Send(BoxAt(body, _lastId)));
        return _lastId;
    }

    /// <summary>Shows a player who has just come the boxes that lie ready for him, with the bodies beside them.</summary>
    public void ShowAll(Visitor visitor)
    {
        foreach (var (id, bundle) in _bundles)
        {
            var body = bundle.Body;
            if (!bundle.Owners.Contains(visitor.Character) || !visitor.Zone.Creatures.Contains(body))
                continue;
            if (!body.IsAlive)
                visitor.SendAll([Surroundings.Entering(body), PacketWriter.Of(Packets.WIZ_DEAD).U32(body.Id)]);
            visitor.Send(BoxAt(body, id));
        }
    }

    /// <summary>Whether a body has a box that holds something.</summary>
    public bool LiesAt(Creature body) => _bundles.Values.Any(bundle => bundle.Body == body);

    [Answers(Packets.WIZ_BUNDLE_OPEN_REQ, Stage.Playing)]
    public void TakeOpen(Visitor visitor, Packet packet)
    {
        var id = packet.read_uint();
        var bundle = WithinReach(visitor, id);
        var answer = PacketWriter.Of(Packets.WIZ_BUNDLE_OPEN_REQ).U32(id).U8(bundle == null ? Refused : Taken);
        foreach (var (item, count) in bundle?.Entries ?? [])
            answer.U32(item).U16(count);
        visitor.Send(answer);
    }

    [Answers(Packets.WIZ_ITEM_GET, Stage.Playing)]
    public void TakePick(Visitor visitor, Packet packet)
    {
        var id = packet.read_uint();
        var item = packet.read_uint();
        var index = packet.read_ushort();
        if (packet.IsCut())
            return;
        var answer = PacketWriter.Of(Packets.WIZ_ITEM_GET);
        if (WithinReach(visitor, id) is not { } bundle || index >= Entries || item == 0 || bundle.Entries[index].Item != item)
        {
            visitor.Send(answer.U8(Gone));
            return;
        }
        var (found, sharers) = (bundle.Entries[index].Count, world.Parties.Sharers(visitor));
        if (item == Bags.Money && WithRoomFor(found, sharers).Count == 0)
        {
            Chat.Tell(visitor, Bags.WhyNot(visitor, found)!);
            visitor.Send(answer.U8(Refused));
            return;
        }
        if (item == Bags.Money && sharers.Count > 1)
        {
            ShareMoney(visitor, sharers, id, found);
            TakeOut(id, bundle, index);
            return;
        }
        if (Pocket(visitor, item, found) is not var (slot, count))
        {
            visitor.Send(answer.U8(world.Bags.CanCarry(visitor, item, found) ? NoRoom : TooHeavy));
            return;
        }
        world.Players.Save(visitor);
        visitor.Send(answer.U8(Taken).U32(id).U8(slot).U32(item).U16(count).U32(visitor.Character.Money).U16(index));
        if (item != Bags.Money)
            Bags.SendWeight(visitor);
        TellTaken(visitor, id, item, sharers);
        TakeOut(id, bundle, index);
    }

    /// <summary>
    /// Gives a player what lies ready for him near by and his settings want, as far as he can carry it. Tells whether he has got an item, and one
    /// that he cannot carry.
    /// </summary>
    public (bool HasFound, Item? Left) Fetch(Visitor visitor)
    {
        if (world.Trades.IsTrading(visitor))
            return default; // which would end if something came to a stack that he offers
        var (hasFound, left) = (false, (Item?)null);
        foreach (var id in _bundles.Keys)
        {
            if (WithinReach(visitor, id, ReachOfHelpers) is { } bundle)
                HandOut(visitor, id, bundle, world.Parties.Sharers(visitor), (item, count) => IsWanted(visitor, item) && GiveOrNote(world.Bags.Make(item, count)));
        }
        return (hasFound, left);

        bool GiveOrNote(Item item)
        {
            if (world.Bags.Give(visitor, item))
                return hasFound = true;
            left = item;
            return false;
        }
    }

    /// <summary>
    /// Gives a player, alive or dead, what lies ready for him in a zone to which he cannot come back. What he cannot carry follows by letter,
    /// and those of his party who are still there keep their part.
    /// </summary>
    public void FetchLast(Visitor visitor)
    {
        List<(uint Item, ushort Count)> tooMuch = [];
        var seen = 0;
        foreach (var (id, bundle) in _bundles)
        {
            if (!bundle.Owners.Contains(visitor.Character) || bundle.Body.Zone != visitor.Zone)
                continue;
            var comrades = world.Players.InWorld.Where(other =>
                other != visitor && !other.IsResident && other.Zone == visitor.Zone && bundle.Owners.Contains(other.Character)).ToList();
            HandOut(visitor, id, bundle, [visitor, .. comrades], (item, count) => ++seen % (1 + comrades.Count) == 0 && GiveOrKeep(item, count));
        }
        if (tooMuch.Count == 0 || visitor.KeptIn is not { } account)
            return;
        var letter = Letter.OfRealm("Post / Posta", "Your loot / Ganimetin", "You left this behind: you could not carry it. / Bunu geride bıraktın: taşıyamadın.", world.Date);
        foreach (var parcel in tooMuch.GroupBy(entry => entry.Item).SelectMany(kind => InParcels(kind.Key, kind.Select(entry => entry.Count))))
            world.Post.DeliverOrHold(account, visitor.Character, letter with { Item = parcel });
        Chat.Tell(visitor, "You cannot carry all of your loot. The rest comes by letter. / Ganimetinin hepsini taşıyamıyorsun. Kalanı mektupla geliyor.");

        bool GiveOrKeep(uint item, ushort count)
        {
            if (!world.Bags.Give(visitor, item, count))
                tooMuch.Add((item, count));
            return true;
        }
    }

    /// <summary>Keeps new settings when the request has some, and tells which hold. It is the client that heeds them.</summary>
    [Answers(Packets.WIZ_PVORL_HOOK, Extension.LootFilter, Stage.InWorld)]
    public void TakeFilter(Visitor visitor, Packet packet)
    {
        if (packet.read_byte() == ChangeFilter)
        {
            var wanted = new LootFilter([.. Enumerable.Range(0, LootFilter.Kinds).Select(_ => packet.read_byte())], packet.read_uint());
            if (packet.IsCut())
                return;
            visitor.Character.LootFilter = wanted;
            world.Players.Save(visitor);
        }
        var filter = visitor.Character.LootFilter;
        visitor.Send(Extension.Of(Extension.LootFilter).Bytes(filter.Flags).U32(filter.LeastPrice));
    }

    public void Tick()
    {
        foreach (var (id, bundle) in _bundles)
        {
            if (world.Now > bundle.Until)
                Remove(id, bundle);
        }
    }

    private static PacketWriter BoxAt(Creature body, uint id) => PacketWriter.Of(Packets.WIZ_ITEM_DROP).U32(body.Id).U32(id).U8(1);

    // Things of one kind, each parcel with what one slot of a bag can take.
    private IEnumerable<Item> InParcels(uint kind, IEnumerable<ushort> counts)
    {
        var most = world.Realm.Items[kind].IsCountable ? Bags.LargestStack : 1;
        for (var left = counts.Sum(count => count); left > 0; left -= most)
            yield return world.Bags.Make(kind, (ushort)Math.Min(left, most));
    }

    /// <summary>Shares the money of a box, and takes out what else has found its place.</summary>
    /// <param name="sharers">Who divide the money, the visitor among them.</param>
    /// <param name="place">Finds a place for things of the box; false when they stay there.</param>
    private void HandOut(Visitor visitor, uint id, Bundle bundle, List<Visitor> sharers, Func<uint, ushort, bool> place)
    {
        for (var index = 0; index < Entries; index++)
        {
            var (item, count) = bundle.Entries[index];
            if (item == 0 || (item == Bags.Money && WithRoomFor(count, sharers).Count == 0))
                continue;
            if (item == Bags.Money && sharers.Count > 1)
                ShareMoney(visitor, sharers, id, count);
            else if (item == Bags.Money)
                world.Bags.GiveMoney(visitor, count);
            else if (place(item, count))
                TellTaken(visitor, id, item, world.Players.InWorld.Where(other => bundle.Owners.Contains(other.Character)));
            else
                continue;
            TakeOut(id, bundle, index);
        }
    }

    // Others may have the box open.
    private void TellTaken(Visitor taker, uint id, uint item, IEnumerable<Visitor> others)
    {
        ItemNews.TellFind(world, taker, item);
        foreach (var other in others.Where(other => other != taker))
            other.Send(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(TakenByOther).U32(id).U32(item).Text16(taker.Character.Name));
    }

    private bool IsWanted(Visitor visitor, uint item) =>
        visitor.Character.LootFilter.Wants(world.Realm.Items[item], world.Shops.Worth(visitor, item));

    private void TakeOut(uint id, Bundle bundle, int index)
    {
        bundle.Entries[index] = default;
        if (!Array.Exists(bundle.Entries, entry => entry.Item != 0))
            Remove(id, bundle);
    }

    private void Remove(uint id, Bundle bundle)
    {
        _bundles.Remove(id);
        foreach (var visitor in world.Players.InWorld.Where(visitor => bundle.Owners.Contains(visitor.Character)))
            visitor.Send(Extension.Of(Extension.CorpseRemoval).U32(id));
    }

    private static List<Visitor> WithRoomFor(int money, List<Visitor> sharers) => sharers.FindAll(sharer => Bags.WhyNot(sharer, money) == null);

    // Among those whose purses have room. What does not divide goes to the one who picks it up. A trade goes on, whoever finds something meanwhile.
    private void ShareMoney(Visitor finder, List<Visitor> sharers, uint box, int amount)
    {
        var takers = WithRoomFor(amount, sharers);
        var takerOfRest = takers.Contains(finder) ? finder : takers[0];
        foreach (var sharer in sharers)
        {
            if (takers.Contains(sharer))
                Bags.AddMoney(sharer.Character, (uint)(amount / takers.Count + (sharer == takerOfRest ? amount % takers.Count : 0)));
            world.Players.Save(sharer);
            sharer.Send(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(MoneyShared).U32(box).U8(byte.MaxValue).U32(Bags.Money).U32(world.Trades.PurseOf(sharer)));
        }
    }

    // The slot, and how many it holds now.
    private (byte Slot, ushort Count)? Pocket(Visitor visitor, uint item, ushort count)
    {
        if (item != Bags.Money)
            return world.Bags.Add(visitor, item, count) is { } slot ? ((byte)slot, visitor.Character.Items[WornSlot.Count + slot].Count) : null;
        world.Bags.Announce(visitor);
        Bags.AddMoney(visitor.Character, count);
        return (byte.MaxValue, count);
    }

    private Bundle? WithinReach(Visitor visitor, uint id) => WithinReach(visitor, id, HasHelper(visitor.Character) ? ReachOfHelpers : Reach);

    private static bool HasHelper(Character character) =>
        character.Items.GetValueOrDefault(ItemSlot.OfCostume(HelperSlot)!.Value)?.Number / 1000 is Lamp or Stone;

    private Bundle? WithinReach(Visitor visitor, uint id, float reach) =>
        _bundles.GetValueOrDefault(id) is { } bundle && bundle.Owners.Contains(visitor.Character) && visitor.IsAlive
        && bundle.Body.Zone == visitor.Zone && visitor.DistanceTo(bundle.Body) <= reach
            ? bundle
            : null;

    private sealed record Bundle(List<Character> Owners, Creature Body, (uint Item, ushort Count)[] Entries, double Until);
}
