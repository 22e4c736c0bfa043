/*
 * Answers two requests of a mobile feature: one lists the costumes in the bag that can be changed,
 * the other tries a change. Both go by the families in "costumeexchange.json", which is read once,
 * when the object is made. A try is checked, then paid for, then rolled for, so a lost roll still
 * costs the full price. After a paid try the player is saved and gets his balance and a new list
 * ahead of the answer itself.
 */
namespace Velquor.Practice.Server;

/// <summary>Changes a costume into another of its family, for premium cash. One whose change fails stays as it was.</summary>
[JoinsWorld]
internal sealed class CostumeExchange
{
    private const byte Feature = 14, List = 1, Convert = 2;
    private const int MaskBit = 13;
    private const byte KeepsItsTime = 0;

    private readonly GameWorld _world;
    private readonly Plan _plan;

    public CostumeExchange(GameWorld world)
    {
        (_world, _plan) = (world, JsonFile.Read<Plan>(Path.Combine(world.Realm.Folder, "costumeexchange.json")));
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, List, (visitor, _) => SendList(visitor));
        world.Mobile.Add(Feature, Convert, Take);
    }

    /// <summary>
    /// A number in no family gives nothing, which keeps its item off the list and makes any target
    /// unsuitable. With the families [1, 2, 3] and [2, 4], the number 2 gives 1, 3 and 4.
    /// </summary>
    private IEnumerable<uint> TargetsOf(uint number) => _plan.Families.Where(family => family.Contains(number)).SelectMany(family => family).Where(other => other != number);

    private void SendList(Visitor visitor)
    {
        // Gathered before anything is written, because the count of slots goes ahead of the
        // entries.
        var slots = Enumerable.Range(0, Bags.Slots)
            .Where(slot => Bags.At(visitor.Character, slot) is { IsFree: true } item && TargetsOf(item.Number).Any()).ToList();
        var list = Extension.OfMobile(Feature, List).U8(MobileResult.Done).U32(_plan.Cost).U8(_plan.Rate).U32(_world.Store.Of(visitor).Tc).U8((byte)slots.Count);
        foreach (var slot in slots)
        {
            var (item, targets) = (Bags.At(visitor.Character, slot)!, TargetsOf(Bags.At(visitor.Character, slot)!.Number).ToList());
            list.U8((byte)slot).U32(item.Number).U8(KeepsItsTime).U32(item.Expires).Text16("").U8((byte)targets.Count);
            foreach (var target in targets)
                list.U32(target).U16(1).U16(0).Text16("");
        }
        visitor.Send(list);
    }

    private void Take(Visitor visitor, Packet packet)
    {
        var slot = packet.read_byte();
        var number = packet.read_uint();
        var target = packet.read_uint();
        if (packet.IsCut())
            return;
        var (item, store) = (new BagPlace(number, slot).In(visitor.Character), _world.Store.Of(visitor));
        // Pay stands last because it takes the money: it is reached only when nothing else refuses
        // the change.
        var result = _world.IsBusy(visitor) ? MobileResult.Busy
            : item == null ? MobileResult.NotFound
            : !item.IsFree || !TargetsOf(number).Contains(target) ? MobileResult.Unsuitable
            : !store.Pay(tl: false, _plan.Cost) ? MobileResult.NoMoney
            : MobileResult.Done;
        var hasWon = result == MobileResult.Done && _world.Forge.Wins(_plan.Rate);
        if (hasWon)
        {
            // A copy with two values changed, so the rest, such as the time at which it expires,
            // carries over to the new costume.
            var changed = item! with { Number = target, Durability = _world.Realm.Items[target].Durability };
            _world.Bags.Replace(visitor, slot, changed);
            Bags.SendStack(visitor, slot, changed);
        }
        if (result == MobileResult.Done)
        {
            _world.Players.Save(visitor);
            _world.Store.SendBalance(visitor);
            SendList(visitor); // first, for it takes the place of what the panel says
        }
        // Unless the roll was won, the old number is sent again as the outcome. A refused try also
        // shows a cost of 0.
        visitor.Send(Extension.OfMobile(Feature, Convert).U8(result).U8(hasWon ? (byte)1 : (byte)0).U32(number).U32(hasWon ? target : number)
            .U32(result == MobileResult.Done ? _plan.Cost : 0).U32(store.Tc));
    }

    /// <param name="Cost">In premium cash.</param>
    /// <param name="Rate">How often it succeeds, in percent.</param>
    /// <param name="Families">Items that can become each other.</param>
    private sealed record Plan(uint Cost, byte Rate, uint[][] Families);
}
