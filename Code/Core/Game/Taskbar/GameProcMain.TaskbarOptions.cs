/*
 * Keeps and applies what a character has chosen for the look of the taskbar. TaskbarMenuPrepare25
 * has to run first: it finds the controls that the other methods use, reads the stored choices and
 * applies them. After that TaskbarMenu25 takes the menu's messages, changes a choice, stores it
 * with TbOptionSet25 and applies it again through TbApplyAlpha25 or TbApplyBar25. Controls that
 * were not found are skipped.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The taskbar's own small menu: whether bar and buttons show, and how clear they are. Each character keeps its choice.
public partial class CGameProcMain
{
    private const string ShowBarOption = "ShowTaskBar", ShowIconsOption = "ShowIcon", AlphaOption = "Alpha";
    private const int FullAlphaPosition = 7, OptionsMenuOverhang = 10;

    public CQ7UIScrollBar? m_pTbAlpha25;
    /// <summary>
    /// The icons need both: with the bar hidden they are hidden too, while their own choice is kept
    /// for later.
    /// </summary>
    public bool m_bTbShowBar25 = true, m_bTbShowIcon25 = true;

    public static string TbKey25(string name) => $"Cmd_{CHudPos25.Player}_{name}";

    /// <summary>
    /// A choice that was not stored, or is no number, gives the usual value. Reading and writing
    /// both use the invariant culture, so that a stored number reads back under any system
    /// language.
    /// </summary>
    public static int TbOption25(string name, int usual) =>
        int.TryParse(COption25.GetText(TbKey25(name), ""), CultureInfo.InvariantCulture, out var value) ? value : usual;

    public static void TbOptionSet25(string name, int value) => COption25.SetText(TbKey25(name), value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Gives all images of a branch an alpha.</summary>
    public static void TbSetAlpha25(CQ7UIBase? control, byte alpha)
    {
        if (control == null)
            return;
        // Keeps the lower 24 bits and replaces the top 8: 0xFF102030 with alpha 0x80 becomes
        // 0x80102030.
        if (control is CQ7UIImage image)
            image.SetColor(image.m_Color & 0x00FFFFFF | (uint)alpha << 24);
        foreach (var child in control.m_Children)
            TbSetAlpha25(child, alpha);
    }

    /// <summary>Finds the taskbar's controls, puts the menu over its button and applies what the character has chosen.</summary>
    public void TaskbarMenuPrepare25()
    {
        m_pTbMenu25 = TaskbarPart("base_uimenu");
        m_pTbBtnOpt2_25 = TaskbarPart("btn_option2");
        m_pTbBack25 = TaskbarPart("img_backboard");
        m_pTbBaseMenu25 = TaskbarPart("base_menu");
        m_pTbBaseTask25 = TaskbarPart("base_TaskBar");
        m_pTbExpText25 = TaskbarPart("str_exp");
        m_pTbState25 ??= TaskbarPart("base_state00"); // The layout may have chosen the wide one, which must then be the one to hide
        if (m_pTbMenu25 != null && m_pTbBaseTask25?.GetChildByID("btn_option") is { m_rcRegion: var button })
        {
            // Brings the menu's right edge to 10 beyond that of the button: with the button ending
            // at 500 and the menu at 450, it moves by 60. The height stays.
            m_pTbMenu25.MoveOffset(button.right + OptionsMenuOverhang - m_pTbMenu25.m_rcRegion.right, 0);
            // This button stands in for btn_option while the icons are hidden, so it gets the same
            // place.
            m_pTbBtnOpt2_25?.SetPos(button.left, button.top);
        }
        m_pTbMenu25?.Hidden();

        // The stored text may hold any number, so it is brought into the range of the scroll bar.
        var position = Math.Clamp(TbOption25(AlphaOption, FullAlphaPosition), 0, FullAlphaPosition);
        m_pTbAlpha25 = m_pTbMenu25?.GetChildByID<CQ7UIScrollBar>("ui_alpha");
        m_pTbAlpha25?.SetRange(0, FullAlphaPosition);
        m_pTbAlpha25?.SetCurrentPos(position);
        TbApplyAlpha25(position);

        (m_bTbShowBar25, m_bTbShowIcon25) = (TbOption25(ShowBarOption, 1) != 0, TbOption25(ShowIconsOption, 1) != 0);
        TbApplyBar25();
    }

    /// <summary>From three tenths at position 0 to opaque at 7.</summary>
    public void TbApplyAlpha25(int position)
    {
        // Position 0 gives 770 / 10 = 77, position 3 gives 153 and position 7 gives 255. The added
        // 5 makes the whole-number division round to the nearest.
        var alpha = (byte)Math.Clamp(((position + 3) * byte.MaxValue + 5) / 10, 0, byte.MaxValue);
        // Both experience blocks, not just the one in use, so that the alpha still fits when the
        // layout changes to the other.
        CQ7UIBase?[] parts = [m_pTbBaseMenu25, m_pTbBaseTask25, TaskbarPart("base_state00"), TaskbarPart("base_state01"), m_pTbBack25, m_pTbBtnOpt2_25];
        foreach (var part in parts)
            TbSetAlpha25(part, alpha);
    }

    public void TbApplyBar25()
    {
        var showsIcons = m_bTbShowBar25 && m_bTbShowIcon25;
        m_pTbBaseMenu25?.SetVisibleWithNoSound(showsIcons);
        m_pTbBaseTask25?.SetVisibleWithNoSound(showsIcons);
        // Shown just when the icons are not; without it no button for the menu would be left on
        // the bar.
        m_pTbBtnOpt2_25?.SetVisibleWithNoSound(!showsIcons);
        m_pTbState25?.SetVisibleWithNoSound(m_bTbShowBar25);
        m_pTbExpText25?.SetVisibleWithNoSound(m_bTbShowBar25);
        m_pTbBack25?.SetVisibleWithNoSound(m_bTbShowBar25);
        if (!m_bTbShowBar25)
            CloseTaskbarSub();

        // The tooltips name what the next press will do, not the present state.
        m_pTbMenu25?.GetChildByID("btn_uishow")?.m_szToolTip =
            m_bTbShowBar25 ? Q7Lang.L("Hide Below Bar", "Alt çubuğu gizle") : Q7Lang.L("Show Below Bar", "Alt çubuğu göster");
        m_pTbMenu25?.GetChildByID("btn_change")?.m_szToolTip =
            m_bTbShowIcon25 ? Q7Lang.L("Hide Icon", "Simgeleri gizle") : Q7Lang.L("Show Icon", "Simgeleri göster");
        // Last, after the parts have been shown or hidden.
        FitRegion25(m_pUITaskbar25);
    }

    /// <summary>Takes the messages of the menu and of the buttons that open it; false for all others.</summary>
    public bool TaskbarMenu25(CQ7UIBase? sender, uint message)
    {
        // Until TaskbarMenuPrepare25 has found a menu, no message is taken.
        if (sender == null || m_pTbMenu25 is not { } menu)
            return false;
        // Dragging applies and stores the alpha at once and returns, as it changes neither
        // visibility nor layout.
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pTbAlpha25)
        {
            TbApplyAlpha25(m_pTbAlpha25.GetCurrentPos());
            TbOptionSet25(AlphaOption, m_pTbAlpha25.GetCurrentPos());
            return true;
        }
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        switch (sender.m_szID)
        {
            case "btn_option" or "btn_option1" or "btn_option2":
                menu.SetVisible(!menu.m_bVisible);
                break;
            // The parent is checked because the id alone does not show that the button belongs to
            // this menu; one from elsewhere falls to the default and is left to others.
            case "btn_close" when sender.m_pParent == menu:
                menu.SetVisible(false);
                break;
            case "btn_uishow":
                m_bTbShowBar25 = !m_bTbShowBar25;
                TbOptionSet25(ShowBarOption, m_bTbShowBar25 ? 1 : 0);
                break;
            case "btn_change" when sender.m_pParent == menu:
                m_bTbShowIcon25 = !m_bTbShowIcon25;
                TbOptionSet25(ShowIconsOption, m_bTbShowIcon25 ? 1 : 0);
                break;
            // Returns before the bar is applied, so foreign buttons cause no new layout.
            default:
                return false;
        }
        TbApplyBar25();
        TaskbarLayout25(); // Buttons that come back must not lie on the experience bar
        return true;
    }
}
