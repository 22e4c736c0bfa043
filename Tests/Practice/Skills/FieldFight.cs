using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>A fight as a player has it who uses every skill of his class as soon as it is ready, and drinks in time.</summary>
internal static class FieldFight
{
    private const uint CarpBroth = 389162000, EveningDew = 389166000;

    // The strongest first.
    private static readonly Dictionary<int, uint[]> s_attacks = new()
    {
        [Warrior] = [201004, 201001],
        [Rogue] = [202005, 202003],
        [Wizard] = [203004, 203003, 203001],
        [Priest] = [204001],
    };

    private static readonly Dictionary<int, uint> s_guards = new() { [Warrior] = 201006, [Wizard] = 203005, [Priest] = 204005 };

    /// <summary>Returns when one of the two has fallen.</summary>
    public static void Fight(this Field field, Fighter foe, Action? meanwhile = null)
    {
        var (hero, job) = (field.Hero, field.Hero.Character.Class);
        if (s_guards.TryGetValue(job, out var guard))
            field.Use(guard, hero);
        field.Client.Within(300, () =>
        {
            meanwhile?.Invoke();
            if (!foe.IsAlive || !hero.IsAlive || (foe is Visitor && hero.Opponent == null))
                return true;
            if (Me.m_iIDTarget != foe.Id && CGameBase.CharacterGetByID(foe.Id, true) is { } seen)
                field.Main.TargetSelect(seen);
            if (2 * hero.Health < hero.MaxHealth)
                field.UseItem(CarpBroth);
            if (2 * hero.Mana < hero.MaxMana)
                field.UseItem(EveningDew);
            if (job is Warrior or Priest && !Me.m_bAttackContinous)
                field.Client.Strike(Key.R);
            foreach (var skill in s_attacks[job])
            {
                if (field.Use(skill, foe))
                    break;
            }
            return false;
        }, "One of the two falls");
    }
}
