using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>
/// The HUD for fingers, while a character stands far from everybody and nothing happens: the signs over townsfolk bob. Its status texts are
/// written once a second; no other frame may allocate or lay anything out. Frames in which a message comes are left out: a whole zone hears
/// its monsters' steps.
/// </summary>
internal sealed class RestingTouchHud() : Measurement("the touch HUD at rest: frames in a second that allocate or lay out", limit: 2)
{
    private const float Settling = 8, Seconds = 10;

    public override double Run()
    {
        using var client = new PlayedClient(mayTry: true) { IsPhone = true, CountsFrames = true };
        client.Play(0);
        CGameProcedure.s_pProcMain!.MsgSend_Chat(GameDef.Q7_CHAT_NORMAL, "+goto 600 500");
        client.Until(() => CGameBase.s_pPlayer!.Position().z < 510);
        Rest(client, Settling);
        var (frames, allocating, packing) = Rest(client, Seconds);
        Remark = $"of {frames} frames {allocating} allocate and {packing} lay out";
        return Math.Max(allocating, packing) / Seconds;
    }

    private static (int Frames, int Allocating, int Packing) Rest(PlayedClient client, float seconds)
    {
        int frames = 0, allocating = 0, packing = 0;
        var end = Clock.Live + seconds;
        var packed = GuiCanvas.Rebuilds;
        var hasAllocated = false;
        client.Until(() =>
        {
            frames++;
            // What comes in the middle of a frame is taken in the next.
            var hasMessage = VelquorPerfStats.LastPackets > 0;
            allocating += hasAllocated && !hasMessage ? 1 : 0;
            hasAllocated = frames > 1 && client.BytesOfLastFrame > 0 && !hasMessage;
            packing += GuiCanvas.Rebuilds > packed ? 1 : 0;
            packed = GuiCanvas.Rebuilds;
            return Clock.Live >= end;
        });
        return (frames, allocating, packing);
    }
}
