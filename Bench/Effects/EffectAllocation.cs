namespace Velquor.Bench.Effects;

/// <summary>Starts effects with a part of every kind again and again, and runs them.</summary>
internal sealed class EffectAllocation() : Measurement("effects: bytes that a start of 20 and two frames allocate", limit: 0)
{
    public override double Run()
    {
        using var effects = new BenchEffects(20, new FxBoardData(), new FxBottomBoardData(), new FxMeshData { ShapeFile = "s.q7shape" });
        var bytes = AllocatedBy(effects.Frame, 500);
        return bytes + AllocatedBy(() =>
        {
            effects.StartAll();
            effects.Frame();
            effects.Frame();
        }, 500);
    }
}
