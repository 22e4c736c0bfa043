/*
 * Works the genie's window and bar at random, as a player would, and gives the shuffle the means
 * to check the outcome. Tick, Slide and Fill change settings and then call KeepSettings;
 * StartOrStop only presses the bar's button. All turns the whole choice into text, so two states
 * can be compared as strings.
 */
using static Velquor.Core.COffline2622Genie;

namespace Velquor.Tests.Practice;

/// <summary>Ridod's window and bar, as the player of the <see cref="HuntShuffle"/> uses them.</summary>
internal static class SettingsHunt
{
    private static readonly string[] s_tabs = ["btn_attack", "btn_recovery", "btn_assist", "btn_etc"];

    private static readonly string[] s_sliders = ["scr_att_range", "scr_autorecovery_rate", "scr_hp_recovery_rate", "scr_mp_recovery_rate", "scr_pet_recovery_rate"];

    /// <summary>All that can be chosen, on one line.</summary>
    public static string All
    {
        get
        {
            var genie = HuntShuffle.Genie;
            // The order is fixed: ticks, then numbers, then skill and item ids. Ticks on and off
            // followed by a range of 30 would read "+ - 30", so a change shows at its own place in
            // the line.
            bool[] ticks =
            [
                genie.m_bAutoAttack, genie.m_bAutoRecovery, genie.m_bAssist, genie.m_bNoBasicAttack, genie.m_bHuntInPlace, genie.m_bHideRange,
                genie.m_bRecoveryMode, genie.m_bStay, .. genie.m_bPotionOn, .. genie.m_bAssistParty, .. genie.m_bEtc,
            ];
            return string.Join(' ', [.. ticks.Select(static tick => tick ? "+" : "-"), .. ((int[])[genie.m_iRange, genie.m_iSkillRate, .. genie.m_iPotionRate, genie.m_iHpCount, genie.m_iMpCount])
                .Select(static number => $"{number}"), .. genie.m_dwAttack.Concat(genie.m_dwPotion).Concat(genie.m_dwAssist).Select(static id => $"{id}")]);
        }
    }

    /// <summary>What Ridod says when he cannot hunt, or goes to town.</summary>
    public static IEnumerable<string> Reasons =>
    [
        .. Enumerable.Range(31000, 6).Append(31015).Select(static text => fmt.format_text_resource((uint)text)), "left for Ridod to use", "Ridod cannot",
    ];

    [HuntAction(8)]
    public static void StartOrStop(HuntShuffle shuffle)
    {
        // The button is looked up by the present state, so a click always turns it round; if it is
        // not found, nothing is clicked.
        if (COfflineUI.Find(s_pBar!, HuntShuffle.Genie.m_bRunning ? "btn_genie_stop" : "btn_genie_start") is { } button)
            shuffle.Client.Click(button);
    }

    [HuntAction(12)]
    public static void Tick(HuntShuffle shuffle)
    {
        var genie = HuntShuffle.Genie;
        // The taskbar button is pressed only while the window is hidden, as the tabs and buttons
        // below are sought in it.
        if (!genie.m_bVisible)
            HuntShuffle.Main.TaskbarButton25("btn_genie");
        Push(shuffle.Pick(s_tabs));
        shuffle.Client.Step(2);
        List<CQ7UIBase> buttons = [];
        Add(genie);
        // The list is gathered after the tab has had two steps to show its page, so it holds what
        // is visible now.
        if (buttons.Count > 0)
            shuffle.Client.Click(shuffle.Pick(buttons));
        shuffle.Client.Step(3);
        shuffle.KeepSettings();

        void Push(string id) => genie.ReceiveMessage(COfflineUI.Find(genie, id)!, Q7UIDef.UIMSG_BUTTON_CLICK);

        void Add(CQ7UIBase control)
        {
            // A hidden control ends the descent, which keeps out the buttons of the other tabs
            // even if they count as visible themselves.
            if (!control.m_bVisible)
                return;
            // The closing button is left out, or the window could vanish instead of a setting
            // being changed.
            if (control is CQ7UIButton { m_szID: not "btn_close" })
                buttons.Add(control);
            foreach (var child in control.m_Children)
                Add(child);
        }
    }

    [HuntAction(4)]
    public static void Slide(HuntShuffle shuffle)
    {
        MobilKaydir25(shuffle.Pick(s_sliders), shuffle.Dice.NextSingle());
        shuffle.KeepSettings();
    }

    [HuntAction(10)]
    public static void Fill(HuntShuffle shuffle)
    {
        // The upper bound of Next is exclusive, hence the 1 added to let LastSlot be drawn.
        var slot = shuffle.Dice.Next(FirstAttack, LastSlot + 1);
        // One time in six 0 is put in instead of a candidate's id. A slot without candidates stays
        // untouched.
        if (MobilAdaylar25(slot) is { Count: > 0 } candidates)
            MobilYuvaKoy25(slot, shuffle.Dice.Next(6) == 0 ? 0 : shuffle.Pick(candidates).Id);
        shuffle.KeepSettings();
    }
}
