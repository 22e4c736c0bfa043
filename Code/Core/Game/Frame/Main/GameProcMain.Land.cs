namespace Velquor.Core;

// The host's scene of a zone is loaded beside the game and stands later than the zone's files. Without it there is no ground to see.
public partial class CGameProcMain
{
    /// <summary>How long the loading screen waits for the land, in seconds. A zone whose scene takes longer is played without until it comes.</summary>
    public const float LandPatience = 20;

    private float _landDeadline;

    /// <summary>Whether the land is still to come on which the player's character is to stand. The loading screen stays so long.</summary>
    public bool AwaitsLand { get; private set; }

    // What the loading screen covers takes no clicks.
    private void AwaitLand(bool awaits)
    {
        AwaitsLand = awaits;
        s_pUILoading?.SetVisibleWithNoSound(awaits); // From here on packets have a budget of time
        s_pUIMgr?.m_bEnableOperation = !awaits;
    }

    private void ArriveOnLand()
    {
        _landDeadline = TimeGet() + LandPatience;
        AwaitLand(CQ7TerrainManager.IsVisualComing);
    }

    private void TickLand()
    {
        if (!AwaitsLand || m_iZonePending25 >= 0 || CQ7TerrainManager.IsVisualComing && TimeGet() < _landDeadline)
            return;
        if (CQ7TerrainManager.IsVisualComing)
            Log.warn("The scene of zone {} has not come in {} s", s_InitZone_iZonePrev, LandPatience);
        AwaitLand(false);
    }
}
