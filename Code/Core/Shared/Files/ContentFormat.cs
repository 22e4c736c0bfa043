namespace Velquor.Core;

/// <summary>How content keys become addresses of the asset packages.</summary>
public static class ContentFormat
{
    /// <summary>The address of a texture that is an asset of its own.</summary>
    public static string TextureAddress(string key) => "src/" + key.Replace("[", "%5B").Replace("]", "%5D");
}
