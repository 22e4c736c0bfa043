/*
 * Handles the bar's two groups of slots, one upright and one flat, of which m_bVertical25 selects
 * the one in use. Init25 finds both and sets the saved direction; after that SetOrientation25
 * switches groups, Place25 positions the active one, and Offline2720Apply updates the buttons, the
 * grip and the extra bars. Icons and numbers are not simply carried along with a group: the code
 * moves or looks them up again after each change. Clicks arrive in ReceiveMessage25, which the
 * bar's ReceiveMessage calls for messages it does not handle itself.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Upright or flat, where the bar stands, and its buttons.
public sealed partial class CUIHotKeyDlg
{
    private const int EdgeGap = 4, GapAbove = 2;

    /// <summary>
    /// Null when the layout has no such group; the placing code then does nothing.
    /// </summary>
    public CQ7UIBase? m_pBaseV25, m_pBaseH25;
    public CQ7UIBase? m_pSlotNumV25, m_pSlotNumH25;
    /// <summary>
    /// Holds the texts of the active direction only, so SetOrientation25 fills it again at each
    /// turn.
    /// </summary>
    public readonly CQ7UIString?[] m_pCountStr = new CQ7UIString?[Slots];

    /// <summary>Texts for the names of the skills. No group links any: the icons have tooltips of their own.</summary>
    public readonly CQ7UIString?[] m_pTooltipStr = new CQ7UIString?[Slots];

    /// <summary>
    /// Change it through SetOrientation25: setting it alone would leave the wrong group visible and
    /// the icons on the old areas.
    /// </summary>
    public bool m_bVertical25;

    /// <summary>The group of slots that is shown.</summary>
    public CQ7UIBase? ActiveBase25 => m_bVertical25 ? m_pBaseV25 : m_pBaseH25;

    private CQ7UIBase? ActiveNumbers => m_bVertical25 ? m_pSlotNumV25 : m_pSlotNumH25;

    /// <summary>
    /// The option holds "1" for upright and "0" for flat, for each character.
    /// </summary>
    public static string OrientKey25() => $"Hotkey_{CHudPos25.Player}_Vertical";

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        Init25();
    }

    /// <summary>
    /// Hotkey areas come from the active group, so a caller gets the area the player sees.
    /// </summary>
    public override CQ7UIArea? GetChildAreaByiOrder(int areaType, int order) =>
        areaType == UI_AREA_TYPE_SKILL_HOTKEY ? AreaOf(order) : base.GetChildAreaByiOrder(areaType, order);

    /// <summary>
    /// Only Escape is passed on; other keys are reported as unused.
    /// </summary>
    public override bool OnKeyPress(int key) => key == DInput.DIK_ESCAPE && CHudPos25.Escape25(this, key);

    public void SetOrientation25(bool bVertical)
    {
        // Set first, because the count texts, the areas and the region below all depend on it.
        m_bVertical25 = bVertical;
        SkillBarGroups.Show(m_pBaseV25, m_pSlotNumV25, bVertical);
        SkillBarGroups.Show(m_pBaseH25, m_pSlotNumH25, !bVertical);
        Array.Clear(m_pTooltipStr);
        for (var slot = 0; slot < Slots; slot++)
            m_pCountStr[slot] = CountStr25(slot);
        // The icons still stand on the other group's areas and have to be put on the new ones.
        MobilSimgeleriAlanlara25();
        CGameProcMain.FitRegion25(this);
        UpdatePageStr25();
    }

    public CQ7UIString? CountStr25(int slot) => SkillBarGroups.Count(ActiveNumbers, m_bVertical25, slot);

    /// <summary>The name of a slot, in a layout without groups.</summary>
    public CQ7UIString? GetTooltipStrControl(int slot) => OwnText(Slots + slot);

    /// <summary>The count of a slot, in a layout without groups.</summary>
    public CQ7UIString? GetCountStrControl(int slot) => OwnText(slot);

    /// <param name="bByRule">False leaves the bar where it stands.</param>
    public void Place25(bool bByRule)
    {
        if (bByRule && ActiveBase25 is { } group)
        {
            // Flat, the bar is centred above the taskbar: a group 400 wide on a screen of 1024
            // starts at 312.
            var (width, height) = WindowSetUp.Screen;
            var lowest = height - group.GetHeight() - CGameProcMain.TASKBAR_TOP25;
            // Upright, it hangs 2 below the parts above it but stays on the screen. With those
            // ending at 150 and lowest at 300 it goes to 152; with lowest at 100 it goes to 96,
            // and never above 0.
            if (m_bVertical25)
                MoveBase25(group, CHudPos25.FrameL + EdgeGap, Math.Max(0, Math.Min(BottomOfPartsAbove() + GapAbove, lowest - EdgeGap)));
            else
                MoveBase25(group, (width - group.GetWidth()) / 2, lowest);
        }
        // Needed even when the bar was not moved by rule, since it may have been put elsewhere by
        // other means.
        MobilSimgeleriAlanlara25();
        Offline2720Apply();
    }

    /// <summary>Brings buttons, grip and extra bars in line with the lock and the number of bars.</summary>
    public void Offline2720Apply()
    {
        if (ActiveBase25 is not { } group)
            return;
        var open = group.GetChildByID("btn_open");
        // Offered only while another bar fits.
        open?.SetVisible(COffline2622HotkeyBar.Count < COffline2622HotkeyBar.Limit());
        group.GetChildByID("btn_close")?.SetVisible(false);
        CGameProcMain.FitRegion25(this);
        // An empty rectangle leaves nothing to drag by, which is how the lock holds the bar in
        // place.
        m_rcMovable = m_bLock25 ? default : GripOf(group, open);
        // Pressed in means unlocked.
        group.GetChildByID("btn_lock")?.SetState(m_bLock25 ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN);
        COffline2622HotkeyBar.Place();
    }

    private static int BottomOfPartsAbove()
    {
        const int NearEdge = 60;
        // The first match wins. The map counts only when its left edge is less than 60 from the
        // frame's; otherwise the HP bar decides, and with neither the bar may start at the top.
        return Main switch
        {
            { m_pUIMiniMap25: { m_bVisible: true } map } when map.m_rcRegion.left < CHudPos25.FrameL + NearEdge => map.m_rcRegion.bottom,
            { m_pUIStateBarAndMiniMap.m_bVisible: true } main => main.HpBarBottom25(),
            _ => 0,
        };
    }

    private void ShowUsedSlots()
    {
        // Both groups are updated, so the hidden one has the right slots when the bar turns.
        SkillBarGroups.ShowUsed(m_pBaseV25, m_pSlotNumV25, isUpright: true, s_iOffline2622UseSlots);
        SkillBarGroups.ShowUsed(m_pBaseH25, m_pSlotNumH25, isUpright: false, s_iOffline2622UseSlots);
    }

    private void Init25()
    {
        (m_pBaseV25, m_pBaseH25) = (GetChildByID(SkillBarGroups.Upright), GetChildByID(SkillBarGroups.Flat));
        // Taken once: a second run keeps the groups found before.
        m_pSlotNumV25 ??= SkillBarGroups.TakeNumbers(this, m_pBaseV25, isUpright: true);
        m_pSlotNumH25 ??= SkillBarGroups.TakeNumbers(this, m_pBaseH25, isUpright: false);
        COffline2622HotkeyBar.Reset();
        // Anything but a saved "0" means upright, so that is also the start for a new character.
        SetOrientation25(COfflineUI.Mobil25 || COption25.GetText(OrientKey25(), "1") != "0"); // a phone has no other
        // Comes after the direction is set, as the extra bars are loaded to match it.
        COffline2622HotkeyBar.LoadCount25(m_bVertical25);
    }

    private CQ7UIArea? AreaOf(int slot) => SkillBarGroups.Area(ActiveBase25, m_bVertical25, slot);

    private CQ7UIString? OwnText(int number)
    {
        // The layout names these texts by plain numbers: the counts come first, the names start at
        // Slots.
        Q7_VERIFY_UI_COMPONENT(out var text, GetChildByID<CQ7UIString>(number.ToString(CultureInfo.InvariantCulture)));
        return text;
    }

    private void UpdatePageStr25()
    {
        // The two groups use different ids. Both are written, so the page number is right after a
        // turn.
        m_pBaseV25?.GetChildByID<CQ7UIString>("strpage0")?.SetStringAsInt(m_iCurPage + 1);
        m_pBaseH25?.GetChildByID<CQ7UIString>("strpage1")?.SetStringAsInt(m_iCurPage + 1);
    }

    private void MoveBase25(CQ7UIBase group, int x, int y)
    {
        // The numbers must move before the group: the distance is taken from its old place and
        // would be 0 after SetPos. From 100 to 140 both move by 40.
        ActiveNumbers?.MoveOffset(x - group.m_rcRegion.left, y - group.m_rcRegion.top);
        group.SetPos(x, y);
    }

    private _RECT GripOf(CQ7UIBase group, CQ7UIBase? open)
    {
        const int UsualGrip = 28;
        var all = group.m_rcRegion;
        // The grip runs from the top of the group down to the open button, or over 28 if there is
        // none.
        if (m_bVertical25)
            return new _RECT(all.left + 1, all.top + 1, all.right - EdgeGap, open?.m_rcRegion.top ?? all.top + UsualGrip);
        // Flat, the grip is the end picture up to the open button. Without that picture the bar
        // cannot be dragged.
        return group.GetChildByID("img_front")?.m_rcRegion is { } end ? end with { right = open?.m_rcRegion.left ?? end.right } : default;
    }

    private bool ReceiveMessage25(CQ7UIBase sender, uint message)
    {
        switch (message == UIMSG_BUTTON_CLICK ? sender.m_szID : null)
        {
            case "btn_change":
                Turn();
                break;
            case "btn_lock":
                ToggleLock();
                break;
            case "btn_open":
                if (COffline2622HotkeyBar.Count >= COffline2622HotkeyBar.Limit())
                    COffline2622Window.SystemMsg(Q7Lang.L("No more skill bars can be opened here.", "Burada daha fazla beceri çubuğu açılamaz."));
                COffline2622HotkeyBar.ChangeCount(1, m_bVertical25);
                break;
            case "btn_close":
                COffline2622HotkeyBar.ChangeCount(-1, m_bVertical25);
                break;
            default:
                return false;
        }
        return true;
    }

    // The ring of small screens stays where it is.
    private string LockNotice => m_bLock25 ? Q7Lang.L("Skill bar locked.", "Beceri çubuğu kilitli.")
        : COfflineUI.Mobil25 ? Q7Lang.L("Skill ring unlocked: drag skills onto it.", "Beceri halkasının kilidi açık: becerileri üstüne sürükle.")
        : Q7Lang.L("Skill bar unlocked: drag it by its end piece.", "Beceri çubuğu kilidi açık: ucundan sürükleyebilirsin.");

    private void Turn()
    {
        // Flips the flag before it is saved and before the bars are placed, which all read the new
        // value.
        SetOrientation25(!m_bVertical25);
        COption25.SetText(OrientKey25(), m_bVertical25 ? "1" : "0");
        CHudPos25.Clear(CHudPos25.HOTKEY); // Else the next entry would put the turned bar where the other one was dragged
        Place25(true);
        COffline2622HotkeyBar.SetOrientation(m_bVertical25, false);
        Main?.ChatPlace25();
    }

    private void ToggleLock()
    {
        // Changed first, since both the update and the notice describe the new state.
        m_bLock25 = !m_bLock25;
        Offline2720Apply();
        COffline2622Window.SystemMsg(LockNotice);
    }
}
