/*
 * Shows one page of skills in an extra bar, with slots below MIRROR read from and written to the
 * main bar and the rest kept in m_Skill and saved as text. Create loads the layout and the saved
 * slots, after which SetOrientation picks the upright or flat group and Refresh fills it. Tick
 * watches for changes made on the main bar. Reads go through SkillAt and writes through
 * SetSlotNoRefresh, so both agree on who owns a slot.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.SkillSlots;

namespace Velquor.Core;

/// <summary>An extra skill bar. It shows a page of the main bar, but its last two slots are its own and stay on this device.</summary>
public sealed partial class COffline2622HotkeyBar : CQ7UIWndBase
{
    public const int PAGES = 8, SLOTS = SkillBarGroups.Slots;

    /// <summary>The slots that are the main bar's.</summary>
    public const int MIRROR = 8;

    private const string Layout = @"ui\re_hotkey.uif";
    private const float SecondsBetweenLooks = 0.3f;

    /// <summary>
    /// By page and slot. The columns below MIRROR are used only while there is no main bar.
    /// </summary>
    private readonly uint[,] m_Skill = new uint[PAGES, SLOTS];
    private readonly CQ7UIString?[] m_CountStr = new CQ7UIString?[SLOTS], m_pStrPage25 = new CQ7UIString?[2];
    private CQ7UIBase? m_pH, m_pV, m_pNumH, m_pNumV;
    private float m_fNextRefresh;
    /// <summary>
    /// Starts at a value that no ordinary page gives, so the first look in Tick refreshes.
    /// </summary>
    private long m_lRefreshSig25 = long.MinValue;

    /// <summary>
    /// The bar owns these records; they must go through FreeIcon, which releases the icon and ends
    /// a drag from that slot.
    /// </summary>
    public readonly __IconItemSkill?[] m_Icons = new __IconItemSkill?[SLOTS];

    /// <summary>Its number, from 1.</summary>
    public int m_iBar;

    public int m_iPage;
    public bool m_bVertical;

    private CQ7UIBase? Numbers => m_bVertical ? m_pNumV : m_pNumH;

    /// <summary>The group of slots that is shown.</summary>
    public CQ7UIBase? Bar() => m_bVertical ? m_pV : m_pH;

    public CQ7UIArea? Slot(int slot) => SkillBarGroups.Area(Bar(), m_bVertical, slot);

    public int SlotAt(_POINT point) => SkillBarGroups.SlotAt(Bar(), m_bVertical, point);

    /// <summary>
    /// The bar's own slots differ by page as well: on page 2, slot 8 is m_Skill[2, 8], while slot 3
    /// is asked of the main bar's page 2.
    /// </summary>
    public uint SkillAt(int slot) => slot < MIRROR && Bar0() is { } main ? main.OfflineSkillAt(m_iPage, slot) : m_Skill[m_iPage, slot];

    /// <summary>Fills a slot or, with 0, empties it, unless the bars are locked.</summary>
    public void SetSlot(int slot, uint id)
    {
        if (!CUIHotKeyDlg.OfflineHotkeyLocked())
            SetSlotNoRefresh(slot, id);
        // Also done when locked, so that the icons match the slots again.
        Refresh();
    }

    public void Use(int slot) => SkillSlots.Use(CGameBase.s_pTbl_Skill.Find(SkillAt(slot)));

    public void SetOrientation(bool bVertical)
    {
        m_bVertical = bVertical;
        SkillBarGroups.Show(m_pV, m_pNumV, bVertical);
        SkillBarGroups.Show(m_pH, m_pNumH, !bVertical);
        if (Bar() is { } group)
        {
            // The group is fitted first because the bar takes over its region, and the bars are
            // lined up by that size.
            CGameProcMain.FitRegion25(group);
            SetRegion(group.m_rcRegion);
        }
        m_rcMovable = default;
        for (var slot = 0; slot < SLOTS; slot++)
            m_CountStr[slot] = SkillBarGroups.Count(Numbers, bVertical, slot);
        // The slots now lie elsewhere, so a drag that began in the other group cannot go on.
        m_iDragSlot = None;
        Refresh();
    }

    public void Refresh()
    {
        for (var slot = 0; slot < SLOTS; slot++)
            RefreshSlot(slot);
        foreach (var text in m_pStrPage25)
            text?.SetStringAsInt(m_iPage + 1);
    }

    public override void InitIconUpdate()
    {
    }

    /// <summary>
    /// An icon that is in no slot gives null.
    /// </summary>
    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => IconSlot(icon) is not None and var slot ? m_Icons[slot] : null;

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
            Refresh();
    }

    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE && CHudPos25.Escape25(this, key);

    public override void Release()
    {
        // The icons are released while the window still exists, before the base takes it down.
        for (var slot = 0; slot < SLOTS; slot++)
            FreeIcon(slot);
        base.Release();
    }

    /// <summary>Follows what happens to the page on the main bar.</summary>
    public override void Tick()
    {
        base.Tick();
        // A hidden bar does not look; SetVisible refreshes it when it is shown again.
        if (!m_bVisible || TimeGet() < m_fNextRefresh)
            return;
        m_fNextRefresh = TimeGet() + SecondsBetweenLooks;
        long signature = m_iPage;
        // Multiplying by 31 makes the order count: on page 0, skills 5 and 7 in two slots give
        // 162, but 7 and 5 give 222, so a swap is noticed. Overflow just wraps.
        for (var slot = 0; slot < SLOTS; slot++)
            signature = unchecked(signature * 31 + SkillAt(slot));
        if (signature == m_lRefreshSig25)
            return;
        m_lRefreshSig25 = signature;
        Refresh();
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        SkillBarGroups.Render(this, Numbers, m_Icons, m_CountStr, Dragged?.pUIIcon);
        foreach (var record in m_Icons)
        {
            // The dragged icon is away from its slot, so its recast is not drawn.
            if (record != Dragged)
                RenderRecast(record);
        }
    }

    private bool Create()
    {
        // Both groups are required, since SetOrientation may show either. On failure the bar
        // disposes of itself, and SetCount stops making more.
        if (CGameProcedure.s_pUIMgr == null || !this.TryFrom(Layout)
            || (m_pV = GetChildByID(SkillBarGroups.Upright)) == null || (m_pH = GetChildByID(SkillBarGroups.Flat)) == null)
        {
            Dispose();
            return false;
        }
        m_eType = UI_TYPE_ICON_MANAGER;
        // Hidden in both groups; ShowClose later brings back the close button where it belongs.
        foreach (var id in (string[])["btn_lock", "btn_change", "btn_open", "btn_close"])
            ShowButton(id, false);
        m_pNumV = SkillBarGroups.TakeNumbers(this, m_pV, isUpright: true);
        m_pNumH = SkillBarGroups.TakeNumbers(this, m_pH, isUpright: false);
        SkillBarGroups.ShowKeys(m_pNumV, MIRROR);
        SkillBarGroups.ShowKeys(m_pNumH, MIRROR);
        (m_pStrPage25[0], m_pStrPage25[1]) = (COfflineUI.Find<CQ7UIString>(this, "strpage0"), COfflineUI.Find<CQ7UIString>(this, "strpage1"));
        // Reads by bar number, so m_iBar must be set before Create.
        Load();
        SetStyle(UISTYLE_HIDE_UNABLE);
        return true;
    }

    private void ShowClose(bool isShown) => ShowButton("btn_close", isShown);

    private void ShowButton(string id, bool isShown)
    {
        m_pV?.GetChildByID(id)?.SetVisible(isShown);
        m_pH?.GetChildByID(id)?.SetVisible(isShown);
    }

    private int IconSlot(CQ7UIBase icon)
    {
        for (var slot = 0; slot < SLOTS; slot++)
        {
            if (m_Icons[slot]?.pUIIcon == icon)
                return slot;
        }
        return None;
    }

    private void RefreshSlot(int slot)
    {
        var (id, area) = (SkillAt(slot), Slot(slot));
        // The icon is kept while its skill is the same, and is made anew only for another skill or
        // when the group lacks this slot.
        if (area == null || m_Icons[slot]?.pSkill?.dwID != id)
        {
            FreeIcon(slot);
            m_Icons[slot] = area == null ? null : NewRecord(this, id);
        }
        // A record exists only where there is an area, so the area is not null here. A dragged
        // icon is left with the pointer.
        if (m_Icons[slot] is { } record && record != Dragged)
            record.PlaceIcon(area!.m_rcRegion);
        Grey(m_Icons[slot]);
    }

    private void FreeIcon(int slot)
    {
        m_Icons[slot]?.ReleaseIcon();
        m_Icons[slot] = null;
        if (m_iDragSlot == slot)
            m_iDragSlot = None;
    }

    /// <summary>
    /// Does not look at the lock; SetSlot and IconUp25 do that before they call it.
    /// </summary>
    private void SetSlotNoRefresh(int slot, uint id)
    {
        if (slot < MIRROR && Bar0() is { } main)
        {
            // Returns without saving, as the text on this device is for what m_Skill holds.
            main.OfflineSetSkillAt(m_iPage, slot, id);
            return;
        }
        m_Skill[m_iPage, slot] = id;
        Save();
    }

    /// <summary>The character has another class. That goes for the bars that are closed, too.</summary>
    public static void ForgetClassSkills()
    {
        // Numbers 1 to 7. A bar not made in this session is built without a window, just to load
        // its saved slots and write them back.
        for (var number = 1; number < MAX_BARS; number++)
        {
            var bar = s_Bars.Find(bar => bar.m_iBar == number);
            if (bar == null)
                (bar = new COffline2622HotkeyBar { m_iBar = number }).Load();
            var hadAny = false;
            // Walks the whole table as one run of memory and changes it in place. Empty slots and
            // ids from UIITEM_TYPE_USABLE_ID_MIN up are kept, and the text is written only if
            // something was removed.
            foreach (ref var skill in MemoryMarshal.CreateSpan(ref bar.m_Skill[0, 0], bar.m_Skill.Length))
            {
                if (skill is 0 or >= Q7UIWndBaseDef.UIITEM_TYPE_USABLE_ID_MIN)
                    continue;
                (skill, hadAny) = (0, true);
            }
            if (hadAny)
                bar.Save();
        }
    }

    private string Key() => $"HotkeyBar.{CHudPos25.Player}.{m_iBar}";

    // The text has "page:slot:skill," for each of the bar's own slots that is filled.
    private void Save() => COption25.SetText(Key(), string.Concat(
        from page in Enumerable.Range(0, PAGES)
        from slot in Enumerable.Range(0, SLOTS)
        where m_Skill[page, slot] != 0
        select $"{page}:{slot}:{m_Skill[page, slot]},"));

    private void Load()
    {
        // "2:8:105," puts skill 105 in slot 8 of page 2. The empty piece after the last comma
        // matches nothing, and neither does an empty text.
        foreach (var entry in COption25.GetText(Key(), "").Split(','))
        {
            // An entry needs exactly three numbers with page and slot in range. Text that is no
            // number becomes null, which fails the pattern, so a bad entry is skipped and the rest
            // still load.
            if (entry.Split(':').Select(Number).ToArray() is [< PAGES and { } page, < SLOTS and { } slot, { } id])
                m_Skill[page, slot] = OfOwnNation(id);
        }

        static uint? Number(string text) => uint.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
