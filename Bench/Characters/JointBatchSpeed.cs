namespace Velquor.Bench.Characters;

/// <summary>What counts is how long the frame waits, so this needs idle cores.</summary>
internal sealed class JointBatchSpeed() : Measurement("models: the joint batch for 200, times as long as joint by joint", limit: 1 / 3.0)
{
    public override double Run()
    {
        using var crowd = new ShownModels();
        for (var frame = 0; frame < 300; frame++)
            crowd.Frame();
        var ratio = TimesAsLong(1000, Batch, JointByJoint, crowd.Tick);
        Remark = $"{ShortestOf(500, Batch) * 1000:0.000} and {ShortestOf(500, JointByJoint) * 1000:0.000} ms at best, {Jobs.Workers} workers";
        return ratio;

        void Batch() => CQ7Chr.TickJointsBatchForTest25(crowd.Models);

        void JointByJoint()
        {
            foreach (var model in crowd.Models)
                model.TickJoints();
        }
    }
}
