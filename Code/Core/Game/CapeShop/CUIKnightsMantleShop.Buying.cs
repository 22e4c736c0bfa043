using System.Globalization;

namespace Velquor.Core;

// Buying the chosen cape.
public sealed partial class CUIKnightsMantleShop
{
    private const short SameCape = -1;

    /// <summary>Asks for what is chosen, perhaps with a ticket. What the clan has already is not bought again.</summary>
    public void Buy25(bool bTicket)
    {
        const uint nothingNew = 10320, paintQuestion = 10315, pointsQuestion = 10311;
        if (s_Capes.GetValueOrDefault(CapeID()) is not { } cape)
        {
            Tell(OfflineUI.Text(NotForSaleText), LineColor.Loss);
            return;
        }
        if (!bTicket && WhyNot(cape, Paints) is { } reason)
        {
            Tell(reason, LineColor.Loss);
            Refresh();
            return;
        }
        var paint = m_iPaint > 0 ? s_Paints[m_iPaint] : 0;
        var wanted = CGameBase.s_pPlayer?.m_iOfflineCape == cape.ID ? SameCape : (short)cape.ID;
        if (wanted == SameCape && paint == ClanPaint)
        {
            COffline2622Window.SystemMsg(OfflineUI.Text(nothingNew));
            return;
        }

        if (Paints) // a ticket pays for the cape alone
            Ask(OfflineUI.Text(paintQuestion, wanted == SameCape ? "-" : bTicket ? Q7Lang.L("a ticket", "bir bilet") : Costs(cape)));
        else if (bTicket || cape.ClanPoints < 1 || wanted == SameCape)
            Send();
        else
            Ask(OfflineUI.Text(pointsQuestion, cape.ClanPoints.ToString(CultureInfo.InvariantCulture)));

        void Ask(string question) => COffline2622Prompt.Choose(Q7Lang.L("Cape Shop", "Pelerin Dükkânı"), question, Send, null);

        void Send() => MsgSend_Cape(wanted, Convert.ToByte(bTicket), (byte)(paint >> 16), (byte)(paint >> 8), (byte)paint);
    }

    /// <param name="iCape">-1 keeps the cape, and only paints it.</param>
    /// <param name="op">1 pays with a ticket. Only newer servers are told.</param>
    public static void MsgSend_Cape(short iCape, byte op, byte r, byte g, byte b)
    {
        var request = PacketWriter.Of(Packets.WIZ_CAPE);
        if (s_b25)
            request.U8(op);
        CGameProcMain.Send(request.I16(iCape).U8(r).U8(g).U8(b));
    }

    private static void Tell(string line, uint color) => CGameProcedure.s_pProcMain?.MsgOutput(line, color);
}
