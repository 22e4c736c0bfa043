namespace Velquor.Core;

// The sounds that all engine objects share.
public partial class CQ7Base
{
    /// <summary>Plays all sounds; silent until it is initialised.</summary>
    public static readonly CQ7SndMgr s_SndMgr = new();
}
