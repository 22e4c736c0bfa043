/*
 * Tests the skill tree window: spending points, dragging skills, the explaining lines, and the
 * tabs and locks of the classes. The window counts a point at once and the server answers later,
 * so a test calls Settle where it needs both to agree. Tree.m_iSkillInfo is that count, with the
 * free points at 0 and the four trees of a promoted class at 5 to 8. The helper Shown reads the
 * skill in a slot of the page that is open, and Carried the one that hangs on the pointer.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

public sealed class SkillTreeTests
{
    private const string Unlearned = @"UI\skillicon_enigma.dxt";

    /// <summary>
    /// Null as long as nothing is being dragged.
    /// </summary>
    private static __IconItemSkill? Carried => CQ7UIWndBase.s_sSkillSelectInfo.pSkillDoneInfo;

    [Fact]
    public void Points_open_skills_and_are_there_after_a_new_log_in()
    {
        using var pupil = new Pupil(level: 13, promotions: 1);
        pupil.Toggle(Key.K);
        pupil.Click("btn_blade1");
        Assert.Equal(Unlearned, Shown(0).szIconFN);

        // The first repeat comes after 0.45 s, and the release is a click too.
        pupil.Client.Point(pupil.Client.Find("btn_5"));
        pupil.Client.Press();
        pupil.Client.Wait(0.75f);
        pupil.Client.Release();
        // The number of repeats depends on the timing of frames, hence a range. Five points are
        // enough to open the skill whose icon is checked below.
        Assert.InRange(Tree.m_iSkillInfo[6], 5, 7);
        pupil.Client.Wait(0.3f);
        // A point in tree 6 turns the window to kind 2: the kind is the number of the tree less 4.
        Assert.Equal((2, CGameBase.OfflineSkillIconFN(205610)), (Tree.m_iCurKindOf, Shown(0).szIconFN));

        // Whoever looks at another tree right after a point stays there.
        Tree.PointPushUpButton(6);
        pupil.Click("btn_blade2");
        pupil.Client.Wait(0.3f);
        Assert.Equal(3, Tree.m_iCurKindOf);
        pupil.Click("btn_blade1");

        // One click more than there are free points, so the last one is refused whatever number
        // the held button has spent.
        pupil.Click("btn_4", times: Tree.m_iSkillInfo[0] + 1);
        Assert.Equal(fmt.format_text_resource(4102), LastLine);
        // The pointer still rests on btn_4 from the clicks before, so this holds the same button
        // down.
        pupil.Client.Press();
        pupil.Client.Wait(1);
        pupil.Client.Release();
        Assert.Equal(3, pupil.Client.InfoLines.Count(line => line == LastLine)); // The click, the held button and its release
        pupil.Client.Wait(0.3f);
        pupil.Client.Point(Shown(0).pUIIcon!);
        pupil.Picture("points");
        Assert.True(Main.m_pMagicSkillMng.MsgSend_MagicProcess(-1, Shown(0).pSkill!));
        var mana = pupil.Hero.Mana;
        // The server takes the mana, so its fall shows that the skill was cast there too and not
        // just by the client.
        pupil.Client.Until(() => pupil.Hero.Mana < mana);

        // A copy, because the counts are compared after a new log in. Their sum includes the free
        // points: 2 for each level above 9, so 8 at level 13.
        int[] spent = [.. Tree.m_iSkillInfo];
        pupil.LogInAgain();
        Assert.Equal((205, 8), (Me.eClass, spent.Sum()));
        Assert.Equal(spent, Tree.m_iSkillInfo);
    }

    [Fact]
    public void A_point_is_refused_by_the_window_or_given_back_by_the_server()
    {
        using var pupil = new Pupil(level: 20);
        // Before the first promotion the pupil has no tree to put points in. After it, trees 1 and
        // 8 are still refused, with another text.
        Refused(tree: 5, text: 4101);
        pupil.World.ClassMaster.Promote(pupil.Hero);
        pupil.Settle();
        Refused(tree: 1, text: 4103);
        Refused(tree: 8, text: 4103);
        // Level 20 gives 22 points, but a tree takes no more points than the level. The 21st is
        // refused although 2 are still free.
        for (var i = 0; i < 20; i++)
            Tree.PointPushUpButton(5);
        Refused(tree: 5, text: 4401);

        pupil.Settle();
        pupil.Client.SentBy(() => Tree.PointPushUpButton(6));
        // An answer that puts tree 6 back to 0. The window must return the point it has already
        // counted, so the free points go from 2 to 1 and back to 2.
        pupil.Client.Hear(PacketWriter.Of(Packets.WIZ_SKILLPT_CHANGE).U8(6).U8(0));
        Assert.Equal([2, 0, 0, 0, 0, 20, 0, 0, 0], Tree.m_iSkillInfo);

        // A new level tells the free points. One that is under way just then counts among them, until the last click tells that there is no more.
        pupil.Settle();
        // No Settle may come between this point and the new level. The point has to be still under
        // way when the level's message is made, or the two counts would not differ.
        Tree.PointPushUpButton(6);
        pupil.World.Growth.SetLevel(pupil.Hero, 21);
        pupil.Settle();
        Assert.True(Tree.m_iSkillInfo[0] > pupil.Hero.Character.Skills[0]);
        // Spends by the client's count, which is too high. The server refuses what it doesn't
        // have, and its answer brings both counts together.
        while (Tree.m_iSkillInfo[0] > 0)
            Tree.PointPushUpButton(7);
        pupil.Settle();
        Assert.Equal(pupil.Hero.Character.Skills, Tree.m_iSkillInfo.Select(points => (byte)points));

        static void Refused(int tree, uint text)
        {
            int[] before = [.. Tree.m_iSkillInfo];
            Tree.PointPushUpButton(tree);
            Assert.Equal(fmt.format_text_resource(text), LastLine);
            Assert.Equal(before, Tree.m_iSkillInfo);
        }
    }

    [Fact]
    public void A_dragged_skill_is_a_copy_that_never_stays_behind()
    {
        using var pupil = new Pupil(level: 9);
        var client = pupil.Client;
        pupil.Toggle(Key.K);
        var children = Tree.GetChildrenCount();
        // Ways for a drag to end: a plain release, the icons built anew, a turn of the wheel, and
        // Escape. Escape must stay last, because it closes the window that the other passes need.
        Action[] endings = [() => { }, () => Tree.InitIconUpdate(), () => client.Roll(-1), () => client.Strike(Key.Escape)];
        foreach (var end in endings)
        {
            // The wheel may have turned the page in the pass before, so each pass starts from the
            // first one.
            Tree.SetPageInIconRegion(0, 0);
            client.Point(Shown(2).pUIIcon!);
            client.Press();
            client.Point(Tree.m_rcRegion.left - 120, 300);
            Assert.Equal(201003u, Carried!.pSkill!.dwID);
            // The carried record is not the one in the tree, and its icon follows the pointer out
            // of the window.
            Assert.True(Carried != Shown(2) && Carried.pUIIcon!.IsIn(Tree.m_rcRegion.left - 120, 300));
            if (end == endings[0])
                pupil.Picture("dragged");
            // Runs while the button is still held, so the release comes after the drag has been
            // broken off. The count of children then shows whether an icon was left over.
            end();
            client.Release();
            client.Wait(0.5f);
            Assert.Equal((null, children, UI_STATE_COMMON_NONE), (Carried, Tree.GetChildrenCount(), Tree.m_eState));
        }
        Assert.False(Tree.m_bVisible);
    }

    [Fact]
    public void The_lines_explain_what_is_under_the_pointer_without_allocating()
    {
        using var pupil = new Pupil(level: 80, promotions: 2);
        var client = pupil.Client;
        // Set in the client only. With 70 points in the tree the skill lacks nothing but its
        // quest, so the line has to name the quest.
        Tree.m_iSkillInfo[5] = 70;
        Tree.InitIconUpdate();
        pupil.Toggle(Key.K);
        pupil.Click("btn_blade0");
        client.Step();
        Assert.Equal((true, false), (Tree.m_pStr_info!.m_bVisible, Tree.m_pStr_skill_mp!.m_bVisible));
        Assert.Equal(fmt.format_text_resource(6036), Tree.m_pStr_info.m_szString);

        client.Point(Shown(2).pUIIcon!);
        client.Step();
        Assert.Equal((Unlearned, "Requires the 70Lv skill quest of the class master"), (Shown(2).szIconFN, Tree.m_pStr_skill_point!.m_szString));
        pupil.Picture("quest-lock");

        // Messages from the server would allocate in the frames that are measured, so it is kept
        // quiet, and six seconds let earlier ones run out.
        client.IsServerSilent = true;
        client.Wait(6);
        // The least of five runs counts. Something that allocates once spoils one run, but a
        // steady allocation shows in all five and fails the test.
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 10; frame++)
            {
                Tree.UpdateDisableCheck();
                Loop.Step();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));

        client.Point(10, 400);
        client.Step();
        Assert.False(Tree.m_pStr_info.m_bVisible);
    }

    [Fact]
    public void Each_class_has_its_tabs_skills_and_locks()
    {
        using var pupil = new Pupil(level: 80);
        var tabRow = Tree.GetChildByID("btn_public")!.m_rcRegion.top;
        foreach (var job in Enumerable.Range(101, 12).Concat(Enumerable.Range(201, 12)))
        {
            Me.eClass = (byte)job;
            Tree.InitIconUpdate();
            // The first four classes of a nation have one kind of skills. After them the odd ones
            // have 4 and the even ones 5: 105 has 4, and 206 has 5.
            var kinds = job % 100 <= 4 ? 1 : job % 2 == 1 ? 4 : 5;
            var placed = Tree.m_pMySkillTree.OfType<__IconItemSkill>().Select(record => record.pSkill!.dwID).ToArray();
            Assert.Equal(kinds, Enumerable.Range(0, 5).Count(kind => Tree.m_pMySkillTree[kind, 0, 0] != null));
            // The tabs are known by their height alone: visible buttons that start at the same top
            // as btn_public.
            Assert.Equal(kinds, Tree.m_Children.OfType<CQ7UIButton>().Count(button => button.m_bVisible && button.m_rcRegion.top == tabRow));
            Assert.All(placed, id => Assert.Equal(job, pupil.World.Realm.Skills[id]?.Class));
        }

        (byte Job, int Tree, int Points, uint Item, int Quest)[] locks =
            [(107, 5, 72, 0, 347), (105, 5, 72, 0, 0), (212, 7, 78, 0, 364), (110, 6, 70, 1, 0), (106, 8, 80, 0, 0), (114, 5, 70, 0, 0)];
        // In the table, quest 0 means that no quest locks the skill, so state 1 must lock only the
        // rows with a number, and state 2 must open them. The skill's need is written as class
        // times 10 plus tree: 107 and 5 give 1075.
        foreach (var (job, tree, points, item, quest) in locks)
        {
            Me.eClass = job;
            var skill = new __TABLE_UPC_SKILL { iNeedSkill = job * 10 + tree, iNeedLevel = points, dwExhaustItem = item };
            CUIQuest.s_Quests[quest] = 1;
            Assert.Equal(quest != 0, CUISkillTreeDlg.OfflineSkillQuestLocked(skill));
            CUIQuest.s_Quests[quest] = 2;
            Assert.False(CUISkillTreeDlg.OfflineSkillQuestLocked(skill));
            // The quests are static and would otherwise carry over into the next row or test.
            CUIQuest.s_Quests.Clear();
        }
    }

    private static __IconItemSkill Shown(int slot) => Tree.m_pMySkillTree[Tree.m_iCurKindOf, Tree.m_iCurSkillPage, slot]!;
}
