namespace Velquor.Bench.Characters;

/// <summary>From the game's calls to the packed canvas. Everybody walks, so every label moves in every frame.</summary>
internal sealed class CrowdLabels() : Measurement("labels: bytes that a frame with three lines over each of 300 characters allocates", limit: 0)
{
    private const int Characters = 300, Lines = 3, InRow = 20, Frames = 100;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true });
        var overlay = WorldOverlay.Install(new Entity("host"), new Entity("camera").Add<Camera>())!;
        string[] texts = [.. Enumerable.Range(0, Characters * Lines).Select(i => $"Çerçi {i}")];
        var (step, shift) = (1, 0);

        var bytes = AllocatedBy(Frame, Frames);
        var walking = LeastProcessorTime(5, Frame) * 1000;
        step = 0;
        bytes += AllocatedBy(Frame, Frames);
        Remark = $"{walking:0.00} ms of processor time walking, {LeastProcessorTime(5, Frame) * 1000:0.00} standing; {WorldTextPool.ActiveLabels} labels";
        StaticState.End(Lifetime.Host);
        return bytes;

        void Frame()
        {
            shift = (shift + step) % 30;
            for (var i = 0; i < texts.Length; i++)
            {
                var (owner, line) = Math.DivRem(i, Lines);
                overlay.Label(owner, line, owner % InRow * 50 + shift, owner / InRow * 50 + line * 16, texts[i], 0xFFFFFFFF, 16, line == 0, 0);
            }
            Loop.Step();
        }
    }
}
