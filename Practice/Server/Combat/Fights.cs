namespace Velquor.Practice.Server;

/// <summary>Who may strike whom, and what a blow does. Damage of every kind goes through here.</summary>
internal sealed class Fights(GameWorld world)
{
    private const byte ByWeapon = 1;
    private const byte Missed = 0, Hit = 1, Killed = 2;

    // The client measures between the bodies' edges, and sees a monster a little behind where it is.
    private const float RangeLeeway = 5;

    // Skills make a weapon faster, and blows that were held up on their way arrive together.
    private const double FastestInterval = 0.6, SecondsOfLateBlows = 2;

    /// <summary>Somebody has died, and who killed it.</summary>
    public event Action<Fighter, Fighter>? Died;

    /// <summary>The same, told just before, but not of who falls in a friendly duel: that is no death and no victory to count.</summary>
    public event Action<Fighter, Fighter>? Slain;

    /// <summary>A player has changed somebody's health: whose, by how much, and who did.</summary>
    public event Action<Fighter, int, Visitor>? HealthChanged;

    /// <summary>Whether both live, see each other and are enemies by the rules of their zone.</summary>
    public static bool MayAttack(Fighter attacker, Fighter target) =>
        attacker.IsAlive && target.IsAlive && attacker.Zone == target.Zone && (attacker, target) switch
        {
            (Visitor player, Visitor other) => player.Opponent == target || (!other.IsSpared && AreEnemies(player, other)),
            (Visitor or Pet, Creature creature) => creature.Breed.IsMonster,
            (Pet, _) => false,
            _ => target is Visitor or Pet,
        };

    public static bool AreEnemies(Visitor player, Visitor other) =>
        (player.Zone.Plan.NationsFight && player.Nation != other.Nation)
        || (player.Zone.Plan.EverybodyFights && player != other)
        || (player.Zone.IsBesieged && player.Clan is { } clan && other.Clan is { } enemy && clan != enemy && !clan.IsAlliedWith(enemy));

    /// <summary>Whether two fight only because they have agreed on a duel.</summary>
    public static bool IsFriendly(Fighter one, Fighter other) =>
        one is Visitor player && other is Visitor opponent && player.Opponent == opponent && !AreEnemies(player, opponent);

    [Answers(Packets.WIZ_ATTACK, Stage.Playing)]
    public void TakeAttack(Visitor visitor, Packet packet)
    {
        packet.read_ushort();
        var id = packet.read_uint();
        packet.read_uint(); // The interval and the distance that the client claims: the server has its own.
        var weapon = visitor.Values;
        if (packet.IsCut() || visitor.Zone.Find(id) is not { } target || !MayAttack(visitor, target)
            || visitor.DistanceTo(target) > weapon.Range + RangeLeeway || !visitor.Zone.IsClear(visitor.Place, target.Place)
            || world.Now < visitor.NextBlow || visitor.Skills.IsStunned)
            return;
        visitor.NextBlow = Math.Max(visitor.NextBlow, world.Now - SecondsOfLateBlows) + weapon.Interval * FastestInterval;
        Strike(visitor, target);
    }

    [Answers(Packets.WIZ_TARGET_HP, Stage.Playing)]
    public void TakeHealthRequest(Visitor visitor, Packet packet)
    {
        var (id, flag) = (packet.read_uint(), packet.read_byte());
        (visitor.TargetId, visitor.TargetAskedAt) = (id, world.Now);
        if (visitor.Zone.Find(id) is { } target)
            visitor.Send(HealthOf(target, 0, flag));
    }

    /// <summary>A blow with a weapon or a claw, which everybody sees.</summary>
    public void Strike(Fighter attacker, Fighter target)
    {
        var damage = world.Dice.NextDouble() < MissChance(attacker, target) ? 0 : Roll(attacker.Attack, target);
        var result = damage == 0 ? Missed : damage >= target.Health ? Killed : Hit;
        attacker.Zone.Tell(PacketWriter.Of(Packets.WIZ_ATTACK).U8(ByWeapon).U8(result).U32(attacker.Id).U32(target.Id));
        Wound(attacker, target, damage);
        if (damage > 0)
        {
            if (attacker is Visitor { Values.StolenHealth: > 0 and var stolen })
                Heal(attacker, Math.Min(stolen, damage));
            world.Wear.OfBlow(attacker, target);
        }
        if (!target.IsAlive)
            Kill(attacker, target);
    }

