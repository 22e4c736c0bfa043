/*
 * Shares one sound manager among all users of CQ7Base; Init and Tick have no effect.
 */
namespace Velquor.Core;

// The sound manager: signatures only.

public sealed class CQ7SndMgr
{
    public void Init()
    {
    }

    public void Tick()
    {
    }
}

public sealed class CQ7SndObj;

public partial class CQ7Base
{
    public static readonly CQ7SndMgr s_SndMgr = new();
}
