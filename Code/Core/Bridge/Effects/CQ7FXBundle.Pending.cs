/*
 * Gives an effect bundle its shared sound distance, its age, scale and places, and methods without
 * effect: Tick returns false, GetPart returns null, and Duplicate leaves its destination
 * untouched.
 */
namespace Velquor.Core;

public partial class CQ7FXBundle : CQ7BaseFileAccess
{
    public static float m_fEffectSndDist;

    public float m_fLife;
    public float m_fTargetScale;
    public __Vector3 m_vPos, m_vDestPos, m_vDir;

    public virtual void Trigger(int sourceId, int targetId, int targetJoint, int soundId)
    {
    }

    public virtual bool Tick() => false;

    public void Render()
    {
    }

    public void Duplicate(CQ7FXBundle destination)
    {
    }

    public CQ7FXPartBase? GetPart(int slot) => null;

    public void OfflineTriggerBase(int sourceId, int targetId, int targetJoint, int soundId)
    {
    }
}
