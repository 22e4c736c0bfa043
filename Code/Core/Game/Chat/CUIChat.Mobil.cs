namespace Velquor.Core;

// The send button and the tabs of the layout for small screens. Its "server" tab (sunucu) lets only notices through.
public sealed partial class CUIChat
{
    private const string TabAction = "ctab:", ServerTabAction = "ctab:notice", ServerTab = "btn_sekme_sunucu";

    public bool m_bMobilSunucu25;

    // What was muted (eski: before) and the mode (kip) when the server tab was turned on.
    private byte[] m_bMobilEski25 = [];
    private byte m_eMobilKip25;

    // The engine's window whose tabs were prepared (deri: skin).
    private object? m_goMobilDeri25;

    /// <summary>Whether a tab can show that the player whispers. Small screens have windows for that alone.</summary>
    public bool HasWhisperTab => m_goMobilDeri25 == null;

    /// <summary>Whether a tab turns the chat to the player's room. Small screens do that in the menu.</summary>
    public bool HasRoomTab => m_goMobilDeri25 == null;

    public override bool MobilButton25(string? id, string? act)
    {
        if (id == "btn_gonder") // send
            SendInput();
        else if (id == ServerTab || act == ServerTabAction)
            MobilSunucu25(!m_bMobilSunucu25);
        else
            return false;
        return true;
    }

    /// <summary>Turns the server tab on or off.</summary>
    public void MobilSunucu25(bool on)
    {
        if (on == m_bMobilSunucu25)
            return;
        m_bMobilSunucu25 = on;
        if (on)
        {
            (m_bMobilEski25, m_eMobilKip25) = ([.. _muted], m_eChatMode);
            _muted.UnionWith(s_checkModes.Values);
            COffline2622Window.SystemMsg(Q7Lang.L("Server tab: only notices and system messages.", "Sunucu sekmesi: yalnız duyuru ve sistem iletileri."));
        }
        else
        {
            _muted.IntersectWith(m_bMobilEski25);
            _muted.UnionWith(m_bMobilEski25);
        }
        RefreshChecks25();
        CMobilVeri25.YerliSecili(this, ServerTab, on);
        MobilSekmeDeri25();
    }

    public override void MobilGuncelle25()
    {
        if (m_eChatMode != m_eMobilKip25)
            MobilSunucu25(false);
        if (CMobilVeri25.Yerli(this) is not { } mirror || mirror == m_goMobilDeri25)
            return;
        m_goMobilDeri25 = mirror;
        MobilDeriHazirla25(mirror);
    }

    /// <summary>Takes from the tabs the looks that would hide which one is selected (hazırla: prepare).</summary>
    public void MobilDeriHazirla25(object go)
    {
        if (UiNative25.Nodes?.PlainTabs(go, TabAction) == true)
            MobilSekmeDeri25();
    }

    /// <summary>Shows which tab (sekme) is selected.</summary>
    public void MobilSekmeDeri25()
    {
        if (m_goMobilDeri25 == null)
            return;
        UiNative25.Nodes?.ShowTabs(m_goMobilDeri25, TabAction, (action, id) => action == ServerTabAction
            ? m_bMobilSunucu25
            : !m_bMobilSunucu25 && COfflineUI.Find<CQ7UIButton>(this, id)?.CheckOn25 == true);
    }

    /// <summary>The mode has changed (kip değişti), which leaves the server tab.</summary>
    public void MobilKipDegisti25()
    {
        if (m_goMobilDeri25 != null && m_bMobilSunucu25)
            MobilSunucu25(false);
        else
            MobilSekmeDeri25();
    }
}
