/*
 * Ties the preset window to its layout: Load finds the controls, changes some texts and regions,
 * and leaves the window hidden in its place. Refresh then writes the page, tree and skills held by
 * the rest of the class into those controls, and HucreBul turns a point back into a shown row and
 * cell. Rows here are the four on screen; RowOf turns them into saved rows.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The controls, and what is changed of a layout that was made for presets kept on the server.
public sealed partial class COffline2622HotkeyPreset
{
    private const int MoveBar = 100;

    /// <summary>
    /// Indexed by shown row. An entry stays null when the layout lacks the control, and the uses
    /// skip it.
    /// </summary>
    private readonly CQ7UIButton?[] m_pSlotBtns = new CQ7UIButton?[PAGE_SAVES];
    private readonly CQ7UIString?[] m_pSlotNames = new CQ7UIString?[PAGE_SAVES];
    private CQ7UIBase? m_pSlotPage;
    private CQ7UIString? m_pStrPage, m_pStrNum, m_pStrUSlot, m_pStrSelect;

    /// <summary>The cells, by the row that is shown.</summary>
    public readonly CQ7UIImage?[,] m_pSlotImgs = new CQ7UIImage?[PAGE_SAVES, CELLS];

    /// <summary>
    /// Takes a saved row counted from zero, so row 4 reads "Page 5".
    /// </summary>
    public static string SaveName(int row) => Q7Lang.L("Page ", "Sayfa ") + (row + 1);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // Has to come before the calls of Text and the two layout steps below, which all search in
        // this group.
        m_pSlotPage = COfflineUI.Find(this, "Base_SlotPage");
        for (var row = 0; row < PAGE_SAVES; row++)
            BindRow(row, m_pSlotPage?.GetChildByID($"Base_Slot_{row}"));
        m_pStrPage = Text("Str_page");
        m_pStrNum = Text("str_Num");
        m_pStrUSlot = Text("str_uslot_num");
        m_pStrSelect = Text("Str_select");

        COfflineUI.Find(this, "base_tooltip")?.Hidden();
        COfflineUI.Find(this, "Base_LinePage")?.Hidden();
        Reword();
        MobilDuzen25();
        // Centring comes first, so the region read for At is the centred one. A window taller than
        // the screen might get a top of -40; it is put at 0 to keep its upper edge in reach.
        this.Centred().At(m_rcRegion.left, Math.Max(0, m_rcRegion.top)).Hidden();
        // Worked out after the move, as it needs the final top: with a top of 0 the window is
        // dragged by its rows 0 to 100.
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveBar };
        return true;
    }

    private static void ShowIcon(CQ7UIImage? image, uint id)
    {
        // An id of 0 is an empty cell. Its image keeps the old texture and is only hidden, so its
        // region still serves HucreBul.
        if (id != 0)
        {
            image?.SetTex(CGameBase.OfflineSkillIconFN(id));
            image?.SetUVRect(0, 0, 1, 1);
        }
        image?.SetVisible(id != 0);
    }

    private CQ7UIString? Text(string id) => COfflineUI.Find<CQ7UIString>(m_pSlotPage, id);

    private void BindRow(int row, CQ7UIBase? group)
    {
        // A missing group leaves the whole row null. The name is searched inside the button, so
        // the button must be bound first.
        m_pSlotBtns[row] = group?.GetChildByID<CQ7UIButton>("Btn_Slot");
        m_pSlotNames[row] = COfflineUI.Find<CQ7UIString>(m_pSlotBtns[row], "str_name");
        for (var cell = 0; cell < CELLS; cell++)
            m_pSlotImgs[row, cell] = group?.GetChildByID<CQ7UIImage>($"img_{cell}");
    }

    private void Refresh()
    {
        for (var row = 0; row < PAGE_SAVES; row++)
        {
            // On the second page (m_iPage 1) the shown rows 0 to 3 stand for the saved rows 4 to
            // 7.
            m_pSlotNames[row]?.SetString(SaveName(RowOf(row)));
            m_pSlotBtns[row]?.SetState(UI_STATE_BUTTON_NORMAL);
            for (var cell = 0; cell < CELLS; cell++)
                ShowIcon(m_pSlotImgs[row, cell], m_dwSkill[m_iAgac, RowOf(row), cell]);
        }
        m_pStrPage?.SetStringAsInt(m_iPage + 1);
        m_pStrNum?.SetString(Q7Lang.L("Skill tree ", "Yetenek Ağacı ") + (m_iAgac + 1));
        m_pStrUSlot?.SetStringAsInt(CUIHotKeyDlg.s_iOffline2622UseSlots);
    }

    // hücre bul: find the cell. An empty one counts, though its picture is hidden.
    private bool HucreBul(_POINT point, out int row, out int cell)
    {
        // The out parameters are the loop counters, so on a hit they already hold the cell. The
        // row is the shown one; callers pass it through RowOf before touching m_dwSkill.
        for (row = 0; row < PAGE_SAVES; row++)
        {
            for (cell = 0; cell < CELLS; cell++)
            {
                if (m_pSlotImgs[row, cell]?.IsIn(point.x, point.y) == true)
                    return true;
            }
        }
        row = cell = SkillSlots.None;
        return false;
    }

    private void Reword()
    {
        const int Gap = 2, Lift = 6;
        foreach (var text in m_pSlotPage?.m_Children.OfType<CQ7UIString>() ?? [])
        {
            // Texts are known by how their words begin, with the layout's own words preferred to
            // those now shown. Others stay as they are.
            var words = (text.m_szStringUif ?? text.m_szString).Trim();
            if (words.StartsWith("*Quickslot is saved", StringComparison.Ordinal))
                text.SetString(Q7Lang.L("*Quickslot is saved on this PC.", "*Kısayollar bu bilgisayarda saklanır."));
            else if (words.StartsWith("Number of quick slots", StringComparison.Ordinal))
                text.SetString(Q7Lang.L("Quick slots to use", "Kullanılacak kısayol sayısı"));
        }
        // Keeps the label clear of the number below it. With the number's top at 200 and a label
        // from 180 to 205, the label becomes 174 to 198. Without the number the comparison fails
        // and nothing moves.
        if (Text("Str_Sub") is { } label && m_pStrUSlot?.m_rcRegion.top - Gap is { } bottom && bottom < label.m_rcRegion.bottom)
            label.SetRegion(label.m_rcRegion with { top = Math.Max(label.m_rcRegion.top - Lift, 0), bottom = bottom });
    }

    // düzen: arrangement. One button and one text take the room of two.
    private void MobilDuzen25()
    {
        const int Gap = 4;
        // The hidden button still has a region, which the other one takes over: 300 to 320 and 325
        // to 345 become 300 to 345.
        if (COfflineUI.Find(m_pSlotPage, "Btn_formal")?.Hidden() is { } unused && COfflineUI.Find(m_pSlotPage, "Btn_aply") is { } apply)
            apply.SetRegion(AsHighAsBoth(apply.m_rcRegion, unused.m_rcRegion));
        if (m_pStrSelect == null || m_pStrNum == null)
            return;
        var select = m_pStrSelect.Hidden().m_rcRegion;
        // The subtraction binds before the ??, so a Btn_up at 240 gives 236, and a missing one
        // gives the text's own right edge.
        var right = COfflineUI.Find(m_pSlotPage, "Btn_up")?.m_rcRegion.left - Gap ?? m_pStrNum.m_rcRegion.right;
        m_pStrNum.SetRegion(AsHighAsBoth(m_pStrNum.m_rcRegion, select) with { left = select.left, right = right });
        m_pStrNum.SetStyle(UI_STR_TYPE_HALIGN, UISTYLE_STRING_ALIGNCENTER);
        m_pStrNum.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNVCENTER);
        // The pictures behind the hidden text get the same right edge, so that they end where the
        // widened text ends.
        foreach (var ground in m_pSlotPage!.m_Children.OfType<CQ7UIImage>().Where(IsGroundOfSelect))
            ground.SetRegion(ground.m_rcRegion with { right = right });

        // Picks a picture by place and size: its corner within 12 of the text's corner, and a
        // width of 101 to 259, which leaves out small icons and broad backgrounds.
        bool IsGroundOfSelect(CQ7UIImage image) =>
            Math.Abs(image.m_rcRegion.left - select.left) <= 12 && Math.Abs(image.m_rcRegion.top - select.top) <= 12 && image.GetWidth() is > 100 and < 260;

        static _RECT AsHighAsBoth(_RECT one, _RECT other) => one with { top = Math.Min(one.top, other.top), bottom = Math.Max(one.bottom, other.bottom) };
    }
}