    /// <summary>What gets through a target's guard of an attack of some strength; at least 1.</summary>
    public int Roll(int attack, Fighter target)
    {
        const double HalvingGuard = 60, Least = 0.4, Most = 0.6;
        var luck = double.Lerp(Least, Most, world.Dice.NextDouble());
        return Math.Max(1, (int)Math.Round(attack * luck * HalvingGuard / (HalvingGuard + Math.Max(0, target.Guard))));
    }

    /// <summary>What a spell does that would hurt so much: it grows with its caster, and a resistance to its element takes from it.</summary>
    public static int Strengthen(Fighter caster, Fighter target, int element, int damage)
    {
        const int Whole = 100;
        var power = caster is Visitor wizard ? Whole + wizard.Character.Level - 1 + wizard.Values.Magic - CharacterValues.UsualStat : Whole;
        var resistance = target is Visitor { Values.Bonuses.Resistances: var all } && element > 0 && element <= all.Length ? all[element - 1] : 0;
        return Math.Max(1, damage * Math.Max(Whole, power) / (Whole + Math.Max(0, resistance)));
    }

    /// <summary>Damage without a blow, as of a skill.</summary>
    public void Damage(Fighter attacker, Fighter target, int damage)
    {
        if (!target.IsAlive)
            return;
        Wound(attacker, target, damage);
        if (target.IsAlive)
            return;
        target.Zone.Tell(PacketWriter.Of(Packets.WIZ_DEAD).U32(target.Id));
        Kill(attacker, target);
    }

    /// <summary>Gives the living health back, and tells the healer how much.</summary>
    public void Heal(Fighter target, int amount, Visitor? healer = null)
    {
        if (target.IsAlive && target.Health < target.MaxHealth)
            ChangeHealth(target, Math.Min(amount, target.MaxHealth - target.Health), healer);
    }

    // Each is as quick as his dexterity goes beyond that of a beginner.
    private static double MissChance(Fighter attacker, Fighter target)
    {
        const double Usual = 0.08, Least = 0.02, Most = 0.25, ForAPoint = 0.001;
        var hitRate = attacker is Visitor player ? player.Values.HitRate / 100.0 : 0;
        return Math.Clamp(Math.Min(Usual + ForAPoint * (DexterityOf(target) - DexterityOf(attacker)), Most) - hitRate, Least, Most);
    }

    private static int DexterityOf(Fighter fighter) => fighter is Visitor player ? player.Values.Dexterity : CharacterValues.UsualStat;

    private void Wound(Fighter attacker, Fighter target, int damage)
    {
        attacker.LastFight = target.LastFight = world.Now;
        attacker.Player?.IsSpared = false;
        if (target is Creature { Breed.IsMonster: true } monster && attacker.Player is { } player)
            world.Monsters.Provoke(monster, player);
        if (damage > 0)
            ChangeHealth(target, -Math.Min(damage, target.Health), attacker.Player);
    }

    private void ChangeHealth(Fighter target, int change, Visitor? cause)
    {
        target.Health += change;
        if (target is Visitor player)
            Vitals.SendHealth(player);
        if (cause != target)
            cause?.Send(HealthOf(target, change, 0));
        if (cause != null)
            HealthChanged?.Invoke(target, change, cause);
    }

    private void Kill(Fighter killer, Fighter victim)
    {
        if (victim is Visitor player)
        {
            if (killer != player.Opponent && !player.Zone.IsForSport)
                world.Growth.PayForDeath(player);
        }
        else if (victim is Creature { Breed.IsMonster: true } monster)
        {
            world.Monsters.Bury(monster);
            if (killer.Player is { } hunter)
            {
                world.Parties.ShareExperience(hunter, monster.Breed.Experience);
                world.Loot.Drop(monster, hunter);
            }
        }
        if (!IsFriendly(killer, victim))
            Slain?.Invoke(victim, killer);
        Died?.Invoke(victim, killer);
    }

    private static PacketWriter HealthOf(Fighter target, int change, byte flag) =>
        PacketWriter.Of(Packets.WIZ_TARGET_HP).U32(target.Id).U8(flag).I32(target.MaxHealth).I32(target.Health).I32(change).U32(0).U8(0);
}
