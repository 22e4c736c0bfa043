/*
 * Connects the advertisement window to the server in both directions. Wire gives the window its
 * Host actions, each of which sends a ClanAds message that starts with one of the Ad codes, and
 * registers the chat words that open it. Take reads the same kind of code from an incoming message
 * and passes the rows or the result to the window; codes it has no case for are ignored.
 */
using static Velquor.Core.CGameProcMain;
using Ads = Velquor.Core.COffline2622ClanAd;

namespace Velquor.Core;

/// <summary>Joins the clans' advertisements to the server and to the chat.</summary>
internal static class ClanAdsLink
{
    /// <summary>
    /// AdBoard and AdApplicants serve both as request and as reply; AdResult is only received here,
    /// and the rest are only sent.
    /// </summary>
    private const byte AdBoard = 0, AdPost = 1, AdDelete = 2, AdApply = 3, AdWithdraw = 4, AdApplicants = 5, AdRemove = 6, AdResult = 7;

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        Ads.HostBoard = () => Send(Extension.Of(Extension.ClanAds).U8(AdBoard));
        Ads.HostPost = text => Send(Extension.Of(Extension.ClanAds).U8(AdPost).Text16(text));
        Ads.HostDelete = () => Send(Extension.Of(Extension.ClanAds).U8(AdDelete));
        Ads.HostApply = clan => Send(Extension.Of(Extension.ClanAds).U8(AdApply).U16(clan));
        Ads.HostWithdraw = () => Send(Extension.Of(Extension.ClanAds).U8(AdWithdraw));
        Ads.HostApplicants = () => Send(Extension.Of(Extension.ClanAds).U8(AdApplicants));
        Ads.HostRemove = name => Send(Extension.Of(Extension.ClanAds).U8(AdRemove).Text16(name));
        ChatCommandWords.Register(() => Ads.Open(true), "recruit", "klanilan");
    }

    [ExtensionMessage(Extension.ClanAds)]
    private static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case AdBoard:
                var ads = pkt.ReadRows(pkt.read_ushort(), 12,
                    row => new Ads.Ad(row.read_ushort(), ReadText16(row), ReadText16(row), row.read_uint(), row.read_ushort()));
                Ads.Board(ads, pkt.read_ushort(), ReadText16(pkt));
                break;
            case AdApplicants:
                Ads.Applicants(pkt.ReadRows(pkt.read_ushort(), 9,
                    row => new Ads.Applicant(ReadText16(row), row.read_byte(), row.read_ushort(), row.read_uint())));
                break;
            case AdResult:
                // The flag comes first in the message but is the second argument. Arguments are
                // evaluated from left to right, so without this variable the two bytes would be
                // swapped.
                var isDone = pkt.read_byte() == 1;
                Ads.Result(pkt.read_byte(), isDone);
                break;
        }
    }
}
