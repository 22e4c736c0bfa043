/*
 * Takes a web address from the server and shows it as text in the web page window. An empty
 * address gives a line of output instead and leaves the window as it is. The label that carries
 * the address is made on first use and kept for later messages.
 */
namespace Velquor.Core;

// The address of a page that the server wants the player to see. It is shown, and not opened.
public partial class CGameProcMain
{
    private CQ7UIString? m_pWebPageText;
    private string m_szOfflineWebAddress = "";

    [GameMessage(Packets.WIZ_WEBPAGE)]
    public void OfflineMsgRecv_WebPage(Packet pkt)
    {
        const uint noAddress = 10506;
        m_szOfflineWebAddress = Q7Lang.WireToGame(pkt.readString(pkt.read_ushort()));
        if (m_szOfflineWebAddress.Length == 0)
        {
            MsgOutput(OfflineUI.Text(noAddress), LineColor.Loss);
            return;
        }
        Log.info("OFFLINE web page (not opened, no browser offline): {}", Q7Lang.Plain(m_szOfflineWebAddress));
        if (m_pUIWebPage == null)
            return;
        // A label is used again only while it lies below the present window; with none, or one
        // from another window, a new one is made.
        if (m_pWebPageText?.IsBelow25(m_pUIWebPage) != true)
            m_pWebPageText = MakeWebPageText(m_pUIWebPage);
        m_pWebPageText?.SetString(m_szOfflineWebAddress);
        m_pUIWebPage.Open();
    }

    private static CQ7UIString? MakeWebPageText(CQ7UIBase window)
    {
        const int side = 16, bottom = 80;
        const uint color = 0xFFE0E0E0;
        // Without this area there is no label, but the window opens all the same.
        if (COfflineUI.Find(window, "area_web")?.m_rcRegion is not { } area)
            return null;
        return COfflineUI.Label(window, COfflineUI.FindString(COfflineUI.HelpTemplate(), "Page"), "",
            new _RECT(area.left + side, area.top + side, area.right - side, area.top + bottom), Q7UIDef.UISTYLE_STRING_ALIGNLEFT, color);
    }
}
