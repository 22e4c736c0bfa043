using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class VoterTests
{
    private const short Done = 1, AlreadyDone = -3;

    [Fact]
    public void An_account_has_one_voice_whichever_of_its_characters_speaks()
    {
        using var server = new ServerHost();
        var (kingdoms, kingdom) = (server.World.Kingdoms, server.World.Kingdoms.Of(2));
        using var player = new Player(server);
        player.Prepare("ada", "Ada");
        Assert.Equal(0, player.Create("Bea", slot: 1));

        kingdoms.MoveOn(kingdom);
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Election, KingCode.Nominate, "Ada", "Bea"));
        kingdoms.MoveOn(kingdom);
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Election, KingCode.Ballot, "Ada", "Ada"));
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Impeachment, KingCode.Propose));
        Assert.Equal("Ada", Assert.Single(kingdom.Accusers).Character.Name); // what others read is no log-in
        kingdom.IsOnTrial = true;
        Assert.Equal((Done, AlreadyDone), Twice(KingCode.Impeachment, KingCode.Judge));

        (short, short) Twice(byte operation, byte subCode, string first = "", string second = "") =>
            (Say("Ada", operation, subCode, first), Say("Bea", operation, subCode, second));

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
}
