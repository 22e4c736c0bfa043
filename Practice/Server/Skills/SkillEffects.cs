namespace Velquor.Practice.Server;

/// <summary>What a skill does to those whom it reaches, at once and as time goes on.</summary>
internal sealed class SkillEffects(GameWorld world)
{
    private const byte HealthStatus = 2, Slowed = 2, Poisoned = 3, Stunned = 5;

    public void Apply(Fighter caster, Skill skill, MagicRecord use)
    {
        // It is seen and heard where the journey has led.
        if (skill.Kind == Skill.Journey && Reached(caster, skill, use) is [Visitor traveller])
            Carry(traveller, skill, use);

        var reached = Reached(caster, skill, use);
        if (skill is { WeaponPercent: 0, IsForEnemies: true, Dose: not null })
            world.Wear.OfSpell(caster);

        // A client takes a buff that comes with a blow only when it is told its duration, and one for a party only when it names him.
        var told = use with { Data3 = skill.Buff?.Seconds ?? 0, Data4 = 0 };
        foreach (var one in skill.Target == Skill.WholeParty ? reached.Select(member => told with { Target = member.Id }) : [told])
            caster.Zone.Tell(one.Write(Packets.MAGIC_EFFECTING));
        foreach (var target in reached)
        {
            if (skill.Kind == Skill.Revival && target is Visitor fallen)
                world.Vitals.Revive(fallen, fallen.Place);
            if (skill.Id == Pets.SummonSkill && target is Visitor owner)
                world.Pets.Summon(owner);
            if (SealedExperience.In(skill.Item) is > 0 and var experience && target is Visitor drinker)
                world.Growth.Add(drinker, experience);
            if (skill.FormSeconds > 0 && target is Visitor changed)
                Forms.Begin(changed, skill, world.Now);
            if (skill.WeaponPercent > 0)
            {
                world.Wear.OfBlow(caster, target);
                world.Fights.Damage(caster, target, world.Fights.Roll(caster.Attack * skill.WeaponPercent / 100, target));
            }
            if (skill.Dose is { } dose)
                Give(caster, target, dose);
            if (skill.IsDrunk && target is Visitor host)
                world.Pets.Share(host, skill.Dose!);
            if (skill.Buff is { } buff && target.IsAlive)
                Begin(target, buff);
        }
    }

    public void Tick(Fighter fighter)
    {
        var state = fighter.Skills;
        while (state.Buffs.Find(entry => world.Now >= entry.Until || !fighter.IsAlive).Buff is { } over)
            End(fighter, over);
        if (fighter is Visitor player && world.Now >= state.Form?.Until)
            Forms.End(player);
        foreach (var lasting in state.Doses.ToArray())
            Continue(fighter, lasting);
        if (fighter is Visitor ailing)
            TellAilments(ailing);
    }

    public static void End(Fighter fighter, Buff buff)
    {
        if (fighter.Skills.Buffs.RemoveAll(entry => entry.Buff == buff) == 0)
            return;
        TellEnd(fighter, buff.Type);
        TellChange(fighter, buff);
    }

    /// <summary>Frees a player of all that skills have done to it, and tells all who see it.</summary>
    public static void EndAll(Visitor player)
    {
        while (player.Skills.Buffs is [var (buff, _), ..])
            End(player, buff);
        EndDoses(player);
        Forms.End(player);
    }

    /// <summary>Ends what does not come along into another zone: what enemies have done to a player, and whatever heals or hurts him bit by bit.</summary>
    public void LeaveZone(Visitor player)
    {
        if (!player.IsAlive)
        {
            EndAll(player);
            return;
        }
        foreach (var (buff, _) in player.Skills.Buffs.ToArray())
        {
            if (world.Realm.Skills[buff.Skill]?.IsForEnemies != false)
                End(player, buff);
        }
        EndDoses(player);
    }

    /// <summary>Tells a player's client, which has dropped all effects with the old zone, of those that go on. It still knows their time, until it is let in.</summary>
    public void GoOn(Visitor player)
    {
        foreach (var (buff, until) in player.Skills.Buffs)
        {
            if (until > world.Now)
                player.Send((new MagicRecord(buff.Skill, player.Id, player.Id) with { Data3 = buff.Seconds }).Write(Packets.MAGIC_EFFECTING));
        }
    }

    private static void EndDoses(Visitor player)
    {
        foreach (var type in player.Skills.Doses.Select(lasting => lasting.Dose.Type).ToList())
            TellEnd(player, type);
        player.Skills.Doses.Clear();
    }

