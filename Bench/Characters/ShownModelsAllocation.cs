/*
 * Returns what AllocatedBy reports for the crowd's Frame, taken before the timing, so that
 * building the remark does not count.
 */
namespace Velquor.Bench.Characters;

internal sealed class ShownModelsAllocation() : Measurement("models: bytes that a steady frame of 200 on the engine allocates", limit: 0)
{
    public override double Run()
    {
        using var crowd = new ShownModels();
        var bytes = AllocatedBy(crowd.Frame, 400);
        Remark = $"{ShortestOf(200, crowd.Frame) * 1000:0.00} ms for {PoseBatch.Slots} bones";
        return bytes;
    }
}
