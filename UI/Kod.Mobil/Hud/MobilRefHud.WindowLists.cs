namespace Velquor.UI.Mobil;

// Which windows belong to the HUD, and which it replaces.
public sealed partial class MobilRefHud
{
    public const string HudId = "mobil_hud";

    /// <summary>Windows of the desktop that the HUD replaces. In English: "hidden".</summary>
    internal static readonly HashSet<string> Gizli = new(StringComparer.Ordinal)
    {
        "re_minimap", "re_uisubhpbar", "va_cmd", "do_cmd", "va_chat_small", "do_chat_small", "va_msgoutput_small", "do_msgoutput_small",
        "re_taskbar_sub", "re_schedulerbutton", "re_eventnotice", "re_eventquest", "re_maintopnotice", "re_commander_hotkey", "co_durability_us",
    };

    /// <summary>Windows of the game that the HUD adopts. In English: "HUD parts".</summary>
    internal static readonly HashSet<string> HudParcalari = new(StringComparer.Ordinal)
    {
        "re_hpbar", "re_party", "re_genie_sub", "re_chatting_box", "re_information_box", "re_hotkey", "re_taskbar_main",
        "re_target_framebar", "re_quest_mini_tip", "re_droppeditem", "mobil_ms",
    };

    /// <summary>Notices that count as parts of the HUD. In English: "notices".</summary>
    internal static readonly HashSet<string> Bildirimler = new(StringComparer.Ordinal)
    {
        "re_war_borderdefence_enter", "re_war_chaos_enter", "re_war_sabrunt_enter", "re_tradeitemdisplay", "re_tradeitemdisplayspecial",
        "re_achieve_title", "re_quest_completed",
    };

    /// <summary>Windows of the HUD's family that are none of its parts. In English: "outside the HUD".</summary>
    internal static readonly HashSet<string> HudDisi = new(StringComparer.Ordinal) { "re_genie" };

    /// <summary>Windows at the right that push the ring of skills aside. In English: "right windows".</summary>
    internal static readonly string[] SagPencereler = ["re_skill", "mobil_cmd", "re_inventory"];

    // The pet's bar and its commands, which show while it is called.
    private static readonly string[] s_petBoxes = ["re_pet_hpbar", "co_pet_hotkey"];

    /// <summary>Entries of the menu that nobody sees. In English: "hidden in the menu".</summary>
    internal static readonly string[] s_MenuGizli = ["btn_m_ayarlar", "btn_m_magaza", "btn_m_destek"];
}
