/*
 * Plays the phone's list of warp places, from the tap on a row to the purse and place the server
 * keeps. One test travels through the ferrywoman and compares the client's gold with the server's.
 * The other two fill the list by hand: InfoAdd for the entries, then UpdateList and SetVisible,
 * then a short wait before the rows are read or touched.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Where the ferry goes, chosen by finger.</summary>
public sealed class PhoneGateTests
{
    [Theory]
    [InlineData(1920, "EN")]
    [InlineData(2400, "TR")]
    public void A_crossing_that_is_too_dear_takes_nothing_and_another_one_carries_the_player(int width, string language)
    {
        const uint money = 19; // one less than the wood costs
        var folder = $"touch/gate-{width}";
        using var client = new WholeClient(ClientSetup.Phone with { Size = (width, 1080), Language = language }).Start();
        var main = client.EnterWorld();
        // Spending everything above 19 leaves exactly 19 on the server; the wait that follows lets
        // the client learn it before the gate compares prices.
        client.Server.World.Bags.SpendMoney(client.OnServer, client.OnServer.Character.Money - money);
        client.Until(() => s_pPlayer!.m_InfoExt.iGold == money);

        client.TalkTo(NpcSteps.Ferrywoman, main.m_pUIWarp);
        client.Wait(0.5f);
        Choose("Sorvell Zone");
        client.Picture($"{folder}/dear");
        Assert.Equal(Q7Lang.LUnicode("Not enough Crell", "Crell yetmiyor"), client.Shown("txt_durum").Get<GuiText>()!.Text);
        var place = client.OnServer.Place;
        // The refusal comes from the client alone: the tap must send no warp packet, so neither
        // purse nor place can change.
        Assert.False(client.Sends(Packets.WIZ_WARP_LIST, () => client.Tap("Btn_Ok")));
        Assert.Contains("20 Crell", Q7Lang.Plain(client.InfoLines.Concat(client.ChatLines).Last(line => line.Contains("20"))));
        Assert.Equal((money, place), (client.OnServer.Character.Money, client.OnServer.Place));

        client.TalkTo(NpcSteps.Ferrywoman, main.m_pUIWarp);
        client.Wait(0.5f);
        Choose("Pellisar");
        client.Picture($"{folder}/paid");
        client.Tap("Btn_Ok");
        // The second crossing costs 5, so 19 becomes 14, and the player must stand within 1 of the
        // landing spot.
        client.Until(() => client.OnServer.Place.DistanceTo(new Spot(813, 611)) < 1 && s_pPlayer!.m_InfoExt.iGold == money - 5);

        void Choose(string name)
        {
            // The index in the list serves as the row number on the screen, which holds only while
            // the list is not scrolled.
            var row = Enumerable.Range(0, main.m_pUIWarp.WarpCount25).First(index => main.m_pUIWarp.MobilHedef25(index)!.szName == name);
            client.Tap(client.Shown($"str_warp{row}"));
            client.Wait(0.5f);
            Assert.Equal(row, main.m_pUIWarp.WarpSel25);
        }
    }

    [Fact]
    public void The_list_of_another_gate_tells_of_its_own_places()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var list = client.EnterWorld().m_pUIWarp;
        // Both entries share id and zone and differ in name alone, so a description kept from the
        // first gate would show up here.
        foreach (var name in (string[])["Here", "There"])
        {
            list.Reset();
            list.InfoAdd(new __WarpInfo { iID = 1, szName = name, iZone = 21 });
            list.UpdateList();
            list.SetVisible(true);
            client.Wait(0.5f);
            Assert.StartsWith($"<b>{name}</b>", client.Shown("mobil_hedef_bilgi").Get<GuiText>()!.Text);
        }
    }

    [Fact]
    public void More_places_than_rows_are_reached_by_the_bar_beside_them()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var list = client.EnterWorld().m_pUIWarp;
        for (var id = 1; id <= 12; id++)
            list.InfoAdd(new __WarpInfo { iID = id, szName = $"Place {id}", iZone = 21 });
        list.UpdateList();
        list.SetVisible(true);
        client.Wait(0.5f);
        var (_, top) = WholeClient.Middle(client.Shown("str_warp0"));
        var (_, bottom) = WholeClient.Middle(client.Shown("str_warp8"));
        var (x, _) = WholeClient.Middle(client.Shown("scroll"));
        client.Drag(x, top + 10, x, bottom + 60);
        client.Step(2);
        // Twelve places on nine rows (0 to 8) leave 12 - 9 = 3 as the furthest first row, however
        // far the finger drags past the end.
        Assert.Equal(3, list.WarpTop25);
        client.Tap("str_warp8");
        client.Step(2);
        // Row 8 with the list scrolled by 3 is place 8 + 3 = 11, counted from zero.
        Assert.Equal(11, list.WarpSel25);
        var nodes = new List<Entity>();
        client.Shown("str_warp8").Up<UiWindow>()!.Entity.Tree(nodes, inactive: false);
        var frame = Assert.Single(nodes, static node => node.Name == "mobil_secili");
        Assert.Equal(WholeClient.Middle(client.Shown("str_warp8")).Y, WholeClient.Middle(frame).Y, 10f);
        client.Picture("touch/gate-long");

        // An answer with a count of zero after the 1 must close the open list.
        client.Hear(PacketWriter.Of(Packets.WIZ_WARP_LIST).U8(1).I16(0));
        Assert.False(list.m_bVisible);
    }
}
