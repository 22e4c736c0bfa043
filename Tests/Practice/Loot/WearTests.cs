/*
 * Fights a boar until the hero's weapon shows wear, then checks that it lost 48 durability and the
 * other hand none. Each case gives a job, two hand items and a skill, with skill 0 for a plain
 * strike. Durability is read from the client's inventory window, so the loss must have reached the
 * client too.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class WearTests
{
    private const uint Sword = 210001000, Shield = 600004000, Bow = 700001000, Staff = 180001000;

    [Theory]
    [InlineData(Rogue, 0, Bow, 0)] // plain shots
    [InlineData(Rogue, 0, Bow, 202003)]
    [InlineData(Wizard, Staff, 0, 203001)]
    [InlineData(Warrior, Sword, Shield, 201001)]
    public void What_one_strikes_shoots_or_casts_with_wears_and_a_shield_does_not(ushort job, uint right, uint left, uint skill)
    {
        const ushort one = 1;
        using var field = new Field(job, "EN", (WornSlot.RightHand, right, one), (WornSlot.LeftHand, left, left == 0 ? (ushort)0 : one), (20, Arrow, 900));
        var boar = field.Spawn(Boar, 2);
        boar.Health = 100_000;
        field.Stun(boar);
        var (weapon, other) = right == 0 ? (WornSlot.LeftHand, WornSlot.RightHand) : (WornSlot.RightHand, WornSlot.LeftHand);
        var before = (Weapon: Shown(weapon), Other: Shown(other));
        // Sixty uses are a cap. The loop ends at the first change, so the 48 must go in one step.
        for (var use = 0; use < 60 && Shown(weapon) == before.Weapon; use++)
        {
            if (skill == 0)
                field.World.Fights.Strike(field.Hero, boar);
            else
                field.Use(skill, boar);
            field.Client.Wait(1.6f);
        }
        Assert.Equal((before.Weapon - 48, before.Other), (Shown(weapon), Shown(other)));

        int? Shown(int slot) => field.Main.m_pUIInventory.m_pMySlot[slot]?.iDurability;
    }
}
