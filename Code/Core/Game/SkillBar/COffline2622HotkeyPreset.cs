/*
 * Keeps skill numbers by tree, row and cell, and saves each change at once as a text option under
 * the character's name. Open reads the options into m_dwSkill, and button clicks, drops and cell
 * clicks then change the state and end in Refresh. Applying asks first: AskApply shows the box,
 * and its answer comes back through CallBackProc, which hands the rows to the main bar. The number
 * of used slots lives in CUIHotKeyDlg, not here.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Eight fillings of the whole skill bar ("ağaç": tree), kept on this device for each character, and how many slots of a page are used.</summary>
public sealed partial class COffline2622HotkeyPreset : CQ7UIBase
{
    public const int AGAC = 8;

    /// <summary>The rows of a tree, one for each page of the bar; how many of them are shown; the cells of a row.</summary>
    public const int SAVES = 8, PAGE_SAVES = 4, CELLS = 10;

    /// <summary>
    /// Goes out with ShowWindow and comes back as the id in CallBackProc.
    /// </summary>
    private const int MSGBOX_APPLY = 1;
    private const string TreeOption = "Agac", UsedSlotsOption = "USlot";

    public static COffline2622HotkeyPreset? s_pInstance;

    // By tree, row and cell.
    private readonly uint[,,] m_dwSkill = new uint[AGAC, SAVES, CELLS];
    /// <summary>
    /// Both count from zero: the page is 0 or 1, the tree 0 to 7. The tree is saved and shown one
    /// higher.
    /// </summary>
    private int m_iPage, m_iAgac;
    private CUIMsgBoxOkCancel? m_pMsgBox;

    public static void Toggle() => WindowSetUp.Toggle(ref s_pInstance, static window => window.TryFrom(@"ui\re_hotkeypreset.uif"), static window => window.Open());

    /// <summary>"Load the used" slots: gives the main bar the character's number.</summary>
    public static void KullanilanYukle25()
    {
        // The clamp keeps a saved 0 or 99 from leaving the bar with no slots or more than a row
        // has.
        CUIHotKeyDlg.s_iOffline2622UseSlots = Math.Clamp(Option(UsedSlotsOption, CUIHotKeyDlg.UsualUsedSlots), 1, CELLS);
        COffline2622HotkeyBar.Bar0()?.Offline2622ApplyUseSlots();
    }

    /// <summary>Whether a "cell is under" a point.</summary>
    public static bool HucreAltinda(_POINT point) => s_pInstance is { m_bVisible: true } window && window.HucreBul(point, out _, out _);

    /// <summary>True when the point is in the window; a cell there takes the skill.</summary>
    public static bool DropSkill(__IconItemSkill? record, _POINT point)
    {
        // False lets the caller offer the skill elsewhere.
        if (s_pInstance is not { m_bVisible: true } window || record?.pSkill is not { } skill)
            return false;
        // A drop beside the cells still counts as taken, so the main bar does not treat it as
        // thrown away.
        if (!window.HucreBul(point, out var row, out var cell))
            return window.IsIn(point.x, point.y);
        window.Kaydet(window.RowOf(row), cell, skill.dwID);
        return true;
    }

    /// <summary>
    /// Changing this form would cut every character off from the saved trees.
    /// </summary>
    public static string OptKey(string name) => $"HkPre_{CHudPos25.Player}_{name}";

    public void Open()
    {
        // A saved 12 becomes 8, index 7; with nothing saved the first tree opens.
        m_iAgac = Math.Clamp(Option(TreeOption, 1), 1, AGAC) - 1;
        for (var index = 0; index < m_dwSkill.Length; index++)
        {
            // One index runs over all 640 cells. Index 123 is cell 3, and 123 / 10 = 12 gives tree
            // 1 and row 4.
            var tree = index / CELLS / SAVES;
            var row = index / CELLS % SAVES;
            var cell = index % CELLS;
            // The negative check must precede the cast, which would turn -1 into a huge id.
            m_dwSkill[tree, row, cell] = SkillSlots.OfOwnNation((uint)Math.Max(0, Option(CellOption(tree, row, cell), 0)));
        }
        // Comes before Refresh, which shows the number this sets.
        KullanilanYukle25();
        m_iPage = 0;
        Refresh();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // Messages other than clicks become null and fall to the default, which reports them as
        // not handled.
        switch (message == UIMSG_BUTTON_CLICK ? sender.m_szID : null)
        {
            case "Btn_pre" or "Btn_next":
                m_iPage = sender.m_szID == "Btn_pre" ? 0 : 1;
                break;
            case "Btn_up" or "Btn_down":
                m_iAgac = Math.Clamp(m_iAgac + (sender.m_szID == "Btn_up" ? 1 : -1), 0, AGAC - 1);
                OptionSet(TreeOption, m_iAgac + 1);
                break;
            case "btn_uslot_up" or "btn_uslot_down":
                // Saved first, because KullanilanYukle25 reads the number back from the option and
                // passes it to the bar.
                OptionSet(UsedSlotsOption, Math.Clamp(CUIHotKeyDlg.s_iOffline2622UseSlots + (sender.m_szID == "btn_uslot_up" ? 1 : -1), 1, CELLS));
                KullanilanYukle25();
                break;
            // Must stand before the plain case, or the question would come for an empty tree too.
            case "Btn_aply" when IsEmptyTree():
                Say(Q7Lang.L("This skill tree has no skills yet.", "Bu yetenek ağacında henüz yetenek yok."));
                break;
            case "Btn_aply":
                AskApply();
                break;
            case "Btn_close":
                SetVisible(false);
                break;
            case "Btn_Slot":
                // Turns the main bar to the page this row stands for: the second button on the
                // second page gives page index 5.
                CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg.SetHotKeyPage(RowOf(Array.IndexOf(m_pSlotBtns, sender)));
                break;
            // Counted as handled, though they do nothing here.
            case "Btn_formal" or "Btn_save" or "Btn_Clear" or "Btn_cancel" or "Btn_Change":
                break;
            default:
                return false;
        }
        Refresh();
        return true;
    }

    public override void CallBackProc(int id, int flag)
    {
        const int Ok = 1;
        // Any answer but OK, or a missing main bar, changes nothing. The tree is the one selected
        // when the answer comes.
        if (id != MSGBOX_APPLY || flag != Ok || COffline2622HotkeyBar.Bar0() is not { } bar)
            return;
        for (var row = 0; row < SAVES; row++)
            bar.Offline2622ApplyPreset(row, SkillsOf(row));
        Say(Q7Lang.L($"Skill tree {m_iAgac + 1} applied.", $"Yetenek Ağacı {m_iAgac + 1} uygulandı."));
    }

    /// <summary>Either button empties a cell.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // The question lies over the cells.
        if (!m_bVisible || m_pChildUI != null || (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_RBCLICK)) == 0
            || !HucreBul(current, out var row, out var cell) || m_dwSkill[m_iAgac, RowOf(row), cell] == 0)
            return base.MouseProc(flags, current, previous);
        // Zero is saved as well, so the cell stays empty at the next Open.
        Kaydet(RowOf(row), cell, 0);
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    /// <summary>
    /// Indexes count from zero here: tree 1, row 4, cell 3 is "A1_S4_3".
    /// </summary>
    private static string CellOption(int tree, int row, int cell) => $"A{tree}_S{row}_{cell}";

    /// <summary>
    /// Text that does not parse as an int gives the usual value. Reading and writing share the
    /// invariant culture, so the system's language does not matter.
    /// </summary>
    private static int Option(string name, int usual) =>
        int.TryParse(COption25.GetText(OptKey(name), ""), CultureInfo.InvariantCulture, out var value) ? value : usual;

    private static void OptionSet(string name, long value) => COption25.SetText(OptKey(name), value.ToString(CultureInfo.InvariantCulture));

    private static void Say(string line) => COffline2622Window.SystemMsg(line);

    /// <summary>
    /// Page 1 and shown row 2 give saved row 6.
    /// </summary>
    private int RowOf(int shownRow) => m_iPage * PAGE_SAVES + shownRow;

    private uint[] SkillsOf(int row) => [.. Enumerable.Range(0, CELLS).Select(cell => m_dwSkill[m_iAgac, row, cell])];

    private bool IsEmptyTree() => Enumerable.Range(0, SAVES).SelectMany(SkillsOf).All(id => id == 0);

    // kaydet: save
    private void Kaydet(int row, int cell, uint id)
    {
        // Changes the selected tree only. The row is a saved one, 0 to 7.
        m_dwSkill[m_iAgac, row, cell] = id;
        OptionSet(CellOption(m_iAgac, row, cell), id);
        Refresh();
    }

    private void AskApply()
    {
        const int AboveCentre = 80;
        if (m_pMsgBox == null)
        {
            var box = new CUIMsgBoxOkCancel { IsReturnOk = true };
            box.Init(this);
            // On failure the field stays null, so the next click tries again.
            if (!box.LoadFromFile(COfflineUI.UITable()?.szMsgBoxOkCancel))
            {
                box.Dispose();
                return;
            }
            m_pMsgBox = box.Hidden();
        }
        // Centred anew each time, or the 80 would add up with every question.
        m_pMsgBox.Centred().MoveOffset(0, -AboveCentre);
        m_pMsgBox.ShowWindow(MSGBOX_APPLY, this);
        m_pMsgBox.SetText(Q7Lang.L(
            $"Apply skill tree {m_iAgac + 1} to all 8 quick slot pages?", $"Yetenek Ağacı {m_iAgac + 1} kısayol çubuğunun 8 sayfasına uygulansın mı?"));
    }

    /// <summary>
    /// The window holds one character's trees in memory, so it must not outlive that character.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
