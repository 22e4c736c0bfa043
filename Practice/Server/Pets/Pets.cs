namespace Velquor.Practice.Server;

/// <summary>
/// The pets that are out: they follow their owners, fight, fetch, grow and get hungry. One is called with a whistle while its item
/// is worn.
/// </summary>
internal sealed partial class Pets
{
    public const uint SummonSkill = 500117;

    private const double SecondsBetweenBlows = 1.5, SecondsToRecover = 5, SecondsBetweenComplaints = 60, SecondsToCall = 2, SecondsToLookAway = 3, SecondsToComeRound = 4;
    private const float KeptDistance = 2, FollowsBeyond = 3.5f, LostBeyond = 30, Aside = 1.3f, RunSpeed = 7, Reach = 2.4f, CastingReach = 9;
    private const int RecoveryPercent = 4, HungerEach = 15, ExperienceOfKill = 2500;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, Pet> _pets = [];
    private double _nextRecovery, _lastTick;

    public Pets(GameWorld world)
    {
        _world = world;
        Plan = JsonFile.Read<PetPlan>(Path.Combine(world.Realm.Folder, "pets.json"));
        uint[] named = [Plan.Egg, Plan.Scroll, .. Plan.Kinds.Select(kind => kind.Item), .. Plan.Foods.Keys];
        if (Array.Find(named, item => !world.Realm.Items.Has(item)) is not 0 and var unknown)
            throw new InvalidDataException($"pets.json names the item {unknown}, which is in no table.");
        world.Ticked += Tick;
        world.Fights.Died += OnDeath;
        world.Players.Left += visitor => Remove(visitor);
        world.Travel.CarriedOff += owner => Of(owner)?.Order = null; // it comes along
    }

    public PetPlan Plan { get; }

    public Pet? Of(Visitor owner) => _pets.GetValueOrDefault(owner);

    /// <summary>The pet that a character could call: the one that it wears.</summary>
    public static Item? WornBy(Character character) => character.Items.GetValueOrDefault(WornSlot.Cloak) is { Pet: not null } item ? item : null;

    /// <summary>Whoever stands between a monster and its enemy: the enemy's pet, if that fights it.</summary>
    public Fighter DefenderAgainst(Creature monster, Visitor enemy) =>
        Of(enemy) is { IsAlive: true } pet && pet.Zone == monster.Zone && pet.Order?.Target == monster && pet.DistanceTo(monster) <= Reach ? pet : enemy;

    public void Summon(Visitor owner)
    {
        if (WornBy(owner.Character) is not { } item || Plan.Find(item.Number) is not { } kind)
            return;
        var mode = Of(owner)?.Mode ?? PetMode.Defence; // its bar does not change when it is called again
        Remove(owner);
        var pet = new Pet(owner, item.Pet!, kind, _world.Realm.Items) { Mode = mode };
        (pet.Health, pet.Mana) = (pet.MaxHealth, pet.MaxMana);
        _pets[owner] = pet;
        Appear(pet);
        SendRecord(pet);
        owner.Send(PetMessage.OfState(PetMessage.Speech).Bytes(ClientCodePage.GetBytes(kind.Greeting)));
        if (pet.Life.Satisfaction == 0)
            TellOfHunger(pet);
    }

    /// <summary>A pet that is out has its share of what its owner drinks, and that does it as much good.</summary>
    public void Share(Visitor owner, Dose drink)
    {
        if (Of(owner) is not { } pet)
            return;
        if (!drink.IsMana)
        {
            _world.Fights.Heal(pet, drink.AtOnce);
            return;
        }
        pet.Mana = Math.Min(pet.MaxMana, pet.Mana + drink.AtOnce);
        SendMana(pet);
    }

    /// <summary>Sends a player's pet home.</summary>
    public void Dismiss(Visitor owner)
    {
        if (Remove(owner))
            owner.Send(PetMessage.OfState(PetMessage.Gone));
    }

    /// <summary>Tells a player all of its pet.</summary>
    public void SendRecord(Visitor owner)
    {
        if (Of(owner) is { } pet)
            SendRecord(pet);
    }

    private bool Remove(Visitor owner)
    {
        if (!_pets.Remove(owner, out var pet))
            return false;
        Disappear(pet);
        _world.Players.Save(owner);
        return true;
    }

    private static void Disappear(Pet pet)
    {
        if (pet.Zone.Creatures.Remove(pet))
            pet.Zone.Tell(Surroundings.Leaving(pet));
    }

