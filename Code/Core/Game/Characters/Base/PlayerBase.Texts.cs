namespace Velquor.Core;

// The texts above a character: name, clan, information and speech.
public partial class CPlayerBase
{
    private const int LabelPoints = 12;
    private const uint ClanNameColor = 0xFFFF0000;
    private const float BalloonTimePerByte = 0.2f;
    private const int BalloonWidth = 260;

    public CDFont? m_pIDFont, m_pClanFont, m_pInfoFont, m_pBalloonFont;

    // What the line above the name says, and the sign of a stall in its place. The label itself is there only for those who are near.
    // Their wordings are asked for again when the language changes.
    private (Func<string?>? Wording, uint Color) _info, _stallSign;

    /// <summary>The seconds that the balloon still stays.</summary>
    public float m_fTimeBalloon;

    /// <summary>The achievement whose title stands before the name; none below 1.</summary>
    public int m_iCoverTitle83;

    /// <summary>Gives the character its sounds and its name, unless it has them.</summary>
    public virtual void SetSoundAndInitFont(uint dwFontFlag = 0)
    {
        if (m_bSoundAllSet || m_pLooksRef == null)
            return;
        m_bSoundAllSet = true;
        LoadSounds(m_pLooksRef);
        if (m_pInfoFont == null)
            ShowInfo();
        if (m_pIDFont != null)
            return;
        m_pIDFont = CreateFont(TextResources.IDS_FONT_ID, dwFontFlag);
        ShowName();
    }

    public void ReleaseSoundAndFont()
    {
        if (!m_bSoundAllSet)
            return;
        m_bSoundAllSet = false;
        ReleaseFonts();
    }

    public void IDSet(int id, string name, uint color)
    {
        m_InfoBase.iID = id;
        m_InfoBase.szID = name;
        m_InfoBase.crID = color;
        ShowName();
    }

    /// <summary>Shows the title of an achievement before the name.</summary>
    public void TagSet83(int title)
    {
        if (title == m_iCoverTitle83)
            return;
        m_iCoverTitle83 = title;
        m_pIDFont?.SetText(TagliAd83());
    }

    /// <summary>"Tagged name": the name with title and tag before it.</summary>
    public string TagliAd83()
    {
        var name = IsNpc ? IDString() : COffline2622Tags.Decorate(IDString()); // an NPC may have a player's name
        var title = m_iCoverTitle83 > 0 ? CUIAchieve25.TitleName(m_iCoverTitle83) : "";
        return string.IsNullOrEmpty(title) ? name : $"[{title}] {name}";
    }

    private void ShowInfo()
    {
        var (wording, color) = _stallSign.Wording == null ? _info : _stallSign;
        LabelSet(ref m_pInfoFont, TextResources.IDS_FONT_INFO, CDFont.D3DFONT_BOLD, wording?.Invoke(), CDFont.D3DFONT_CENTERED, color);
    }

    private void ShowName()
    {
        m_pIDFont?.SetText(TagliAd83());
        m_pIDFont?.SetFontColor(m_InfoBase.crID);
    }

    /// <summary>The line above name and clan; an empty text removes it.</summary>
    public void InfoStringSet(string? text, uint color) => InfoStringSet(() => text, color);

    /// <summary>The same line, for words that follow the language.</summary>
    public void InfoStringSet(Func<string?> wording, uint color)
    {
        _info = (wording, color);
        ShowInfo();
    }

    /// <summary>Puts up the sign of a stall, which hides that line; null takes it down.</summary>
    public void StallSignSet(Func<string>? wording, uint color)
    {
        _stallSign = (wording, color);
        ShowInfo();
    }

    /// <summary>Has the line or the sign follow the language.</summary>
    public void RenewInfo()
    {
        if (m_pInfoFont != null)
            ShowInfo();
    }

    /// <summary>What the character says; the longer it is, the longer it stays.</summary>
    public void BalloonStringSet(string? text, uint color)
    {
        m_fTimeBalloon = BalloonTimePerByte * ClientCodePage.GetBytes(text).Length;
        LabelSet(ref m_pBalloonFont, TextResources.IDS_FONT_BALLOON, 0, text, 0, color);
        if (m_pBalloonFont is { } font && font.m_Size.cx > BalloonWidth)
            font.SetText(Broken(text!, font));
    }

    /// <summary>The line of the clan; an empty name removes it.</summary>
    protected void ClanLabelSet(string? clan, uint fontFlags = CDFont.D3DFONT_BOLD, uint textFlags = 0)
    {
        // The registry asks in every frame for those who are near.
        if (m_pClanFont == null || m_pClanFont.m_szText25 != clan)
            LabelSet(ref m_pClanFont, TextResources.IDS_FONT_ID, fontFlags, clan, textFlags, ClanNameColor);
    }

    // In lines that are no wider than a balloon.
    private static string Broken(string text, CDFont font)
    {
        var (advances, lines) = (new int[text.Length], new UiTextLines());
        font.GetAdvances(text, advances);
        lines.Wrap(text, advances, BalloonWidth);
        return string.Join('\n', Enumerable.Range(0, lines.Count).Select(line => text.Substring(lines[line].Start, lines[line].Length)));
    }

    private static CDFont CreateFont(uint face, uint flags)
    {
        var font = new CDFont(FmtTexts.format_text_resource(face), LabelPoints, flags);
        font.InitDeviceObjects(s_lpD3DDev);
        font.RestoreDeviceObjects();
        return font;
    }

    private static void LabelSet(ref CDFont? font, uint face, uint fontFlags, string? text, uint textFlags, uint color)
    {
        if (string.IsNullOrEmpty(text))
        {
            ReleaseFont(ref font);
            return;
        }
        font ??= CreateFont(face, fontFlags);
        font.SetText(text, textFlags);
        font.SetFontColor(color);
    }

    private static void ReleaseFont(ref CDFont? font)
    {
        font?.Dispose();
        font = null;
    }

    protected void ReleaseFonts()
    {
        ReleaseFont(ref m_pIDFont);
        ReleaseFont(ref m_pClanFont);
        ReleaseFont(ref m_pInfoFont);
        ReleaseFont(ref m_pBalloonFont);
    }

    protected void TickBalloon()
    {
        if (m_fTimeBalloon <= 0)
            return;
        m_fTimeBalloon -= s_fSecPerFrm;
        if (m_fTimeBalloon <= 0)
            BalloonStringSet("", 0);
    }
}
