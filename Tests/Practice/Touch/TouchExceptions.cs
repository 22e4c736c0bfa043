namespace Velquor.Tests.Practice;

/// <summary>What the check of the phone's windows lets pass, by name.</summary>
internal static class TouchExceptions
{
    // Windows that still look as on the desktop where they need a design of their own. Whoever gives them one takes them off the list.
    private static readonly HashSet<string> s_waiting = new(StringComparer.Ordinal)
    {
        "co_siegewarfare", "co_warfarepetition", "re_attendance_check", "re_charactercreate", "re_chatting_box", "re_clan_page", "re_clan_window",
        "re_genie_sub", "re_hotkey", "re_itemlist", "re_login_intro", "re_map1024", "re_minimenu", "re_npcmenu", "re_page_state", "re_party",
        "re_personaltrade", "re_powerupstore", "re_quest_mini_tip", "re_quest_viewer", "re_search_monster_drop", "re_skill", "re_transaction", "re_union_window", "re_voteboard",
    };

    // Sizes that are fixed, and texts that need not be read to their end: a part of the fault.
    private static readonly string[] s_allowed =
    [
        "btn_help_menu_default is only", // rows that the game copies, each at the edge of the next
        "cuts \"https://",
    ];

    public static bool Waits(Exhibit exhibit) => s_waiting.Contains(exhibit.Layout);

    public static bool Allows(string fault) => s_allowed.Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));
}
