/*
 * Keeps a ring effect on the player's character that turns towards the current target, with one
 * effect id for hostile targets and another for the rest. OfflineTickTargetFx stops both when
 * there is nothing to point at; otherwise it leaves just the fitting ring playing and places it.
 * AimRing writes the angle and size into the mesh parts of the running bundle.
 */
namespace Velquor.Core;

// The ring around the player's character that points at its target.
public partial class CGameProcMain
{
    public const int FXID_SELECT_FRIEND_2622 = 31080, FXID_SELECT_ENEMY_2622 = 31083;

    private const int RingJoint = -2;
    private const float GiantRadius = 8;

    public static bool s_bOfflineTargetFx = true;

    public static void OfflineStopTargetFx(int fx)
    {
        if (OfflineFxPlaying(fx, 0))
            s_pFX!.Stop(s_pPlayer!.IDNumber(), s_pPlayer.IDNumber(), fx, 0, true);
    }

    private static void OfflineTickTargetFx()
    {
        var me = s_pPlayer!;
        var target = me.m_iIDTarget < 0 ? null : CharacterGetByID(me.m_iIDTarget, false);
        if (!s_bOfflineTargetFx || target == null || target == me || me.State() is GameDef.PSA_DYING or GameDef.PSA_DEATH)
        {
            OfflineStopTargetFx(FXID_SELECT_FRIEND_2622);
            OfflineStopTargetFx(FXID_SELECT_ENEMY_2622);
            return;
        }
        var (ring, other) = me.IsHostileTarget(target)
            ? (FXID_SELECT_ENEMY_2622, FXID_SELECT_FRIEND_2622) : (FXID_SELECT_FRIEND_2622, FXID_SELECT_ENEMY_2622);
        // The same target can turn from friend to enemy, so the other ring is stopped even when
        // the target has not changed.
        OfflineStopTargetFx(other);
        if (!OfflineFxPlaying(ring, 0))
            s_pFX!.TriggerBundle(me.IDNumber(), RingJoint, ring, me.IDNumber(), RingJoint, 0, -1);

        var way = target.Position() - me.Position();
        // The angle is 0 along +z and grows towards +x; a negative one gets a full turn added. A
        // way of (-1, 0, 0) gives -π/2, which becomes 3π/2.
        var yaw = MathF.Atan2(way.x, way.z);
        // A radius of 10 and a height of 20 give 6 and 10; a radius of exactly 8 is kept whole.
        var (radius, height) = me.Radius() > GiantRadius ? (me.Radius() * 0.6f, me.Height() * 0.5f) : (me.Radius(), me.Height());
        AimRing(ring, yaw < 0 ? yaw + MathF.Tau : yaw, new __Vector3(radius, height, radius));
        s_pFX!.SetBundlePos(ring, 0, new __Vector3(me.Position().x, me.Center().y, me.Position().z));
    }

    private static void AimRing(int ring, float yaw, __Vector3 scale)
    {
        foreach (var bundle in s_pFX!.m_ListBundle)
        {
            if (!IsRunning(bundle, ring, 0))
                continue;
            for (var slot = 0; slot < bundle!.m_pPart.Length; slot++)
            {
                if (bundle.GetPart(slot) is CQ7FXPartMesh mesh)
                {
                    mesh.m_bOfflineYawFix = true;
                    mesh.m_bOfflineScaleFix = true;
                    mesh.m_fOfflineYaw = yaw;
                    mesh.m_vOfflineScale = scale;
                }
            }
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetTargetRing() => s_bOfflineTargetFx = true;
}
