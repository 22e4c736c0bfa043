/*
 * Gives the own character an info record and a public attack flag.
 */
namespace Velquor.Core;

public sealed partial class CPlayerMySelf : CPlayerBase
{
    public __InfoPlayerMySelf m_InfoExt = new();
    public bool m_bAttackContinous;

    public void RotAdd(float speed)
    {
    }
}
