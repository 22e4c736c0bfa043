/*
 * Lets Ada leave a party with two residents for four minutes and then for six, and checks that the
 * party still has her the first time and is dissolved the second. Time moves only where Recruit
 * and Leave set the stopped clock.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class DesertedPartyTests
{
    [Fact]
    public void Residents_part_when_no_player_can_come_back_to_them()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock, isLively: true);
        var (parties, players) = (server.World.Parties, server.World.Players);
        using var ada = new Player(server);
        ada.Enter("ada", "Ada");
        Recruit();

        // Who was lost finds them again.
        Leave(minutes: 4);
        ada.Enter("ada", "Ada");
        ada.Until(() => parties.Of(players.Named("Ada")!)?.Members.Count == 3);

        Leave(minutes: 6);
        Assert.Null(parties.Of(players.Named("OdoWeir")!));
        ada.Enter("ada", "Ada");
        Recruit();

        void Recruit()
        {
            foreach (var name in (string[])["OdoWeir", "IsaudeFen"])
            {
                ada.Send(Party.Message(PARTY_CREATE).Text16(name).U8(0));
                // Each try moves the clock a tenth of a second, since on a stopped clock an answer
                // that takes its time would not come.
                ada.Until(() =>
                {
                    clock.Now += TimeSpan.FromSeconds(0.1);
                    return parties.Of(players.Named(name)!) != null;
                });
            }
            Assert.Equal(3, parties.Of(players.Named("Ada")!)!.Members.Count);
        }

        void Leave(int minutes)
        {
            ada.Dispose();
            // She must be gone before the minutes of her absence are added.
            Patience.Until(() => players.Named("Ada") == null, server.Poll);
            clock.Now += TimeSpan.FromMinutes(minutes);
            server.Poll();
        }
    }
}