    private List<Fighter> Reached(Fighter caster, Skill skill, MagicRecord use)
    {
        var zone = caster.Zone;
        if (skill.Target == Skill.WholeParty)
            return caster is Visitor member ? [.. world.Parties.Sharers(member)] : [];
        if (skill.Target != Skill.AreaOfEnemies)
            return zone.Find((uint)use.Target) is { } target ? [target] : [];
        return [.. zone.Players.Concat<Fighter>(zone.Creatures)
            .Where(other => Fights.MayAttack(caster, other) && other.Place.DistanceTo(new Spot(use.X, use.Z)) <= skill.Dose?.Radius)];
    }

    private void Carry(Visitor traveller, Skill skill, MagicRecord use)
    {
        if (skill.IsBeam)
            world.Travel.Jump(traveller, Skill.EndOfBeam(use));
        else
            world.Travel.Send(traveller, traveller.Zone, traveller.Zone.Plan.HomeOf(traveller.Nation));
    }

    private void Begin(Fighter target, Buff buff)
    {
        target.Skills.Buffs.RemoveAll(entry => entry.Buff.Type == buff.Type);
        target.Skills.Buffs.Add((buff, world.Now + buff.Seconds));
        if (buff.Type == Buff.Stun && target is Visitor player)
            Moves.Hold(player, world.Now + buff.Seconds);
        TellChange(target, buff);
    }

    private void Give(Fighter caster, Fighter target, Dose dose)
    {
        Change(caster, target, dose, dose.AtOnce);
        if (dose is not { Later: not 0, Seconds: > 0 } || !target.IsAlive)
            return;
        target.Skills.Doses.RemoveAll(lasting => lasting.Dose == dose);
        target.Skills.Doses.Add(new SkillState.LastingDose(dose, caster, world.Now));
    }

    private void Continue(Fighter target, SkillState.LastingDose lasting)
    {
        var dose = lasting.Dose;
        var seconds = Math.Clamp((int)(world.Now - lasting.Since), lasting.SecondsGiven, dose.Seconds);

        // A caster who has gone could not be told of a kill, nor be given its reward. Nobody dies of a duel that is over.
        var goesOn = target.IsAlive && target.Zone.Find(lasting.Caster.Id) == lasting.Caster && (dose.Later > 0 || !AreAtPeace(lasting.Caster, target));
        if (goesOn)
            Change(lasting.Caster, target, dose, dose.Later * seconds / dose.Seconds - dose.Later * lasting.SecondsGiven / dose.Seconds);
        lasting.SecondsGiven = seconds;
        if ((!goesOn || seconds == dose.Seconds) && target.Skills.Doses.Remove(lasting))
            TellEnd(target, dose.Type);
    }

    private static bool AreAtPeace(Fighter caster, Fighter target) => caster != target && caster is Visitor player && target is Visitor other
        && player.Opponent != other && !Fights.AreEnemies(player, other);

    private void Change(Fighter caster, Fighter target, Dose dose, int amount)
    {
        if (dose.IsMana && target is Visitor player)
            Vitals.ChangeMana(player, amount);
        else if (amount > 0)
            world.Fights.Heal(target, amount, caster as Visitor);
        else if (amount < 0)
            world.Fights.Damage(caster, target, Fights.Strengthen(caster, target, dose.Element, -amount));
    }

    private static void TellEnd(Fighter fighter, byte type) =>
        (fighter as Visitor)?.Send(PacketWriter.Of(Packets.WIZ_MAGIC_PROCESS).U8(Packets.MAGIC_TYPE4_END).U8(type));

    // They colour the bar of life. Several skills may bring the same one.
    private static void TellAilments(Visitor player)
    {
        var state = player.Skills;
        Tell(Poisoned, state.Doses.Exists(lasting => lasting.Dose is { IsMana: false, Later: < 0 }));
        Tell(Slowed, state.Buffs.Exists(entry => entry.Buff.SpeedPercent is > 0 and < 100));
        Tell(Stunned, state.IsStunned);

        void Tell(byte ailment, bool isOn)
        {
            if (isOn ? state.Ailments.Add(ailment) : state.Ailments.Remove(ailment))
                player.Send(PacketWriter.Of(Packets.WIZ_ZONEABILITY).U8(HealthStatus).U8(ailment).U8(Convert.ToByte(isOn)));
        }
    }

    // What a client does not work out by itself
    private static void TellChange(Fighter fighter, Buff buff)
    {
        if (fighter is not Visitor player)
            return;
        if (buff.MaxHealth != 0)
            Vitals.SendHealth(player);
        if (buff.MaxMana != 0)
            Vitals.ChangeMana(player, 0);
        if (buff.Type == Buff.Size)
            Forms.TellSize(player);
    }
}
