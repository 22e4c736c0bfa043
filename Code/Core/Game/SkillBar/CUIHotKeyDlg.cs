using System.Runtime.InteropServices;
using static Velquor.Core.SkillSlots;

namespace Velquor.Core;

/// <summary>The main skill bar: eight pages of ten slots, used by number key or click.</summary>
public sealed partial class CUIHotKeyDlg : CQ7UIWndBase
{
    /// <summary>"Number of pages".</summary>
    public const int MobilSayfaSayisi25 = Pages;

    internal const int UsualUsedSlots = 8;

    private const int Pages = 8, Slots = SkillBarGroups.Slots;
    private const uint LockedText = 4599;
    private const float SecondsBetweenNotices = 2;

    private static float s_fLockedNoticeTime = float.NegativeInfinity;

    /// <summary>How many slots of each page are shown.</summary>
    public static int s_iOffline2622UseSlots = UsualUsedSlots;

    /// <summary>By page and slot.</summary>
    public readonly __IconItemSkill?[,] m_pMyHotkey = new __IconItemSkill?[Pages, Slots];

    public int m_iCurPage;

    /// <summary>The slot that the right button chose, and that a right click in the world uses.</summary>
    public int m_iSelectIndex = None, m_iSelectPage = None;

    /// <summary>The player can neither change the slots of any bar nor move it.</summary>
    public bool m_bLock25;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public static bool Offline2622SlotShown(int slot) => slot < s_iOffline2622UseSlots;

    public static bool OfflineHotkeyLocked() => Main?.m_pUIHotKeyDlg.m_bLock25 == true;

    public static void OfflineLockedNotice()
    {
        if (TimeGet() - s_fLockedNoticeTime < SecondsBetweenNotices)
            return;
        s_fLockedNoticeTime = TimeGet();
        Main?.MsgOutput(fmt.format_text_resource(LockedText), LineColor.Yellow);
    }

    /// <summary>What was right-clicked goes to the page that the bar shows, and that has no empty slot.</summary>
    public static void FullNotice() => Main?.Reply(
        Q7Lang.L("This page of the skill bar is full. Turn the page, or drag it to an empty slot of another bar.",
            "Beceri çubuğunun bu sayfası dolu. Sayfayı çevir ya da başka bir çubuğun boş yuvasına sürükle."),
        LineColor.Loss);

    /// <summary>Whether the bar is locked; the player is told when it is.</summary>
    public bool LockedMoveBlocked25()
    {
        if (m_bLock25)
            Main?.MsgOutput(fmt.format_text_resource(LockedText), LineColor.Loss);
        return m_bLock25;
    }

    public void Open() => SetVisible(true);

    public void Close() => SetVisible(false);

    public override void Release()
    {
        Array.Clear(m_pMyHotkey);
        Array.Clear(m_pCountStr);
        Array.Clear(m_pTooltipStr);
        m_iCurPage = 0;
        m_iSelectIndex = None;
        m_iSelectPage = None;
        m_pBaseV25 = m_pBaseH25 = m_pSlotNumV25 = m_pSlotNumH25 = null;
        m_bLoaded25 = false;
        m_fSaveDue25 = 0;
        m_bLock25 = false;
        base.Release();
    }

    public void SetHotKeyPage(int page)
    {
        if ((uint)page >= Pages)
            return;
        m_iCurPage = page;
        ShowUsedSlots();
        for (var other = 0; other < Pages; other++)
        {
            for (var slot = 0; slot < Slots; slot++)
                m_pMyHotkey[other, slot]?.pUIIcon?.SetVisible(other == page && Offline2622SlotShown(slot));
        }
        MobilSimgeleriAlanlara25(); // An icon that was hidden in the middle of a drag goes back
        UpdatePageStr25();
    }

    public void PageUp() => SetHotKeyPage(m_iCurPage - 1);

    public void PageDown() => SetHotKeyPage(m_iCurPage + 1);

    public void EffectTriggerByHotKey(int slot)
    {
        if (At(m_iCurPage, slot) is { pUIIcon.m_bVisible: true } record)
            DoOperate(record);
    }

    public bool EffectTriggerByMouse() => Use(At(m_iSelectPage, m_iSelectIndex)?.pSkill);

    public static void DoOperate(__IconItemSkill? record) => Use(record?.pSkill);

    /// <summary>The skill in a slot, 0 for none.</summary>
    public uint OfflineSkillAt(int page, int slot) => At(page, slot)?.pSkill?.dwID ?? 0;

    /// <summary>Fills a slot or, with 0, empties it, also while the bar is locked.</summary>
    public void OfflineSetSkillAt(int page, int slot, uint id)
    {
        if (!IsSlot(page, slot))
            return;
        Empty(page, slot);
        OfflineSetSkillAtNoSave25(page, slot, id);
        ShowAndSaveSoon();
    }

    /// <summary>Puts a skill into an empty slot, without showing the page anew.</summary>
    public void OfflineSetSkillAtNoSave25(int page, int slot, uint id)
    {
        if (IsSlot(page, slot) && m_pMyHotkey[page, slot] == null && NewRecord(this, id) is { } record)
            Put(page, slot, record);
    }

