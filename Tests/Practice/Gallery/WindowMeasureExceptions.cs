namespace Velquor.Tests.Practice;

/// <summary>What may look otherwise in a window that has seen another measure: parts of the lines that tell it.</summary>
internal static class WindowMeasureExceptions
{
    // These go on by themselves.
    private static readonly string[] s_moving =
        ["/Base_Ani_", "/re_login_intro/bg_ground", "/re_maintopnotice/text_notice", "/img_drop ", "/re_loadingscreen2022/", "/re_whisper_open/exit_chat", "/exit_chat"];

    // In the game the other parts of the HUD give them their places.
    private static readonly string[] s_hud = ["/re_pet_hpbar lies", "/re_commander_hotkey lies", "/re_droppeditem lies", "/re_chatting_box/base_main/base_chat/", "/re_information_box/base_msgwnd/CQ7UIString"];

    // Texts that follow the player's size or the window's scale only when their window opens anew, or only before that, and what stands around them.
    // Whoever mends one takes it off the list.
    private static readonly string[] s_waiting =
    [
        "_adet has letters", "/mobil_metin_", "/co_check/text_", "/co_languageselect/", "/co_palette_us/", "/co_siegewarfare/str_info_",
        "/mobil_opt/satir_onay", "/mobil_opt/kutu_deger", "/re_login_intro/Group_Login/", "/re_minimenu/", "/re_nation_select/text_", "/re_newtooltip",
        "/re_various_frame/", "/re_powerup_store/mobil_magaza_", "/re_quest_viewer/btn_close/", "/mobil_support/lst_talep/", "/re_warp/mobil_hedef_bilgi",
        "/re_board_roulette/group_message_box/text_message", "/re_clan_window/text_notice", "/re_whisper_open/btn_", "/mobil_safe/lst_cihaz/",
        // The pictures of items behind their cells' texts, and the places of a box's items
        "/re_inventory/", "/re_rightclickexchange/", "/re_upgradeselect/mobil_opak_zemin",
    ];

    public static bool Allows(string fault) => s_moving.Concat(s_hud).Concat(s_waiting).Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));
}
