namespace Velquor.View;

/// <summary>Chooses how large the game's screen is, by the window and the player's scale, and follows both.</summary>
public static class OmbraUIScale
{
    public const int BASE_W = 1024;
    public const int BASE_H = 768;
    public const int MIN_VIEW_W = 1064;
    public const int MOBIL_VIEW_H = 1164;

    private const int SmallestScale = 50;
    private const int SmallestMobileScale = 60;
    private const float TextSteps = 8; // texts grow in eighths, so that few sizes of letters are needed

    private static int s_iLastScreenW, s_iLastScreenH, s_iLastScale;

    /// <summary>The size of the game's screen in a window of <paramref name="w"/> x <paramref name="h"/> pixels.</summary>
    /// <param name="iScalePercent">How large the windows show; less makes more room.</param>
    public static _SIZE ComputeViewSize(int w, int h, int iScalePercent)
    {
        (w, h) = (Math.Max(1, w), Math.Max(1, h));
        var percent = Math.Min(iScalePercent, 100);
        if (UiSets.Current == UiSet.Mobil)
        {
            var viewHeight = (int)Math.Round(100.0 * MOBIL_VIEW_H / Math.Max(percent, SmallestMobileScale));
            return new _SIZE(Math.Max(MIN_VIEW_W, (int)Math.Round((double)w * viewHeight / h)), viewHeight);
        }
        var pixels = MathF.Min((float)w / MIN_VIEW_W, (float)h / BASE_H) * Math.Max(percent, SmallestScale) / 100;
        return new _SIZE(Math.Max(MIN_VIEW_W, (int)MathF.Round(w / pixels)), Math.Max(BASE_H, (int)MathF.Round(h / pixels)));
    }

    /// <summary>The scale that counts now: on small screens the player's own holds only in the game. In English: "active".</summary>
    public static int Etkin(int iScale) =>
        UiSets.Current == UiSet.PC || CGameProcedure.s_pProcActive is CGameProcMain ? iScale : 100;

    /// <summary>The size of the game's screen at the start.</summary>
    public static _SIZE BootViewSize()
    {
        Remember();
        var size = ComputeViewSize(s_iLastScreenW, s_iLastScreenH, s_iLastScale);
        CHaldrethMain.s_fHostPixelScale = MathF.Min((float)s_iLastScreenW / size.cx, (float)s_iLastScreenH / size.cy);
        CDFont.s_fHostTextScale = TextScale();
        return size;
    }

    /// <summary>Follows the window and the player's scale; called once a frame.</summary>
    public static void Tick()
    {
        if (VirtualScreen.TargetW < 1 || VirtualScreen.TargetH < 1 || CQ7Base.s_Options is not { } options)
            return;
        var hasChanged = Remember();
        if (hasChanged)
        {
            var size = ComputeViewSize(s_iLastScreenW, s_iLastScreenH, s_iLastScale);
            CHaldrethMain.OnViewportChanged(size.cx, size.cy);
        }
        VirtualScreen.VirtualW = Math.Max(1, options.iViewWidth);
        VirtualScreen.VirtualH = Math.Max(1, options.iViewHeight);
        CHaldrethMain.s_fHostPixelScale =
            (float)VirtualScreen.ViewportPixels(s_iLastScreenW, s_iLastScreenH).Width / VirtualScreen.VirtualW;
        if (hasChanged)
            CGameProcedure.s_pProcMain?.KeepPointer();

        var text = TextScale();
        if (MathF.Abs(text - CDFont.s_fHostTextScale) <= 0.001f)
            return;
        CDFont.s_fHostTextScale = text;
        CGameProcedure.RefreshTextScale();
    }

    private static float TextScale() => MathF.Round(CHaldrethMain.s_fHostPixelScale * TextSteps) / TextSteps;

    // True when something has changed.
    private static bool Remember()
    {
        var last = (s_iLastScreenW, s_iLastScreenH, s_iLastScale);
        s_iLastScreenW = VirtualScreen.TargetW;
        s_iLastScreenH = VirtualScreen.TargetH;
        s_iLastScale = Etkin(OmbraOptionWindow.UIScalePercent);
        return last != (s_iLastScreenW, s_iLastScreenH, s_iLastScale);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_iLastScreenW = s_iLastScreenH = s_iLastScale = 0;
}
