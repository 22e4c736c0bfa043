/*
 * Plays the class master's services through the running client: the change of class, the return of
 * points for money, and rebirth. A test makes a Pupil of some level, walks through the talk with
 * Choose and clicks in the window that follows. It then compares the client's state (Me, Own,
 * Tree) with fixed numbers or with the server's character, pupil.Hero. Choose ends with Settle, so
 * the asserts that follow read the state after the server's answers. LogInAgain near the end of a
 * test shows what outlives the session.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

public sealed class ClassMasterTests
{
    private const string NextClass = "Give me the next class (empties the skill bar).", PointsBack = "I want my points back.", AboutRebirth = "Tell me about rebirth.";
    private const string Buy = "Sell me the paper (20,000 Crell).", Begin = "I want to be reborn.";
    private const string PlaceAnew = "Let me place my rebirth points anew.";

    [Fact]
    public void The_class_changes_at_its_levels_and_stays()
    {
        // Level 9 is one below the first level that the loop below finds sufficient, so the class
        // stays 201 and the window shows a refusal.
        using var pupil = new Pupil(level: 9);
        Choose(pupil, NextClass);
        Assert.Equal((201, fmt.format_text_resource(1302)), (Me.eClass, Main.m_pUIClassChange.m_pText_Message!.m_szString));
        pupil.Picture("class-refused");
        pupil.Client.Strike(Key.Escape);
        Assert.False(Main.m_pUIClassChange.m_bVisible);

        var hunt = COffline2622Genie.s_pInstance!;
        // The levels lie on both sides of the steps: 10 turns 201 into 205, 59 changes nothing, 60
        // turns 205 into 206, and 80 changes nothing again.
        foreach (var (level, job) in new[] { (10, 205), (59, 205), (60, 206), (80, 206) })
        {
            pupil.World.Growth.SetLevel(pupil.Hero, level);
            Main.m_pUIClassChange.Close();
            // A skill's number is the class times 1000 plus its own number. The slot gets the
            // skill of the class held before the change, say 201001, and must hold 205001 after
            // it.
            hunt.SetSlot(COffline2622Genie.FirstAttack, Me.eClass * 1000u + 1);
            Choose(pupil, NextClass);
            Assert.Equal((job, true), (Me.eClass, Tree.HasIDSkill(job * 1000 + 510)));
            Assert.Equal(job * 1000u + 1, hunt.SlotValue(COffline2622Genie.FirstAttack));
            if (level != 10)
                continue;
            Assert.NotEmpty(Field.Playing(603));
            pupil.Toggle(Key.K);
            pupil.Client.Wait(0.4f);
            pupil.Picture("class-changed");
            pupil.Toggle(Key.K);
        }
        // The last pass, at level 80, met a pupil who was already 206, so this is the text for a
        // change that is no longer possible.
        Assert.Equal(fmt.format_text_resource(1301), Main.m_pUIClassChange.m_pText_Message!.m_szString);
        pupil.LogInAgain();
        Assert.Equal((206, 277), (Me.eClass, Own.iBonusPointRemain));
    }

    [Fact]
    public void An_offered_class_is_taken_at_once_and_can_be_taken_back()
    {
        using var pupil = new Pupil(level: 10);
        Result(0);
        Assert.Equal(201, Me.eClass);
        Result(1);
        pupil.Click("Btn_Class");
        Assert.Equal((205, true, false), (Me.eClass, Tree.HasIDSkill(205001), Main.m_pUIClassChange.m_bVisible));
        // The same code 0 did nothing above, where no offer had been taken. Now the class has
        // already been taken, so the client must go back from 205 to 201 and show the old tree
        // again.
        Result(0);
        Assert.Equal((201, true), (Me.eClass, Tree.HasIDSkill(201001)));

        void Result(byte code) => pupil.Client.Hear(PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(Packets.CLASS_CHANGE_RESULT).U8(code));
    }

    [Fact]
    public void Points_come_back_for_a_price()
    {
        using var pupil = new Pupil(level: 20, promotions: 1);
        // Nothing has been spent yet, so there is nothing to give back. The refusal costs nothing
        // either: of the 500 Crell at the start, 100 are left after the paid reset below.
        Reset("Btn_repoint1");
        Assert.Equal(fmt.format_text_resource(6087), LastLine);
        Tree.PointPushUpButton(7);
        Reset("Btn_repoint1", picture: "reset-price");
        Assert.Equal((22, 0, 100), (Tree.m_iSkillInfo[0], Tree.m_iSkillInfo[7], Own.iGold));

        // The pupil still wears the starting items, and the request goes out without the window.
        // The refusal is therefore the server's own, and it ends once Undress has taken the items
        // away.
        pupil.Send(Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_STAT_REQ);
        Assert.Equal(fmt.format_text_resource(6090), LastLine);
        pupil.Undress();
        Reset("Btn_repoint0");
        Assert.Equal((fmt.format_text_resource(6086, 400), 75), (LastLine, Own.iStrength));
        // 100 Crell are left and the price is 400, so 300 more pay it exactly and leave 0.
        pupil.World.Bags.GiveMoney(pupil.Hero, 300);
        Reset("Btn_repoint0");
        // Strength falls from 75 to 65 and gives 10 points back. With the 57 that were still free
        // at level 20, that makes 67.
        Assert.Equal((65, 67, 0, pupil.Hero.Values.Attack), (Own.iStrength, Own.iBonusPointRemain, Own.iGold, Own.iAttack));
        pupil.LogInAgain();
        Assert.Equal((65, 67, 22), (Own.iStrength, Own.iBonusPointRemain, Tree.m_iSkillInfo[0]));

        void Reset(string button, string? picture = null)
        {
            Choose(pupil, PointsBack);
            pupil.Click(button);
            pupil.Settle();
            if (picture != null)
            {
                pupil.Picture(picture);
                Assert.True(COfflineUI.Find(Main.m_pUINpcChange.m_pChildUI, "str_skills")!.m_bVisible); // says that the bar is emptied
            }
            pupil.Client.Wait(0.6f);
            pupil.Client.Strike(Key.Enter);
            pupil.Settle();
            Main.m_pUINpcChange.Close();
        }
    }

    [Fact]
    public void A_rebirth_takes_its_paper_and_its_points_count_from_the_next_log_in()
    {
        using var pupil = new Pupil(level: 80);
        var health = Me.iHPMax;
        Choose(pupil, AboutRebirth, Begin);
        pupil.Click("btn_sta_right");
        pupil.Click("btn_ok");
        Assert.Equal("Distribute all bonus points first.", LastLine);
        // This is the second and last point, so the window now lets the request go. It fails
        // because the pupil has no paper yet.
        Place("btn_map_right");
        Assert.StartsWith("Rebirth failed", LastLine);

        pupil.World.Bags.GiveMoney(pupil.Hero, 20_000);
        Choose(pupil, AboutRebirth, Buy);
        Choose(pupil, AboutRebirth, Begin);
        // Two clicks here must have no effect: one takes from a row that stands at 0, the other
        // adds a third point where only two may be placed. That leaves one point in the second row
        // and one in the fifth.
        pupil.Click("btn_str_left");
        pupil.Click("btn_sta_right");
        Place("btn_map_right", times: 2);
        Assert.Equal((1, 500, 0), (Main.m_iRebirthResult25, Own.iGold, Bags.CountOf(pupil.Hero.Character, Rebirth.Scroll)));
        Assert.Equal([0, 1, 0, 0, 1], pupil.Hero.Character.RebirthPoints);
        Choose(pupil, AboutRebirth, PlaceAnew);
        pupil.Click("btn_sta_right");
        Place("btn_dex_right");
        Assert.Equal([0, 1, 1, 0, 0], pupil.Hero.Character.RebirthPoints);
        Choose(pupil, AboutRebirth, Begin);
        Assert.Equal(["0", "1", "1"], ((string[])["str", "sta", "dex"]).Select(row => Main.m_pUIRebirth25!.TextOf($"text_{row}01")));
        pupil.Click("btn_cancel");
        pupil.LogInAgain();
        Assert.Equal([0, 1, 1, 0, 0], Own.byRebStatBuff);
        Assert.Equal((1, health + 2), (Own.iRebirthLevel, Me.iHPMax));

        // Placing anew replaces the old points and doesn't add to them: 0, 1, 1 becomes 0, 0, 2.
        Choose(pupil, AboutRebirth, PlaceAnew);
        Place("btn_dex_right", times: 2);
        Assert.Equal([0, 0, 2, 0, 0], pupil.Hero.Character.RebirthPoints);

        void Place(string button, int times = 1)
        {
            pupil.Click(button, times);
            pupil.Picture("rebirth");
            pupil.Click("btn_ok");
            pupil.Settle();
        }
    }

    /// <summary>
    /// Starts a new talk on every call, so the choices must be given from the first line down to
    /// the wanted one. It closes no window that an earlier call opened.
    /// </summary>
    private static void Choose(Pupil pupil, params string[] choices)
    {
        pupil.Client.TalkTo(NpcSteps.ClassMaster);
        foreach (var choice in choices)
            pupil.Client.Pick(choice);
        pupil.Settle();
    }
}
