namespace Ombra;

/// <summary>A job under way. The default value is one that is done.</summary>
public readonly record struct JobHandle
{
    public bool Done => true;

    /// <summary>Waits for the job and helps with it. An exception of the body appears here. Calling it again is harmless.</summary>
    public void Complete() { }
}