    private void Appear(Pet pet)
    {
        pet.Id = _world.Monsters.FreeId();
        pet.Zone = pet.Owner.Zone;
        var owner = pet.Owner.Place;
        pet.Place = pet.Zone.FreeAbout(owner, new Spot(owner.X + Aside, owner.Z + Aside)); // behind a long wall it would be no help
        pet.Step = (pet.Place, 0);
        pet.LastFreeWay = _world.Now;
        pet.Zone.Creatures.Add(pet);
        pet.Zone.Tell(Surroundings.Entering(pet));
    }

    private void Tick()
    {
        var seconds = (float)Math.Clamp(_world.Now - _lastTick, 0, 1);
        _lastTick = _world.Now;
        var recovers = _world.Now >= _nextRecovery;
        if (recovers)
            _nextRecovery = _world.Now + SecondsToRecover;

        // The first takes all that lies there for a party, so whichever has just found something lets the others go before it.
        foreach (var (owner, pet) in _pets.OrderBy(entry => entry.Value.LastFind).ToArray())
        {
            if (WornBy(owner.Character)?.Pet != pet.Life)
                Dismiss(owner);
            else if (owner.Stage != Stage.Playing || !owner.Zone.Players.Contains(owner))
                Disappear(pet);
            else if (!owner.Zone.Creatures.Contains(pet) || pet.DistanceTo(owner) > LostBeyond || IsCutOff(pet))
                Bring(pet);
            else
            {
                Live(pet, seconds);
                if (recovers)
                    Recover(pet);
            }
        }
    }

    // It looks for no path, and behind a long wall it would stay.
    private bool IsCutOff(Pet pet)
    {
        if (pet.Zone.IsClear(pet.Owner.Place, pet.Place, Zone.KeptFromWalls) || (pet.Order is var (_, target) && pet.Zone.IsClear(pet.Place, target.Place)))
            pet.LastFreeWay = _world.Now;
        return _world.Now - pet.LastFreeWay > SecondsToComeRound;
    }

    // To an owner who has travelled, or to whom it finds no way. The client learns its new number.
    private void Bring(Pet pet)
    {
        Disappear(pet);
        pet.Order = null;
        Appear(pet);
        SendHealth(pet);
    }

    private void Live(Pet pet, float seconds)
    {
        Monsters.Walk(pet, seconds);
        if (pet.Order is { } order && !(pet.Owner.IsAlive && (Fights.MayAttack(pet, order.Target) || order.Target == pet.Owner)))
            pet.Order = null; // A monster whose enemy lies dead recovers from every blow.
        if (pet.Health != pet.ToldHealth)
            SendHealth(pet);
        if (pet.Life.Satisfaction == 0)
            pet.Order = null; // It is too hungry for anything but to come along.
        else if (pet.Mode == PetMode.Looting && pet.Order == null)
            Fetch(pet);
        else if (pet.Owner.IsAlive && pet.Order is not { Skill: not null } && (Wanted(pet) ?? (SeesItsEnemy(pet) ? null : Attacker(pet))) is { } enemy)
            pet.Order = (null, enemy);

        if (pet.Order is var (skill, target))
            Obey(pet, skill, target);
        else if (pet.DistanceTo(pet.Owner) > FollowsBeyond)
            Approach(pet, pet.Owner);
    }

    // It tries again and again what its owner cannot carry, but does not say so each time.
    private void Fetch(Pet pet)
    {
        var (hasFound, left) = _world.Loot.Fetch(pet.Owner);
        if (hasFound)
            pet.LastFind = _world.Now;
        if (left == null || _world.Now < pet.NextComplaint || _world.Bags.WhyNot(pet.Owner, left) is not { } why)
            return;
        pet.NextComplaint = _world.Now + SecondsBetweenComplaints;
        Chat.Tell(pet.Owner, why);
    }

    // What its owner looks at now: it would draw him into a fight with one that he has turned away from.
    private Creature? Wanted(Pet pet) =>
        pet is { Mode: PetMode.Attack, Owner: var owner } && _world.Now - owner.TargetAskedAt <= SecondsToLookAway
        && owner.Zone.Find(owner.TargetId) is Creature wanted && Fights.MayAttack(pet, wanted) && IsWithinCall(owner, wanted) ? wanted : null;

    private static bool SeesItsEnemy(Pet pet) => pet.Order is var (_, enemy) && pet.Zone.IsClear(pet.Place, enemy.Place);

    // The nearest of those that attack its owner. One behind a wall does him no harm, and would keep it from one that does.
    private static Creature? Attacker(Pet pet) => pet.Mode is PetMode.Attack or PetMode.Defence
        ? pet.Zone.Creatures.Where(monster => monster.Enemy == pet.Owner && monster.IsAlive && IsWithinCall(pet.Owner, monster)
            && pet.Zone.IsClear(monster.Place, pet.Owner.Place)).MinBy(monster => monster.DistanceTo(pet.Owner))
        : null;

