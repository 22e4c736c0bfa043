/*
 * Runs the hotkey bar of the pet: eight skill cells, a mode button and an attack button, laid out
 * upright or flat. Hotkey creates the bar on first use and restores its direction and skills from
 * the saved settings. m_Cells holds the truth and m_pCellIcons only pictures it, so FillCells has
 * to run after each change of cells or direction. The life bar is an instance of the same class,
 * which is why the input handlers first compare themselves with s_pHotkey.
 */
using System.Globalization;

namespace Velquor.Core;

// The bar with the pet's mode, its attack and eight cells for its skills.
public sealed partial class COffline2622Pet
{
    public const int CELLS = 8;

    /// <summary>
    /// Cell areas are named "0" to "7" in the vertical group and "10" to "17" in the horizontal
    /// one.
    /// </summary>
    private const int FirstHorizontalCell = 10;

    public static COffline2622Pet? s_pHotkey;

    public bool m_bVertical;

    /// <summary>The skill in each cell, 0 for none.</summary>
    public readonly uint[] m_Cells = new uint[CELLS];

    /// <summary>
    /// Runs parallel to m_Cells; an entry is null when no icon could be made for the cell.
    /// </summary>
    public readonly __IconItemSkill?[] m_pCellIcons = new __IconItemSkill?[CELLS];

    /// <summary>
    /// The player is part of the key, so each one keeps a separate direction and set of skills.
    /// </summary>
    private static string VerticalKey => "petHotkeyVertical_" + CHudPos25.Player;

    private static string SkillsKey => "petHotkeySkills_" + CHudPos25.Player;

    private CQ7UIBase? ShownGroup => Find(m_bVertical ? "Hotkey_Vertical" : "HotKey_Horizontal");

    /// <summary>The bar of the pet's skills; null without a layout.</summary>
    public static COffline2622Pet? Hotkey()
    {
        // A bar without a parent is no longer part of the window tree, so it is built anew.
        if (s_pHotkey is { m_pParent: not null })
            return s_pHotkey;
        if ((s_pHotkey = MakePart(@"ui\co_pet_hotkey.uif")) is not { } bar)
            return null;
        FixShortStrings(bar);
        bar.m_bVertical = GetText(VerticalKey, "0") == "1";
        // Take keeps a longer saved list from overrunning the cells, and text that is no number
        // leaves 0, an empty cell.
        foreach (var (cell, text) in GetText(SkillsKey, "").Split(',').Take(CELLS).Index())
            uint.TryParse(text, CultureInfo.InvariantCulture, out bar.m_Cells[cell]);
        // Comes after both settings are read, because it draws from them.
        bar.LayOut();
        return bar;
    }

    /// <summary>Puts a skill into the first empty cell, or takes it off the bar.</summary>
    public static void ToggleHotkey(uint skill)
    {
        if (Hotkey() is not { } bar)
            return;
        // With cells 5, 0, 7, toggling 7 finds old = 2 and empties that cell; toggling 9 finds old
        // = -1 and free = 1, so 9 goes there.
        var (old, free) = (Array.IndexOf(bar.m_Cells, skill), Array.IndexOf(bar.m_Cells, 0u));
        // A full bar stops only an addition; a skill already on it can still be taken off.
        if (old < 0 && free < 0)
        {
            SystemMsg(Q7Lang.Ui("The pet bar is full."));
            return;
        }
        bar.m_Cells[old >= 0 ? old : free] = old >= 0 ? 0 : skill;
        SystemMsg(Q7Lang.Ui(old >= 0 ? "The skill was taken off the pet bar." : "The skill was put on the pet bar."));
        SetText(SkillsKey, string.Join(',', bar.m_Cells));
        bar.FillCells();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Clicks on the life bar count as handled but do nothing here.
        if (this != s_pHotkey)
            return true;
        switch (id)
        {
            // The clicks go round: defence asks for attack, attack for looting, looting for
            // defence. The button changes only when ShowMode runs with the new state.
            case "btn_def":
                SendMode(MODE_ATTACK);
                break;
            case "btn_att":
                SendMode(MODE_LOOTING);
                break;
            case "btn_loot":
                SendMode(MODE_DEFENCE);
                break;
            case "btn_attack":
                COffline2622PetWindow.UseSkill(COffline2622PetWindow.SKILL_DESIGNATED_ATTACK);
                break;
            case "btn_change":
                m_bVertical = !m_bVertical;
                SetText(VerticalKey, m_bVertical ? "1" : "0");
                LayOut();
                break;
        }
        return true;
    }

    public override bool OnIconDown(CQ7UIBase icon)
    {
        // The pattern binds cell only when the icon was found, so a foreign icon is left to
        // others.
        if (this != s_pHotkey || m_pCellIcons.IndexOfIcon(icon) is not (>= 0 and var cell))
            return false;
        COffline2622PetWindow.UseSkill(m_Cells[cell]);
        return true;
    }

    private void LayOut()
    {
        Show("Hotkey_Vertical", m_bVertical);
        Show("HotKey_Horizontal", !m_bVertical);
        // Takes the right and bottom edges of the visible group, so that the bar covers no more
        // than the cells shown.
        if (ShownGroup is { m_rcRegion: var shown })
            SetRegion(m_rcRegion with { right = shown.right, bottom = shown.bottom });
        m_rcMovable = m_rcRegion; // its ground drags it
        FillCells();
        ShowModeButtons();
        // A hidden bar needs no refit, as Appear places it when it is next shown.
        if (m_bVisible)
            _corner.Refit(this, FreeCorner());
    }

    private void FillCells()
    {
        for (var cell = 0; cell < CELLS; cell++)
        {
            // The old icon goes first, so a cell that is now empty doesn't keep its picture.
            DropIcon(ref m_pCellIcons[cell]);
            var id = (m_bVertical ? cell : FirstHorizontalCell + cell).ToString(CultureInfo.InvariantCulture);
            // An icon needs a known skill, a visible group and an area for the cell; without one
            // of them the cell stays bare.
            if (CGameBase.s_pTbl_Skill.Find(m_Cells[cell]) is { } skill && ShownGroup is { } group && COfflineUI.Find(group, id) is { } area)
                m_pCellIcons[cell] = COffline2622PetWindow.SkillIcon(skill, group, area.m_rcRegion, usable: true);
        }
    }

    private void ShowMode()
    {
        ShowModeButtons();
        Appear();
    }

    // Each button stands for the present mode and asks for the next.
    private void ShowModeButtons()
    {
        // ShownMode turns unknown modes into defence, so exactly one of the three buttons matches.
        var mode = ShownMode(State.Mode);
        ShowModeButton("btn_att", mode == MODE_ATTACK);
        ShowModeButton("btn_loot", mode == MODE_LOOTING);
        ShowModeButton("btn_def", mode == MODE_DEFENCE);
    }

    private void ShowModeButton(string id, bool isShown)
    {
        // Leaving an unchanged button alone means that TakeNewMeaning runs only when a button
        // newly appears.
        if (COfflineUI.Find(ShownGroup, id) is not { } button || button.m_bVisible == isShown)
            return;
        button.SetVisible(isShown);
        if (isShown)
            button.TakeNewMeaning(); // who clicks again, as the answer comes, keeps the mode that he asked for
    }
}
