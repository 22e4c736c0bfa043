/*
 * Answers the calls of the effect manager without any work: starting, stopping, ticking and
 * drawing leave nothing behind and read none of their arguments. Only two members give a result.
 * PreloadClass25 is -1, which matches no class of 1 or more.
 */
namespace Velquor.Core;

public sealed partial class CQ7FXMgr : CGameBase
{
    public static int s_iOtherPlayerFx25 = 2;
    public static bool s_bNpcFx25 = true, s_bSkillFxPreload25 = true;
    public static Action<string>? s_fnGorunumIsit87;

    public void ClearPreload25()
    {
    }

    public void TriggerBundle(int sourceId, int sourceJoint, int fxId, int targetId, int targetJoint, int index = 0, int moveType = -1)
    {
    }

    public void Stop(int sourceId, int targetId, int fxId, int index, bool immediately)
    {
    }

    public void TriggerBundle(int SourceID, int SourceJoint, int FXID, __Vector3 TargetPos, int idx = 0, int MoveType = -1)
    {
    }

    public int PreloadClass25 => -1;

    public void StopMine()
    {
    }

    public static void OgrenKaydet87()
    {
    }

    public static void OgrenAd88(string file)
    {
    }

    /// <summary>
    /// True at the first call, whatever the budget, so a caller that repeats it until preloading is
    /// done stops at once.
    /// </summary>
    public bool PreloadStep25(int milliseconds) => true;

    public void SetPreloadList25(int eClass, List<int> ids)
    {
    }

    public void ClearAll()
    {
    }

    public void Tick()
    {
    }

    public void Render()
    {
    }
}
