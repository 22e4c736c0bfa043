/*
 * Checks over the wire who may accuse, judge, nominate and vote in kingdom 2, and how a tied
 * verdict ends. The first test lets two characters of one account say the same thing in turn and
 * compares the result codes, while it moves the election on by hand. The second lets two accounts
 * disagree and then moves a stopped clock past the end of the trial.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class VoterTests
{
    /// <summary>
    /// Results as the server answers them; Say returns the short that is compared with these.
    /// </summary>
    private const short Done = 1, NotNow = -1, AlreadyDone = -3;

    [Fact]
    public void An_account_has_one_voice_whichever_of_its_characters_speaks()
    {
        using var server = new ServerHost();
        var (kingdoms, kingdom) = (server.World.Kingdoms, server.World.Kingdoms.Of(2));
        using var player = new Player(server);
        player.Prepare("ada", "Ada");
        Assert.Equal(0, player.Create("Bea", slot: 1));

        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Impeachment, KingCode.Propose));
        Assert.Equal("Ada", Assert.Single(kingdom.Accusers).Character.Name); // what others read is no log-in
        // Set by hand, so that the verdict can be tried though only one accuser was counted.
        kingdom.IsOnTrial = true;
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Impeachment, KingCode.Judge));

        kingdoms.MoveOn(kingdom);
        Assert.False(kingdom.IsOnTrial); // while a king is sought, the one that reigns is left in peace
        Assert.Equal((NotNow, NotNow), Twice(KingCode.Impeachment, KingCode.Propose));
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Election, KingCode.Nominate, "Ada", "Bea"));
        // Bea was refused just before because her account had nominated already. Once Ada
        // withdraws, the same account may nominate again.
        Assert.Equal(Done, Say("Ada", KingCode.Election, KingCode.Withdraw, ""));
        Assert.Equal(Done, Say("Bea", KingCode.Election, KingCode.Nominate, "Bea")); // in place of whoever did not want to
        kingdoms.MoveOn(kingdom);
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Election, KingCode.Ballot, "Bea", "Bea"));

        (short, short) Twice(byte operation, byte subCode, string first = "", string second = "") =>
            (Say("Ada", operation, subCode, first), Say("Bea", operation, subCode, second));

        // Enters as the character, sends one request and returns its result. A name is appended if
        // there is one, and a verdict carries 1. A ballot has one more byte in both the request
        // and the answer, which must be skipped before the result is read.
        short Say(string character, byte operation, byte subCode, string name)
        {
            player.Enter("ada", character);
            var request = KingCode.Of(operation, subCode);
            var isVote = (operation, subCode) == (KingCode.Election, KingCode.Ballot);
            if (isVote)
                request.U8(KingCode.Vote);
            player.Send(name.Length > 0 ? request.Text8(name) : subCode == KingCode.Judge ? request.U8(1) : request);
            var answer = player.NextOf(Packets.WIZ_KING);
            answer.read_short();
            if (isVote)
                answer.read_byte();
            return answer.read_short();
        }
    }

    [Fact]
    public void A_vote_on_the_king_that_stands_even_ends_in_his_favour()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        var kingdom = server.World.Kingdoms.Of(2);
        using Player ada = new(server), bob = new(server);
        ada.Enter("ada", "Ada");
        bob.Enter("bob", "Bob");
        foreach (var player in (Player[])[ada, bob])
            player.Send(KingCode.Of(KingCode.Impeachment, KingCode.Propose));
        // The verdicts are sent only once both proposals have opened the trial.
        ada.Until(() => kingdom.IsOnTrial);
        ada.Send(KingCode.Of(KingCode.Impeachment, KingCode.Judge).U8(1));
        bob.Send(KingCode.Of(KingCode.Impeachment, KingCode.Judge).U8(0));
        ada.Until(() => kingdom.Verdicts.Count == 2);
        // The server closes the trial when it is polled after the time has run out. One vote
        // against one leaves the king in place and clears the verdicts.
        clock.Now += TimeSpan.FromMinutes(11);
        server.Poll();
        Assert.Equal((false, "Nerys", 0), (kingdom.IsOnTrial, kingdom.King, kingdom.Verdicts.Count));
    }
}
