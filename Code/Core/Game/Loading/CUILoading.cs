namespace Velquor.Core;

/// <summary>The loading screen: a picture, a tip, and how far loading has come. It draws whole frames by itself, also in the middle of a frame.</summary>
public sealed partial class CUILoading : CQ7UIBase
{
    public const string FN_LOADINGSCREEN25 = @"ui\re_LoadingScreen2022.uif";

    private const string Version = "Ver. 2.523";
    private const uint Black = 0xFF000000;
    private const int VersionSpace = 10;

    private static int s_iSonKare25 = -100; // In English: "last frame".

    private string m_szLast25 = "Loading data...";
    private int m_iLast25;
    private _SIZE m_Fitted;
    private ScreenCover? _cover;
    private CQ7UIString? m_pText_Version, m_pText_Info;
    private CQ7UIProgress? m_pProgress_Loading;

    private static _SIZE Screen => new((int)s_CameraData.vp.Width, (int)s_CameraData.vp.Height);

    /// <summary>Whether the loading screen was drawn in this frame or the two before it. In English: "is being drawn".</summary>
    public static bool Ciziliyor25 => Utilities.FrameCount() - s_iSonKare25 < 3;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pText_Version, GetChildByID<CQ7UIString>("Text_Version"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Info, GetChildByID<CQ7UIString>("Text_Info"));
        Q7_VERIFY_UI_COMPONENT(out m_pProgress_Loading, GetChildByID<CQ7UIProgress>("Progress_Loading"));
        m_pText_Version?.SetString(Version);
        m_pProgress_Loading?.SetRange(0, 100);
        Load25();
        _cover = new ScreenCover(this, GetWidth() + 1);
        Fit();
        return true;
    }

    /// <summary>Draws a frame with a message and how much is done, in per cent.</summary>
    public void Render(string szInfo, int iPercentage)
    {
        s_iSonKare25 = Utilities.FrameCount();
        (m_szLast25, m_iLast25) = (szInfo, iPercentage);
        if (m_Fitted != Screen)
            Fit();
        HangWatchdog.Mark("loading: " + szInfo);
        m_pText_Info?.SetString(Q7Lang.Code(szInfo));
        m_pProgress_Loading?.SetCurValue(iPercentage);

        CQ7Eng.Clear(0, default(_RECT));
        s_lpD3DDev?.BeginScene();
        ClearScreen25(this, Black);
        Tick();
        CUIManager.RenderStateSet();
        Render();
        CUIManager.RenderStateRestore();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    /// <summary>Draws the last frame again.</summary>
    public void RenderLast25() => Render(m_szLast25, m_iLast25);

    /// <summary>Fills the whole screen, so that nothing drawn before can be seen.</summary>
    public static void ClearScreen25(CQ7UIBase? owner, uint color) =>
        UiDraw.Fill(owner, 0, 0, s_CameraData.vp.Width, s_CameraData.vp.Height, color, screenClear: true);

    public override void Release()
    {
        base.Release();
        m_pText_Version = null;
        m_pText_Info = null;
        m_pProgress_Loading = null;
        _cover = null;
    }

    // A picture that reaches over the window's sides covers the whole screen.
    private void Fit()
    {
        m_Fitted = Screen;
        SetPosCenter();
        var corner = COfflineUI.Mobil25 ? MobilYerlesim25() : default;
        if (_cover?.Fit() == true)
            corner = default;
        m_pText_Version?.SetPos(corner.x + VersionSpace, corner.y + VersionSpace);
    }

    // Small screens show the window as large as fits; it never becomes smaller. Gives the corner in which the version stands.
    // In English: "mobile layout".
    private _POINT MobilYerlesim25()
    {
        const float least = 1.01f;
        int width = Math.Max(1, GetWidth()), height = Math.Max(1, GetHeight());
        var scale = Math.Min((float)Screen.cx / width, (float)Screen.cy / height);
        if (scale <= least)
            return default;
        int x = (Screen.cx - (int)MathF.Round(scale * width)) / 2, y = (Screen.cy - (int)MathF.Round(scale * height)) / 2;
        COfflineUI.MobilOlcekle25(this, scale, m_rcRegion.left, m_rcRegion.top, x, y);
        return new _POINT(x, y);
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_iSonKare25 = -100;
}
