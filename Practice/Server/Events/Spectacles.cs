/*
 * Offers two zone events, each made once and opened at every start, and a row of timed messages
 * that goes only to whoever asked.
 */
namespace Velquor.Practice.Server;

/// <summary>The events that begin at once for whoever asks.</summary>
[JoinsWorld]
internal sealed class Spectacles
{
    private const int CastleStages = 3, SecondsBetweenStages = 4;

    public Spectacles(GameWorld world)
    {
        var (moon, tournament) = (new MoonWar(world), new Tournament(world));
        world.Events.Offer(moon.Name, "the moon war for the monuments / anıtlar için Ay Savaşı", visitor => moon.Open(visitor), heraldsRow: 3843);
        world.Events.Offer(tournament.Name, "the tournament, Red against Blue / turnuva, Kırmızı Mavi'ye karşı", visitor => tournament.Open(visitor), heraldsRow: 3842);
        world.Events.Offer("castle", "what happens under the castle / kale altında olanlar", visitor =>
        {
            for (uint stage = 1; stage <= CastleStages; stage++)
            {
                // Each round has a packet of its own, which its step keeps: stages 1, 2 and 3 go
                // out after 0, 4 and 8 seconds.
                var news = PacketWriter.Of(Packets.WIZ_UTC_MOVIE).Skip(4).U32(stage);
                world.Events.After((stage - 1) * SecondsBetweenStages, visitor, () => visitor.Send(news));
            }
        });
    }
}
