/*
 * Checks that a watching client reads the right signs over two stalls: Bob sells, Carl buys. The
 * player is sent away and back through Go, so that the client has to learn of the stalls anew
 * instead of seeing them open. OpenStall and OpenStalls send raw requests as the keepers and wait
 * for the server alone; the tests then wait for the client through SignOf or ReadsBoth.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The signs over stalls, for those who have not seen them go up.</summary>
public sealed class StallSignTests : IDisposable
{
    private const byte Slot = 16;

    private readonly Talk _talk = new();
    private readonly Player _carl;

    public StallSignTests() => _carl = _talk.Third("Carl");

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    private Visitor Carl => _talk.VisitorNamed("Carl");

    /// <summary>
    /// Carl joined through the talk, so he goes before it does.
    /// </summary>
    public void Dispose()
    {
        _carl.Dispose();
        _talk.Dispose();
    }

    [Fact]
    public void Whoever_comes_later_reads_them_too()
    {
        GoAway();
        OpenStalls();
        ComeBack();
        Client.Until(ReadsBoth);
        Client.Picture("stalls/signs");
        Client.BackToCharacters();
        Client.StartSelected();
        Client.UntilInWorld();
        Client.Until(ReadsBoth);
    }

    /// <summary>
    /// The request sets the face to 2, and waiting for that on the server proves that the change
    /// took place. The further wait gives the client time to redraw the keeper, which is when a
    /// sign could get lost.
    /// </summary>
    [Fact]
    public void They_stay_over_keepers_who_look_different_now()
    {
        OpenStalls();
        Client.Until(ReadsBoth);
        foreach (var (keeper, player) in ((Visitor, Player)[])[(_talk.Bob, _talk.Other), (Carl, _carl)])
        {
            World.Bags.Give(keeper, Appearances.HairItem);
            player.Send(PacketWriter.Of(WIZ_CHANGE_HAIR).U8(1).Text8(keeper.Character.Name).U8(2).U32(1));
            Client.Until(() => keeper.Character.Face == 2);
        }
        Client.Wait(1);
        Assert.True(ReadsBoth());
    }

    [Fact]
    public void Whoever_comes_back_reads_what_they_say_now()
    {
        OpenStall("Axes");
        Client.Until(() => SignOf(_talk.Bob) == "[stall] Axes");
        GoAway();
        _talk.Other.Send(Stalls.Message(MERCHANT_CLOSE));
        OpenStall("One axe");
        ComeBack();
        Client.Until(() => SignOf(_talk.Bob) == "[stall] One axe");
        GoAway();
        _talk.Other.Send(Stalls.Message(MERCHANT_CLOSE));
        ComeBack();
        Client.Wait(1);
        Assert.Equal((null, 0), (SignOf(_talk.Bob), _talk.Main.m_OfflineStalls.Count));
    }

    /// <summary>
    /// Null stands for a keeper unknown to the client as well as for one without a sign.
    /// </summary>
    private static string? SignOf(Visitor keeper) => CGameBase.s_pOPMgr!.UPCGetByID(keeper.Id, false)?.m_pInfoFont?.m_szText25;

    private bool ReadsBoth() => (SignOf(_talk.Bob), SignOf(Carl)) == ("[stall] Axes, hardly used", "[Buying Merchant]");

    private void OpenStalls()
    {
        OpenStall("Axes, hardly used");
        _carl.Send(Stalls.Message(MERCHANT_BUY_OPEN));
        // One wish: five Claws at 1 each. It carries no title, which is why ReadsBoth expects the
        // fixed text over Carl.
        _carl.Send(Stalls.Message(MERCHANT_BUY_INSERT).U8(1).U32(Claw).U16(5).U32(1));
        Client.Until(() => World.Stalls.Keeps(Carl));
    }

    private void OpenStall(string title)
    {
        // A stall may be opened twice in one test, and the axe from the first time is still there.
        if (Bags.CountOf(_talk.Bob.Character, Axe) == 0)
            World.Bags.AddAt(_talk.Bob, Slot, World.Bags.Make(Axe));
        _talk.Other.Send(Stalls.Message(MERCHANT_OPEN));
        // One axe for 7 out of bag slot 16. The skipped bytes are zero, which puts it in stall
        // slot 0.
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_ADD).U32(Axe).U16(1).U32(7).U8(Slot).Skip(3));
        _talk.Other.Send(Stalls.Message(MERCHANT_INSERT).Text16(title));
        Client.Until(() => World.Stalls.Keeps(_talk.Bob));
    }

    private void GoAway() => Go(World.ZoneOf(71)!, new Spot(129, 78));

    private void ComeBack() => Go(_talk.Bob.Zone, _talk.Bob.Place.Towards(new Spot(0, 0), 4));

    /// <summary>
    /// The server moves the player first; the client is waited for afterwards, once it has loaded
    /// the zone.
    /// </summary>
    private void Go(Zone zone, Spot place)
    {
        World.Travel.Send(_talk.Own, zone, place);
        Client.Until(() => _talk.Own is { Stage: Stage.Playing } own && own.Zone == zone);
        Client.UntilInWorld();
    }
}
