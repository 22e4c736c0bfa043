/*
 * Plays the perk commands through a whole client against the practice server, then feeds hand-made
 * answers to such a client and reads the lines they give. The first test is one chain: the level
 * brings the points, the points raise the health, and the reset needs the money and gives the
 * health back. The second one needs no server answer, because Hear hands the packets straight to
 * the client.
 */
namespace Velquor.Tests.Practice;

public sealed class PerkTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { IsLively = true });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Perks_take_points_add_to_their_owner_and_are_taken_back_for_money()
    {
        Client.Say("+level 12");
        Client.Say("/perk");
        Client.Until(() => Client.InfoLines.Contains("[1] Health +10 / Can +10: 0/10"));
        Assert.Contains("Perk points: 2 (reset costs 500 Crell). \"/perk N\" adds a point, \"/perk reset\" resets.", Client.InfoLines);
        Assert.Contains("[3] Attack +1 / Saldırı +1: 0/5 (%)", Client.InfoLines);
        Assert.DoesNotContain(Client.InfoLines, line => line.StartsWith("[6]", StringComparison.Ordinal));

        // Read before a point is spent: two points of +10 must make it 20 higher, and the reset
        // must bring back exactly this number.
        var health = BagPlay.Me.m_InfoBase.iHPMax;
        Ask("/perk 6", "That perk is not available.");
        Ask("/perk 1", "Perk [1] Health +10 / Can +10: 1 (remaining points 1).");
        Ask("/perk 1", "Perk [1] Health +10 / Can +10: 2 (remaining points 0).");
        Ask("/perk 1", "No perk points left.");
        Assert.Equal(health + 20, BagPlay.Me.m_InfoBase.iHPMax);

        // The list names a price of 500, so 600 is enough for one reset.
        _play.World.Bags.GiveMoney(_play.OnServer, 600);
        _play.Main.m_dwPerkResetCoins25 = 0; // As before the first list
        Client.Say("/perk reset");
        // Waits for the price to come with the answer. Were the field not set to zero above, the
        // price from the first list would end this wait at once.
        Client.Until(() => _play.Main.m_dwPerkResetCoins25 > 0);
        Client.Picture("perks/reset");
        Client.Click("Btn_Yes");
        Client.Until(() => Client.InfoLines.Contains("Perk points reset: 2 points."));
        Client.Until(() => BagPlay.Me.m_InfoBase.iHPMax == health);
    }

    /// <summary>
    /// The number 12 in an answer is shown as [13]. An answer that ends right after that number
    /// gives the line for a full perk, and zeros in the list of a target are left out.
    /// </summary>
    [Fact]
    public void Answers_are_told_as_they_come()
    {
        (PacketWriter Answer, string Line)[] cases =
        [
            (Extension.Of(Extension.Perks).U8(1).U8(2), "That perk is already at its maximum."),
            (Extension.Of(Extension.Perks).U8(1).U8(3).U32(12).U16(4).U16(9), "Perk [13] : 4 (remaining points 9)."),
            (Extension.Of(Extension.Perks).U8(1).U8(3).U32(12), "That perk is already at its maximum."),
            (Extension.Of(Extension.Perks).U8(4).U16(0).U16(0).U16(5).U16(0).U16(2).Skip(18), "Target perks: [2]=5 [4]=2 "),
            (Extension.Of(Extension.Perks).U8(3).U16(7), "Perk points: 7."),
            (Extension.Of(Extension.Perks).U8(2).U16(8), "Perk points reset: 8 points."),
        ];
        foreach (var (answer, line) in cases)
        {
            Client.Hear(answer);
            Assert.Equal(line, Q7Lang.Plain(WholeClient.LastInfoLine));
        }
    }

    /// <summary>
    /// Looks for the answer among the info lines, so an equal line from before would end the wait
    /// too early. The answers asked for here all differ.
    /// </summary>
    private void Ask(string command, string answer)
    {
        Client.Say(command);
        Client.Until(() => Client.InfoLines.Contains(answer), answer);
    }
}