    /// <summary>Replaces a whole page. Skills that the character has not learned are left out.</summary>
    public void Offline2622ApplyPreset(int page, ReadOnlySpan<uint> ids)
    {
        if ((uint)page >= Pages || ids.IsEmpty)
            return;
        for (var slot = 0; slot < Slots; slot++)
        {
            Empty(page, slot);
            Unselect(page, slot);
            if (slot < ids.Length)
                OfflineSetSkillAtNoSave25(page, slot, OfOwnClass(ids[slot]));
        }
        ShowAndSaveSoon();
    }

    public void Offline2622ApplyUseSlots()
    {
        SetVisible(s_iOffline2622UseSlots > 0);
        SetHotKeyPage(m_iCurPage);
    }

    /// <summary>The first empty slot of the page that is shown, among those that are used.</summary>
    public bool GetEmptySlotIndex(out int slot)
    {
        slot = GetTooltipCurPageIndex(null);
        if (!Offline2622SlotShown(slot))
            slot = None;
        return slot != None;
    }

    /// <summary>The slot of a skill on the page that is shown, -1 for none.</summary>
    public int SlotOnPage(uint skill)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (Offline2622SlotShown(slot) && m_pMyHotkey[m_iCurPage, slot]?.pSkill?.dwID == skill)
                return slot;
        }
        return None;
    }

    /// <summary>The slot of a record on the page that is shown, -1 for none.</summary>
    public int GetTooltipCurPageIndex(__IconItemSkill? record)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (m_pMyHotkey[m_iCurPage, slot] == record)
                return slot;
        }
        return None;
    }

    /// <summary>The same for a skill that uses up an item, and so has a count; -1 for any other.</summary>
    public int GetCountCurPageIndex(__IconItemSkill? record) => record?.pSkill?.dwExhaustItem > 0 ? GetTooltipCurPageIndex(record) : None;

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (m_pMyHotkey[m_iCurPage, slot] is { } record && record.pUIIcon == icon)
                return record;
        }
        return null;
    }

    /// <summary>Greys the skills that cannot be used now, on the extra bars too.</summary>
    public void UpdateDisableCheck()
    {
        foreach (var record in m_pMyHotkey)
            Grey(record);
        COffline2622HotkeyBar.GreyAll();
    }

    /// <summary>Tells of the skills in the present language, on the extra bars too.</summary>
    public override void RenewTableTexts()
    {
        foreach (var record in m_pMyHotkey.Cast<__IconItemSkill?>().Concat(COffline2622HotkeyBar.s_Bars.SelectMany(bar => bar.m_Icons)))
        {
            if (record != null)
                SetTip(record);
        }
    }

    /// <summary>Empties all slots, without saving, and the extra bars' own ones of the skills of the old class.</summary>
    public void ClassChangeHotkeyFlush()
    {
        Clear();
        COffline2622HotkeyBar.ForgetClassSkills();
    }

    private void Clear()
    {
        foreach (var record in m_pMyHotkey)
            record?.ReleaseIcon();
        Array.Clear(m_pMyHotkey);
    }

    /// <summary>Empties all slots and goes to the first page, without saving.</summary>
    public void AllFactorClear()
    {
        Clear();
        m_iCurPage = 0;
        UpdatePageStr25();
    }

    /// <inheritdoc cref="AllFactorClear"/>
    public void ReleaseItem() => AllFactorClear();

    public override void OnRender()
    {
        const uint SelectionColor = 0xFF00FF00;
        COffline2622HotkeyBar.Place();
        if (!m_bVisible)
            return;
        foreach (var name in m_pTooltipStr)
            name?.SetVisible(false);
        var page = MemoryMarshal.CreateReadOnlySpan(ref m_pMyHotkey[m_iCurPage, 0], Slots);
        SkillBarGroups.Render(this, ActiveNumbers, page, m_pCountStr, Dragged?.pUIIcon);
        if (m_bMobil25)
            return;
        foreach (var record in page)
            RenderRecast(record);
        if (m_iSelectPage == m_iCurPage && At(m_iSelectPage, m_iSelectIndex)?.pUIIcon is { m_bVisible: true } selected)
            UiDraw.Frame(selected.m_rcRegion, SelectionColor);
    }

    protected override void OnHidden25() => COffline2622HotkeyBar.Place();

    private static bool IsSlot(int page, int slot) => (uint)page < Pages && (uint)slot < Slots;

    private __IconItemSkill? At(int page, int slot) => IsSlot(page, slot) ? m_pMyHotkey[page, slot] : null;

    private void Put(int page, int slot, __IconItemSkill record)
    {
        m_pMyHotkey[page, slot] = record;
        if (AreaOf(slot) is { } area)
            record.PlaceIcon(area.m_rcRegion);
    }

    private void Empty(int page, int slot)
    {
        m_pMyHotkey[page, slot]?.ReleaseIcon();
        m_pMyHotkey[page, slot] = null;
    }

    private void Unselect(int page, int slot)
    {
        if ((m_iSelectPage, m_iSelectIndex) == (page, slot))
            m_iSelectPage = m_iSelectIndex = None;
    }

    private void ShowAndSaveSoon()
    {
        SetHotKeyPage(m_iCurPage);
        UpdateDisableCheck();
        MsgSend_SkillDataSave25();
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => (s_iOffline2622UseSlots, s_fLockedNoticeTime) = (UsualUsedSlots, float.NegativeInfinity);
}
