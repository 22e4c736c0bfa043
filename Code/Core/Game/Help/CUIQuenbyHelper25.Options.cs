using System.Globalization;

namespace Velquor.Core;

// The pages of options. What the player changes counts at once or with the save button, which keeps it.
public sealed partial class CUIQuenbyHelper25
{
    private const string GroupPrefix = "group_option_", FontGroup = GroupPrefix + "font", SecondFontGroup = GroupPrefix + "font2";
    private const string LootPrice = "PetOption/PetLootMoney";
    private const float ClientVersion = 2.523f, FullVolume = 100;

    /// <summary>The menu's texts for the pages, by their numbers.</summary>
    public static readonly uint[] OptionPageTexts = [7351, 7352, 7353, 7354, 7355, 7356, 7357, 7358, 7359, 7360, 7361];

    /// <summary>What each page shows.</summary>
    public static readonly string[] OptionPageGroups =
    [
        "group_option_game", "group_option_grapic", "group_option_sound", "group_option_pet", "group_option_effect", "group_option_language",
        "group_option_Looting", "group_option_subhp", FontGroup, "group_option_game2", "group_option_narration",
    ];

    /// <summary>All groups below the options, also those that no page shows.</summary>
    public static readonly string[] s_AllOptionGroups = [.. OptionPageGroups, SecondFontGroup, "group_option_voice", "group_option_voice2"];

    /// <summary>The narrator's voices as the player reads them.</summary>
    public static readonly string[] s_NarrationTypes = ["M1", "M2", "F1", "F2"];

    private readonly OrderedDictionary<string, CQ7UIBase> m_OptGroups = new(StringComparer.OrdinalIgnoreCase);

    // The pages in the menu: those that the layout has.
    private int[] m_Pages = [];
    private int m_iOptionPage = -1;
    private int m_iShownLootPrice;
    private bool m_bFont2;
    private CQ7UIString? m_pFrameVer;
    private CQ7SndObj? m_pSndSample;

    /// <summary>Keeps all options and puts them into effect.</summary>
    public static void SaveAndApplyAll25()
    {
        var isSaved = COption25.SaveChanges();
        COption25.Apply();
        if (isSaved) // told in the language that holds from now on
            TellSaved();
        else
            CUIOption.TellNotSaved();
        ShowPages();
    }

    /// <summary>Says that what was chosen in a window is kept now.</summary>
    internal static void TellSaved() => COffline2622Window.SystemMsg(Q7Lang.L("Your settings are saved.", "Ayarların kaydedildi."));

    /// <summary>Also keeps a price that was typed and not set yet.</summary>
    public void SaveAndApply()
    {
        if (Grp("Looting") is { m_bVisible: true })
        {
            TakeLootPrice();
            CGameProcedure.s_pProcMain?.LootSyncTick25(); // saving reads the server's price back
        }
        SaveAndApplyAll25();
    }

    /// <summary>A group of options by its full name, null when the layout lacks it.</summary>
    public CQ7UIBase? OptGroup25(string name) => m_OptGroups.GetValueOrDefault(name);

    // Of the program's window. That of the game's own screen is the host's to say.
    private static Resolution WindowSize => COptionDlg.HostWindowSize?.Invoke() ?? ChosenSize;

    // The window is smaller where the screen has less room.
    private static Resolution ChosenSize
    {
        get
        {
            var file = COption25.IniPath() ?? "";
            return new Resolution(Stored("Width", 1024), Stored("Height", 768));

            uint Stored(string key, int usual) => (uint)COptionDlg.GetPrivateProfileInt("ViewPort", key, usual, file);
        }
    }

    private CQ7UIEdit? LootPriceEdit => Grp("Looting")?.GetChildByID<CQ7UIEdit>("edit_pet_loot_money");

    public override void ShowValues()
    {
        base.ShowValues();
        if (m_iShownLootPrice != COption25.Get(LootPrice))
            ShowLootPrice();
        m_pFrameVer?.SetString(string.Create(CultureInfo.InvariantCulture, $"Frame {s_fFrmPerSec:F1} / Ver {ClientVersion:F3}"));
        var size = WindowSize;
        Grp("grapic")?.GetChildByID<CQ7UIString>("str_output_resolution")?.SetString($"{size.Width} x {size.Height}");
    }

