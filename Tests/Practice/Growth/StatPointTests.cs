/*
 * Tests how stat points are earned and spent, and the presets that lay them all out anew for a
 * fee. The tests click in the character window and the preset window, then compare the client's
 * numbers with the server's character. Where the window itself would refuse, Pupil.Send puts the
 * same wish to the server directly, so both refusals are covered. Stats are written in one order
 * throughout, in saved texts as in requests: strength, health, dexterity, magic, intelligence.
 */
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

public sealed class StatPointTests
{
    private static CUIVarious Window => Main.m_pUIVar;

    /// <summary>
    /// The pair 29 and 30 marks a jump, where one level nearly triples the fee. The fee of level 10
    /// is the one that the test of the presets pays.
    /// </summary>
    [Theory]
    [InlineData(1, 4)]
    [InlineData(10, 10_606)]
    [InlineData(29, 396_018)]
    [InlineData(30, 1_111_000)]
    [InlineData(60, 17_591_694)]
    [InlineData(83, 53_022_348)]
    public void A_preset_costs_by_the_level(int level, long fee) => Assert.Equal(fee, StatRules.PresetFee(level));

    [Fact]
    public void A_new_level_brings_points_and_a_held_button_spends_no_more_than_there_are()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        pupil.Toggle(Key.U);
        // Leads to level 3 and 6 points. One goes into dexterity, and the held button can spend
        // only the 5 that remain, from 65 to 70, however long it is held.
        pupil.World.Growth.Gain(pupil.Hero, 500);
        client.Until(() => Me.iLevel == 3);
        pupil.Click("Btn_Dexterity");
        client.Until(() => Own.iDexterity == 61);
        pupil.Picture("level");

        client.Point(client.Find("Btn_Stamina"));
        client.Press();
        client.Wait(1.5f);
        client.Release();
        pupil.Settle();
        Assert.Equal((70, 0, false), (Own.iStamina, Own.iBonusPointRemain, Window.m_pPageState.m_pBtn_Stamina!.m_bVisible));

        pupil.Click("btn_friends");
        Assert.Equal((false, true), (Window.m_pPageState.m_bVisible, Window.m_pPageFriends.m_bVisible));
        pupil.Toggle(Key.Escape);
        Assert.False(Window.m_bVisible);

        var other = Exhibit.Plain(@"UI\re_rebirth.uif");
        // Switching to the page of the window that is already there does nothing. From another
        // window, the call hides that one and opens this one in its place.
        Assert.False(COffline2622CharTabs.Switch(Window, "btn_state"));
        Assert.True(COffline2622CharTabs.Switch(other, "Btn_State"));
        Assert.Equal((false, true, true, other.GetPos().x), (other.m_bVisible, Window.m_bVisible, Window.m_pPageState.m_bVisible, Window.GetPos().x));

        (pupil.Hero.Character.Strength, pupil.Hero.Character.StatPoints) = (byte.MaxValue, 1);
        // The character was changed on the server without a message, so only a new log in shows
        // the client its strength of 255 and its one point.
        pupil.LogInAgain();
        Assert.Equal((3, 70, 61, 1), (Me.iLevel, Own.iStamina, Own.iDexterity, Own.iBonusPointRemain));

