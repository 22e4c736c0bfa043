/*
 * Sends a player's shout to the server and shows the shouts and item news that come back.
 * WireShout hands the sending method to COffline2622ZivadShout, which thereby can shout without
 * knowing this class. An incoming packet is read whole by ZivadShout.Read, and its Head, Type and
 * Result then choose between the shout display and a line in the message window.
 */
namespace Velquor.Core;

// What the whole server is told: a player's shout, and the news of rare items.
public partial class CGameProcMain
{
    /// <summary>
    /// The latest shout or upgrade news, successful or not; news of a found item leaves it as it
    /// was.
    /// </summary>
    public string m_szLastZivad25 = "";

    /// <summary>Shouts in yellow.</summary>
    public void MsgSend_ZivadShout25(string? text)
    {
        const byte Shout = 1;
        if (!string.IsNullOrEmpty(text))
            Send(Request(Packets.WIZ_LOGOSSHOUT).U8(Shout).U8(byte.MaxValue).U8(byte.MaxValue).U8(0).U8(0).Text8(text));
    }

    [GameMessage(Packets.WIZ_LOGOSSHOUT)]
    public void MsgRecv_ZivadShout25(Packet pkt)
    {
        const byte News = 2, Text = 1, Found = 4, Upgrade = 5, Upgraded = 1, Refused = 2;
        const uint Gold = 0xFFFFD040;
        var shout = ZivadShout.Read(pkt);
        switch (shout)
        {
            case { Head: News, Type: Text }:
                COffline2622ZivadShout.Show(m_szLastZivad25 = shout.Text, shout.R, shout.G, shout.B);
                break;
            case { Head: News, Type: Found }:
                MsgOutput(Told("{0} obtained [{1}]!", "{0} [{1}] kazandı!"), Gold);
                break;
            case { Head: News, Type: Upgrade, Result: Upgraded }:
                MsgOutput(m_szLastZivad25 = Told("{0} upgraded [{1}] successfully!", "{0} [{1}] yükseltmesini başardı!"), Gold);
                break;
            // Takes whatever upgrade result the case above has not, so it must stay below it:
            // Result 1 is told as a success, 0 or 2 as a failure.
            case { Head: News, Type: Upgrade }:
                MsgOutput(m_szLastZivad25 = Told("{0} failed to upgrade [{1}].", "{0} [{1}] yükseltmesinde başarısız oldu."), LineColor.Refusal);
                break;
            case { Head: not News, Result: Refused }:
                MsgOutput(Q7Lang.L("Zivad Shout: a Zivad Shout item and a message of up to 128 characters are required.",
                    "Zivad Shout: Zivad Shout eşyası ve en çok 128 karakterlik bir ileti gerekir."), LineColor.Loss);
                break;
        }

        string Told(string english, string turkish) => Q7Lang.Fill(Q7Lang.L(english, turkish), shout.Name, ItemName25(shout.Item));
    }

    [Wiring(WiringGroup.Windows)]
    private void WireShout() => COffline2622ZivadShout.HostShout25 = MsgSend_ZivadShout25;
}
