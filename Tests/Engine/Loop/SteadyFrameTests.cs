/*
 * Guards against garbage in steady frames: twenty Busy components raise signals, move, search the
 * tree and run a routine, and a hundred frames of that must allocate nothing on this thread. A
 * change that allocates in any of these paths makes the test fail.
 */
using System.Collections;

namespace Velquor.Tests.Engine.Loop;

public class SteadyFrameTests : EngineTest
{
    private sealed class Busy : Component
    {
        private readonly Signal<float> ticked = new();
        /// <summary>
        /// Filled anew by both searches in each update, so the list's storage is reused.
        /// </summary>
        private readonly List<Busy> found = [];
        public static float Sum;

        protected override void OnCreate()
        {
            ticked.Add(static t => Sum += t);
            Run(Poll());
        }

        protected override void OnUpdate()
        {
            ticked.Raise(Clock.Delta);
            Entity.LocalPosition = Entity.LocalPosition;
            Entity.LocalRotation = Num.Euler(0, Clock.Frame, 0);
            Entity.Parent!.All(found);
            World.Find(found);
            foreach (var child in Entity.Parent)
                Sum += child.Forward.X;
        }

        protected override void OnLateUpdate() => Sum += Entity.Up<Busy>()!.Entity.ToWorld.M11;

        /// <summary>
        /// Goes through three kinds of waiting in turn: a time, the end of the frame and the next
        /// frame.
        /// </summary>
        private static IEnumerator Poll()
        {
            while (true)
            {
                yield return Wait.Seconds(0.05f);
                yield return Wait.EndOfFrame;
                yield return null;
            }
        }
    }

    [Fact]
    public void Frames_in_which_components_signals_routines_and_searches_work_allocate_nothing()
    {
        var root = new Entity("root");
        for (var i = 0; i < 20; i++)
            new Entity("node", root).Add<Busy>();
        // Start-up costs such as growing lists and the first run of each routine fall into these
        // frames, before the measurement.
        Ombra.Loop.Step(30);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Ombra.Loop.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
