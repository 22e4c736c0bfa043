namespace Velquor.Core;

// The counters that stand before stall owners.
public partial class CGameProcMain
{
    public const float STALL_FRONT25 = 0.9f;

    /// <summary>The counter of each stall, and the file that it was loaded from.</summary>
    public readonly Dictionary<int, (CQ7Shape Shape, string File)> m_StallShapes25 = [];

    // Or they would be tried again for each stall in each frame.
    private readonly HashSet<string> _missingStallShapes = [];

    public string StallShapeFN25(int ownerId) => m_BuyStalls25.Contains(ownerId) ? @"Misc\buyer.q7shape"
        : m_StallPremium25.Contains(ownerId) ? @"Misc\obj_counter_g.q7shape" : @"Misc\obj_counter.q7shape";

    public void RenderStallShapes25()
    {
        DropStallShapes();
        foreach (var ownerId in m_OfflineStalls.Keys)
        {
            if (StallOwner(ownerId) is not { } owner || CounterOf(ownerId) is not { } counter)
                continue;
            counter.PosSet(owner.Position() + owner.Direction() * STALL_FRONT25);
            counter.RotSet(new __Vector3(0, 1, 0), owner.m_fYawCur);
            counter.Tick(My3D.FRAME_SELFPLAY);
            counter.Render();
        }
    }

    // Those of stalls that are gone, or are of another kind now.
    private void DropStallShapes()
    {
        foreach (var (ownerId, (shape, file)) in m_StallShapes25)
        {
            if (m_OfflineStalls.ContainsKey(ownerId) && file == StallShapeFN25(ownerId))
                continue;
            shape.Dispose();
            m_StallShapes25.Remove(ownerId);
        }
    }

    private CQ7Shape? CounterOf(int ownerId)
    {
        if (m_StallShapes25.TryGetValue(ownerId, out var counter))
            return counter.Shape;
        var file = StallShapeFN25(ownerId);
        if (_missingStallShapes.Contains(file))
            return null;
        var shape = new CQ7Shape();
        if (shape.LoadFromFile(file))
            return (m_StallShapes25[ownerId] = (shape, file)).Shape;
        shape.Dispose();
        _missingStallShapes.Add(file);
        return null;
    }
}
