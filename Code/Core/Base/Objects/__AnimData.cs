namespace Velquor.Core;

/// <summary>One animation of a list: which frames it plays, how fast, and what happens in it.</summary>
public sealed class __AnimData
{
    public string szName = "";
    public float fFrmStart;
    public float fFrmEnd;
    public float fFrmPerSec = 30;
    public float fFrmPlugTraceStart;
    public float fFrmPlugTraceEnd;
    public float fFrmSound0;
    public float fFrmSound1;

    /// <summary>Seconds in which the animation before it fades into this one.</summary>
    public float fTimeBlend = 0.25f;

    /// <summary>Bit 0: the loop waits for the blend.</summary>
    public int iBlendFlags;

    public float fFrmStrike0;
    public float fFrmStrike1;
}
