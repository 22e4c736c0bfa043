/*
 * Plays the story as a small state machine that Tick drives: Telling, Holding, FadingOut and then
 * Close. Rewind sets the start for both manners of telling. On a desktop FadeParagraph changes the
 * text paragraph by paragraph, on mobile TypeOn reveals one joined text. Both end by setting
 * Holding with its wait, and ApplyAlpha brings the alphas to the controls at the end of a tick.
 */
namespace Velquor.Core;

// On a desktop the paragraphs fade in and out one by one; on a small screen the whole text is typed.
public sealed partial class COffline2622MainStory
{
    public const float PARAGRAPH_SECONDS = 4, FADE_SECONDS = 0.8f, END_HOLD_SECONDS = 0.5f;

    /// <summary>Seconds (saniye) for a letter (harf), a line (satır) and a paragraph, and the wait at the end (son bekle).</summary>
    public const float MOBIL_HARF_SANIYE25 = 1f / 26, MOBIL_SATIR_SANIYE25 = 0.35f, MOBIL_PARAGRAF_SANIYE25 = 0.6f, MOBIL_SON_BEKLE25 = 3;

    /// <summary>
    /// AllLetters is no state. It is the count that ShowLetters passes on to show the text without
    /// a limit.
    /// </summary>
    private const int Closed = -1, Telling = 0, Holding = 1, FadingOut = 2, AllLetters = -1;
    private const float TypingDelay = 0.6f, LongestDelayStep = 0.1f, LongestTypingStep = 0.05f;

    private string[] m_Paragraphs = [];
    private int m_iPara, m_iState; // para: paragraph
    private float m_fParaTime, m_fTextAlpha, m_fAlpha, m_fHold;

    // The whole (tam) text, how much of it shows (görünen), typing time not yet spent, and the wait before it begins
    private string m_szTam25 = "";
    private int m_iGorunen25;
    private float m_fYazi25, m_fBaslaBekle86;

    /// <summary>
    /// While mobile text is being typed, the first call only completes it and starts the wait of
    /// three seconds. The next call begins the fade, as the first one does on a desktop. During the
    /// fade a call does nothing.
    /// </summary>
    public void Skip()
    {
        if (Mobil25 && m_iState == Telling && m_iGorunen25 < m_szTam25.Length)
        {
            m_iGorunen25 = m_szTam25.Length;
            ShowLetters(AllLetters);
            (m_iState, m_fHold) = (Holding, MOBIL_SON_BEKLE25);
        }
        else if (m_iState is Telling or Holding)
        {
            m_iState = FadingOut;
        }
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        var seconds = s_fSecPerFrm;
        // The guards of Holding and FadingOut count down as they are tested, so they run once a
        // frame in their state, even when the case is not taken.
        switch (m_iState)
        {
            case Telling when Mobil25:
                TypeOn(seconds);
                break;
            case Telling:
                FadeParagraph(seconds);
                break;
            case Holding when (m_fHold -= seconds) <= 0:
                m_iState = FadingOut;
                break;
            case FadingOut when (m_fAlpha -= seconds / FADE_SECONDS) <= 0:
                Close();
                // Close has given the other windows back, and going on to HideOthers would hide
                // them again.
                return;
        }
        if (!FitsScreen)
            m_Bgs[^1].SetRegion(m_rcRegion);
        // Repeated in each frame, to catch windows that were opened since the last one.
        HideOthers();
        ApplyAlpha();
    }

    /// <summary>
    /// White with the alpha in the top byte: 0.5 gives 127, so 0x7FFFFFFF. The clamp keeps an alpha
    /// below 0 or above 1 from spilling into other bits.
    /// </summary>
    private static uint White(float alpha) => (uint)Math.Clamp((int)(alpha * byte.MaxValue), 0, byte.MaxValue) << 24 | 0xFFFFFF;

