using System.IO.Enumeration;

namespace Velquor.Tests.Practice;

/// <summary>What may be pressed in vain, and why.</summary>
internal static class SilentControls
{
    // Windows that no player can open: their classes lie in these folders.
    private static readonly HashSet<string> s_older =
    [
        .. Directory.EnumerateFiles(Path.Combine(ContentSources.Repository, "Code", "Core", "Game"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => Path.GetFileName(Path.GetDirectoryName(file)) == "Older").Select(static file => Path.GetFileName(file).Split('.')[0]),
    ];

    // Whoever sees these is not in the world yet. The road shuffle presses them.
    private static readonly string[] s_beforeTheWorld = ["re_character*", "re_usa_character*", "re_login*", "re_nation_select*", "re_lording*", "co_languageselect*", "options*"];

    // The exhibit and the button; "*" stands for any letters.
    private static readonly string[] s_allowed =
    [
        // Empty slots, and rows in which nobody stands
        "* */canta_*", "* */yuva_*", "* */slot_*", "* */ekstra_*", "re_warp* */button.pmrow", "re_cross25* */txt_yeni",

        // All fits one page, or the server has the next one
        "* */btn_page_up", "* */btn_page_down", "re_rightclickexchange* */btn_next", "re_rightclickexchange* */btn_down", "re_mailsystem* */btn_next",
        "re_mailsystem* */btn_pre", "re_mailsystem* */btn_remove_*", "re_pet_page_skill* */btn_left", "re_pet_page_skill* */btn_right",
        "re_cape_shop* */btn_color*", "co_palette_us* */btn_color*", "co_check* */btn_prev", "co_clanlist* */btn_up", "re_levelguide* *", "re_skill-* */btn_left",
        "re_skill-* */btn_right", "re_achieve-* */btn_page", "re_search_monster_drop* */btn_previously", "re_search_monster_drop* */btn_next",

        // A value at its end, or no points to spend
        "re_stat_preset* */btn_?_?", "re_page_state* */Btn_*", "re_page_state* */mobil_stat_dokun_*",

        // What is chosen already
        "co_pet_hotkey* */btn_def", "re_pet_* */btn_def", "re_pet_* */btn_*_active", "mobil_premium* */btn_mod_*", "re_support* */btn_kat",
        "mobil_events* */satir_etkinlik", "mobil_party* */satir_uye", "re_whisper_open* */satir_0", "re_hotkeypreset* */Base_Slot_0/Btn_Slot",
        "re_clan_window* */btn_clan", "re_powerupstore* */btn_tab1", "re_quenbyhelper* */btn_help_menu_default", "re_resurrection* */group_0/btn",
        "re_transaction* */btn_tab_item_buy", "re_union_window* */btn_selected1",

        // Nothing is there to be emptied, stopped, searched for, sent or put back
        "re_item* */btn_cancel", "re_ringupgrade* */btn_cancel", "re_combinateitem* */btn_cancel", "* */btn_stop", "* */btn_search", "* */btn_find", "* */btn_iptal",
        "* */btn_sifirla", "* */btn_reset", "* */btn_???*_defult", "re_dxtypeoptioin* */btn_all_low", "re_whisper_open* */btn_gonder",
        "re_talisman_upgrade* */btn_kusanili", "re_talisman_upgrade* */btn_onizle", "re_transaction* */btn_refresh", "practice-Controls */btn_cancel",

        // The same was asked for a moment ago, when another button was pressed
        "re_mailsystem* */btn_al_*", "re_mailsystem* */btn_hepsini_al", "re_mailsystem-Writing* */btn_mailsend", "re_rightclickexchange* */btn_exchange",

        // A row whose value the arrows in it turn
        "mobil_opt-FullPage */satir_onay", "mobil_opt-ShortNote */satir_onay",

        // One hears a voice
        "re_narration* */btn_play",

        // A switch that says in its own caption how it stands
        "re_box_batch* */btn_depo", "re_box_batch* */chk_elle", "mobil_rank* */sel_irk",

        // A question lies over the window, or opens in a box of the engine's
        "re_board_roulette* */button_roulette", "re_powerupstore-WholeBasket* */btn_buyall", "re_powerup_store* */btn_satin_al_*", "re_skill-* */btn_preset_hotkey",

        // The gallery shows these by themselves. In the game another window or the main procedure has their buttons.
        "re_cape_menu* *", "re_clan_crest_page* *", "re_clan_page* *", "re_rental_* *", "re_personal_trade_edit* *", "re_personaltrade* *", "re_piecechange* *",
        "re_quest_npctalk* *", "re_minimap* */Btn_Zoom*", "re_cash_warehouse* */btn_unlock", "re_warehouse* */btn_gold*", "va_cmd* *", "re_droppeditem* */btn_topla",
        "re_newtooltip* */btn_kapat", "re_monthly_radder* */title",
    ];

    // What the client asks now and then by itself: the timed items, the puppet's stall, what the server has, to be saved, and how the battle stands
    private static readonly string[] s_ownRequests = ["E9B8", "E9ED1101", "E9ED0000", "37", "8003"];

    // Clocks, and what blinks: the window and the part
    private static readonly string[] s_restless =
        ["* mobil_sure", "* txt_sure*", "mobil_lucky txt_cekilis_bitis", "mobil_hud txt_ping", "re_bountyvanguard str_count", "practice img_beacon"];

    /// <summary>Whether a button's request is among what was sent.</summary>
    public static bool HasRequest(string sent) => sent.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(s_ownRequests).Any();

    /// <summary>Whether a part of a window changes by itself from time to time.</summary>
    public static bool IsRestless(string window, string part) => s_restless.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, $"{window} {part}"));

    public static bool IsInTheWorld(Exhibit exhibit) => !s_beforeTheWorld.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, exhibit.Name));

    /// <summary>Whether a window has a class of its own, and players can open it.</summary>
    public static bool IsPlayed(CQ7UIBase window) => window.GetType() != typeof(COffline2622Window) && !s_older.Contains(window.GetType().Name);

    public static bool Allows(Exhibit exhibit, string path) => s_allowed.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, $"{exhibit.Name} {path}"));
}
