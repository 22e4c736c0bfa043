namespace Velquor.Tests.Practice;

/// <summary>What may look otherwise in a window that has seen another measure: parts of the lines that tell it.</summary>
internal static class WindowMeasureExceptions
{
    // These go on by themselves.
    private static readonly string[] s_moving =
        ["/Base_Ani_", "/re_login_intro/bg_ground", "/re_maintopnotice/text_notice", "/img_drop ", "/re_loadingscreen2022/", "/re_whisper_open/exit_chat", "/exit_chat"];

    // In the game the other parts of the HUD give them their places.
    private static readonly string[] s_hud = ["/ui_torvekfloor lies", "/re_pet_hpbar lies", "/re_commander_hotkey lies", "/re_droppeditem lies", "/re_chatting_box/base_main/base_chat/", "/re_information_box/base_msgwnd/CQ7UIString"];

    // Texts that have the same size for everybody: those of the HUD, and those whose cells, buttons and lines have room for just that one.
    private static readonly string[] s_fixed =
    [
        "/re_pet_hpbar/", "/re_borderdff/str_", "/re_genie_sub/", "/re_quest_mini_tip/row_", "/re_attendance_check/group_daily_rewards/", "/mobil_adetler/",
        "/re_inventory/mobil_capraz/", "/re_tradeinventory/mobil_kukla_tik/", "/mobil_slave/txt_yuva_durum_", "/re_rightclickexchange/txt_title", "/re_voteboard/mobil_vb_temsil/",
        "/re_newtooltip/", "/mobil_events/lst_etkinlik/",
    ];

    // What nobody sees, as the settings show alone: a card's lines are broken when it opens, and the box for a price stands on another page than the size of texts.
    private static readonly string[] s_unseen = ["/re_newtooltip", "/mobil_opt/kutu_deger"];

    // What nobody sees either: the boxes of one line stay as high as larger letters were, one ground lies behind another, and the pictures in a box are three pixels
    // larger when it opens for the first time.
    private static readonly string[] s_hidden = ["/mobil_support/lst_talep/", "/re_upgradeselect/mobil_opak_zemin", "/re_rightclickexchange/item_"];

    // Before the world all windows have their full size.
    private static readonly string[] s_entry = ["/re_nation_select", "/re_login_intro/str_warning1"];

    // The game's fonts are whole points, and the smallest of them are raised to what can be read: between the two a text may lose some of its growth.
    private static readonly string[] s_rounded = ["/co_palette_us/group_bottom/text_cost"];

    public static bool Allows(string fault) => s_moving.Concat(s_hud).Concat(s_unseen).Concat(s_hidden).Concat(s_entry).Concat(s_rounded).Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));

    /// <summary>Whether the letters of a text may be as small as with a smaller font.</summary>
    public static bool AllowsOneSize(string fault) => s_fixed.Any(allowed => fault.Contains(allowed, StringComparison.Ordinal));
}