    public void ShowOptionPage(int i)
    {
        m_iOptionPage = i;
        var shown = OptionPageGroups[i] == FontGroup && m_bFont2 ? SecondFontGroup : OptionPageGroups[i];
        foreach (var (name, group) in m_OptGroups)
            group.SetVisible(name.Equals(shown, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Does what a button without an option is for; false when it is none of them.</summary>
    public bool OnOptionButton(CQ7UIBase sender)
    {
        (string Group, string Id, Action Press)[] buttons =
        [
            ("subhp", "btn_original", () => CGameProcedure.s_pProcMain?.HudResetLayout25()),
            ("grapic", "Btn_Dx", () => s_pDxOption25?.Open()),
            ("grapic", "btn_font_clean", CDFont.ClearCache25),
            ("grapic", "btn_left_resolution", () => StepResolution25(-1)),
            ("grapic", "btn_right_resolution", () => StepResolution25(1)),
            ("Looting", "btn_newlooting", () => s_pLootOption25?.Open()),
            ("narration", "btn_setting", COffline2622NarrationSetup.Open2622),
            ("game2", "btn_skilloption", () => s_pSkillIconOption25?.Open()),
            ("font", "btn_newfont", ShowSecondFontPage),
            ("Looting", "btn_pet_loot_money", TakeLootPrice),
            ("narration", "btn_system_Play", () => PlayNarration("System", "Narration/SystemSound")),
            ("narration", "btn_kill_play", () => PlayNarration("Kill", "Narration/ChainSound")),
        ];
        var pressed = Array.Find(buttons, button => sender.HasId(button.Id) && sender == Btn(button.Group, button.Id));
        pressed.Press?.Invoke();
        return pressed.Press != null;
    }

    /// <summary>Takes the next larger (-1) or smaller (1) size of the screen that is offered.</summary>
    public void StepResolution25(int dir)
    {
        COptionDlg.LoadSupportedResolutions(); // without the sizes that the window has had
        var chosen = ChosenSize; // from the size that the window has, the next one might lead back there
        COptionDlg.OfferResolution(chosen);
        var sizes = COptionDlg.s_supportedResolutions;
        if (sizes.Count == 0 || s_Options is not { } options)
            return;
        var current = sizes.IndexOf(chosen);
        var next = current < 0 ? 0 : Math.Clamp(current + dir, 0, sizes.Count - 1);
        if (next == current)
            return;
        var size = sizes[next];
        // The host hears of it also while the game fills the screen: the window that comes after that has this size.
        CUIOption.HostApplyScreen?.Invoke(options.bWindowMode, (int)size.Width, (int)size.Height, options.bVSyncEnabled);
        COption25.Write(COption25.IniPath(), ("ViewPort", "Width", $"{size.Width}"), ("ViewPort", "Height", $"{size.Height}"));
    }

    /// <summary>Plays a recording at a volume from 0 to 1, in place of the one before.</summary>
    public void PlaySample25(string file, float volume)
    {
        ReleaseSample();
        m_pSndSample = s_SndMgr.CreateObj(file, CQ7SndObj.SNDTYPE_2D);
        m_pSndSample?.SetMaxVolume(volume);
        m_pSndSample?.Play();
    }

    private void LoadOptionPages()
    {
        foreach (var name in s_AllOptionGroups)
        {
            if (m_pGroupOption?.GetChildByID(name) is not { } group)
                continue;
            m_OptGroups[name] = group;
            group.SetVisible(false);
        }
        m_Pages = [.. Enumerable.Range(0, OptionPageGroups.Length).Where(page => OptGroup25(OptionPageGroups[page]) != null)];
        m_pBtnSave = m_pGroupOption?.GetChildByID<CQ7UIButton>("btn_save");
        m_pFrameVer = m_pGroupOption?.GetChildByID<CQ7UIString>("txt_frame_ver");
        BuildBindings();
        NameResetButton();
    }

    private void ShowOptionTab()
    {
        BuildMenu(m_Pages.Select(page => TextOf(OptionPageTexts[page])));
        ShowValues();
        ShowLootPrice();
        SelectMenu(Math.Max(0, Array.IndexOf(m_Pages, m_iOptionPage)));
    }

    private void NameResetButton()
    {
        foreach (var text in StringsOf(Btn("subhp", "btn_original")))
            text.SetString(Q7Lang.L("Reset layout", "Yerleşimi sıfırla"));
    }

    private static void ShowPages()
    {
        if (CGameProcedure.s_pProcMain?.m_pUIQuenbyHelper25 is { m_bVisible: true } window)
            window.ShowValues();
    }

    private CQ7UIBase? Grp(string name) => OptGroup25(GroupPrefix + name);

    private CQ7UIButton? Btn(string group, string id) => Grp(group)?.GetChildByID<CQ7UIButton>(id);

    private void ShowSecondFontPage()
    {
        m_bFont2 = true;
        ShowOptionPage(m_iOptionPage);
    }

    private void TakeLootPrice()
    {
        if (TypedAmount.TryRead(LootPriceEdit?.GetString(), out var price))
            COption25.Change(LootPrice, price);
        ShowLootPrice();
    }

    // In place of what the player may be typing there.
    private void ShowLootPrice()
    {
        m_iShownLootPrice = COption25.Get(LootPrice);
        LootPriceEdit?.Preset(m_iShownLootPrice.ToString(CultureInfo.InvariantCulture));
    }

    private void PlayNarration(string kind, string volumeOption)
    {
        var voice = s_NarrationTypes[Math.Clamp(COption25.Get("Narration/Narration_Type"), 0, s_NarrationTypes.Length - 1)];
        PlaySample25($@"Snd\Narration\{kind}\{voice.ToLowerInvariant()}\01.ogg", COption25.Get(volumeOption) / FullVolume);
    }

    // To release it is not enough, since the manager keeps it for whoever asks next.
    private void ReleaseSample()
    {
        m_pSndSample?.Stop();
        s_SndMgr.ReleaseObj(ref m_pSndSample);
    }
}
