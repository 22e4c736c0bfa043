namespace Velquor.Practice.Server;

/// <summary>Whether a player may use a skill, and what it pays. Nothing that its client has checked is taken for granted.</summary>
internal sealed class SkillRules(GameWorld world)
{
    // The client measures between the bodies' edges, and sees others a little behind where they are.
    private const float RangeLeeway = 6;

    // Of two requests, the first may have been held up on its way.
    private const double RecastLeeway = 0.3;

    // A client counts the end of a stun by itself, and may be there a frame or two before the server.
    private const double StunLeeway = 0.3;

    public bool MayUse(Visitor player, Skill skill) =>
        player.IsAlive != skill.RaisesCaster && (skill.RaisesCaster || !IsStunned(player))
        && Knows(player.Character, skill) && HoldsWeapon(player.Character, skill)
        && player.Mana >= skill.Mana && (skill.Item == 0 || Bags.CountOf(player.Character, skill.Item) >= skill.ItemCount)
        && (skill.Id != Pets.SummonSkill || Pets.WornBy(player.Character) != null) && !IsWasted(player, skill)
        && world.Now + RecastLeeway >= player.Skills.ReadyAt.GetValueOrDefault(skill.Id);

    /// <summary>Whether it would empty a jar of experience for somebody who can learn no more.</summary>
    public static bool IsWasted(Visitor player, Skill skill) =>
        player.Character.Level >= Growth.HighestLevel && SealedExperience.In(skill.Item) > 0;

    /// <summary>Whether a use is aimed at something that the skill is for, and within its reach.</summary>
    public bool MayAim(Visitor player, Skill skill, MagicRecord use, float extraRange = 0)
    {
        var reach = (skill.Range > 0 ? skill.Range : Held(player.Character).Max(weapon => (float?)weapon.Range / 10) ?? 0) + RangeLeeway + extraRange;
        if (skill.Target is Skill.WholeParty or Skill.AreaOfEnemies)
            return use.Target == -1 && player.Place.DistanceTo(new Spot(use.X, use.Z)) <= reach;
        if (player.Zone.Find((uint)use.Target) is not { } target || player.DistanceTo(target) > reach)
            return false;
        var isFriend = target is Visitor { Master: null } && target.Nation == player.Nation; // a puppet has no use for help
        return skill.Target switch
        {
            Skill.Self => target == player && (!skill.IsBeam || player.Place.DistanceTo(Skill.EndOfBeam(use)) <= reach),
            Skill.FriendOrSelf or Skill.Friend or Skill.PartyMember => isFriend && target.IsAlive,
            Skill.DeadFriend => isFriend && !target.IsAlive,
            Skill.Enemy => Fights.MayAttack(player, target),
            _ => false,
        };
    }

    public void Pay(Visitor player, Skill skill)
    {
        player.Skills.ReadyAt[skill.Id] = world.Now + skill.RecastTime;
        if (skill.Mana > 0)
            Vitals.ChangeMana(player, -skill.Mana);
        if (skill.Item != 0)
            world.Bags.Take(player, skill.Item, skill.ItemCount);
    }

    private bool IsStunned(Visitor player) =>
        player.Skills.Buffs.Exists(entry => entry.Buff.Type == Buff.Stun && entry.Until > world.Now + StunLeeway);

    // A skill of no class is known through its item; one without an item is a monster's.
    private static bool Knows(Character character, Skill skill) =>
        skill.Class == 0 ? skill.Item != 0 && character.Level >= skill.Level : skill.Class == character.Class && SkillPoints.HasLearned(character, skill);

    private bool HoldsWeapon(Character character, Skill skill) =>
        skill.Weapons is not { } group || Held(character).Any(item => group == 0 ? item.Damage > 0 : item.Class / 10 == group);

    private IEnumerable<ItemTable.Kind> Held(Character character) =>
        character.Items.Where(entry => entry.Key is WornSlot.RightHand or WornSlot.LeftHand).Select(entry => world.Realm.Items[entry.Value.Number]);
}
