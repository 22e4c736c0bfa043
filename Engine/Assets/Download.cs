namespace Ombra;

/// <summary>Packages on their way to this machine.</summary>
public sealed class Download
{
    internal Download() { }

    public long Done { get; internal set; }

    public long Total { get; internal set; }

    public float Fraction => Total > 0 ? (float)((double)Done / Total) : Finished ? 1 : 0;

    public bool Finished { get; internal set; }

    public bool Ok { get; internal set; }

    public string? Error { get; internal set; }
}
