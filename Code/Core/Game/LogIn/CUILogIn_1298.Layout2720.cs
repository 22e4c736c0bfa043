/*
 * Handles the layout that has a button for each server row and a background of ten pictures.
 * Offline2720Load finds the pictures and empties the texts, and OfflineFullScreen fits the window
 * to the screen. TickBackground then shows one picture after another and fits the cover again when
 * the viewport changes size. Offline2720ServerRowClick turns a click on a row into a selection,
 * and a double click into a connection.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// What only the 2720 form of the layout has: buttons for the rows and a moving background.
public sealed partial class CUILogIn_1298
{
    /// <summary>
    /// Nine pictures stand for 0.15 seconds and the last for 1, so a round takes 2.35 seconds.
    /// </summary>
    public const float OFFLINE_2622_BG_FRAME_SEC = 0.15f, OFFLINE_2622_BG_LAST_SEC = 1;

    private const int BackgroundFrames = 10, LeastBackground = 1000;

    private readonly CQ7UIButton?[] m_pBtn_List2720 = new CQ7UIButton?[MAX_SERVERS];
    private readonly CQ7UIBase?[] m_pOffline2720Bg = new CQ7UIBase?[BackgroundFrames];
    /// <summary>
    /// The viewport size the cover was last fitted to; TickBackground compares it with the present
    /// one.
    /// </summary>
    private (int, int) m_Covered;
    private ScreenCover? _cover;
    private float m_fOffline2720BgTime;
    private int m_iOffline2622BgFrame;
    private DoubleClicks _rowClicks;

    /// <summary>Whether the layout has the 2720 form.</summary>
    public bool m_bOffline2720Layout { get; private set; }

    /// <summary>Fits the window to the screen.</summary>
    public void OfflineFullScreen()
    {
        GetChildByID("logo")?.SetVisible(false);
        // The cover is fitted first, because the small-screen layout then gives the background
        // pictures regions of its own.
        CoverScreen();
        MobilYerlesim25();
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        // Q7Lang.L picks the language when it is called, so the warning has to be set anew.
        if (m_bOffline2720Layout)
            ShowWarning();
    }

    private void Offline2720Load()
    {
        InitTexts();
        // A picture the layout lacks stays null and is passed over by ShowFrame; its turn then
        // shows no picture.
        for (var frame = 0; frame < BackgroundFrames; frame++)
            m_pOffline2720Bg[frame] = GetChildByID(Numbered("bg_ground", frame));
        m_fOffline2720BgTime = 0;
        ShowFrame(0);
    }

    private void InitTexts()
    {
        m_pEdit_id?.SetString("");
        m_pEdit_pw?.SetString("");
        foreach (var child in m_Children)
        {
            if (child.m_szID.StartsWith("Group_introduction_", StringComparison.OrdinalIgnoreCase))
                child.SetVisible(false);
        }
        foreach (var name in m_pList_Group)
            name?.SetString("");
        ShowWarning();
    }

    private void ShowWarning() => GetChildByID<CQ7UIString>("str_warning1")?.SetString(
        Q7Lang.L("Playing for a long time may be harmful to your health.", "Uzun süre oyun oynamak sağlığınıza zararlı olabilir."));

    private void CoverScreen()
    {
        m_Covered = (s_CameraData.vp.Width, s_CameraData.vp.Height);
        (_cover ??= new ScreenCover(this, LeastBackground)).Fit();
    }

    private void TickBackground()
    {
        if (m_Covered != (s_CameraData.vp.Width, s_CameraData.vp.Height))
            CoverScreen();
        m_fOffline2720BgTime += s_fSecPerFrm;
        if (m_fOffline2720BgTime < (m_iOffline2622BgFrame == BackgroundFrames - 1 ? OFFLINE_2622_BG_LAST_SEC : OFFLINE_2622_BG_FRAME_SEC))
            return;
        // Starts from zero and drops what is left over, so a long frame moves the background on by
        // one picture, not several.
        m_fOffline2720BgTime = 0;
        ShowFrame((m_iOffline2622BgFrame + 1) % BackgroundFrames);
    }

    private void ShowFrame(int shown)
    {
        m_iOffline2622BgFrame = shown;
        for (var frame = 0; frame < BackgroundFrames; frame++)
            m_pOffline2720Bg[frame]?.SetVisible(frame == shown);
    }

    private bool Offline2720ServerRowClick(CQ7UIBase sender)
    {
        var row = Array.IndexOf(m_pBtn_List2720, sender);
        // False says that the sender is no row button; true means the click is dealt with, even if
        // nothing was selected.
        if (row < 0)
            return false;
        // A row without a server: with 3 servers, rows 0 to 2 can be chosen and a click on row 3
        // does nothing.
        if (row >= ServerInfoCount())
            return true;
        var isDouble = _rowClicks.IsSecond(sender);
        SelectServer(row);
        // The row is selected before connecting, so the connection is made with this server
        // chosen.
        if (isDouble)
            Procedure?.ConnectToGameServer();
        return true;
    }
}
