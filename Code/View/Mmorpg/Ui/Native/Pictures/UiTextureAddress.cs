namespace Velquor.View;

/// <summary>Where the sprites of the game's textures lie.</summary>
public static class UiTextureAddress
{
    // How the folder of a texture ends, and the family of its sprite.
    private static readonly (string Folder, string Family)[] s_families =
    [
        ("npcimg", "npcportre"), ("symbol", "semboller"), ("symbol_us", "semboller"), ("chrselect", "karakterselect"),
        ("intro", "ekranlar"), ("misc", "kartlar"), ("zones", "bolge"),
    ];

    /// <summary>The address that a texture's name stands for, and the one to show while that has no sprite; null for none.</summary>
    public static (string Address, string? Fallback) Of(string texture)
    {
        var path = texture.Replace('\\', '/').ToLowerInvariant();
        var slash = path.LastIndexOf('/');
        var folder = slash < 0 ? "" : path[..slash];
        var name = Path.GetFileNameWithoutExtension(path[(slash + 1)..]);
        if (folder.Length == 0 || folder.EndsWith("ui", StringComparison.Ordinal) || folder.EndsWith("icon", StringComparison.Ordinal))
        {
            if (name.StartsWith("itemicon_", StringComparison.Ordinal))
                return ("ui/simge/esya/" + name, "ui/simge/esya/itemicon_noimage");
            if (name.StartsWith("skillicon_", StringComparison.Ordinal))
                return ("ui/simge/beceri/" + name, "ui/simge/beceri/skillicon_noimage");
        }
        var family = Array.Find(s_families, f => folder.EndsWith(f.Folder, StringComparison.Ordinal)).Family ?? "kod";
        return ($"ui/doku/{family}/{name}", null);
    }
}
