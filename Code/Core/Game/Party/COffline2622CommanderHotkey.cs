/*
 * Shows the commander's six actions as a bar of icons and passes a click on one to
 * COffline2622Commander.Use. COffline2622Commander.Tick calls Follow, which makes the bar when
 * needed, shows or hides it and works out its place again. Layout rebuilds the icons for the
 * current direction and fold, so it has to run after either changes, as in OnButton. Both settings
 * are static and outlast a change of character, though the window does not.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The commander's bar with the six actions.</summary>
public sealed class COffline2622CommanderHotkey : COffline2622Window
{
    private const int CentredWidth = 460, AboveBottom = 180, Gap = 2, FirstHorizontalSlot = 10;

    public static COffline2622CommanderHotkey? s_pInstance;
    public static bool s_bVertical, s_bFolded;

    // Content without the layout is not asked for it again in every frame.
    private static bool s_lacksLayout;

    /// <summary>
    /// In the order of SKILLS. A slot is null while the bar is folded, or when its cell or skill is
    /// not found.
    /// </summary>
    public readonly __IconItemSkill?[] m_Icons = new __IconItemSkill?[COffline2622Commander.SKILLS.Length];

    public override bool CloseOnWorkHide25 => false;

    public override bool OfflineOwnTooltip => true;

    /// <summary>Shows or hides the bar, which is made when it is first needed.</summary>
    public static void Follow(bool show)
    {
        if (show && s_pInstance == null && !s_lacksLayout)
        {
            s_pInstance = Made(s_pInstance, @"ui\re_commander_hotkey.uif", 0)?.AlsoStyled(UISTYLE_HIDE_UNABLE | UISTYLE_FOCUS_UNABLE);
            // A failed attempt is remembered until the character is reset.
            s_lacksLayout = s_pInstance == null;
            s_pInstance?.Layout();
            s_pInstance?.m_pParent!.AddChildBack25(s_pInstance); // part of the HUD: behind the windows that are open
        }
        s_pInstance?.SetVisible(show);
        // Repeated on each call, because the windows it steps around can open, close or move.
        if (show)
            s_pInstance?.Place();
    }

    public void Layout()
    {
        GetChildByID("Hotkey_Horizontal")?.SetVisible(!s_bVertical);
        GetChildByID("Hotkey_Vertical")?.SetVisible(s_bVertical);
        var part = ActivePart;
        foreach (var id in (ReadOnlySpan<string>)["Parts_middle", "Parts_bottom", "Parts_cover_num"])
            Show(part, id, !s_bFolded);
        for (var slot = 0; slot < m_Icons.Length; slot++)
        {
            KeyTexts.Follow(COfflineUI.Find<CQ7UIString>(part, ControlNumbers.Numbered("key_", slot + 1)));
            // The old icon goes in any case, so folding empties the slot and turning the bar
            // leaves none behind in the other part.
            DropIcon(ref m_Icons[slot]);
            // Cells are named by number: slot 2 is "2" in the vertical part and "12" in the
            // horizontal one.
            var cell = COfflineUI.Find(part, (s_bVertical ? slot : FirstHorizontalSlot + slot).ToString(CultureInfo.InvariantCulture));
            if (!s_bFolded && cell != null && CGameBase.s_pTbl_Skill.Find((uint)COffline2622Commander.SKILLS[slot]) is { } skill)
                m_Icons[slot] = IconOf(skill, cell.m_rcRegion);
        }
    }

    public override bool OnKeyPress(int key) => false;

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (sender.HasId("btn_change"))
            s_bVertical = !s_bVertical;
        else if (sender.HasId("btn_hide"))
            s_bFolded = !s_bFolded;
        else
            return true;
        Layout();
        return true;
    }

    public override bool OnIconDown(CQ7UIBase icon)
    {
        // An empty slot gives null and cannot match the icon; the index found also fits SKILLS.
        if (Array.FindIndex(m_Icons, record => record?.pUIIcon == icon) is >= 0 and var slot)
            COffline2622Commander.Use(COffline2622Commander.SKILLS[slot]);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.UnlessBlankAt(current, base.MouseProc(flags, current, previous));

    private CQ7UIBase? ActivePart => GetChildByID(s_bVertical ? "Hotkey_Vertical" : "Hotkey_Horizontal");

    private __IconItemSkill IconOf(__TABLE_UPC_SKILL skill, _RECT cell)
    {
        var record = new __IconItemSkill { m_pUnionPtr0 = skill };
        // Has to come first, since the place and the tooltip belong to the icon made here.
        record.CreateIcon(CGameBase.OfflineSkillIconFN(skill.dwID), this, UISTYLE_ICON_SKILL, 1);
        record.PlaceIcon(cell);
        record.pUIIcon!.m_szToolTip = skill.szName;
        return record;
    }

    // Its place lies in the chat or the information window on narrow screens, so it steps aside there, and stays above skill bars and taskbar.
    private void Place()
    {
        var (screen, size) = (WindowSetUp.Screen, ActivePart ?? this);
        // On a screen of 1024 by 768 this starts at 282, 588.
        var (x, y) = ((screen.Width - CentredWidth) / 2, screen.Height - AboveBottom);
        // Raises the bar if needed, so that its lower edge ends 2 above the top reported for the
        // hotkey bars in this span.
        y = Math.Min(y, COffline2622HotkeyBar.FlatChainTop(x, x + size.GetWidth()) - Gap - size.GetHeight());
        var main = CGameProcedure.s_pProcMain;
        foreach (var window in (ReadOnlySpan<CQ7UIBase?>)[main?.m_pUIChatDlg, main?.m_pUIMsgDlg])
        {
            // A window is in the way when the bar's top lies within its height and its right edge
            // is beyond the bar's left. One that ends at 400 moves x from 282 to 402, but no
            // further than the screen allows, and the bar's bottom is kept no lower than the
            // window's. The second window is tested against the place already moved.
            if (window is { m_bVisible: true, m_rcRegion: var taken } && y > taken.top && y < taken.bottom && x < taken.right)
                (x, y) = (Math.Min(taken.right + Gap, screen.Width - size.GetWidth()), Math.Min(y, taken.bottom - size.GetHeight()));
        }
        // Applied last, so the taskbar limit holds whatever the steps above have chosen.
        SetPos(x, Math.Min(y, screen.Height - CGameProcMain.TASKBAR_TOP25 - size.GetHeight()));
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        // Clearing s_lacksLayout as well lets the next character try the layout again.
        s_pInstance?.Dispose();
        (s_pInstance, s_lacksLayout) = (null, false);
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_bVertical = s_bFolded = false;
}
