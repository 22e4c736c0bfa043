/*
 * Puts a warrior near an obstacle, lets her attack a boar behind it and checks how the approach
 * ends: she reaches it, or she is told that the way is blocked. Both tests set the scene through
 * Attack and then poll the client for up to 30 seconds.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>The way of an attacker to a monster that he can't reach yet.</summary>
public sealed class ApproachTests
{
    private static readonly Spot s_southOfWall = new(771.5f, 606), s_beforeInn = new(806, 613);

    [Fact]
    public void An_attacker_goes_round_the_wall_between_him_and_his_target()
    {
        using var field = new Field(Warrior);
        var monster = Attack(field, s_southOfWall, ahead: 7, right: 0);
        field.Client.Within(30, () => monster.Health < monster.MaxHealth, "She strikes");
    }

    [Fact]
    public void Who_finds_no_way_to_his_target_is_told_and_stays_ready()
    {
        using var field = new Field(Warrior);
        Attack(field, s_beforeInn, ahead: 0, right: -9);
        field.Client.Within(30, () => field.LastLine == fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), "She is told");
        // Failing to find a way must not switch the continuous attack off.
        Assert.True(Me.m_bAttackContinous);
    }

    private static Creature Attack(Field field, Spot from, float ahead, float right)
    {
        field.World.Travel.Jump(field.Hero, from);
        // The jump happens in the world and reaches the client later. Passing her own height
        // leaves the horizontal distance to decide.
        field.Client.Until(() => Me.Distance(from.X, Me.Position().y, from.Z) < 1);
        var monster = field.Spawn(Boar, ahead, right);
        field.Main.TargetSelect(CGameBase.CharacterGetByID(monster.Id, true)!);
        field.Client.Strike(Key.R);
        return monster;
    }
}
