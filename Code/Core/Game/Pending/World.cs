namespace Velquor.Core;

// The world of a zone: signatures only.

public sealed class CQ7WorldManager : CGameBase
{
    public CQ7WorldBase? m_pActiveWorld;
}

public class CQ7WorldBase : CQ7BaseFileAccess;
