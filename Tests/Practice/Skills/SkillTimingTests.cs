/*
 * Drives the client's skill timing by hand: one test sets the frame time and ticks a cast until
 * its packet is sent, the other starts several recasts in a row and reads them back.
 */
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillTimingTests
{
    [Fact]
    public void A_cast_without_an_animation_is_sent_when_its_time_is_over_and_waits_from_then_on()
    {
        using var field = new Field(Wizard);
        var skill = Row(203005).Clone();
        skill.iSelfAnimID1 = -1;
        skill.iCastTime = 15;
        skill.iTarget = SkillTarget.Anybody;
        string After(float seconds) => field.Client.SentBy(() =>
        {
            CQ7Base.s_fSecPerFrm = seconds;
            field.Skills.Tick();
        });

        Assert.Equal("", field.Client.SentBy(() => field.Skills.StartSkillMagicAtTargetPacket(skill, 40000)));
        Assert.Equal("", After(1.4f));
        var own = Convert.ToHexString(BitConverter.GetBytes(Me.IDNumber()));
        // The cast time of 15 means 1.5 seconds: 1.4 send nothing, 0.2 more do. Numbers have their
        // low byte first, so FD180300 is 203005. The target 40000 is cut to 16 bits with a sign
        // and goes out as -25536.
        Assert.Equal("3103" + "FD180300" + own + "409CFFFF" + new string('0', 2 * 28), After(0.2f));
        Assert.Equal(60, field.Skills.GetCooldown(Row(203005)));
    }

    [Fact]
    public void An_instant_spell_spares_the_next_skill_its_recast_but_no_arrow_and_no_later_one()
    {
        using var field = new Field(Wizard);
        var instant = Row(203005).Clone();
        instant.dwID = 210820;
        __TABLE_UPC_SKILL[] used = [instant, Row(202005), Row(203004), Row(203004), Row(203003)];
        Array.ForEach(used, field.Skills.SetSkillCooldown);
        // Read only after all five are set, so 203004 gives the same -1 twice. The 202005 before
        // it gets its 4 without using up the sparing.
        Assert.Equal([60, 4, -1, -1, 4], used.Select(field.Skills.GetCooldown));
    }
}
