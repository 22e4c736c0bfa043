using System.Runtime;

namespace Velquor.View;

// What the game holds only to load is given back afterwards.
public sealed partial class VelquorLoadPhase
{
    /// <summary>So long a pack stays unpacked after somebody has read it: what is read together mostly comes within this time.</summary>
    public const double PackSeconds = 10;

    private bool _hasEntered;

    /// <summary>Gives all that nobody needs any more back to the system. It takes longer than a frame may.</summary>
    internal static void CollectAll()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.GiveBack();
    }

    // The loading screen still shows, so nobody sees that this frame takes long.
    private void Collect()
    {
        _gc1 = GC.GetTotalMemory(false);
        _hasEntered = false;
        if (Clock.Live - _t0 < GcMinSeconds && !Saw(EntryReason) && !Saw(ZoneReason))
            return;
        if (CGameProcedure.s_pProcActive is CGameProcMain)
            UiSetRoot.ReleaseUnneeded();
        if (!Collects)
            return;
        CollectAll();
        SpareMemory.Prepare();
    }

    private void GiveBack()
    {
        if (Packs?.ReleaseIdle(PackSeconds) == true)
            Assets.UnloadUnused(collects: false); // what was read of their files counts as the game's memory
        if (_hasEntered || CGameProcedure.s_pProcMain is not { IsPlayed: true })
            return;
        _hasEntered = true;
        CGameProcedure.LoadingScreenAway25();
        UiHost.Instance?.NativeSet?.ReleaseEntry();
    }
}
