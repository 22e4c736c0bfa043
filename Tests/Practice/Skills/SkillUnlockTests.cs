/*
 * Tests the window in which a class master unlocks skills for items and money. The first test
 * plays the whole way against the practice server, from no locked skill to the finished lesson, on
 * both interface sets. The second silences the server and feeds the window lessons made by hand,
 * to see when its button can be pressed.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class SkillUnlockTests
{
    public const uint EelSkin = 379007000;
    private const int WarriorsLesson = 334;

    private static CUISkillUnlock25 Panel => CUISkillUnlock25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_class_master_opens_the_last_skills_for_what_he_asks(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        Open();
        client.Until(() => Panel.TextOf("txt_yetenek") == "No locked skill");

        play.World.Growth.SetLevel(play.OnServer, 70);
        play.World.ClassMaster.Promote(play.OnServer);
        play.Give(EelSkin, EelSkin);
        Open();
        client.Until(() => Panel.TextOf("txt_adet_0") == "2 / 3");
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DISABLE, Panel.Control("btn_ac").m_eState);
        // The window stays open here, so its count has to follow the bag without being opened
        // again.
        play.Give(EelSkin);
        client.Until(() => Panel.TextOf("txt_adet_0") == "3 / 3");
        client.Picture($"skills/unlock-{set}");
        play.Agree(Panel, "btn_ac");
        // Enough items are not enough: away from the master the request is turned down, and the
        // lesson stays locked until he is addressed below.
        client.Answer("Talk to your class master and stay next to them.");

        var tree = play.Main.m_pUISkillTreeDlg;
        // Fills all skill points in the client's tree, so that a lack of points is not what shows
        // the locked picture.
        Array.Fill(tree.m_iSkillInfo, 80);
        tree.InitIconUpdate();
        Assert.True(IsLocked());
        play.Address(NpcSteps.ClassMaster);
        play.Agree(Panel, "btn_ac");
        client.Until(() => Panel.TextOf("txt_ipucu").StartsWith("Level 70 skills unlocked.", StringComparison.Ordinal));
        Assert.Empty(client.Notices); // the window says it itself
        play.Settle();
        Assert.Equal((0, QuestStage.Finished), (play.CountOf(EelSkin), Quests.StageOf(play.OnServer.Character, WarriorsLesson)));
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DISABLE, Panel.Control("btn_ac").m_eState);
        client.Picture($"skills/unlocked-{set}");
        Assert.False(IsLocked());

        // A skill that is not learned shows the same picture as all others.
        bool IsLocked() => tree.m_pMySkillTree.Cast<__IconItemSkill?>()
            .Any(record => CUISkillTreeDlg.OfflineSkillQuestOf(record?.pSkill) == WarriorsLesson && record!.szIconFN.Contains("enigma", StringComparison.Ordinal));

        // Closes the window first, so that the second opening shows the new level and items and
        // not what was left from before.
        void Open()
        {
            Panel.Close();
            play.OpenPanel(set, "skunlock", "skunlock");
        }
    }

    [Fact]
    public void Each_thing_that_is_missing_keeps_the_skill_locked()
    {
        using var play = new BagPlay();
        uint[] items = [BagPlay.Hat, BagPlay.ReedRing, BagPlay.Earring, BagPlay.Claw, BagPlay.Staff]; // more than there are rows for
        play.Give(items);
        play.Client.IsServerSilent = true;
        CUISkillUnlock25.Open25();
        Assert.True(IsOpenWithout(-1));
        // Numbers 0 to 4 each lack one item and 5 lacks the money. The list holds those that left
        // the button usable, so a failure names them.
        Assert.Equal([], Enumerable.Range(0, items.Length + 1).Where(IsOpenWithout));

        // The last is the money.
        bool IsOpenWithout(int missing)
        {
            // The price is all the gold the player has, which just suffices, or one more than that
            // when money is what is missing.
            var money = BagPlay.Me.m_InfoExt.iGold + (missing == items.Length ? 1 : 0);
            var lesson = Extension.OfMobile(CUISkillUnlock25.SYS, 1).U8(0).U8(0).U8(1).U16(WarriorsLesson).U8(1).U8(0).U32((uint)money).Text16("").U8((byte)items.Length);
            // One of each item was given, so asking for 2 makes just that item fall short.
            for (var i = 0; i < items.Length; i++)
                lesson.U32(items[i]).U16((ushort)(i == missing ? 2 : 1));
            PanelAnswers.To(CUISkillUnlock25.Recv, lesson);
            return Panel.Control("btn_ac").m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE;
        }
    }
}
