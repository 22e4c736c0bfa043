/*
 * Brings the hunter into a state that a test needs and waits until the client shows it. The steps
 * change the server directly or click as a player would, then let the client run until both sides
 * have caught up.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the tests of Ridod's hunt have in common.</summary>
internal static class HuntSteps
{
    public static COffline2622Genie Genie => COffline2622Genie.s_pInstance!;

    public static CPlayerMySelf Hunter => CGameBase.s_pPlayer!;

    public static void Start(WholeClient client)
    {
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_bRunning);
    }

    public static void Stand(WholeClient client, Spot place)
    {
        // Travel within his own zone. The wait compares only the ground, as his own height is put
        // in for both.
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, place);
        client.Until(() => Hunter.Distance(place.X, Hunter.Position().y, place.Z) < 0.2f && !VelquorPerfStats.ZoneLoading);
    }

    public static void Become(WholeClient client, int kind)
    {
        var hero = client.OnServer;
        hero.Character.Class = (ushort)kind;
        // The server's record is changed by hand, so the client has to be told of the class by a
        // packet of its own.
        client.Hear(PacketWriter.Of(Packets.WIZ_CLASS_CHANGE).U8(Packets.CLASS_PROMOTION_REQ).U16((ushort)kind).U16((ushort)hero.Id));
        client.Server.World.Growth.SetLevel(hero, 20);
        client.Until(() => Me.iLevel == 20 && !VelquorPerfStats.ZoneLoading);
    }

    public static void UntilInTown(WholeClient client, uint reason)
    {
        // All three must be off: Ridod itself, the server's mark and the button.
        client.Until(() => !Genie.m_bRunning && !client.OnServer.IsHunting && !Main.m_bGenieOn25);
        Assert.Contains(client.InfoLines, line => line.StartsWith(fmt.format_text_resource(reason), StringComparison.Ordinal));
    }
}
