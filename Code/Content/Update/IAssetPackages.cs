namespace Velquor.Content;

/// <summary>The engine's asset packages, as far as the delivery of content changes them.</summary>
public interface IAssetPackages
{
    /// <summary>The folder name of this platform's packages.</summary>
    string PlatformFolder { get; }

    /// <summary>Changes the places of packages before they are opened.</summary>
    Func<string, string>? Rewrite { get; set; }

    /// <summary>Takes all assets from this catalog instead of the one in use.</summary>
    /// <exception cref="IOException">The file cannot be read; the old catalog stays.</exception>
    /// <exception cref="InvalidDataException">It is no catalog for this platform; the old catalog stays.</exception>
    void Use(string catalogFile);
}
