using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>The whole client in the village, taking a second's worth of chat: 100 received lines in 25 frames. Nothing is drawn.</summary>
internal sealed class ChatFlood() : Measurement("100 chat lines a second after 100,000 lines: times as long as after 100", limit: 1.5)
{
    private const int Frames = 25, LinesInAFrame = 4, Runs = 7, Settling = 120, Flood = 100_000;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play(Settling);

        var chat = CGameProcedure.s_pProcMain!.m_pUIChatDlg;
        var early = LeastProcessorTime(Runs, () =>
        {
            chat.m_ChatBuffer.RemoveRange(0, Math.Max(0, chat.m_ChatBuffer.Count - Frames * LinesInAFrame));
            Second();
        });
        var earlyBytes = AllocatedBy(Second, Runs);
        Receive(Flood, 0);
        var (late, lateBytes) = (LeastProcessorTime(Runs, Second), AllocatedBy(Second, Runs));
        if (chat.LineCount25 != UIChatDef.MAX_CHAT_LINES)
            throw new InvalidOperationException("The lines did not reach the chat.");
        var rebreak = ShortestOf(Runs, chat.RecalcLineBuffers);
        Remark = $"{early * 1000:0.0} ms and {earlyBytes / 1024:0} KB before, {late * 1000:0.0} ms and {lateBytes / 1024:0} KB after; "
            + $"breaking all messages anew {rebreak * 1000:0.00} ms";
        return late / early;
    }

    private static void Second()
    {
        for (var frame = 0; frame < Frames; frame++)
        {
            Receive(LinesInAFrame, frame * LinesInAFrame);
            Loop.Step();
        }
    }

    private static void Receive(int lines, int first)
    {
        for (var i = first; i < first + lines; i++)
        {
            var message = PacketWriter.Of(Packets.WIZ_CHAT).U8(GameDef.Q7_CHAT_NORMAL).U8(2).I32(-1).Text8("Odo")
                .Text16($"Line {i}: the ferry leaves when it is full, and whoever wants to cross had better be at the jetty").U8(0).ToArray();
            CGameProcedure.s_pProcMain!.ProcessPacket(Packet.Wrap(message, 0, message.Length));
        }
    }
}
