/*
 * Buys lottery tickets through the phone panel and checks its labels against the server's
 * character. Play runs from the panel's buttons to the server and back as a status, from which the
 * panel shows tickets, prizes and the time left. Further cases feed the client a status by hand,
 * move the server's clock to just before a draw, or leave the world in the middle of a purchase,
 * to see that the panel neither goes stale nor keeps on buying.
 */
namespace Velquor.Tests.Practice;

/// <summary>Tickets of the lottery, bought with a finger.</summary>
public sealed class PhoneLotteryTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Tickets_are_bought_one_after_the_other_and_one_wins(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Language = language, IsLively = true });
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 1000 - play.OnServer.Character.Money);
        play.Settle();
        client.Tap("btn_menu");
        client.Wait(0.3f);
        client.Tap("btn_m_cekilis");
        Until("Your tickets: 0", "Biletlerin: 0", "txt_biletlerim");
        // The count starts at 1: four taps up make 5 and two down make 3, so the cost is 900 of
        // the 1000 in the purse.
        for (var i = 0; i < 4; i++)
            client.Tap("btn_artir");
        client.Tap("btn_azalt");
        client.Tap("btn_azalt");
        client.Picture($"lottery/phone-{language}");
        Assert.Equal(language == "EN" ? "Cost: 3 × 300 Crell" : "Tutar: 3 × 300 Crell", Text("txt_tutar"));
        client.Tap("btn_bilet_al");
        // A second tap must buy nothing: three tickets and 100 Crell are what the first one
        // leaves.
        client.Tap("btn_bilet_al"); // while the first are on their way
        client.Wait(3);
        Until("Your tickets: 3", "Biletlerin: 3", "txt_biletlerim");
        Assert.Equal((3, 100u), (play.OnServer.Character.LotteryTickets, play.OnServer.Character.Money));
        Assert.Contains("Tilda  ×3", Text("txt_katilimci"), StringComparison.Ordinal);
        Assert.StartsWith(language == "EN" ? "1. Fair-day Hat\n" : "1. Panayır Şapkası\n", Text("odul_liste"), StringComparison.Ordinal);

        // With 100 Crell left even one ticket is too dear, so the purchase ends in the refusal.
        client.Tap("btn_azalt");
        client.Tap("btn_azalt");
        client.Tap("btn_bilet_al");
        client.Until(() => client.InfoLines.Concat(client.ChatLines).Any(line => Q7Lang.Plain(line).Contains("Bilet 300.", StringComparison.Ordinal)));
        client.Picture($"lottery/phone-bought-{language}");

        play.OnServer.Character.LotteryTickets = 10_000; // Nearly certain
        client.Say("+draw");
        client.Until(() => play.OnServer.Character.Letters.Count == 1);
        Assert.NotNull(play.OnServer.Character.Letters[0].Item);

        void Until(string english, string turkish, string node) => client.Until(() => Text(node) == (language == "EN" ? english : turkish), english);

        string Text(string node) => client.Shown(node).Down<GuiText>()!.Text;
    }

    [Fact]
    public void The_time_to_the_draw_runs_on_and_the_next_draw_follows_it()
    {
        using var play = new BagPlay(ClientSetup.Phone with { IsLively = true });
        var client = play.Client;
        CUIMobilCekilis25.Open25();
        client.Until(() => Text("txt_biletlerim") == "Your tickets: 0");
        // 3601 seconds show as 1h 0m; two seconds later fewer than 3600 are left and the label
        // turns to 59m, without another status from the test.
        HearStatus(3601);
        Assert.Equal("Draw in: 1h 0m", Text("txt_cekilis_bitis"));
        client.Until(() => Text("txt_cekilis_bitis") == "Draw in: 59m");
        // The 7 comes from this made-up status, while the character has no ticket. Seeing 0 again
        // thus means that a new status came from the server.
        HearStatus(3);
        Assert.Equal("Your tickets: 7", Text("txt_biletlerim"));
        client.Until(() => Text("txt_biletlerim") == "Your tickets: 0");

        string Text(string node) => client.Shown(node).Down<GuiText>()!.Text;

        void HearStatus(uint seconds)
        {
            // These 15 values of 4 bytes make 60 bytes to pass over before the seconds.
            const int costsPrizesAndLimit = (5 * 2 + 4 + 1) * sizeof(uint);
            client.Hear(Extension.Of(Extension.Lottery).U8(1).Skip(costsPrizesAndLimit).U32(seconds).U32(1).U32(7).U16(0));
            client.Step(2);
        }
    }

    [Fact]
    public void Who_looks_in_the_last_second_before_a_draw_sees_the_next_one_too()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var (client, character) = (play.Client, play.OnServer.Character);
        character.LotteryTickets = 2;
        // Sets World.Now to 899.1, which is 0.9 seconds before the draw at 900.
        client.ServerTime += TimeSpan.FromSeconds(15 * 60 - 0.9 - play.World.Now);
        CUIMobilCekilis25.Open25();
        client.Until(() => Text() == "Your tickets: 2");
        Assert.Equal(2, character.LotteryTickets); // they are not drawn yet
        client.Within(5, () => Text() == "Your tickets: 0");

        string Text() => client.Shown("txt_biletlerim").Down<GuiText>()!.Text;
    }

    [Fact]
    public void Who_leaves_buys_no_more_and_the_next_character_sees_nothing_of_it()
    {
        using var play = new BagPlay(ClientSetup.Phone with { IsLively = true });
        var (client, character) = (play.Client, play.OnServer.Character);
        play.World.Bags.GiveMoney(play.OnServer, 100_000);
        CUIMobilCekilis25.Open25();
        client.Until(() => CUIMobilCekilis25.Oduller.Length > 0);
        for (var i = 1; i < CUIMobilCekilis25.AZAMI; i++)
            client.Tap("btn_artir");
        client.Tap("btn_bilet_al");
        // Two of the tickets ordered are in, so leaving now interrupts the rest.
        client.Until(() => character.LotteryTickets == 2);
        client.BackToCharacters();
        // Counted after leaving, since one more may have come in on the way.
        var bought = character.LotteryTickets;
        client.Wait(4);
        Assert.Equal((bought, 0), (character.LotteryTickets, CUIMobilCekilis25.Oduller.Length));
        client.StartSelected();
        client.UntilInWorld();
        client.Wait(4);
        Assert.Equal(bought, character.LotteryTickets);
        Assert.False(client.Shows("btn_bilet_al"));
    }
}
