/*
 * Lays out the labels of 300 characters on a headless overlay and steps the engine loop, first
 * with the labels moving sideways in each frame, then with them standing still. The result is the
 * sum of the bytes allocated in both states, so the limit of zero holds for each.
 */
namespace Velquor.Bench.Characters;

/// <summary>From the characters to the packed canvas. Everybody walks, so every label moves in every frame.</summary>
internal sealed class CrowdLabels() : Measurement("labels: bytes that a frame with three lines over each of 300 characters allocates", limit: 0)
{
    private const int Characters = 300, Lines = 3, InRow = 20, Frames = 100;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true });
        var overlay = WorldOverlay.Install(new Entity("host"), new Entity("camera").Add<Camera>())!;
        PlayerCrowd.Install();
        var crowd = new PlayerCrowd(Characters);
        CPlayerOther[] players = [.. crowd.Players];
        foreach (var player in players)
        {
            player.SetSoundAndInitFont();
            player.InfoStringSet($"Çerçi {player.IDNumber()}", 0xFFFFFFFF);
        }
        // Frame captures both variables, so changing step here in Run switches between walking and
        // standing.
        var (step, shift) = (1, 0);

        for (var frame = 0; frame < Frames; frame++) // Only steady frames count
            Frame();
        var bytes = AllocatedBy(Frame, Frames);
        var walking = LeastProcessorTime(5, Frame) * 1000;
        step = 0;
        bytes += AllocatedBy(Frame, Frames);
        Remark = $"{walking:0.00} ms of processor time walking, {LeastProcessorTime(5, Frame) * 1000:0.00} standing; {WorldTextPool.ActiveLabels} labels";
        // 300 characters with 3 lines make 900; with fewer labels shown, the byte count would
        // cover less work than the measurement claims.
        if (WorldTextPool.ActiveLabels != Characters * Lines)
            throw new InvalidOperationException($"Only {WorldTextPool.ActiveLabels} labels showed.");
        crowd.Dispose();
        PlayerCrowd.Remove();
        return bytes;

        void Frame()
        {
            // Shift runs from 0 to 29 and starts again, so labels move by one pixel a frame and
            // then jump back.
            shift = (shift + step) % 30;
            for (var i = 0; i < players.Length; i++)
                players[i].RenderLabelsToView(overlay, new _POINT(i % InRow * 50 + shift, 60 + i / InRow * 45));
            Loop.Step();
        }
    }
}
