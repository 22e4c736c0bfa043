using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>Plays the effects of the world by their numbers, and keeps their files for the next time.</summary>
public sealed partial class CQ7FXMgr : CGameBase
{
    // The states of the device that effects change, and that are put back after them.
    private static readonly int[] s_statesKept =
        [D3D9.D3DRS_LIGHTING, D3D9.D3DRS_ALPHABLENDENABLE, D3D9.D3DRS_SRCBLEND, D3D9.D3DRS_DESTBLEND, D3D9.D3DRS_ZWRITEENABLE];

    /// <summary>In the order in which they were started.</summary>
    public readonly List<CQ7FXBundleGame> m_ListBundle = [];

    /// <summary>By the name of the file, in lower case.</summary>
    public readonly Dictionary<string, FXBUNDLEORIGIN> m_OriginBundle = new(StringComparer.Ordinal);

    /// <summary>The idle seconds after which a file that was not preloaded is dropped.</summary>
    public float m_fOriginLimitedTime = 60;

    private readonly Dictionary<string, string> _lowerCase = new(StringComparer.Ordinal);

    /// <summary>Starts an effect from a character towards the joint of another, or on it.</summary>
    public void TriggerBundle(int SourceID, int SourceJoint, int FXID, int TargetID, int Joint, int idx = 0, int MoveType = FX_BUNDLE_MOVE_NONE)
    {
        using var sample = VelquorMarkers.Sample(VelquorMarkers.FxTrigger);
        if (!AllowFx25(SourceID, TargetID) || s_pTbl_FXSource.Find((uint)FXID) is not { } row)
            return;
        var bundle = AddBundle(row, SourceJoint, idx, MoveType);
        bundle.Trigger(SourceID, TargetID, Joint, (int)row.dwSoundID);
        bundle.m_iViewHandle = CQ7FXView.Play(bundle, KeyOf(row), TargetID);
    }

    /// <summary>Starts an effect from a character towards a place, or at it.</summary>
    public void TriggerBundle(int SourceID, int SourceJoint, int FXID, __Vector3 TargetPos, int idx = 0, int MoveType = FX_BUNDLE_MOVE_NONE)
    {
        using var sample = VelquorMarkers.Sample(VelquorMarkers.FxTrigger);
        if (!AllowFxAt25(SourceID, TargetPos) || s_pTbl_FXSource.Find((uint)FXID) is not { } row)
            return;
        var bundle = AddBundle(row, SourceJoint, idx, MoveType);
        bundle.Trigger(SourceID, TargetPos, (int)row.dwSoundID);
        bundle.m_iViewHandle = CQ7FXView.Play(bundle, KeyOf(row), -1);
    }

    /// <summary>Stops the effects of a source and an index, whatever their target; a negative effect means all.</summary>
    public void Stop(int SourceID, int TargetID, int FXID, int idx, bool immediately)
    {
        foreach (var bundle in m_ListBundle)
        {
            if (bundle.m_iSourceID == SourceID && bundle.m_iIdx == idx && (FXID < 0 || bundle.m_iID == FXID))
                bundle.Stop(immediately);
        }
    }

    public void StopAllOfFX(int FXID, bool immediately)
    {
        foreach (var bundle in m_ListBundle)
        {
            if (bundle.m_iID == FXID)
                bundle.Stop(immediately);
        }
    }

    public void StopMine()
    {
        foreach (var bundle in m_ListBundle)
        {
            if (bundle.m_iSourceID == s_pPlayer?.IDNumber())
                bundle.Stop(true);
        }
    }

    public void SetBundlePos(int FXID, int idx, float x, float y, float z) => SetBundlePos(FXID, idx, new __Vector3(x, y, z));

    public void SetBundlePos(int FXID, int idx, __Vector3 vPos)
    {
        foreach (var bundle in m_ListBundle)
        {
            // One that was stopped in this frame is still in the list, before its successor.
            if (bundle.m_iID != FXID || bundle.m_iIdx != idx || bundle.m_dwState == FX_BUNDLE_STATE_DEAD)
                continue;
            bundle.m_vDestPos = vPos;
            return;
        }
    }

