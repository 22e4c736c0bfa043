/*
 * Plays one lottery from the chat line: reads the offer, buys tickets until the purse gives out,
 * forces a draw and finds the prize in a letter. Steps go through the client, while money and
 * ticket counts are set and checked on the server's character, so both sides must agree.
 */
namespace Velquor.Tests.Practice;

public sealed class LotteryTests
{
    [Fact]
    public void Tickets_are_bought_and_the_prize_comes_by_letter()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var client = play.Client;
        // Brings the purse to exactly 700: two tickets at 300 leave 100, which makes the third
        // attempt the refused one.
        play.World.Bags.GiveMoney(play.OnServer, 700 - play.OnServer.Character.Money);
        client.Say("/lottery");
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("Lottery: 6 joined (limit 50), 14m ", StringComparison.Ordinal)), string.Join('\n', client.InfoLines));
        Assert.Contains("Ticket costs: 300 Crell", client.InfoLines);
        Assert.Contains("Prizes: Fair-day Hat, Sunken Casket, Traveller's Parcel, Smoked Carp", client.InfoLines);
        client.Say("/lottery join");
        client.Until(() => client.InfoLines.Contains("Lottery ticket bought. Your tickets: 1."));
        client.Say("/lottery join");
        client.Until(() => client.InfoLines.Contains("Lottery ticket bought. Your tickets: 2."));
        client.Say("/lottery join");
        client.Until(() => client.InfoLines.Contains("Lottery: You have too little Crell. A ticket costs 300. / Crell yetmiyor. Bilet 300."));
        Assert.Equal(100u, play.OnServer.Character.Money);
        client.Picture("lottery/tickets");

        // Outweighs the six who had joined before; the draw takes the tickets back to 0, as
        // checked below.
        play.OnServer.Character.LotteryTickets = 10_000; // Nearly certain
        client.Say("+draw");
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("Lottery: ", StringComparison.Ordinal) && line.Contains("Tilda")));
        client.Until(() => play.Main.m_pUIMailAlarm25!.m_bVisible);
        client.Picture("lottery/letter");
        Assert.Equal((0, "You have won / Kazandın"), (play.OnServer.Character.LotteryTickets, play.OnServer.Character.Letters[0].Subject));
        Assert.NotNull(play.OnServer.Character.Letters[0].Item);
    }
}
