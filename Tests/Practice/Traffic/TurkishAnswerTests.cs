/*
 * Hands a client set to Turkish the refusals it words itself and compares the newest line after
 * each, then checks how times are written. The server falls silent once the world is entered, so
 * that no line of its own comes between.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>What the game has no numbered text for and says in words of its own.</summary>
public sealed class TurkishAnswerTests
{
    [Fact]
    public void Who_plays_in_Turkish_reads_each_answer_in_Turkish()
    {
        using var client = new WholeClient(new ClientSetup { Language = "TR" }).Start();
        client.EnterFullWorld();
        client.IsServerSilent = true;
        (PacketWriter Message, string Line)[] answers =
        [
            (Stall(-6), "Dükkân açıkken tezgâh kuramazsın."),
            (Stall(-3), "Takas sırasında tezgâh kuramazsın."),
            (Stall(-2), "Ölüyken tezgâh kuramazsın."),
            (Stall(30), "Seviyen tezgâh kurmaya yetmiyor."),
            (Stall(0), "Tezgâhın zaten açık."),
            (PacketWriter.Of(WIZ_OBJECT_EVENT).U8(3).U8(1).I32(20000).U8(1), "Nesne olayı - geçersiz nesne!!"),
        ];
        Assert.All(answers, answer =>
        {
            client.Hear(answer.Message);
            Assert.Equal(answer.Line, client.InfoLines[^1]);
        });
        // 3599 is 59 minutes and 59 seconds; 3725 is 1 hour, 2 minutes and 5 seconds, and from an
        // hour on the seconds are dropped.
        Assert.Equal(("59dk 59sn", "1sa 2dk"), (CGameProcMain.FormatSec25(3599), CGameProcMain.FormatSec25(3725)));
        // Given in minutes and shown in hours: 9000 / 60 = 150.
        COffline2622Genie.ServerState(false, 9000);
        Assert.Equal("150sa", COffline2622Genie.s_pBar!.TextOf("str_progress"));

        static PacketWriter Stall(short result) => PacketWriter.Of(WIZ_MERCHANT).U8(1).I16(result);
    }
}