        pupil.Toggle(Key.U);
        pupil.Click("Btn_Strength");
        Assert.Equal("A stat cannot go above 255.", LastLine);
    }

    [Fact]
    public void A_preset_is_planned_kept_and_applied_for_its_fee()
    {
        using var pupil = new Pupil(level: 10);
        Open();
        Apply("Select a saved preset first.");
        pupil.Click("Btn_Revise");
        pupil.Client.Strike(Key.Escape); // back to the list
        Assert.Equal((true, true), (COffline2622StatPreset.s_pInstance!.m_bVisible, COffline2622StatPreset.s_pInstance.m_pList!.m_bVisible));
        pupil.Click("Btn_Revise");
        pupil.Click("btn_0_0", times: 11); // One more than the class allows
        pupil.Click("btn_3_1", times: 2);
        pupil.Client.Point(pupil.Client.Find("btn_4_1"));
        pupil.Client.Press();
        pupil.Client.Until(() => COffline2622StatPreset.s_pInstance.m_iEdit[4] >= 55); // held
        pupil.Client.Release();
        // The held button may have run past 55, so the surplus is clicked away again. Exactly 55
        // means no clicks.
        pupil.Click("btn_4_0", times: COffline2622StatPreset.s_pInstance.m_iEdit[4] - 55);
        pupil.Click("btn_save");
        pupil.Picture("preset-save");
        pupil.Click("btn_ok");
        // The eleventh click had no effect: strength stops at 65, the least for this class.
        // Buttons ending in 0 lower a stat, and those ending in 1 raise it.
        Assert.Equal("STR:65 HP:65 DEX:60 MP:52 INT:55", COffline2622StatPreset.s_pInstance!.SlotText(2));
        Apply("Take off all equipped items to apply a preset.");
        // The same preset without the window. The server must also see the worn items and leave
        // strength at 75.
        pupil.Send(Packets.WIZ_PRESET, 1, 65, 65, 60, 52, 55);
        Assert.Equal(75, pupil.Hero.Character.Strength);

        pupil.Undress();
        Open();
        Apply("Applying costs 10,606 Crell; you have 500.");
        pupil.World.Bags.GiveMoney(pupil.Hero, 11_000);
        pupil.Send(Packets.WIZ_PRESET, 1, 103, 65, 60, 50, 50); // One point too many
        // Strength 64 is below the least value. Neither this request nor the one before may cost
        // anything, so the 500 and the 11,000 Crell are still there.
        pupil.Send(Packets.WIZ_PRESET, 1, 64, 65, 60, 50, 50);
        Assert.Equal((75, 11_500), (Own.iStrength, Own.iGold));

        pupil.Click("Btn_Load");
        pupil.Click("btn_ok");
        pupil.Client.Until(() => Own.iStrength == 65);
        // The 27 free points of level 10 and the 10 taken from strength make 37. Magic takes 2 and
        // intelligence 5, which leaves 30. The fee of 10,606 leaves 894 of 11,500 Crell.
        Assert.Equal((52, 55, 30, 894), (Own.iMagicAttak, Own.iIntelligence, Own.iBonusPointRemain, Own.iGold));
        Assert.Equal((52, 55), (pupil.Hero.Character.Magic, pupil.Hero.Character.Intelligence));
        pupil.Settle();
        Assert.Equal((pupil.Hero.Values.Attack, (int)pupil.Hero.Values.MaxWeight), (Own.iAttack, Own.iWeightMax));
        pupil.Picture("preset-applied");

        void Open()
        {
            pupil.Toggle(Key.U);
            pupil.Click("btn_preset");
            pupil.Click("Btn_slot_2");
        }

        void Apply(string warning)
        {
            pupil.Click("Btn_Load");
            Assert.Equal(warning, LastLine);
        }
    }

    [Fact]
    public void A_finger_that_rests_on_a_presets_button_goes_on_counting()
    {
        using var pupil = new Pupil(level: 10, setup: ClientSetup.Phone);
        COffline2622StatPreset.Toggle();
        pupil.Click("Btn_slot_0");
        pupil.Click("Btn_Revise");
        var (window, client) = (COffline2622StatPreset.s_pInstance!, pupil.Client);
        var before = window.m_iEdit[0];
        client.Point(client.Find("btn_0_0"));
        client.Press();
        client.Wait(1);
        client.Release();
        // One second gives a number of repeats that depends on frames. At least 3 show that it was
        // more than a tap, and 10 is the whole way from 75 to the least value, 65.
        Assert.InRange(before - window.m_iEdit[0], 3, 10);
    }

    [Fact]
    public void A_phone_applies_the_preset_that_its_question_names()
    {
        using var pupil = new Pupil(level: 10, setup: ClientSetup.Phone);
        pupil.Undress();
        pupil.World.Bags.GiveMoney(pupil.Hero, 11_000);
        pupil.Settle();
        COption25.SetText(COffline2622StatPreset.Key(0), "65,65,60,52,55");
        COption25.SetText(COffline2622StatPreset.Key(3), "70,65,60,50,50");
        Ask();
        pupil.Click("btn_close");
        Assert.False(COffline2622StatPreset.s_pInstance!.m_pMsgBox!.m_bVisible);
        Ask();
        // Chooses another slot while the question about slot 0 is still open. The answer must
        // apply what was asked, not what is chosen now.
        pupil.Click("Btn_slot_3"); // the other thumb
        pupil.Click("btn_ok");
        // Waits for any change from 75, so that the wrong preset, with strength 70, would fail the
        // assert below and not hang here.
        pupil.Client.Until(() => Own.iStrength != 75);
        Assert.Equal((65, 52), (Own.iStrength, Own.iMagicAttak));

        void Ask()
        {
            COffline2622StatPreset.Toggle();
            pupil.Click("Btn_slot_0");
            pupil.Click("Btn_Load");
        }
    }
}
