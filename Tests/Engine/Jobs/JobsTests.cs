/*
 * Tests background jobs by the traces they leave. Start takes a body, a number of items and a
 * unit, and the body's Run gets ranges of items; results are read only after Complete, which also
 * hands on an exception from the body.
 */
namespace Velquor.Tests.Engine.Jobs;

public class JobsTests : EngineTest
{
    private sealed class CountUp(int[] cells, int failAt = -1) : IJobBody
    {
        public void Run(int from, int to)
        {
            for (var i = from; i < to; i++)
            {
                if (i == failAt)
                    throw new InvalidOperationException("broken");
                // Interlocked keeps the count exact when ranges run on several threads, so an item
                // handed out twice shows up as a wrong number.
                Interlocked.Increment(ref cells[i]);
            }
        }
    }

    [Fact]
    public void Each_item_is_worked_on_once_whatever_the_unit_and_however_many_jobs_run()
    {
        int[][] cells = [new int[1000], new int[7], new int[10_000]];
        for (var round = 1; round <= 200; round++)
        {
            // The second job's unit of 100 exceeds its 7 items. The handles are completed in
            // another order than they were started.
            var handles = (Ombra.Jobs.Start(new CountUp(cells[0]), 1000, 2), Ombra.Jobs.Start(new CountUp(cells[1]), 7, 100),
                Ombra.Jobs.Start(new CountUp(cells[2]), 10_000, 64));
            handles.Item2.Complete();
            handles.Item1.Complete();
            handles.Item3.Complete();
            // The cells are not cleared between rounds, so each must equal the round's number.
            Assert.All(cells, c => Assert.True(c.All(n => n == round)));
        }
    }

    [Fact]
    public void Completing_a_failed_job_throws_once_and_twice_or_with_nothing_started_it_returns()
    {
        var handle = Ombra.Jobs.Start(new CountUp(new int[100], failAt: 50), 100, 5);
        Assert.Equal("broken", Assert.Throws<InvalidOperationException>(handle.Complete).Message);
        handle.Complete();
        Assert.True(handle.Done);
        default(JobHandle).Complete();
        Assert.True(default(JobHandle).Done && Ombra.Jobs.Start(new CountUp([]), 0, 2).Done);
    }

    private sealed class Poses(TransformBatch batch) : IJobBody
    {
        public void Run(int from, int to)
        {
            for (var i = from; i < to; i++)
                batch.Set(i, new(i, 0, 0), Quaternion.Identity, Vector3.One);
        }
    }

    [Fact]
    public void A_job_moves_bones_and_skips_those_that_are_gone()
    {
        var root = new Entity("root");
        var batch = new TransformBatch();
        var bones = Enumerable.Range(0, 500).Select(i => new Entity("bone", root)).ToArray();
        // A bone's place in the batch is the order of adding, so Poses moves bone i to x = i.
        foreach (var bone in bones)
            batch.Add(bone);
        var hand = new Entity("hand", bones[400]);
        var job = Ombra.Jobs.Start(new Poses(batch), batch.Count, 16);
        // The bone goes while the job may still be running, and the new entity must not inherit
        // its pose: the second root stays at zero after Apply.
        bones[10].Destroy();
        _ = new Entity("takes the slot");
        job.Complete();
        batch.Apply();
        Assert.Equal(new Vector3(400, 0, 0), hand.Position);
        Assert.Equal(Vector3.Zero, World.Main.Roots[1].Position);
        // Index 10 belongs to the destroyed bone, and 500 lies one past the end.
        Assert.False(batch.Valid(10) || batch.Valid(500));
        Assert.True(batch.Valid(499));
    }
}