    public void Tick()
    {
        if (m_iPreloadNext25 < m_PreloadIds25.Count)
            PreloadStep25(PreloadTickBudgetMs25);
        ExpireOrigins();
        RemoveDead();
        for (var i = 0; i < m_ListBundle.Count; i++)
        {
            var bundle = m_ListBundle[i];
            if (bundle.IsFlying)
                DetectHit(bundle);
            bundle.Tick();
            TickView(bundle);
        }
    }

    public void Render()
    {
        if (s_lpD3DDev is not { } device)
            return;
        var states = s_statesKept;
        Span<int> before = stackalloc int[states.Length];
        for (var i = 0; i < states.Length; i++)
            device.GetRenderState(states[i], out before[i]);
        device.SetRenderState(D3D9.D3DRS_LIGHTING, false);
        device.SetRenderState(D3D9.D3DRS_ZWRITEENABLE, false);
        device.SetTransform(D3D9.D3DTS_WORLD, __Matrix44.GetIdentity());
        foreach (var bundle in m_ListBundle)
            bundle.Render();
        for (var i = 0; i < states.Length; i++)
            device.SetRenderState(states[i], before[i]);
    }

    /// <summary>Ends all effects and drops the files that were not preloaded.</summary>
    public void ClearAll()
    {
        foreach (var bundle in m_ListBundle)
            bundle.Stop(true);
        RemoveDead();
        foreach (var (key, origin) in m_OriginBundle)
        {
            origin.fLimitedTime = 0;
            if (!origin.bPinned25)
                Drop(key, origin);
        }
    }

    public override void Dispose()
    {
        UnpinAll25();
        ClearAll();
        base.Dispose();
    }

    public static void TickView(CQ7FXBundleGame bundle)
    {
        if (bundle.m_iViewHandle < 0)
            return;
        CQ7FXView.SetPosition(bundle.m_iViewHandle, bundle);
        if (bundle.m_dwState != FX_BUNDLE_STATE_DYING || bundle.m_bViewStopping)
            return;
        bundle.m_bViewStopping = true;
        CQ7FXView.Stop(bundle.m_iViewHandle, false);
    }

    public static void ReleaseView(CQ7FXBundleGame bundle)
    {
        if (bundle.m_iViewHandle >= 0)
            CQ7FXView.Stop(bundle.m_iViewHandle, true);
        bundle.m_iViewHandle = -1;
    }

    private string KeyOf(__TABLE_FX row) =>
        _lowerCase.TryGetValue(row.szFN, out var key) ? key : _lowerCase[row.szFN] = Win32.CharLower(row.szFN);

    private CQ7FXBundleGame AddBundle(__TABLE_FX row, int sourceJoint, int index, int moveType)
    {
        var key = KeyOf(row);
        if (!m_OriginBundle.TryGetValue(key, out var origin))
        {
            OgrenilenEkle87(key);
            origin = m_OriginBundle[key] = new FXBUNDLEORIGIN(key);
        }
        var bundle = origin.Lend();
        bundle.m_iMoveType = moveType;
        bundle.m_iID = (int)row.dwID;
        bundle.m_iIdx = index;
        bundle.m_iSourceJoint = sourceJoint;
        m_ListBundle.Add(bundle);
        return bundle;
    }

    private void RemoveDead() => m_ListBundle.RemoveAll(static bundle =>
    {
        if (bundle.m_dwState != FX_BUNDLE_STATE_DEAD)
            return false;
        ReleaseView(bundle);
        bundle.Origin?.TakeBack(bundle);
        return true;
    });

    private void ExpireOrigins()
    {
        foreach (var (key, origin) in m_OriginBundle)
        {
            if (origin.iNum > 0 || origin.bPinned25)
                continue;
            origin.fLimitedTime += s_fSecPerFrm;
            if (origin.fLimitedTime > m_fOriginLimitedTime)
                Drop(key, origin);
        }
    }

    // A dictionary allows removals while it is walked.
    private void Drop(string key, FXBUNDLEORIGIN origin)
    {
        origin.Dispose();
        m_OriginBundle.Remove(key);
    }
}
