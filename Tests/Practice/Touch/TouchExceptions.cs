namespace Velquor.Tests.Practice;

/// <summary>What the check of the phone's windows lets pass, by name.</summary>
internal static class TouchExceptions
{
    // Sizes that are fixed, and texts that need not be read to their end: a part of the fault.
    private static readonly string[] s_allowed =
    [
        "btn_help_menu_default is only", // rows that the game copies, each at the edge of the next
        "cuts \"https://",
        "speaks of a mouse: \"Click an item to take it (free).", "speaks of a mouse: \"Almak için bir eşyaya tıkla (ücretsiz).", // the mall's words are fixed
        "txt_tip speaks of a mouse", // the game shows the one for fingers in its place
        // The rows of the quests, whose plates show only below a finger
        "/szText brings \"", "btn_seedopen/txt_durum brings \"",
        "Hotkey_vertical/strpage0 brings \"", // the page's number stands where its two buttons meet
        // Thirty rewards on one screen
        "str_item_reward shows \"", "str_days shows \"", "mobil_adet shows \"", "damga shows \"",
        "satir_13 is only", // the last place beside the map, on a screen of 4:3
        // The siege's clock, and the places beside the map, which show their distance too
        "str_info_1 shows \"", "str_info_2 shows \"", "str_info_3 shows \"",
        .. Enumerable.Range(0, 14).Select(static row => $"satir_{row}/txt_ad_{row} shows \""),
        // Their widths and edges are fixed, and reach a little over what stands beside them.
        "re_inventory covers a part of", "re_transaction covers a part of",
        "re_skill covers a part of", "re_various_frame covers a part of", "mobil_char covers a part of", "mobil_cmd covers a part of",
        // The days of the calendar, and what asks for the party board anew
        "gun_0 is only", "gun_1 is only", "gun_2 is only", "gun_3 is only", "gun_4 is only", "gun_5 is only", "gun_6 is only", "mobil_yenile is only",
        // The party board is as wide as the widest screen, and shrinks on all others.
        "btn_katil is only", "btn_pm is only",
        "btn_ok stands behind btn_0", "btn_ok stands behind btn_del", // a keypad has its keys where everybody looks for them
        "btn_purchase stands behind btn_paint", // the game puts the paints at the lower left
        "btn_oy_ver is only", // eight candidates fill their window
        // The chat's rows, the buttons in the boxes' corners and those beside the folded ones
        "edit0 is only", "btn_gonder is only", "btn_buyut is only", "btn_katla is only", "btn_serit is only", "duzen_sohbet_ac is only", "duzen_bilgi_ac is only",
        "btn_normal is only", "btn_shout is only", "btn_party_force is only", "btn_knights is only", "btn_sekme_sunucu is only",
        // The puppet's switch in the stall's window, and the prices below the first slots of its market
        "mobil_kukla_tik is only", "mobil_kukla_tik/", "txt_yuva_durum_",
        // Two nations' columns beside each other, on a screen of 4:3
        "DO_base/DO_", "VA_base/VA_",
        // The rows of the auto-hunt's bar
        "btn_TargetOneOn is only", "btn_TargetOneAdd is only", "btn_TargetOneReturn is only", "btn_TargetTwoOn is only", "btn_TargetTwoAdd is only",
        "btn_TargetTwoReturn is only", "btn_TargetSamOn is only",
    ];

    public static bool Allows(string fault) => s_allowed.Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));
}
