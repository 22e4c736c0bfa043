/*
 * Holds the active world, null before the first InitWorld and after Dispose.
 */
namespace Velquor.Core;

public sealed partial class CQ7WorldManager : CGameBase
{
    public CQ7WorldBase? m_pActiveWorld;
}
