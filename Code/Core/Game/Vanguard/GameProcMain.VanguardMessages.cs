/*
 * Reads the vanguard packet and turns it into an offer, a stored list of wanted names, or the
 * place where one of them was seen. The first byte chooses between offer and wanted news, and a
 * second byte the kind of wanted news. Where the later windows are available they get the packet
 * too, and the offer and the chat line of the place are left out here; the list of names is
 * printed either way.
 */
using static System.FormattableString;

namespace Velquor.Core;

// What the server tells of the vanguard, and of those who are wanted.
public partial class CGameProcMain
{
    private const byte VanguardNews = 1, WantedNews = 2, WantedNames = 1, WantedPlace = 2;
    private const uint WantedColor = 0xFFFF8040;

    /// <summary>Who is wanted.</summary>
    public readonly List<string> m_WantedNames25 = [];

    /// <summary>Who of them was seen last, and where.</summary>
    public string m_szWantedLast25 = "";

    [GameMessage(Packets.WIZ_VANGUARD)]
    public void MsgRecv_Vanguard25(Packet pkt)
    {
        var hasLaterWindow = COffline2622Vanguard.Available;
        // Copied before the first read_byte moves rpos, so the later window starts at the same
        // byte as the switch below.
        if (hasLaterWindow)
            COffline2622Vanguard.Recv(new COffline2622Seal.Rd(pkt.contents[pkt.rpos..pkt.size].ToArray()));
        switch (pkt.read_byte())
        {
            case VanguardNews when !hasLaterWindow: OfferVanguard(); break;
            // The pattern matches whatever is read; it is there to take the second byte, and only
            // once the first has proved to be WantedNews.
            case WantedNews when pkt.read_byte() is var kind: ReadWanted(kind, pkt, hasLaterWindow); break;
        }
    }

    private void OfferVanguard()
    {
        var isDorvask = s_pPlayer!.Nation() == GameDef.NATION_DORVASK;
        // Both forms start together but only the small one opens, so btn_view shows the full one
        // with the same time left.
        m_pUIVanguard25?.Begin(isDorvask);
        m_pUIVanguardMini25?.Begin(isDorvask);
        m_pUIVanguardMini25?.Open25();
    }

    private void ReadWanted(byte kind, Packet pkt, bool hasLaterWindow)
    {
        if (kind == WantedPlace)
        {
            pkt.read_ushort();
            var (x, z) = (pkt.read_ushort(), pkt.read_ushort());
            // The name comes after the coordinates in the packet but first in the text, as in
            // "Name 120,340". The reads must keep the packet's order.
            m_szWantedLast25 = Invariant($"{pkt.readString(pkt.read_ushort())} {x},{z}");
            if (!hasLaterWindow)
                MsgOutput(Q7Lang.L("Wanted ", "Aranan ") + m_szWantedLast25, WantedColor);
        }
        else if (kind == WantedNames)
        {
            m_WantedNames25.Clear();
            for (int left = pkt.read_byte(); left > 0 && pkt.BytesLeft >= sizeof(ushort); left--)
                m_WantedNames25.Add(pkt.readString(pkt.read_ushort()));
            if (m_WantedNames25.Count > 0)
                MsgOutput(Q7Lang.L("Wanted: ", "Aranan: ") + string.Join(", ", m_WantedNames25), WantedColor);
        }
    }
}
