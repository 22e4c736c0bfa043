/*
 * Runs one line of text leftwards across the screen, again and again, until its time is up.
 * InitFont has to come first, since SetMessage drops the text while there is no font. SetMessage
 * then starts the clock, Tick counts it down and works out the position, and RenderMessage draws
 * as long as m_fTime is above 0.
 */
namespace Velquor.Core;

/// <summary>An announcement of war, which runs across the screen in large letters for a minute.</summary>
public sealed class CWarMessage : CGameBase
{
    public const int MESSAGE_FONT_SIZE = 20;
    public const float WAR_MESSAGE_SHOW_TIME = 60;

    private const int Top = 20, PixelsASecond = 100;
    private const uint FaceText = 2202;

    /// <summary>The seconds that it still shows.</summary>
    public float m_fTime;

    public CDFont? m_pMessageFont;
    public _POINT m_ptMessage;

    private static int ScreenWidth => (int)s_CameraData.vp.Width;

    public void InitFont()
    {
        // Frees the font of an earlier call, and ends a message that is still running.
        Release();
        m_pMessageFont = new CDFont(fmt.format_text_resource(FaceText), MESSAGE_FONT_SIZE);
        m_pMessageFont.InitDeviceObjects(s_lpD3DDev);
        m_pMessageFont.RestoreDeviceObjects();
        m_ptMessage = new _POINT(ScreenWidth, Top);
    }

    public void SetMessage(string text, uint flags, uint color)
    {
        if (m_pMessageFont is not { } font)
            return;
        font.SetText(ServerText.OneLine(text), flags);
        font.SetFontColor(color);
        (m_fTime, m_ptMessage.x) = (WAR_MESSAGE_SHOW_TIME, ScreenWidth);
    }

    public void Tick()
    {
        if (m_fTime <= 0 || m_pMessageFont == null)
            return;
        m_fTime -= s_fSecPerFrm;
        var travelled = (int)((WAR_MESSAGE_SHOW_TIME - m_fTime) * PixelsASecond);
        // With a screen of 1000 and a text of 500, 16 seconds make 1600 pixels; 1600 % 1500 is
        // 100, so x is 900 on the second pass. Math.Max keeps the divisor above 0.
        m_ptMessage.x = ScreenWidth - travelled % Math.Max(1, ScreenWidth + m_pMessageFont.m_Size.cx);
    }

    public void RenderMessage()
    {
        if (m_fTime > 0 && m_pMessageFont is { Drawable25: true } font)
            UiDraw.ScreenText(font, m_ptMessage.x, m_ptMessage.y, font.m_dwFontColor, outlined: true);
    }

    public override void Release()
    {
        m_pMessageFont?.Dispose();
        (m_pMessageFont, m_fTime) = (null, 0);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
