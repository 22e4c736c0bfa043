/*
 * Takes a player's requests for the pet that is out: its mode, its food, its skills and the things
 * it carries. A skill is not cast here at once: TakeSkill only stores an order, and the tick of
 * the pets later walks the pet into reach and calls Cast. HandOver and TakeBack move items between
 * the bag and the pet's life. What belongs to the life is saved after each change, while mode and
 * order exist only as long as the pet is out.
 */
namespace Velquor.Practice.Server;

// What players ask for their pets.
internal sealed partial class Pets
{
    private const int PetThing = 26, AttachPoints = 100, PetSkills = 100;
    private const uint PlainAttack = 301000;
    private const string TooHungry = "Your pet is too hungry to obey. Feed it first. / Evcilin söz dinleyemeyecek kadar aç. Önce onu besle.";

    [Answers(Packets.WIZ_PET, PetMessage.Own, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        if (sub == PetMessage.State)
            TakeMode(visitor, packet.read_byte());
        else if (sub == PetMessage.Feed)
            TakeFood(visitor, packet.read_byte(), packet.read_uint());
    }

    [Answers(Packets.WIZ_PET, PetMessage.Skills, Stage.Playing)]
    public void TakeSkill(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        var id = packet.read_uint();
        var petId = packet.read_uint();
        var targetId = packet.read_uint();
        // Whatever fails here is dropped without a word; WhyNot below holds the refusals that the
        // player gets to read. The pet's number must be the current one, since it takes a new one
        // each time it appears. A skill that is not for enemies can go only to the owner himself.
        if (packet.IsCut() || sub != PetMessage.UseSkill || Of(visitor) is not { } pet || pet.Id != petId
            || _world.Realm.Skills[id] is not { Class: PetSkills } skill || pet.Life.Level < skill.Level || pet.Mana < skill.Mana
            || _world.Now < pet.Skills.ReadyAt.GetValueOrDefault(id) || visitor.Zone.Find(targetId) is not { } target
            || (skill.Target != Skill.Enemy && target != visitor))
            return;
        if (WhyNot(pet, skill, target) is { } why)
            Chat.Tell(visitor, why);
        else
            pet.Order = (id == PlainAttack ? null : skill, target);
    }

    /// <summary>Hands the pet what lies in a slot of the bag; false when it does not take that.</summary>
    public bool HandOver(Visitor owner, uint number, int from, int to)
    {
        if (_world.Bags.WhyKept(Bags.At(owner.Character, from)) is { } why)
        {
            Chat.Tell(owner, why);
            return false;
        }
        // The cast to uint tests both ends at once, as -1 becomes a huge number. An attach point
        // of 26 or 126 passes, since only the last two digits count. The pet carries no two things
        // of one class.
        if (Of(owner) is not { Life.Items: var carried } || (uint)to >= PetLife.Slots || carried[to] != null
            || Bags.At(owner.Character, from) is not { } item || item.Number != number || _world.Realm.Items[number] is not { } kind
            || kind.AttachPoint % AttachPoints != PetThing || carried.OfType<Item>().Any(other => _world.Realm.Items[other.Number].Class == kind.Class)
            || _world.Stalls.Pins(owner, slot => slot == ItemSlot.Bag + from))
            return false;
        // The whole stack goes over, not a single piece.
        carried[to] = _world.Bags.RemoveAt(owner, from, number, item.Count);
        _world.Players.Save(owner);
        return true;
    }

    /// <summary>Gives back what the pet carries, into an empty slot of the bag.</summary>
    public bool TakeBack(Visitor owner, uint number, int from, int to)
    {
        if (Of(owner) is not { Life.Items: var carried } || (uint)from >= PetLife.Slots || carried[from] is not { } item || item.Number != number
            || Bags.At(owner.Character, to) != null)
            return false;
        if (!_world.Bags.AddAt(owner, to, item))
        {
            if (_world.Bags.WhyNot(owner, item) is { } why)
                Chat.Tell(owner, why);
            return false;
        }
        // Emptied only once the bag has taken the item, so a failed AddAt leaves it with the pet.
        carried[from] = null;
        _world.Players.Save(owner);
        return true;
    }

    // Why a pet does not do what its owner wants of it, in words for him; null when it does.
    private static string? WhyNot(Pet pet, Skill skill, Fighter target) =>
        !pet.Owner.IsAlive ? "Your pet does nothing until you stand again. / Sen dirilene dek evcilin bir şey yapmaz."
        : pet.Life.Satisfaction == 0 ? TooHungry
        : skill.Target != Skill.Enemy ? null
        : !Fights.MayAttack(pet, target) ? "Your pet attacks only living monsters. / Evcilin yalnız yaşayan canavarlara saldırır."
        : IsWithinCall(pet.Owner, target) ? null : "That is too far for your pet. Go nearer. / Orası evcilin için fazla uzak. Yaklaş.";

    private void TellOfHunger(Pet pet)
    {
        pet.ToldOfHunger = _world.Now;
        Chat.Tell(pet.Owner, TooHungry);
    }

    private void TakeMode(Visitor visitor, byte mode)
    {
        // Only 3, 4 and 8 are modes; other values are ignored. A new mode also drops the standing
        // order.
        if (Of(visitor) is not { } pet || !Enum.IsDefined((PetMode)mode))
            return;
        (pet.Mode, pet.Order) = ((PetMode)mode, null);
        visitor.Send(PetMessage.OfState(mode));
        // Told at second 100, the player hears nothing for a mode set at 101, but is told again at
        // 103.
        if (pet.Life.Satisfaction == 0 && _world.Now - pet.ToldOfHunger > SecondsToCall) // a client tells a pet its mode as soon as that has come
            TellOfHunger(pet);
    }

    private void TakeFood(Visitor visitor, int slot, uint food)
    {
        const byte refused = 0, eaten = 1;
        // Removing the food comes last, so a pet that is sated or a thing that is no food costs
        // nothing.
        if (Of(visitor) is not { Life: var life } || !Plan.Foods.TryGetValue(food, out var filling) || life.Satisfaction >= PetLife.Sated
            || _world.Bags.RemoveAt(visitor, slot, food, 1) == null)
        {
            visitor.Send(PetMessage.Of(PetMessage.Feed).U8(refused));
            return;
        }
        // The sum is an int, so it cannot overflow before the cap: 9800 and a food of 500 give
        // 10000.
        life.Satisfaction = (short)Math.Min(PetLife.FullStomach, life.Satisfaction + filling);
        _world.Players.Save(visitor);
        visitor.Send(PetMessage.Of(PetMessage.Satisfaction).I16(life.Satisfaction).U32(Of(visitor)!.Id));
        // The count is what remains in the slot, 0 when the last piece was eaten.
        visitor.Send(PetMessage.Of(PetMessage.Feed).U8(eaten).U8((byte)slot).U32(food).U16(Bags.At(visitor.Character, slot)?.Count ?? 0));
        Bags.SendWeight(visitor);
    }

    private void Cast(Pet pet, Skill skill, Fighter target)
    {
        // Mana and waiting time were tested when the order was taken, but are charged only now
        // that the skill goes off.
        pet.Skills.ReadyAt[skill.Id] = _world.Now + skill.RecastTime;
        pet.Mana -= skill.Mana;
        SendMana(pet);
        _world.Magic.Effects.Apply(pet, skill, new MagicRecord(skill.Id, pet.Id, target.Id));
    }
}
