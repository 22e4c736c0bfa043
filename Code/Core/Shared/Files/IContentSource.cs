namespace Velquor.Core;

/// <summary>Where the game's data files come from. Paths are legacy ones: any case, "\" or "/", relative to the data root.</summary>
public interface IContentSource
{
    /// <summary>The kind of source.</summary>
    string Name { get; }

    /// <summary>The bytes of a file, null when there is none.</summary>
    byte[]? Read(string path);

    /// <summary>Whether a file or texture is there.</summary>
    bool Exists(string path);

    /// <summary>The names of a folder's files that match a pattern with "*" and "?"; none for an unknown folder.</summary>
    string[] List(string dir, string wildcard);

    /// <summary>A texture that is ready for the engine; false when the path has none, or only a raw file.</summary>
    bool TryGetTexture(string path, bool wantPixels, out ContentTexture texture);
}
