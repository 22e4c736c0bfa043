/*
 * Puts the camera in the middle of the zone and adds up the bytes of 500 ticks without a scene
 * callback and 500 with one. The camera and the callback are static, so the run resets both before
 * it returns.
 */
namespace Velquor.Bench.Zones;

/// <summary>Ticks 5,000 shapes from the middle of their zone.</summary>
internal sealed class ShapeTicks() : Measurement("zone: bytes that a steady tick of 5,000 shapes allocates", limit: 0)
{
    public override double Run()
    {
        using var zone = new BenchZone();
        using var shapes = BenchZone.Load<CQ7ClientShapeMgr>("z.opd");
        var (camera, middle) = (CQ7Base.s_CameraData, BenchZone.Width / 2);
        CQ7Base.s_CameraData = new __CameraData { vEye = new __Vector3(middle, 10, middle) };
        CQ7Base.s_CameraData.Update();
        // Both figures are taken before the callback is set; the remark times the ticks again with
        // it.
        var (bytes, alone) = (AllocatedBy(shapes.Tick, 500), ShortestOf(100, shapes.Tick));
        CQ7ShapeMgr.HostSahneCiziyor86 = _ => true;
        bytes += AllocatedBy(shapes.Tick, 500);
        Remark = $"{alone * 1e6:0} µs, with a scene {ShortestOf(100, shapes.Tick) * 1e6:0} µs";
        (CQ7Base.s_CameraData, CQ7ShapeMgr.HostSahneCiziyor86) = (camera, null);
        return bytes;
    }
}
