namespace Velquor.Practice.Server;

/// <summary>Follows each use of a skill from its cast through its flight to its effect, and passes on what was allowed.</summary>
internal sealed class Magic(GameWorld world)
{
    // A client lets a spell or an arrow go with its animation, well before the time that the table names.
    private const double ShortestCastShare = 0.25;

    private const double LongestFlight = 10;

    // A target may run on while the cast lasts and the missile flies.
    private const float EscapeLeeway = 12;

    private readonly SkillRules _rules = new(world);

    public SkillEffects Effects { get; } = new(world);

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CASTING, Stage.Playing)]
    public void TakeCasting(Visitor player, Packet packet)
    {
        if (Read(player, packet) is not var (use, skill, caster) || caster != player)
            return;
        var isAllowed = skill.CastTime > 0 && _rules.MayUse(player, skill) && _rules.MayAim(player, skill, use);
        player.Skills.Refused = isAllowed ? null : (skill, use.Target);
        if (isAllowed)
            BeginCast(player, skill, use);
        else
            Refuse(player, skill, use);
    }

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FLYING, Stage.InWorld)]
    public void TakeFlying(Visitor player, Packet packet)
    {
        if (Read(player, packet) is not var (use, skill, caster) || skill.Missiles == 0 || !Release(player, caster, skill, use))
            return;
        caster.Skills.Flights.Add(new SkillState.Flight(skill, player, world.Now + LongestFlight));
        player.Zone.Tell(use.Write(Packets.MAGIC_FLYING));
    }

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, Stage.InWorld)]
    public void TakeEffecting(Visitor player, Packet packet)
    {
        if (Read(player, packet) is not var (use, skill, caster))
            return;
        if (skill.Missiles == 0 ? Release(player, caster, skill, use) : Hit(player, caster, skill, use))
            Effects.Apply(caster, skill, use);
    }

    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL, Stage.Playing)]
    public void TakeFailure(Visitor player, Packet packet)
    {
        if (Read(player, packet) is not var (use, skill, caster))
            return;
        if (use.Data3 == MagicRecord.Cancelled && caster == player)
            player.Skills.Cast = null;
        else if (use.Data3 == MagicRecord.FlightEnded
            && FlightsOf(caster, skill, player).FirstOrDefault(flight => flight.Ends < flight.Hits) is { } ended)
            ended.Ends++;
        else
            return;
        player.Zone.Tell(use.Write(Packets.MAGIC_FAIL));
    }

    /// <summary>A player may end early what it could have cast on a friend.</summary>
    [Answers(Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CANCEL, Stage.Playing)]
    public void TakeCancel(Visitor player, Packet packet)
    {
        if (Read(player, packet) is not var (_, skill, _))
            return;
        if (skill.Id == Pets.SummonSkill)
            world.Pets.Dismiss(player);
        else if (skill is { Buff: { } buff, IsForEnemies: false })
            SkillEffects.End(player, buff);
    }

    public void Tick(Zone zone)
    {
        // A copy, because a death may change who is there.
        foreach (var fighter in (Fighter[])[.. zone.Players, .. zone.Creatures])
        {
            fighter.Skills.Flights.RemoveAll(flight => world.Now > flight.Until);
            Effects.Tick(fighter);
            if (fighter is Creature { IsAlive: true, Enemy: { } enemy, Skills.IsStunned: false } monster)
                CastAt(monster, enemy);
        }
    }

    private (MagicRecord Use, Skill Skill, Fighter Caster)? Read(Visitor player, Packet packet)
    {
        var use = MagicRecord.Read(packet);
        return !packet.IsCut() && world.Realm.Skills[use.Skill] is { } skill
            && (player.Stage == Stage.Travelling && use.Source == player.Id ? player : player.Zone.Find((uint)use.Source)) is { } caster
            ? (use, skill, caster)
            : null;
    }

    private void CastAt(Creature monster, Visitor enemy)
    {
        if (world.Realm.Skills[monster.Breed.Skill] is not { } skill || world.Now < monster.Skills.ReadyAt.GetValueOrDefault(skill.Id)
            || !Monsters.Sees(monster, monster.Place, enemy, skill.Range))
            return;
        monster.Skills.ReadyAt[skill.Id] = world.Now + skill.RecastTime;
        BeginCast(monster, skill, new MagicRecord(skill.Id, monster.Id, enemy.Id));
    }

    private void BeginCast(Fighter caster, Skill skill, MagicRecord use)
    {
        caster.Skills.Cast = (skill, use.Target, Math.Max(world.Now, caster.Skills.FreeAt));
        caster.Zone.Tell(use.Write(Packets.MAGIC_CASTING));
    }

    /// <summary>Ends a cast, or makes an instant use. A monster's cast is ended by the client of its target.</summary>
    private bool Release(Visitor player, Fighter caster, Skill skill, MagicRecord use)
    {
        var wasCast = caster.Skills.Cast is var (begun, target, since) && begun == skill && target == use.Target && world.Now >= since;
        if (caster != player && !(caster is Creature && wasCast && use.Target == player.Id))
            return false;
        if (wasCast)
        {
            // A frame of a slow machine can be longer than a cast. What this one has saved, the next has to wait for.
            caster.Skills.FreeAt = caster.Skills.Cast!.Value.Since + skill.CastTime * ShortestCastShare;
            caster.Skills.Cast = null;
        }
        if (caster != player)
            return caster.IsAlive;
        if (!wasCast && player.Skills.Refused == (skill, use.Target))
        {
            player.Skills.Refused = null;
            return false; // he would take a second refusal for that of his next cast
        }

        // Who is already on the way to another zone has to hear of it too, or his skill would recover from nothing.
        if (player.Stage != Stage.Playing || (skill.CastTime > 0 && !wasCast) || !_rules.MayUse(player, skill)
            || !_rules.MayAim(player, skill, use, wasCast ? EscapeLeeway : 0))
        {
            Refuse(player, skill, use);
            return false;
        }
        _rules.Pay(player, skill);
        return true;
    }

    /// <summary>Counts the hit of a missile; true when that met an enemy.</summary>
    private bool Hit(Visitor player, Fighter caster, Skill skill, MagicRecord use)
    {
        if (FlightsOf(caster, skill, player).FirstOrDefault(flight => flight.Hits < skill.Missiles) is not { } flight)
            return false;
        flight.Hits++;
        return caster == player ? _rules.MayAim(player, skill, use, EscapeLeeway) : use.Target == player.Id && Fights.MayAttack(caster, player);
    }

    private static IEnumerable<SkillState.Flight> FlightsOf(Fighter caster, Skill skill, Visitor reporter) =>
        caster.Skills.Flights.Where(flight => flight.Skill == skill && flight.Reporter == reporter);

    // Everybody is told, for the others may have seen the cast begin.
    private static void Refuse(Visitor player, Skill skill, MagicRecord use)
    {
        var refusal = (use with { Data3 = MagicRecord.Failed }).Write(Packets.MAGIC_FAIL);
        player.Send(refusal);
        player.Zone.Tell(refusal, except: player);
        if (SkillRules.IsWasted(player, skill))
            Chat.Tell(player, "You have learned all there is. Keep the jar for another of your characters. / "
                + "Öğrenecek bir şeyin kalmadı. Kavanozu başka bir karakterine sakla.");
        else if (skill.Id == Pets.SummonSkill && Pets.WornBy(player.Character) == null)
            Chat.Tell(player, "Wear your pet first. The whistle calls the one that you wear. / Önce evcilini kuşan. Düdük, kuşandığını çağırır.");
    }
}
