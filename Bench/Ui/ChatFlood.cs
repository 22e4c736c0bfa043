using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>
/// The whole client in the village, taking in 100 lines of chat. Nothing is drawn, and the frames between are not counted: what the village does
/// in them changes by half.
/// </summary>
internal sealed class ChatFlood() : Measurement("100 chat lines after 100,000 lines: times as long as after 100", limit: 1.5)
{
    private const int Lines = 100, Runs = 500, Flood = 100_000;

    // After an arrival the place goes on loading and the code on being compiled, on other threads: many times what the chat takes.
    private const int SettlingFrames = 3000;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play();
        for (var i = 0; i < SettlingFrames; i++)
        {
            Receive(Lines);
            Loop.Step();
        }

        var chat = CGameProcedure.s_pProcMain!.m_pUIChatDlg;
        var early = TimesAsLongAtBest(Runs, Take, WriteAlone, () =>
        {
            Loop.Step();
            chat.m_ChatBuffer.RemoveRange(0, Math.Max(0, chat.m_ChatBuffer.Count - Lines));
        });
        var earlyBytes = AllocatedBy(Take, Runs);
        Receive(Flood);
        var (late, lateBytes) = (TimesAsLongAtBest(Runs, Take, WriteAlone, static () => Loop.Step()), AllocatedBy(Take, Runs));
        if (chat.LineCount25 != UIChatDef.MAX_CHAT_LINES)
            throw new InvalidOperationException("The lines did not reach the chat.");
        var rebreak = ShortestOf(Runs, chat.RecalcLineBuffers);
        Remark = $"{early:0.0} times the writing of 400 lines and {earlyBytes / 1024:0} KB before, {late:0.0} times and {lateBytes / 1024:0} KB after; "
            + $"breaking all messages anew {rebreak * 1000:0.00} ms";
        return late / early;
    }

    // The processor's pace changes by half within a minute, and so between before and after the flood: this goes along with it.
    private static void WriteAlone()
    {
        for (var i = 0; i < Lines * 4; i++)
            _ = Message(i);
    }

    private static void Take() => Receive(Lines);

    private static void Receive(int lines)
    {
        for (var i = 0; i < lines; i++)
        {
            var message = Message(i);
            CGameProcedure.s_pProcMain!.ProcessPacket(Packet.Wrap(message, 0, message.Length));
        }
    }

    private static byte[] Message(int line) => PacketWriter.Of(Packets.WIZ_CHAT).U8(GameDef.Q7_CHAT_NORMAL).U8(2).I32(-1).Text8("Odo")
        .Text16($"Line {line}: the ferry leaves when it is full, and whoever wants to cross had better be at the jetty").U8(0).ToArray();
}
