/*
 * Runs a crowd of 200 for 300 frames, in which each player gets ten orders, one every 30 frames,
 * and returns what the next 300 frames allocate.
 */
namespace Velquor.Bench.Characters;

internal sealed class CrowdAllocation() : Measurement("characters: bytes that a steady tick and render of a crowd of 200 allocates", limit: 0)
{
    public override double Run()
    {
        PlayerCrowd.Install();
        using var crowd = new PlayerCrowd(200);
        for (var frame = 0; frame < 300; frame++) // Until everybody has walked and struck
            crowd.Frame();
        var bytes = AllocatedBy(crowd.Frame, 300);
        Remark = $"{CPlayerBase.s_iVurusEfekti25} strikes";
        PlayerCrowd.Remove();
        return bytes;
    }
}
