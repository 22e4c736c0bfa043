namespace Velquor.UI.Mobil;

/// <summary>Keeps the texts of an object and below it from being fitted to their boxes. In English: "mobile text: free".</summary>
public sealed class MobilYaziSerbest : Component
{
    /// <summary>Another number tells that a text may have become free. In English: "version".</summary>
    public static int s_Surum88;

    private readonly int _version = Interlocked.Increment(ref s_Surum88);

    internal int Version => _version;
}
