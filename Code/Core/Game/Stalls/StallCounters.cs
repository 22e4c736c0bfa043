/*
 * Draws a counter before each recorded stall whose owner can be found. Shapes are loaded on first
 * need and kept in Main.m_StallShapes25 with the file they came from, which lets DropOutdated
 * notice a stall that has changed its kind.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The counters that stand before stall owners.</summary>
internal static class StallCounters
{
    // Or they would be tried again for each stall in each frame.
    private static readonly HashSet<string> s_missingShapes = [];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Buying is tested first, so a premium stall that buys gets the buyer's shape.
    /// </summary>
    public static string FileOf(int ownerId) => Main.m_BuyStalls25.Contains(ownerId) ? @"Misc\buyer.q7shape"
        : Main.m_StallPremium25.Contains(ownerId) ? @"Misc\obj_counter_g.q7shape" : @"Misc\obj_counter.q7shape";

    public static void Render()
    {
        // Has to come before the loop, because CounterOf returns a kept shape without comparing
        // its file.
        DropOutdated();
        foreach (var ownerId in Main.m_OfflineStalls.Keys)
        {
            if (KnownStalls.OwnerOf(ownerId) is not { } owner || CounterOf(ownerId) is not { } counter)
                continue;
            counter.PosSet(owner.Position() + owner.Direction() * STALL_FRONT25);
            counter.RotSet(new __Vector3(0, 1, 0), owner.m_fYawCur);
            counter.Tick(My3D.FRAME_SELFPLAY);
            counter.Render();
        }
    }

    // Those of stalls that are gone, or are of another kind now.
    private static void DropOutdated()
    {
        foreach (var (ownerId, (shape, file)) in Main.m_StallShapes25)
        {
            if (Main.m_OfflineStalls.ContainsKey(ownerId) && file == FileOf(ownerId))
                continue;
            shape.Dispose();
            Main.m_StallShapes25.Remove(ownerId);
        }
    }

    /// <summary>
    /// A new character gives files that failed to load another try.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget() => s_missingShapes.Clear();

    private static CQ7Shape? CounterOf(int ownerId)
    {
        if (Main.m_StallShapes25.TryGetValue(ownerId, out var counter))
            return counter.Shape;
        var file = FileOf(ownerId);
        if (s_missingShapes.Contains(file))
            return null;
        var shape = new CQ7Shape();
        if (shape.LoadFromFile(file))
            return (Main.m_StallShapes25[ownerId] = (shape, file)).Shape;
        shape.Dispose();
        // From now on CounterOf returns null for this file without touching the disk, and Render
        // passes over its stalls.
        s_missingShapes.Add(file);
        return null;
    }
}
