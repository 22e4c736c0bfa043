/*
 * Runs a server within the test and checks what becomes of the king, the notice, the tribute and
 * the paid weather of kingdom 2 through restarts, impeachments, new elections and the passing of
 * time. Players send real requests, and Until waits for their effect to show in the server's
 * world, while Elect moves an election on directly without any ballot packets. StartAnew stops and
 * starts the same host, after which the tests look the kingdom up again. Where time matters, a
 * StoppedClock stands still until a test moves it.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class ReignTests
{
    [Fact]
    public void A_king_rules_on_after_a_new_start_of_the_server_until_another_is_elected()
    {
        using var server = new ServerHost();
        using (var ada = new Player(server))
        {
            ada.Enter("ada", "Ada");
            Elect(server, "Ada");
            ada.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
            ada.Send(KingCode.Of(KingCode.Introduction, KingCode.WriteIntroduction).Text16("Dry feet!"));
            // Only the second request is waited for. The tribute requested before it is checked
            // after the restart, so the test counts on one player's requests being handled in the
            // order sent.
            ada.Until(() => Kingdom(server).Notice == "Dry feet!");
        }
        StartAnew(server);
        // Looked up after the restart, so the values are those that the newly started world holds.
        var kingdom = Kingdom(server);
        Assert.Equal(("Ada", "Dry feet!", 0u), (kingdom.King, kingdom.Notice, kingdom.Tribute)); // he has collected it
        using (Player ada = new(server), bob = new(server))
        {
            ada.Enter("ada", "Ada");
            bob.Enter("bob", "Bob");
            Assert.True(kingdom.IsKing(server.World.Players.Named("Ada")!));
            Elect(server, "Bob");
        }
        StartAnew(server);
        Assert.Equal("Bob", Kingdom(server).King);
        Assert.NotEqual("Dry feet!", Kingdom(server).Notice);
    }

    [Fact]
    public void A_first_king_whom_the_nation_removed_stays_away()
    {
        using var server = new ServerHost();
        using (Player ada = new(server), bob = new(server))
        {
            ada.Enter("ada", "Ada");
            bob.Enter("bob", "Bob");
            // The request is the outer loop, so both players propose before either judges, and
            // both judge with 1.
            foreach (var request in (PacketWriter[])[Impeachment(KingCode.Propose), Impeachment(KingCode.Judge).U8(1)])
            {
                ada.Send(request);
                bob.Send(request);
            }
            ada.Until(() => Kingdom(server).King.Length == 0);
        }
        StartAnew(server);
        // The king of kingdom 1 shows that the verdict emptied only the throne of kingdom 2.
        Assert.Equal(("", "Hesk"), (Kingdom(server).King, server.World.Kingdoms.Of(1).King));
    }

    [Fact]
    public void Who_lays_down_the_crown_and_is_elected_again_has_had_his_tribute()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        using var ada = new Player(server);
        ada.Enter("ada", "Ada");
        var money = server.World.Players.Named("Ada")!.Character.Money;
        Elect(server, "Ada");
        ElectAgain();
        Assert.Equal(50_000u, Kingdom(server).Tribute); // nobody has taken the first
        ada.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
        ada.Until(() => server.World.Players.Named("Ada")!.Character.Money == money + 50_000);
        ElectAgain();
        Assert.Equal(0u, Kingdom(server).Tribute);
        // With no time gone by since the collection, a new election brings 0; after eight days it
        // brings 50,000 again. The test doesn't pin down where between the two the limit lies.
        clock.Now += TimeSpan.FromDays(8);
        ElectAgain();
        Assert.Equal(50_000u, Kingdom(server).Tribute);

        // Ada reigns here, and her own proposal alone empties the throne. The wait matters, as
        // Elect must not start moving the kingdom on before that.
        void ElectAgain()
        {
            ada.Send(Impeachment(KingCode.Propose));
            ada.Until(() => Kingdom(server).King.Length == 0);
            Elect(server, "Ada");
        }
    }

    [Fact]
    public void The_weather_that_a_king_has_paid_for_holds_as_long_as_any()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        using var ada = new Player(server);
        ada.Enter("ada", "Ada");
        var hero = server.World.Players.Named("Ada")!;
        Kingdom(server).Crown(hero.Character);
        Go(Sky.SecondsOfAWeather - 10);
        ada.Send(KingCode.Of(KingCode.Command, KingCode.Weather).U8(Packets.WEATHER_SNOW).U8(77));
        ada.Until(() => hero.Zone.Weather.Percent == 77);
        // Ten seconds short of a full spell since the payment, but far beyond the one that was
        // running before it. Had the payment not begun a new spell, the weather would have changed
        // ten seconds after it.
        Go(Sky.SecondsOfAWeather - 10);
        Assert.Equal(77, hero.Zone.Weather.Percent);
        Go(Sky.SecondsOfAWeather);
        Assert.NotEqual(77, hero.Zone.Weather.Percent);

        // Moving the clock does nothing by itself; the poll lets the server act on the new time.
        void Go(double seconds)
        {
            clock.Now += TimeSpan.FromSeconds(seconds);
            server.Poll();
        }
    }

    private static PacketWriter Impeachment(byte operation) => KingCode.Of(KingCode.Impeachment, operation);

    private static Kingdom Kingdom(ServerHost server) => server.World.Kingdoms.Of(2);

    /// <summary>
    /// The first move opens the nominations, the second the ballot and the third ends it. The
    /// candidate must therefore be added after the first, and brings his one vote with him. The
    /// named player must already have entered.
    /// </summary>
    private static void Elect(ServerHost server, string name)
    {
        var (kingdoms, kingdom) = (server.World.Kingdoms, Kingdom(server));
        kingdoms.MoveOn(kingdom);
        kingdom.Candidates.Add(new Candidate(server.World.Players.Named(name)!.Character, "", isResident: false) { Votes = 1 });
        kingdoms.MoveOn(kingdom);
        kingdoms.MoveOn(kingdom);
        Assert.Equal(name, kingdom.King);
    }

    private static void StartAnew(ServerHost server)
    {
        server.Stop();
        server.Start();
    }
}
