namespace Velquor.Core;

// Binding reaches the hooks of this layer too, so it lies here and not with the rest of the class.
public static partial class ContentSource
{
    /// <summary>Makes a source serve every read of the game's data.</summary>
    public static void Bind(IContentSource source)
    {
        ArgumentNullException.ThrowIfNull(source);
        Current = source;
        FileIO.Bind(Read, source is IContentSourcePooled ? ReadPooled : null, Exists);
        GameProcMainDef.s_pfnFindFiles = source.List;
        CQ7Texture.HostLoadTexture = source.TryGetTexture;
    }

    /// <summary>Takes the source away again.</summary>
    internal static void Unbind()
    {
        Current = null;
        FileIO.Bind(null, null, null);
        GameProcMainDef.s_pfnFindFiles = GameProcMainDef.DefaultFindFiles;
        CQ7Texture.HostLoadTexture = null;
    }
}
