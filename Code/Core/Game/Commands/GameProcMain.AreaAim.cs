namespace Velquor.Core;

// The aim of an area skill, which follows the mouse. By finger it is CMagicSkillMng.Area.cs that moves it.
public partial class CGameProcMain
{
    /// <summary>Moves the aim of an area skill, which stops at walls and snaps to characters.</summary>
    public bool OnMouseMove(_POINT ptCur, _POINT ptOld)
    {
        if (WindowUsedMouse)
            return false;
        if ((ptCur.x == ptOld.x && ptCur.y == ptOld.y) || m_pMagicSkillMng.m_dwRegionMagicState != CMagicSkillMng.Aiming)
            return true;
        if (PointedGround.TryPick(ptCur, out var ground))
            m_vMouseSkillPos = ground;
        if (!StopAimAtWall())
        {
            if (s_pOPMgr!.Pick(ptCur.x, ptCur.y, out var id, out var hit) != null)
                m_vMouseSkillPos = hit;
            TargetSelect(id, false);
        }
        PlaceAreaAim();
        return true;
    }

    /// <summary>Begins to aim an area skill where the pointer is, which may stay there for the click.</summary>
    public void AimAtPointer()
    {
        m_vMouseSkillPos = PointedGround.TryPick(s_pLocalInput!.MouseGetPos(), out var ground) ? ground : s_pPlayer!.Position();
        StopAimAtWall();
    }

    private bool StopAimAtWall()
    {
        if (!Sight.TryFindWallBefore(m_vMouseSkillPos, out var wall))
            return false;
        m_vMouseSkillPos = wall with { y = ACT_WORLD!.GetHeightAround(wall, wall.x, wall.z) };
        return true;
    }

    private void PlaceAreaAim()
    {
        var effect = m_pMagicSkillMng.m_iMyRegionTargetFXID;
        s_pFX!.SetBundlePos(effect, effect, m_vMouseSkillPos);
    }
}
