namespace Velquor.Core;

/// <summary>An occupied slot of a bundle.</summary>
public sealed class FXPARTWITHSTARTTIME(CQ7FXPartBase part)
{
    public readonly CQ7FXPartBase pPart = part;

    /// <summary>The bundle's age in seconds at which the part starts.</summary>
    public float fStartTime;
}
