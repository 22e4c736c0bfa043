/*
 * Loads one scene with many of the engine's systems and measures what a steady frame of it
 * allocates. Run sets everything up first, then gives one and the same frame, Animate followed by
 * Loop.Step, to the timing for the remark and to the count of bytes for the figure.
 */
using System.Numerics;

namespace Velquor.Bench.Engine;

/// <summary>Everything that the engine does for a world, at once.</summary>
internal sealed class SteadyWorld()
    : Measurement("200 characters, 3,000 parts, shadows, lamps, snow, cloth and all effects: bytes allocated in a frame", limit: 0)
{
    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true, Width = 1280, Height = 720, FixedStep = 1 / 60f });
        Graphics.ResetSettings();
        var world = new SampleWorld(200, 3000);
        world.Sun.Shadow = LightShadow.Soft;
        new Entity("lamp") { LocalPosition = Vector3.UnitY }.Add<Light>().Kind = LightKind.Point;
        var snow = new Entity("snow") { LocalPosition = new Vector3(0, 10, 0) }.Add<Particles>();
        snow.Rate = 9000;
        snow.Most = 3000;
        snow.Noise = 0.6f;
        snow.ShapeSize = new Vector3(36, 0.5f, 36);
        snow.Play();
        // The flags are true for the first ring of 8 vertices, the lowest of the tube, and false
        // for the other 56.
        foreach (var part in world.Parts.Take(20))
            part.Entity.Add<ClothSolver>().Build(part, [.. Enumerable.Range(0, part.Mesh!.VertexCount).Select(i => i < SampleWorld.Sides)]);
        var volume = new Entity("volume").Add<PostVolume>();
        volume.Bloom.Active = volume.Color.Active = world.Camera.PostFx = true;
        world.Camera.AntiAlias = AntiAlias.Smaa;

        var frame = () =>
        {
            world.Animate();
            Loop.Step();
        };
        Remark = $"{LeastProcessorTime(100, frame) * 1e3:0.0} ms without the driver";
        // Counts the calling thread only, averaged over 200 frames: even a single object of 24
        // bytes gives 0.12 and so exceeds the limit of 0.
        return AllocatedBy(frame, 200);
    }
}