    // On its way to others it would be fetched back, again and again.
    private static bool IsWithinCall(Visitor owner, Fighter target) => owner.DistanceTo(target) < LostBeyond;

    private void Obey(Pet pet, Skill? skill, Fighter target)
    {
        if (!Monsters.Sees(pet, pet.Place, target, skill == null ? Reach : CastingReach))
        {
            Approach(pet, target);
            return;
        }
        if (_world.Now < pet.NextBlow)
            return;
        pet.NextBlow = _world.Now + SecondsBetweenBlows;
        if (skill == null)
        {
            _world.Fights.Strike(pet, target);
            return;
        }
        pet.Order = target is Creature ? (null, target) : null;
        Cast(pet, skill, target);
    }

    private void Approach(Pet pet, Fighter goal)
    {
        var kept = pet.Zone.IsClear(pet.Place, goal.Place) ? KeptDistance : 0; // it gets past no wall from afar
        if (_world.Now >= pet.NextStep)
            _world.Monsters.Step(pet, pet.Place.Towards(goal.Place, Math.Max(0, pet.DistanceTo(goal) - kept)), RunSpeed);
    }

    private void Recover(Pet pet)
    {
        if (pet.Life.Satisfaction is > 0 and <= HungerEach)
            TellOfHunger(pet);
        pet.Life.Satisfaction = (short)Math.Max(0, pet.Life.Satisfaction - HungerEach);
        pet.Mana = Math.Min(pet.MaxMana, pet.Mana + pet.MaxMana * RecoveryPercent / 100);
        pet.Health = Math.Min(pet.MaxHealth, pet.Health + pet.MaxHealth * RecoveryPercent / 100);
        SendHealth(pet);
        SendMana(pet);
        pet.Owner.Send(PetMessage.Of(PetMessage.Satisfaction).I16(pet.Life.Satisfaction).U32(pet.Id));
    }

    private void OnDeath(Fighter victim, Fighter killer)
    {
        if (victim is Pet fallen)
            Dismiss(fallen.Owner);
        else if (victim is Creature && killer.Player is { } owner && Of(owner) is { } pet)
            Grow(pet, ExperienceOfKill / pet.Life.Level);
    }

    private void Grow(Pet pet, int experience)
    {
        var life = pet.Life;
        var total = life.Experience + experience;
        var isNewLevel = total >= PetLife.FullExperience && life.Level < Growth.HighestLevel;
        life.Experience = (ushort)(isNewLevel ? total - PetLife.FullExperience : Math.Min(total, PetLife.FullExperience - 1));
        if (isNewLevel)
            life.Level++;
        _world.Players.Save(pet.Owner);
        if (isNewLevel)
        {
            (pet.Health, pet.Mana) = (pet.MaxHealth, pet.MaxMana);
            pet.Owner.Send(PetMessage.Of(PetMessage.LevelUp));
            SendRecord(pet);
        }
        else
        {
            SendGrowth(pet);
        }
    }

    private static void SendGrowth(Pet pet)
    {
        var life = pet.Life;
        pet.Owner.Send(PetMessage.Of(PetMessage.Growth).U64(life.Experience).U16(life.Experience).U8(life.Level).I16(life.Satisfaction));
    }

    private static void SendHealth(Pet pet)
    {
        pet.ToldHealth = pet.Health;
        pet.Owner.Send(PetMessage.Of(PetMessage.Health).U16((ushort)pet.MaxHealth).U16((ushort)pet.Health).U32(pet.Id));
    }

    private static void SendMana(Pet pet) => pet.Owner.Send(PetMessage.Of(PetMessage.Mana).U16((ushort)pet.MaxMana).U16((ushort)pet.Mana));

    private static void SendRecord(Pet pet)
    {
        var life = pet.Life;
        var record = PetMessage.OfState(PetMessage.Record).U32(life.Id).Text16(life.Name).U8(0).U8(life.Level)
            .U16((ushort)(life.Experience / 100)).U16((ushort)pet.MaxHealth).U16((ushort)pet.Health).U16((ushort)pet.MaxMana).U16((ushort)pet.Mana)
            .I16(life.Satisfaction).U16((ushort)pet.Attack).U16((ushort)pet.Guard);
        for (var resistance = 0; resistance < 6; resistance++)
            record.U8((byte)(life.Level / 2));
        foreach (var item in life.Items)
            record.U32(item?.Number ?? 0).I16(item?.Durability ?? 0).U16(item?.Count ?? 0).U8(0).U16(0).U32(0).U32(0);
        pet.Owner.Send(record);
        SendGrowth(pet); // the record has whole per cent only
        SendHealth(pet); // which has its number too
    }
}
