/*
 * Checks on both interfaces that quick presses of the attack button begin an attack and leave it
 * running, while a press after a pause ends it.
 */
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>One button begins the attack and ends it, and many people hammer it.</summary>
public sealed class AttackOrderTests
{
    [Theory]
    [InlineData(UiSet.PC, 2)]
    [InlineData(UiSet.PC, 7)]
    [InlineData(UiSet.Mobil, 2)]
    [InlineData(UiSet.Mobil, 7)]
    public void Who_hammers_for_his_attack_gets_it_and_a_later_press_ends_it(UiSet set, int presses)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        var boar = field.Spawn(Boar, 1.5f);
        // With this much health the boar does not die during the test, so only the last press can
        // end the attack.
        boar.Health = 100_000;
        field.Main.ChooseTarget(boar.Id);
        // A plain switch would be off after two presses and on after seven; here both counts must
        // leave the attack on.
        for (var press = 0; press < presses; press++)
        {
            TargetFights.Press(field.Client, Key.R, "btn_saldir");
            field.Client.Wait(0.35f);
        }
        Assert.True(Me.m_bAttackContinous);
        field.Client.Within(3, () => boar.Health < 100_000);
        field.Client.Wait(1);
        TargetFights.Press(field.Client, Key.R, "btn_saldir");
        field.Client.Within(0.5f, () => !Me.m_bAttackContinous);
    }
}
