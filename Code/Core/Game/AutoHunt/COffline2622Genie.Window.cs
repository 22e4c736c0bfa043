/*
 * Binds the layout's controls to the hunt's settings and keeps their looks in step with them. Load
 * finds the slot areas and count texts, writes the labels, reads the settings and then opens the
 * attack tab, which draws the icons. From then on RefreshIcons redraws from the slot values
 * whenever the window is shown or another tab is chosen. It relies on ShownArea, so an icon
 * appears only where its tab is open and its mode is chosen. Typed counts are read back when the
 * window closes.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window: its labels, tabs and icons.
public sealed partial class COffline2622Genie
{
    private const int MoveBar = 60;

    /// <summary>
    /// Each name is also the id of the tab's panel under m_pRoot, and ButtonOfTab derives the
    /// button's id from it.
    /// </summary>
    private static readonly string[] m_Tabs = ["explain", "attack", "recovery", "assist", "etc"];

    /// <summary>
    /// Text number, fallback text, and the controls that get it. The last entry spreads over the
    /// further options: n = 1 gives text 31034 for str_etc_01, n = 2 gives 31035 for str_etc_02.
    /// </summary>
    private static readonly (uint Text, string Otherwise, string[] Ids)[] s_labels =
    [
        (31016, "Tirnavel Ridod", ["str_genie_name"]),
        (31017, "Note", ["str_explain_title"]),
        (31018, "", ["str_explain"]),
        (31019, "Attack mode", ["str_att_mode"]),
        (31020, "Recovery mode", ["str_rc_mode"]),
        (31021, "Skills register", ["str_add_skill"]),
        (31022, "Use recovery skill at %", ["str_skill_rate"]),
        (31023, "Attack range", ["str_att_range"]),
        (31024, "Range of activities", ["str_act_range"]),
        (31025, "HP", ["str_hp"]),
        (31026, "MP", ["str_mp"]),
        (31027, "Pet", ["str_pet"]),
        (31028, "Recovery", ["str_hp_recovery", "str_mp_recovery", "str_pet_recovery"]),
        (31029, "at % consume potion automatically", ["str_hp_rate", "str_mp_rate", "str_pet_rate"]),
        (31030, "Set the automatic use of 2nd skill", ["str_ass_use_set"]),
        (31031, "Set skills to be applied", ["str_party_set"]),
        (31032, "Party", [.. Enumerable.Range(1, AssistSlots).Select(n => $"str_{n:00}")]),
        (31033, "Set Others", ["str_etc_title"]),
        .. Enumerable.Range(1, FurtherOptions).Select(n => (31033u + (uint)n, "", (string[])[$"str_etc_{n:00}"])),
    ];

    // Older layouts have them hidden.
    private static readonly string[] s_alwaysShown =
    [
        "btn_attack_style", "btn_recovery_style", "str_att_mode", "str_rc_mode", "str_add_skill", "btn_auto_recovery_on", "btn_auto_recovery_off",
        "scr_autorecovery_rate", "Attack_autorecovery_str", "str_skill_rate", "btn_hide_attack_range", "str_hide_attack_range", "scr_act_range",
        "Attack_actrange_str", "str_act_range", "btn_pet_recovery_on", "btn_pet_recovery_off", "scr_pet_recovery_rate", "str_pet", "str_pet_recovery",
        "str_pet_rate", "RecoveryPet_str", .. Enumerable.Range(1, AssistSlots).Select(n => $"btn_party_{n}"),
    ];

    /// <summary>
    /// Filled by slot number when a slot first has something to draw; Release empties it.
    /// </summary>
    private readonly Dictionary<int, CQ7UIImage> m_Icons = [];
    /// <summary>
    /// Indexed by the slot number itself, hence the one extra element. An entry stays null where
    /// the slot has no store or the layout has no area for it.
    /// </summary>
    private readonly CQ7UIArea?[] _areas = new CQ7UIArea?[LastSlot + 1];
    private readonly CQ7UIString?[] _potionCounts = new CQ7UIString?[Potions];
    private CQ7UIBase? m_pRoot;

    /// <summary>The icon of an item; null when the client has none for it.</summary>
    public static string? ItemIconFN(uint id)
    {
        if (!COffline2622Window.ItemTables(id, out var basic, out var ext) || ext == null)
            return null;
        CGameBase.MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var file, out _, out _);
        return file.Length > 0 ? file : null;
    }

    /// <summary>The area of a slot, if its tab and its mode are the ones that show.</summary>
    public CQ7UIArea? ShownArea(int slot) =>
        (slot >= FirstPotion || (slot >= FirstHeal) == m_bRecoveryMode) && _areas[slot] is { } area && IsShown(area.m_pParent) ? area : null;

    /// <summary>
    /// The order matters: BindSlots searches below m_pRoot, and ShowTab draws icons from the areas
    /// bound there and the slot values, so both must come after their sources.
    /// </summary>
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pRoot = GetChildByID("genie") ?? this;
        COffline2622Window.FixShortStrings(this);
        BindSlots();
        WriteLabels();
        foreach (var id in s_alwaysShown)
            COffline2622Window.Show(this, id, true);
        ReadSettings();
        SetUpSlidersAndCounts();
        ShowTab("attack");
        RefreshButtons();
        // Only a strip at the top can be dragged: with the top at 200, it reaches down to 260.
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveBar };
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        WriteLabels();
        ForgetMobileTexts();
    }

    public override void SetVisible(bool visible)
    {
        // Done before the base hides the window, and only if it was showing, so hiding it twice
        // does not read the counts again.
        if (m_bVisible && !visible)
            ReadCounts();
        base.SetVisible(visible);
        if (visible)
            RefreshIcons();
    }

    public override void OnWorkHide25() => ReadCounts();

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    /// <summary>
    /// The layout spells this one button's id without the "i", so it cannot be built from the tab's
    /// name.
    /// </summary>
    private static string ButtonOfTab(string tab) => tab == "explain" ? "btn_explan" : "btn_" + tab;

    private static void PutDown(CQ7UIBase? root, string button, bool isDown) =>
        COfflineUI.Find<CQ7UIButton>(root, button)?.SetState(isDown ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    /// <summary>
    /// Climbs the parents until it meets this window, which counts as shown even while hidden. A
    /// hidden control or a missing parent on the way gives false.
    /// </summary>
    private bool IsShown(CQ7UIBase? control) => control == this || (control is { m_bVisible: true } && IsShown(control.m_pParent));

    private void Write(string id, string text) => COffline2622Window.Text(this, id, text);

    private void BindSlots()
    {
        const int FirstCountText = 8;
        for (var slot = FirstAttack; slot <= LastSlot; slot++)
            _areas[slot] = StoreOf(slot).Values == null ? null : COfflineUI.Find<CQ7UIArea>(this, slot.ToString(CultureInfo.InvariantCulture));
        // On phones the healing skills show in the attacks' cells.
        for (var slot = FirstHeal; slot < FirstPotion; slot++)
            _areas[slot] ??= _areas[slot - AttackSlots];
        // The count texts have bare numbers as ids, just as the slot areas do, so they are sought
        // in the recovery panel first: potion 0 is "8", potion 1 is "9".
        var panel = COfflineUI.Find(m_pRoot, "recovery") ?? this;
        for (var i = 0; i < Potions; i++)
            _potionCounts[i] = COffline2622Window.Str(panel, (FirstCountText + i).ToString(CultureInfo.InvariantCulture));
    }

    private void WriteLabels()
    {
        // Options 9 and 10 take the text style of option 8 before their labels are written;
        // without option 8 they keep their own.
        if (COffline2622Window.Str(this, "str_etc_08") is { } model)
        {
            COffline2622Window.Str(this, "str_etc_09")?.SetStyle(model.m_dwStyle);
            COffline2622Window.Str(this, "str_etc_10")?.SetStyle(model.m_dwStyle);
        }
        foreach (var (text, otherwise, ids) in s_labels)
            Array.ForEach(ids, id => Write(id, T(text, otherwise)));
    }

    private void ShowTab(string chosen)
    {
        foreach (var tab in m_Tabs)
        {
            COffline2622Window.Show(m_pRoot, tab, tab == chosen);
            PutDown(this, ButtonOfTab(tab), tab == chosen);
        }
        RefreshIcons();
    }

    private void RefreshIcons()
    {
        var drawsIcons = !IsMobile;
        for (var slot = FirstAttack; slot <= LastSlot; slot++)
        {
            // The icon is hidden, not removed, when the slot is out of view, empty or without a
            // picture, so ShowIcon can use it again.
            if (drawsIcons && ShownArea(slot) is { } area && IconOf(slot) is { } file)
                ShowIcon(slot, area, file);
            else
                m_Icons.GetValueOrDefault(slot)?.SetVisible(false);
        }
        RefreshPotionCounts();
    }

    /// <summary>
    /// A slot without a value and one holding 0 both count as empty; otherwise potions are looked
    /// up as items and the rest as skills.
    /// </summary>
    private string? IconOf(int slot) => SlotValue(slot) is not (not 0 and var id) ? null : IsPotionSlot(slot) ? ItemIconFN(id) : CGameBase.OfflineSkillIconFN(id);

    private void ShowIcon(int slot, CQ7UIArea area, string file)
    {
        var extent = IsPotionSlot(slot) ? __IconItemSkill.IconExtent : 1;
        // The image hangs on the area's parent and so vanishes with its tab. One made earlier is
        // reused, which is why texture and region are set again below.
        if (!m_Icons.TryGetValue(slot, out var icon))
            m_Icons[slot] = icon = COffline2622Window.Image(area.m_pParent!, file, area.m_rcRegion, 0, 0, extent, extent);
        icon.SetTex(file);
        icon.SetRegion(area.m_rcRegion);
        icon.SetVisible(true);
    }

    private void RefreshPotionCounts()
    {
        for (var i = 0; i < Potions; i++)
        {
            // A blank means no potion is chosen, while 0 means the chosen one has run out.
            if (m_dwPotion[i] == 0)
                _potionCounts[i]?.SetString("");
            else
                _potionCounts[i]?.SetStringAsInt(CountInBag(m_dwPotion[i]));
        }
    }
}
