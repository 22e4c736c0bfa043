/*
 * Plays the hunter's own hand on the client: walking, clicking, fighting, talking, opening windows
 * and boxes, and leaving. The actions go through keys, clicks and touches, or call the client's
 * own procedures directly. Most are mere disturbance, but GoThere, ChooseFriend and Aim also let
 * time pass and then state through Expect what must still hold. Those three give up early where
 * the outcome would not be theirs to promise.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>How the player of the <see cref="HuntShuffle"/> moves, fights and talks himself.</summary>
internal static class WaysHunt
{
    /// <summary>
    /// W stands twice, so he goes that way in two draws out of five.
    /// </summary>
    private static readonly Key[] s_ways = [Key.W, Key.W, Key.S, Key.A, Key.D];

    private static readonly string[] s_windows =
    [
        "btn_macro", "btn_clan", "btn_inven", "btn_option", "btn_question", "btn_userinfo", "btn_mail", "btn_partywanted", "btn_genie", "btn_merchant",
        "btn_exit", "btn_powerup", "btn_minimap", "btn_rank", "btn_skill", "btn_achieve", "btn_menu", "btn_event", "btn_globalmap",
    ];

    [HuntAction(8)]
    public static void Open(HuntShuffle shuffle)
    {
        // With touch the choice comes from the panel keys, otherwise from the taskbar's button
        // names.
        if (shuffle.Client.Setup.Touch)
            PanelKeys.Run(shuffle.Pick(AutoFlow25.MobilAnahtarlar!));
        else
            HuntShuffle.Main.TaskbarButton25(shuffle.Pick(s_windows));
    }

    [HuntAction(3)]
    public static void Leave(HuntShuffle shuffle)
    {
        HuntShuffle.Main.RequestExit();
        // Between 0 and 19 steps pass, so the menu is met at different moments; the click follows
        // only if it is still visible.
        shuffle.Client.Step(shuffle.Dice.Next(20));
        if (HuntShuffle.Main.m_pUIExitMenu is { m_bVisible: true, m_pBtn_Chr: { } leave })
            shuffle.Client.Click(leave);
    }

    [HuntAction(3)]
    public static void OpenBox(HuntShuffle shuffle)
    {
        var (width, height) = WindowSetUp.Screen;
        shuffle.Client.Point(width / 2, height / 2); // at which the window opens
        // The box needs a dead creature less than 10 away to drop from. Without one, only the
        // pointer has moved.
        if (shuffle.Hero is { } hero && hero.Zone.Creatures.Find(one => !one.IsAlive && one.DistanceTo(hero) < 10) is { } near)
            Bundles.Open((int)shuffle.World.Loot.Drop(near, hero, [(BagPlay.Broth, 3), (BagPlay.Axe, 1), (BagPlay.Claw, 1)]));
    }

    [HuntAction(8)]
    public static void Walk(HuntShuffle shuffle)
    {
        // Lasts from 0.2 to just under 2.2 seconds.
        var (client, seconds) = (shuffle.Client, 0.2f + 2 * shuffle.Dice.NextSingle());
        if (client.Setup.Touch)
        {
            // Each axis falls between -1 and 1. The thumb must be lifted afterwards, as the key is
            // let go below, or he would walk on through the next actions.
            client.Steer(2 * shuffle.Dice.NextSingle() - 1, 2 * shuffle.Dice.NextSingle() - 1);
            client.Wait(seconds);
            client.LiftThumb();
            return;
        }
        var key = shuffle.Pick(s_ways);
        client.Hold(key);
        client.Wait(seconds);
        client.LetGo(key);
    }

    [HuntAction(6)]
    public static void ClickGround(HuntShuffle shuffle)
    {
        var (width, height) = WindowSetUp.Screen;
        for (var tries = 0; tries < 10; tries++)
        {
            // Only the lower two thirds of the screen are tried: at a height of 768, y runs from
            // 256 to 767.
            var (x, y) = (shuffle.Dice.Next(width), shuffle.Dice.Next(height / 3, height));
            var pixel = VirtualScreen.ClientToScreen(x, y);
            // A point covered by a window or a touch control is no ground, so another is drawn.
            // After ten covered points he clicks nothing.
            if (GuiEvents.Current!.Top(pixel) != null || TouchInput.Overlay?.Hit(pixel, out _) == true)
                continue;
            shuffle.Client.Click(x, y);
            return;
        }
    }

    [HuntAction(3)]
    public static void GoThere(HuntShuffle shuffle)
    {
        const float longest = 25, near = 3;
        // The goal lies up to 20 away along x and z, at his present height.
        var goal = HuntShuffle.Me.Position() + new __Vector3(40 * shuffle.Dice.NextSingle() - 20, 0, 40 * shuffle.Dice.NextSingle() - 20);
        COffline2622GlobalMap.WalkTo(goal, isMonster: false);
        // Half the time the walk is left running for other actions to cut into. During a trade he
        // is not held to the goal either.
        if (shuffle.Dice.Next(2) == 0 || HuntShuffle.Main.IsTradingWithPlayer)
            return;
        // The wait ends early once the way is no longer the player's choice, and after 25 at the
        // latest. He must then be within 3 of the goal or have it blocked.
        shuffle.LetPass(longest, static () => !WayRound.IsPlayersChoice);
        shuffle.Expect(() => WayFinder.Away(HuntShuffle.Me.Position(), goal) < near || WayFinder.IsBlocked(HuntShuffle.Me, goal), "He does not get where he was sent.");
    }

    [HuntAction(3)]
    public static void ChooseFriend(HuntShuffle shuffle)
    {
        var friend = CGameProcMain.UPCIdByName25(HuntShuffle.Friend);
        // A friend out of sight, or one who has become hostile, as in a duel, cannot serve for
        // this check.
        if (CGameBase.s_pOPMgr!.UPCGetByID(friend, true) is not { } seen || HuntShuffle.Me.IsHostileTarget(seen))
            return;
        HuntShuffle.Main.ChooseTarget(friend);
        shuffle.LetPass(4, static () => !HuntShuffle.Main.AwaitsTarget);
        // The first wait lets the choice arrive, this one gives the hunt time to disturb it.
        // Should the friend turn hostile meanwhile, a changed target is allowed.
        shuffle.LetPass(3);
        shuffle.Expect(() => HuntShuffle.Me.m_iIDTarget == friend || HuntShuffle.Me.IsHostileTarget(seen), "His choice of a friend is gone.");
    }

    [HuntAction(3)]
    public static void Aim(HuntShuffle shuffle)
    {
        var skills = HuntShuffle.Main.m_pMagicSkillMng;
        var own = HuntShuffle.Main.m_pUISkillTreeDlg.m_pMySkillTree.OfType<__IconItemSkill>();
        // An aim already begun is left alone, and without an area skill there is nothing to aim.
        if (skills.m_dwRegionMagicState == CMagicSkillMng.Aiming || own.FirstOrDefault(static one => one.pSkill?.iTarget == SkillTarget.AreaOfEnemies) is not { } area)
            return;
        skills.MsgSend_MagicProcess(-1, area.pSkill!);
        // The skill may be refused, for which the hunt is not to blame; only an aim that did begin
        // must last.
        if (skills.m_dwRegionMagicState != CMagicSkillMng.Aiming)
            return;
        shuffle.LetPass(3);
        shuffle.Expect(() => skills.m_dwRegionMagicState == CMagicSkillMng.Aiming, "His aim is gone.");
    }

    [HuntAction(4)]
    public static void ChooseSomebody(HuntShuffle shuffle)
    {
        // The -1 means nobody, so the choice can also be dropped.
        int[] ids = [-1, CGameProcMain.UPCIdByName25(HuntShuffle.Friend), .. CGameBase.s_pOPMgr!.m_NPCs.Keys];
        HuntShuffle.Main.ChooseTarget(shuffle.Pick(ids));
    }

    [HuntAction(3)]
    public static void Attack(HuntShuffle shuffle) => shuffle.Client.Strike(Key.R);

    [HuntAction(6)]
    public static void UseSkill(HuntShuffle shuffle)
    {
        // Entries without a skill become 0 and are filtered out, so only real ids are picked.
        uint[] skills = [.. HuntShuffle.Main.m_pUISkillTreeDlg.m_pMySkillTree.OfType<__IconItemSkill>().Select(static record => record.pSkill?.dwID ?? 0).Where(static id => id != 0)];
        if (skills.Length > 0)
            SkillSlots.Use(Field.Row(shuffle.Pick(skills)));
    }

    [HuntAction(3)]
    public static void Drink(HuntShuffle shuffle) =>
        HuntShuffle.Main.m_pMagicSkillMng.MsgSend_MagicProcess(-1, Field.Row(CGameBase.s_pTbl_Items_Basic.Find(BagPlay.Broth)!.dwEffectID1));

    [HuntAction(3)]
    public static void Talk(HuntShuffle shuffle)
    {
        shuffle.Client.Strike(Key.Enter);
        shuffle.Client.Type("Well met");
        // Half the time the words are typed but not sent, which leaves the line open to whatever
        // comes next.
        if (shuffle.Dice.Next(2) == 0)
            shuffle.Client.Strike(Key.Enter);
    }
}
