using System.Runtime.CompilerServices;

namespace Velquor.Practice.Server;

/// <summary>Blows wear down the weapon that deals them and the armour that takes them, and spells the staff that strengthens them.</summary>
internal sealed class Wear(GameWorld world)
{
    // Each change is saved and told, so it comes in steps.
    private const int BlowsOfAStep = 16, LossOfAStep = 48;
    private const int FirstJewellery = 10;

    private static readonly int[] s_slots =
        [WornSlot.RightHand, WornSlot.LeftHand, WornSlot.Upper, WornSlot.Lower, WornSlot.Head, WornSlot.Gloves, WornSlot.Shoes];

    private readonly ConditionalWeakTable<Visitor, StrongBox<int>> _dealt = [], _taken = [];

    public static bool Affects(ItemTable.Kind kind) => kind.AttachPoint < FirstJewellery && kind.Durability > 1;

    /// <summary>A blow or a shot, with what is in either hand.</summary>
    public void OfBlow(Fighter attacker, Fighter target)
    {
        WearDown(attacker, _dealt, kind => kind.IsWeapon);
        WearDown(target, _taken, kind => !kind.IsWeapon);
    }

    public void OfSpell(Fighter caster) => WearDown(caster, _dealt, kind => kind.IsStaff);

    /// <summary>Leaves all that a player wears with a share of its durability.</summary>
    public void SetAll(Visitor visitor, int percent) => Change(visitor, (_, kind) => kind.Durability * percent / 100);

    /// <summary>Works a player's values out again, and tells it the attack when a weapon has broken or is whole again.</summary>
    public void Reckon(Visitor visitor)
    {
        var attack = visitor.Values.Attack;
        world.Sheet.Refresh(visitor);
        if (visitor.Values.Attack != attack)
            StatPoints.Tell(visitor);
    }

    private void WearDown(Fighter fighter, ConditionalWeakTable<Visitor, StrongBox<int>> blows, Func<ItemTable.Kind, bool> isWorn)
    {
        if (fighter is Visitor player && ++blows.GetOrCreateValue(player).Value % BlowsOfAStep == 0)
            Change(player, (item, kind) => isWorn(kind) ? item.Durability - LossOfAStep : item.Durability);
    }

    private void Change(Visitor visitor, Func<Item, ItemTable.Kind, int> durability)
    {
        var items = visitor.Character.Items;
        List<int> changed = [];
        foreach (var slot in s_slots)
        {
            if (items.GetValueOrDefault(slot) is not { } item || world.Realm.Items[item.Number] is not { } kind || !Affects(kind))
                continue;
            items[slot] = item with { Durability = (short)Math.Max(0, durability(item, kind)) };
            if (items[slot] != item)
                changed.Add(slot);
        }
        if (changed.Count == 0)
            return;
        Reckon(visitor);
        world.Players.Save(visitor);
        foreach (var slot in changed)
            visitor.Send(PacketWriter.Of(Packets.WIZ_DURATION).U8((byte)slot).U16((ushort)items[slot].Durability));
    }
}
