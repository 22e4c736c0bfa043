/*
 * Leads a simulated pointer along a path over all items of the bag, one point a frame, and divides
 * the least processor time by that of a path of equal length which stays on one spot beside them.
 * Bytes are measured afterwards on the same paths, and the simulated pointer is removed even if a
 * step throws.
 */
using System.Globalization;
using System.Numerics;
using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>The pointer runs over a full bag, twelve pixels a frame, beside frames in which it rests between the cells. Nothing is drawn.</summary>
internal sealed class PointerOverBag() : Measurement("moving the pointer over a full bag: times a steady frame", limit: 3)
{
    private const int Runs = 5, StepsInACell = 4, PixelsAStep = 12;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play();
        var inventory = CGameProcedure.s_pProcMain!.m_pUIInventory;
        // Each slot needs an item, because the path below dereferences all items and their icons.
        foreach (var (slot, (number, _)) in CGameBase.s_pTbl_Items_Basic.Take(CUIInventory.BagSlots).Index())
            inventory.SetBagSlot(slot, CGameProcMain.MakeInvIcon25(number + 3, 1, 1000));
        inventory.Open();
        // The path is computed from the regions once, so the opening has to be over before they
        // are read.
        client.Until(() => !inventory.m_bOpenningNow);

        // Four points an item, at 2, 14, 26 and 38 pixels from its left edge and 12 below its top.
        Vector2[] way =
        [
            .. from item in inventory.Bag
               from step in Enumerable.Range(0, StepsInACell)
               select new Vector2(item!.pUIIcon!.m_rcRegion.left + 2 + step * PixelsAStep, item.pUIIcon.m_rcRegion.top + PixelsAStep),
        ];
        // One point for each point of the way, so both runs have the same number of frames and
        // their times can be divided directly.
        Vector2[] beside = [.. way.Select(_ => new Vector2(inventory.m_rcRegion.left + 2, inventory.m_rcRegion.top + 2))];
        Vector2[] onOne = [.. way.Select(_ => way[0])];
        try
        {
            // The moving run comes second: it leaves the pointer on the last item, where the check
            // below expects a tooltip.
            var (steady, moving) = (LeastProcessorTime(Runs, () => Follow(beside)), LeastProcessorTime(Runs, () => Follow(way)));
            if (inventory.m_pUITooltipDlg is not { m_bVisible: true })
                throw new InvalidOperationException("No tooltip shows.");
            double BytesAFrame(Vector2[] points) => AllocatedBy(() => Follow(points), 2) / points.Length;
            Remark = string.Create(CultureInfo.InvariantCulture,
                $"{moving / way.Length * 1e6:0} µs a frame against {steady / way.Length * 1e6:0}; bytes a frame: {BytesAFrame(way):0} moving, "
                + $"{UsualBytes(onOne)} resting on an item, {UsualBytes(beside)} beside");
            return moving / steady;
        }
        finally
        {
            TessunGame.DebugMouseClient = null;
        }
    }

    // The median, since some frames bring a message of the server.
    private static long UsualBytes(Vector2[] points) => points.Select(point =>
    {
        // Counts this thread only; what other threads allocate meanwhile stays out.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Follow([point]);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }).Order().ElementAt(points.Length / 2);

    private static void Follow(ReadOnlySpan<Vector2> points)
    {
        foreach (var point in points)
        {
            // Set before the step, so that the frame already sees the new place.
            TessunGame.DebugMouseClient = point;
            Loop.Step();
        }
    }
}
