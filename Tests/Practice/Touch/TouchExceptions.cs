namespace Velquor.Tests.Practice;

/// <summary>What the check of the phone's windows lets pass, by name.</summary>
internal static class TouchExceptions
{
    // Windows that still look as on the desktop where they need a design of their own. Whoever gives them one takes them off the list.
    private static readonly HashSet<string> s_waiting = new(StringComparer.Ordinal)
    {
        "co_pet_hotkey", "co_quest_mainstory_1_us", "co_siegewarfare", "co_siegewarfare_situation_open", "co_warfarepetition", "practice",
        "re_attendance_check", "re_bountylist_mini", "re_charactercreate", "re_characterselect", "re_clan_page", "re_clan_window",
        "re_clanladderpointlist", "re_commander_hotkey", "re_dxtypeoptioin", "re_eventnotice", "re_eventpremium", "re_help", "re_itemlist",
        "re_kinglist", "re_login_intro", "re_map1024", "re_minimap", "re_narration", "re_new_looting_option", "re_npcmenu",
        "re_page_state", "re_partyboard", "re_personaltrade",
        "re_pet_hpbar", "re_pet_page_inventory", "re_pet_page_skill", "re_pet_various_frame", "re_powerupstore", "re_quenbyhelper",
        "re_quest_viewer", "re_schedulerbutton", "re_search_monster_drop", "re_shopmall", "re_skill",
        "re_skilliconvieweroption", "re_taskbar_sub", "re_title_window", "re_tradeitemdisplay", "re_tradeitemdisplayspecial",
        "re_transaction", "re_union_window", "re_usa_character_delete", "re_usa_character_delete_certication", "re_usa_character_delete_msgbox",
        "re_voteboard", "re_webpage", "re_whisper_close", "re_whisper_open", "va_chat_small", "va_cmd", "va_msgoutput_small",
    };

    // Sizes that are fixed, and texts that are longer than anything a player meets: the beginning of the fault.
    private static readonly string[] s_allowed =
    [
        // The chat's rows, the buttons in the boxes' corners and those beside the folded ones
        "edit0 is only", "btn_gonder is only", "btn_buyut is only", "btn_katla is only", "btn_serit is only", "duzen_sohbet_ac is only", "duzen_bilgi_ac is only",
        "btn_normal is only", "btn_shout is only", "btn_party_force is only", "btn_knights is only", "btn_sekme_sunucu is only",
        // The rows of the auto-hunt's bar
        "btn_TargetOneOn is only", "btn_TargetOneAdd is only", "btn_TargetOneReturn is only", "btn_TargetTwoOn is only", "btn_TargetTwoAdd is only",
        "btn_TargetTwoReturn is only", "btn_TargetSamOn is only",
    ];

    public static bool Waits(Exhibit exhibit) => s_waiting.Contains(exhibit.Layout);

    public static bool Allows(string fault) => s_allowed.Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));
}
