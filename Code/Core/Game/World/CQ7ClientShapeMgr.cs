namespace Velquor.Core;

/// <summary>The shapes of the player's zone: the loading screen follows their loading.</summary>
public sealed class CQ7ClientShapeMgr : CQ7ShapeMgr
{
    public override void UpdateLoadStatus(int iLoadedShapes, int iTotalShapes) =>
        ZoneLoadStatus.ShowPercent("Loading Objects...", iTotalShapes == 0 ? 0 : (int)((iLoadedShapes + 1L) * 100 / iTotalShapes));
}
