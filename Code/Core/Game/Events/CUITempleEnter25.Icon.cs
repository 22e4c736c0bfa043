namespace Velquor.Core;

// On small screens the window can be put away, and an icon with the event's sign and time stands for it.
public sealed partial class CUITempleEnter25
{
    /// <summary>Told when the icon may have changed. In English: "small changed".</summary>
    public static Action? KucukDegisti79;

    /// <summary>Whether the icon stands for the window. In English: "small".</summary>
    public bool m_bKucuk79;

    // Hiding the window then forgets nothing. In English: "is being made small".
    private bool m_bKucultuluyor79;

    /// <summary>Whether the icon shows. In English: "icon visible".</summary>
    public bool SimgeGor79 => m_bKucuk79 && KalanSn79 > 0;

    /// <summary>The icon's caption. In English: "icon name".</summary>
    public string SimgeAd79 => m_iEvent switch
    {
        CGameProcMain.EVENT_BDW25 => "BDW",
        CGameProcMain.EVENT_SABRUNT25 => "SB",
        CGameProcMain.EVENT_CHAOS25 => "CH",
        _ => "FT",
    };

    /// <summary>Puts the window away. In English: "make small".</summary>
    public void Kucult79()
    {
        if (!m_bVisible)
            return;
        m_bKucuk79 = true;
        SetVisibleInBetween(false);
        KucukDegisti79?.Invoke();
    }

    /// <summary>Brings the window back. In English: "make large".</summary>
    public void Buyut79()
    {
        if (!m_bKucuk79)
            return;
        m_bKucuk79 = false;
        if (KalanSn79 is > 0 and var left)
        {
            Joined(m_bJoined);
            SetVisibleInBetween(true);
            (m_iShownLeft25, m_iOneAl25) = (-1, FramesInFront);
            Set("txt_time", EventClock.Minutes(left));
        }
        KucukDegisti79?.Invoke();
    }

    private void SetVisibleInBetween(bool visible)
    {
        m_bKucultuluyor79 = true;
        try
        {
            SetVisible(visible);
        }
        finally
        {
            m_bKucultuluyor79 = false;
        }
    }

    [Reset(Lifetime.Client)]
    private static void ResetIconHook() => KucukDegisti79 = null;
}
