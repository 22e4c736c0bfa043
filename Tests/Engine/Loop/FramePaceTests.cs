/*
 * Measures real frame lengths, with FixedStep at 0, against the floor of 2 ms and then against a
 * TargetRate of 50, which makes 1 / 50 = 0.02 s.
 */
namespace Velquor.Tests.Engine.Loop;

public class FramePaceTests : EngineTest
{
    [Fact]
    public void No_frame_is_shorter_than_two_milliseconds_or_than_the_limit()
    {
        Ombra.Loop.Init(new LoopOptions { Headless = true, FixedStep = 0 });
        Ombra.Loop.Step();
        Assert.All(Enumerable.Range(0, 30), _ => Assert.InRange(Next(), 0.00199f, 10));
        Ombra.Loop.TargetRate = 50;
        // The first frame under the new limit is not judged.
        Next();
        Assert.InRange(Next(), 0.0199f, 10);

        static float Next()
        {
            Ombra.Loop.Step();
            return Clock.RealDelta;
        }
    }
}
