/*
 * Drives the taskbar's options menu. Prepare finds the controls, stores them in fields of the main
 * procedure, then reads the saved choices and applies them through ApplyAlpha and ApplyBar. Press
 * later changes the same fields, saves them with SetOption and applies them again; it takes
 * nothing while m_pTbMenu25 is null, so Prepare has to come first. TaskbarLayout shares these
 * fields: it moves the menu and chooses m_pTbState25, the block that ApplyBar shows or hides.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The taskbar's own small menu: whether bar and buttons show, and how clear they are. Each character keeps its choice.</summary>
internal static class TaskbarOptions
{
    private const string ShowBarOption = "ShowTaskBar", ShowIconsOption = "ShowIcon", AlphaOption = "Alpha";
    private const int FullAlphaPosition = 7, OptionsMenuOverhang = 10;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Text that is no whole number gives the usual value. The range is not checked here, so
    /// Prepare clamps the alpha position itself.
    /// </summary>
    public static int Option(string name, int usual) =>
        int.TryParse(COption25.GetText(TbKey25(name), ""), CultureInfo.InvariantCulture, out var value) ? value : usual;

    public static void SetOption(string name, int value) => COption25.SetText(TbKey25(name), value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Gives all images of a branch an alpha.</summary>
    public static void SetAlpha(CQ7UIBase? control, byte alpha)
    {
        if (control == null)
            return;
        // Only the top byte changes: 0xFFFFD54A with alpha 77 (0x4D) becomes 0x4DFFD54A.
        if (control is CQ7UIImage image)
            image.SetColor(image.m_Color & 0x00FFFFFF | (uint)alpha << 24);
        foreach (var child in control.m_Children)
            SetAlpha(child, alpha);
    }

    /// <summary>Finds the taskbar's controls, puts the menu over its button and applies what the character has chosen.</summary>
    public static void Prepare()
    {
        Main.m_pTbMenu25 = TaskbarLayout.Part("base_uimenu");
        Main.m_pTbBtnOpt2_25 = TaskbarLayout.Part("btn_option2");
        Main.m_pTbBack25 = TaskbarLayout.Part("img_backboard");
        Main.m_pTbBaseMenu25 = TaskbarLayout.Part("base_menu");
        Main.m_pTbBaseTask25 = TaskbarLayout.Part("base_TaskBar");
        Main.m_pTbExpText25 = TaskbarLayout.Part("str_exp");
        Main.m_pTbState25 ??= TaskbarLayout.Part("base_state00"); // The layout may have chosen the wide one, which must then be the one to hide
        if (Main.m_pTbMenu25 != null && Main.m_pTbBaseTask25?.GetChildByID("btn_option") is { m_rcRegion: var button })
        {
            // Moves sideways only: with the button's right edge at 700 and the menu's at 650, the
            // shift is 700 + 10 - 650 = 60.
            Main.m_pTbMenu25.MoveOffset(button.right + OptionsMenuOverhang - Main.m_pTbMenu25.m_rcRegion.right, 0);
            // btn_option is hidden together with its block, so btn_option2 takes the same spot and
            // keeps the menu within reach.
            Main.m_pTbBtnOpt2_25?.SetPos(button.left, button.top);
        }
        Main.m_pTbMenu25?.Hidden();

        var position = Math.Clamp(Option(AlphaOption, FullAlphaPosition), 0, FullAlphaPosition);
        Main.m_pTbAlpha25 = Main.m_pTbMenu25?.GetChildByID<CQ7UIScrollBar>("ui_alpha");
        Main.m_pTbAlpha25?.SetRange(0, FullAlphaPosition);
        Main.m_pTbAlpha25?.SetCurrentPos(position);
        // Takes the position itself and not the slider's, so the saved alpha holds even when the
        // menu has no slider.
        ApplyAlpha(position);

        (Main.m_bTbShowBar25, Main.m_bTbShowIcon25) = (Option(ShowBarOption, 1) != 0, Option(ShowIconsOption, 1) != 0);
        ApplyBar();
    }

    /// <summary>From three tenths at position 0 to opaque at 7.</summary>
    public static void ApplyAlpha(int position)
    {
        // The 5 rounds to the nearest: position 0 gives 770 / 10 = 77, position 4 gives 1790 / 10
        // = 179, position 7 gives 255.
        var alpha = (byte)Math.Clamp(((position + 3) * byte.MaxValue + 5) / 10, 0, byte.MaxValue);
        // Both state blocks are listed, whichever shows, because the layout may swap them later
        // without setting an alpha.
        CQ7UIBase?[] parts =
        [
            Main.m_pTbBaseMenu25, Main.m_pTbBaseTask25, TaskbarLayout.Part("base_state00"), TaskbarLayout.Part("base_state01"),
            Main.m_pTbBack25, Main.m_pTbBtnOpt2_25,
        ];
        foreach (var part in parts)
            SetAlpha(part, alpha);
    }

    public static void ApplyBar()
    {
        // A hidden bar hides the icons too but leaves their own flag alone, so they return with
        // the bar if they were on before.
        var showsIcons = Main.m_bTbShowBar25 && Main.m_bTbShowIcon25;
        Main.m_pTbBaseMenu25?.SetVisibleWithNoSound(showsIcons);
        Main.m_pTbBaseTask25?.SetVisibleWithNoSound(showsIcons);
        Main.m_pTbBtnOpt2_25?.SetVisibleWithNoSound(!showsIcons);
        Main.m_pTbState25?.SetVisibleWithNoSound(Main.m_bTbShowBar25);
        Main.m_pTbExpText25?.SetVisibleWithNoSound(Main.m_bTbShowBar25);
        Main.m_pTbBack25?.SetVisibleWithNoSound(Main.m_bTbShowBar25);
        if (!Main.m_bTbShowBar25)
            TaskbarButtons.CloseSub();

        // The tooltip names what the next click will do, hence the opposite of the present state.
        Main.m_pTbMenu25?.GetChildByID("btn_uishow")?.m_szToolTip =
            Main.m_bTbShowBar25 ? Q7Lang.L("Hide Below Bar", "Alt çubuğu gizle") : Q7Lang.L("Show Below Bar", "Alt çubuğu göster");
        Main.m_pTbMenu25?.GetChildByID("btn_change")?.m_szToolTip =
            Main.m_bTbShowIcon25 ? Q7Lang.L("Hide Icon", "Simgeleri gizle") : Q7Lang.L("Show Icon", "Simgeleri göster");
        FitRegion25(Main.m_pUITaskbar25);
    }

    /// <summary>Takes the messages of the menu and of the buttons that open it; false for all others.</summary>
    public static bool Press(CQ7UIBase? sender, uint message)
    {
        if (sender == null || Main.m_pTbMenu25 is not { } menu)
            return false;
        if (message == UIMSG_SCROLLBAR_POS && sender == Main.m_pTbAlpha25)
        {
            ApplyAlpha(Main.m_pTbAlpha25.GetCurrentPos());
            SetOption(AlphaOption, Main.m_pTbAlpha25.GetCurrentPos());
            return true;
        }
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        switch (sender.m_szID)
        {
            case "btn_option" or "btn_option1" or "btn_option2":
                menu.SetVisible(!menu.m_bVisible);
                break;
            // Other windows have a btn_close as well; the parent check leaves their clicks to the
            // default case, which reports them as not taken.
            case "btn_close" when sender.m_pParent == menu:
                menu.SetVisible(false);
                break;
            case "btn_uishow":
                Main.m_bTbShowBar25 = !Main.m_bTbShowBar25;
                SetOption(ShowBarOption, Main.m_bTbShowBar25 ? 1 : 0);
                break;
            case "btn_change" when sender.m_pParent == menu:
                Main.m_bTbShowIcon25 = !Main.m_bTbShowIcon25;
                SetOption(ShowIconsOption, Main.m_bTbShowIcon25 ? 1 : 0);
                break;
            default:
                return false;
        }
        // Must precede the layout, which reads from the visibility set here how far the left block
        // reaches and whether a state block is to show.
        ApplyBar();
        TaskbarLayout.LayOut(); // Buttons that come back must not lie on the experience bar
        return true;
    }
}
