using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The taskbar fills the HUD's frame: a block of buttons at each end, and the experience in the middle of what they leave.</summary>
internal static class TaskbarLayout
{
    public const int NotMeasured = int.MinValue;

    private const int TaskbarRightMargin = 4, WideStateMargin = 20, ExperienceSteps = 1000, MenuRowPitch = 20;

    private static readonly string[] s_unusedMenuButtons = ["btn_movie_record", "btn_chat_creat", "btn_clanadvence"];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void LayOut()
    {
        if (Main.m_pUITaskbar25 is not { } taskbar)
            return;
        var left = CHudPos25.FrameL;
        var right = CHudPos25.FrameR;
        var bottom = WindowSetUp.Screen.Height;

        // The board also holds the place of a bar that is switched off, of which only one button at the right end is visible.
        var board = Part("img_backboard");
        var bounds = Around(Bounds25(taskbar), board?.m_rcRegion ?? default);
        taskbar.MoveOffset(left - bounds.left, bottom - bounds.bottom);
        board?.SetRegion(new _RECT(left, board.m_rcRegion.top, right, board.m_rcRegion.bottom));

        var gapLeft = Part("base_menu") is { m_bVisible: true } menu ? Bounds25(menu).right : left;
        var gapRight = AlignTaskButtons(right);
        Main.m_pTbState25 = PlaceStateBlock(gapLeft, gapRight);

        taskbar.SetRegion(new _RECT(left, Bounds25(taskbar).top, right, bottom));
        FitRegion25(taskbar);
    }

    /// <summary>Shows the button that changes the posture.</summary>
    public static void RefreshSitting()
    {
        if (Main.m_pUITaskbar25 == null || s_pPlayer is not { m_bSitDown: var sits } || (Main.m_bSitInit25 && Main.m_bSitShown25 == sits))
            return;
        (Main.m_bSitInit25, Main.m_bSitShown25) = (true, sits);
        Button("btn_00")?.SetVisibleWithNoSound(sits);
        Button("btn_01")?.SetVisibleWithNoSound(!sits);
    }

    /// <summary>Makes a board of several images shorter: the long ones shrink, and those of its lower edge move up.</summary>
    public static void ShrinkBottom(CQ7UIBase bb, int dy)
    {
        const int LongPiece = 60, LowerEdge = 40;
        foreach (var piece in bb.m_Children)
        {
            if (piece.GetHeight() > dy * 3 / 2 || piece.GetHeight() > LongPiece)
                RaiseBottom(piece, dy);
            else if (piece.m_rcRegion.top > bb.m_rcRegion.bottom - LowerEdge)
                piece.MoveOffset(0, -dy);
        }
        RaiseBottom(bb, dy);
    }

    /// <summary>Hides the buttons of the taskbar's menu that lead nowhere, and closes the rows that are empty then.</summary>
    public static void PackSub(CQ7UIBase menu)
    {
        foreach (var id in s_unusedMenuButtons)
            menu.GetChildByID(id)?.Hidden();
        var buttons = menu.m_Children.OfType<CQ7UIButton>().ToList();
        var shown = buttons.FindAll(button => button.m_bVisible);
        var rows = RowsOf(shown);
        var emptyRows = RowsOf(buttons).Count - rows.Count;
        if (rows.Count == 0 || emptyRows == 0)
            return;
        foreach (var button in shown)
            button.SetPos(button.m_rcRegion.left, rows[0] + MenuRowPitch * rows.IndexOf(button.m_rcRegion.top));
        RaiseBottom(menu, emptyRows * MenuRowPitch);
        if (menu.GetChildByID("base_backboard") is { } board)
            ShrinkBottom(board, emptyRows * MenuRowPitch);

        static List<int> RowsOf(List<CQ7UIButton> buttons) => [.. buttons.Select(button => button.m_rcRegion.top).Distinct().Order()];
    }

    public static CQ7UIBase? Part(string id) => Main.m_pUITaskbar25?.GetChildByID(id);

    // A button lies in one of the two blocks, or in the taskbar itself.
    public static CQ7UIBase? Button(string id) =>
        Main.m_pUITaskbar25?.m_Children.SelectMany(part => part.m_Children.Prepend(part)).FirstOrDefault(control => control.m_szID == id);

    private static void RaiseBottom(CQ7UIBase control, int dy) =>
        control.SetRegion(control.m_rcRegion with { bottom = control.m_rcRegion.bottom - dy });

    // Gives the left edge of the right block.
    private static int AlignTaskButtons(int right)
    {
        if (Part("base_TaskBar") is not { } block)
            return right;
        var dx = right - Bounds25(block).right - TaskbarRightMargin;
        block.MoveOffset(dx, 0);
        Main.m_pTbMenu25?.MoveOffset(dx, 0);
        Main.m_pTbBtnOpt2_25?.MoveOffset(dx, 0);
        return Bounds25(block).left;
    }

    private static CQ7UIBase? PlaceStateBlock(int gapLeft, int gapRight)
    {
        var narrow = Part("base_state00");
        var wide = Part("base_state01");
        var text = Part("str_exp");
        narrow?.GetChildByID<CQ7UIString>("str_usernotice")?.SetString("");
        wide?.GetChildByID<CQ7UIString>("str_usernotice")?.SetString("");
        if (narrow != null && text != null && Main.m_iTbExpDx25 == NotMeasured)
            Main.m_iTbExpDx25 = text.m_rcRegion.left - Bounds25(narrow).left;

        var isShown = narrow?.m_bVisible == true || wide?.m_bVisible == true;
        var block = wide != null && gapRight - gapLeft >= WidthOf(wide) + WideStateMargin ? wide : narrow;
        narrow?.SetVisibleWithNoSound(isShown && block == narrow);
        wide?.SetVisibleWithNoSound(isShown && block == wide);
        if (block == null)
            return null;

        block.MoveOffset(gapLeft + (gapRight - gapLeft - WidthOf(block)) / 2 - Bounds25(block).left, 0);
        if (text != null && Main.m_iTbExpDx25 != NotMeasured)
            PlaceExperienceText(text, block, gapLeft, gapRight);
        BindExperienceBar(block);
        return block;

        static int WidthOf(CQ7UIBase block) => Bounds25(block).right - Bounds25(block).left;
    }

    // A text that would reach under the left buttons moves right, and takes the block along as far as there is room.
    private static void PlaceExperienceText(CQ7UIBase text, CQ7UIBase block, int gapLeft, int gapRight)
    {
        var left = Bounds25(block).left + Main.m_iTbExpDx25;
        var overlap = Math.Max(0, gapLeft - left);
        block.MoveOffset(Math.Min(overlap, Math.Max(0, gapRight - Bounds25(block).right)), 0);
        text.SetPos(left + overlap, text.m_rcRegion.top);
    }

    private static void BindExperienceBar(CQ7UIBase block)
    {
        block.GetChildByID("progress_Rexp")?.Hidden();
        block.GetChildByID("progress_Sexp")?.Hidden();
        if (block.GetChildByID<CQ7UIProgress>("progress_exp") is not { } bar)
            return;
        bar.SetRange(0, ExperienceSteps);
        Main.m_pUIStateBarAndMiniMap.m_pProgress_ExpP = bar;
        Main.m_pUIStateBarAndMiniMap.OfflineRefreshExp25();
    }
}
