namespace Velquor.View;

// What is ready-made for characters and their items. Content without these catalogs is usual: every answer is null then.
public static partial class VisualCatalogs
{
    private static CharacterCatalog? s_Chr;
    private static ItemVisualCatalog? s_Items;
    private static bool s_bLoaded;

    public static CharacterCatalog? Character
    {
        get
        {
            EnsureLoaded();
            return s_Chr;
        }
    }

    public static ItemVisualCatalog? Items
    {
        get
        {
            EnsureLoaded();
            return s_Items;
        }
    }

    public static Shader? ObjectShader => Character?.objectShader;

    public static Shader? OverlayShader => Character?.overlayShader;

    public static Template? LootBox => Character?.lootBox;

    public static Mesh? SkinMesh(string? key) => Character?.SkinMesh(key);

    public static Mesh? PlugMesh(string? key) => Items?.PlugMeshOf(key);

    public static Texture? Texture(string? key) => Character?.Texture(key) ?? Items?.Texture(key);

    /// <summary>Tries once to load both catalogs.</summary>
    public static void EnsureLoaded()
    {
        if (s_bLoaded)
            return;
        s_bLoaded = true;
        s_Chr = Load<CharacterCatalog>(CharacterCatalog.Key);
        s_Items = Load<ItemVisualCatalog>(ItemVisualCatalog.Key);
    }

    /// <summary>Forgets both catalogs; the next question tries again.</summary>
    [Reset(Lifetime.Host)]
    public static void Reset()
    {
        s_Chr = null;
        s_Items = null;
        s_bLoaded = false;
    }

    /// <summary>Takes catalogs that do not come from the content.</summary>
    internal static void Use(CharacterCatalog? characters, ItemVisualCatalog? items)
    {
        s_Chr = characters;
        s_Items = items;
        s_bLoaded = true;
    }
}