    /// <summary>
    /// Sets the counters anew because a window that still fits the screen is used again. Carriage
    /// returns go first, as "\r\n\r\n" would not be found as a break between paragraphs.
    /// </summary>
    private void Rewind(string story)
    {
        m_Paragraphs = story.Replace("\r", "").Split("\n\n", StringSplitOptions.RemoveEmptyEntries);
        m_iPara = 0;
        m_iState = Telling;
        m_fParaTime = 0;
        m_fTextAlpha = 0;
        m_fAlpha = 1;
        m_fHold = 0;
        if (!Mobil25)
        {
            m_pStr?.SetString(m_Paragraphs.FirstOrDefault());
            return;
        }
        m_szTam25 = string.Join("\n\n", m_Paragraphs);
        m_iGorunen25 = 0;
        m_fYazi25 = 0;
        m_fTextAlpha = 1;
        m_fBaslaBekle86 = TypingDelay;
        m_pStr?.SetString(m_szTam25);
        ShowLetters(0);
    }

    private void FadeParagraph(float seconds)
    {
        m_fParaTime += seconds;
        // The text fades in until second 3 and then out, 0.8 seconds each way.
        m_fTextAlpha = Math.Clamp(m_fTextAlpha + (m_fParaTime < PARAGRAPH_SECONDS - 1 ? seconds : -seconds) / FADE_SECONDS, 0, 1);
        // A paragraph ends after 4 seconds, or earlier once it has faded out, at about 3.8. The
        // first second is exempt, because the alpha starts at 0 there too.
        if (m_fParaTime < PARAGRAPH_SECONDS && (m_fParaTime <= 1 || m_fTextAlpha > 0))
            return;
        (m_fParaTime, m_fTextAlpha) = (0, 0);
        if (++m_iPara < m_Paragraphs.Length)
            m_pStr?.SetString(m_Paragraphs[m_iPara]);
        else
            (m_iState, m_fHold) = (Holding, END_HOLD_SECONDS);
    }

    // The steps are capped, so that the long frames after a load do not type all at once.
    private void TypeOn(float seconds)
    {
        if (m_fBaslaBekle86 > 0)
            m_fBaslaBekle86 -= Math.Min(seconds, LongestDelayStep);
        else
            m_fYazi25 += Math.Min(seconds, LongestTypingStep);
        // Spends the saved time letter by letter and keeps the rest. A step of 0.05 pays for one
        // letter of 0.038 and leaves about 0.012 for the next frame.
        for (; m_iGorunen25 < m_szTam25.Length && m_fYazi25 >= NextLetterSeconds(); m_iGorunen25++)
            m_fYazi25 -= NextLetterSeconds();
        ShowLetters(m_iGorunen25);
        if (m_iGorunen25 == m_szTam25.Length)
            (m_iState, m_fHold) = (Holding, MOBIL_SON_BEKLE25);
    }

    /// <summary>
    /// The price of the next letter depends on what follows it. In a blank line the first break
    /// costs 0.6 and the second 0.35, so a new paragraph waits 0.95 seconds.
    /// </summary>
    private float NextLetterSeconds() => m_szTam25.AsSpan(m_iGorunen25) switch
    {
        ['\n', '\n', ..] => MOBIL_PARAGRAF_SANIYE25,
        ['\n', ..] => MOBIL_SATIR_SANIYE25,
        _ => MOBIL_HARF_SANIYE25,
    };

    private void ShowLetters(int count)
    {
        if (m_pStr != null)
            UiNative25.VisibleChars?.Invoke(m_pStr, count);
    }

    private void ApplyAlpha()
    {
        var color = White(m_fAlpha);
        foreach (var image in m_Bgs)
            image.SetColor(color);
        m_pPic1?.SetColor(color);
        m_pPic2?.SetColor(color);
        // The foot's children are asked for by index until there is none, so a missing foot ends
        // the loop at once.
        for (var i = 0; m_pBottom?.GetChildByIndex(i) is { } child; i++)
        {
            (child as CQ7UIImage)?.SetColor(color);
            (child as CQ7UIString)?.SetColor(color);
        }
        // The product lets the text fade with its paragraph and also with the whole window.
        m_pStr?.SetColor(White(m_fAlpha * m_fTextAlpha));
    }
}
