using System.Numerics;

namespace Velquor.Bench.Characters;

/// <summary>
/// What counts is how long the frame waits. So many joints are still posed on one thread. The figure of the realm's own small skeletons,
/// where the work around each model weighs more, stands in the remark.
/// </summary>
internal sealed class JointBatchSpeed() : Measurement("models: the batch for 200 of 60 joints, times as long as joint by joint", limit: 1 / 3.0)
{
    private const int Joints = 60, JointsOfALimb = 5, Keys = 3000;

    public override double Run()
    {
        using var crowd = new ShownModels();
        var small = Measure(crowd);
        var skeleton = LargeSkeleton();
        foreach (var model in crowd.Models)
            model.JointSetForTest25(skeleton);
        var large = Measure(crowd);
        Remark = $"{large.Best}; the realm's 24 joints: {small.Ratio:0.00}, {small.Best}";
        return large.Ratio;
    }

    private static (double Ratio, string Best) Measure(ShownModels crowd)
    {
        foreach (var model in crowd.Models)
            model.JointPartSet(0, model.JointPartStart(0), model.m_JointRefs.Count - 1);
        for (var frame = 0; frame < 300; frame++)
            crowd.Tick();
        var ratio = TimesAsLongAtBest(1000, Batch, JointByJoint, crowd.Tick);
        return (ratio, $"at best {ShortestOf(500, Batch) * 1000:0.000} and {ShortestOf(500, JointByJoint) * 1000:0.000} ms");

        void Batch() => CQ7Chr.TickJointsBatchForTest25(crowd.Models);

        void JointByJoint()
        {
            foreach (var model in crowd.Models)
                model.TickJoints();
        }
    }

    // Every joint moves and turns, a few degrees a frame.
    private static CQ7Joint LargeSkeleton()
    {
        var joints = new List<Q7Joint>();
        for (var i = 0; i < Joints; i++)
        {
            var keys = Enumerable.Range(i, Keys).Select(static key => MathF.Sin(key * 0.3f)).ToArray();
            joints.Add(new Q7Joint
            {
                KeyPos = new(30, Array.ConvertAll(keys, static key => new Vector3(0, 0.3f, key * 0.01f))),
                KeyRot = new(30, Array.ConvertAll(keys, static key => Quaternion.CreateFromAxisAngle(Vector3.UnitX, key * 0.4f))),
            });
            if (i > 0)
                joints[i % JointsOfALimb == 1 ? 0 : i - 1].Add(joints[i]);
        }
        using var reader = new FileReader();
        reader.OpenMemory(new Q7JointFile(joints[0]).ToArray(), "large.q7joint");
        var root = new CQ7Joint();
        root.Load(reader);
        return root;
    }
}
