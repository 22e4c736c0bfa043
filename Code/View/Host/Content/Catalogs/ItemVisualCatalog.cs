using System.Numerics;

namespace Velquor.View;

/// <summary>The engine's meshes and textures that stand for the files of the game's items, and the rules of costumes.</summary>
/// <remarks>Keys are made as those of the <see cref="CharacterCatalog"/>.</remarks>
public sealed partial class ItemVisualCatalog : Record
{
    public const string Key = "catalog/item_visual";

    public List<PlugMesh?> plugMeshes = [];
    public List<Tex?> textures = [];
    public List<Item?> items = [];
    public List<Part?> parts = [];
    public CostumeRules costume = new();

    private Lookups? _maps;

    public int PlugMeshCount => plugMeshes.Count;

    public int TextureCount => textures.Count;

    private Lookups Maps => _maps ??= new Lookups(this);

    public Mesh? PlugMeshOf(string? key) => key == null ? null : Maps.Plugs.GetValueOrDefault(key);

    public Texture? Texture(string? key) => key == null ? null : Maps.Textures.GetValueOrDefault(key);

    public Item? FindItem(string? key) => key == null ? null : Maps.Items.GetValueOrDefault(key);

    /// <summary>The first entry that shows an item of the game.</summary>
    public Item? FindItemById(uint itemId) => Maps.ItemsById.GetValueOrDefault(itemId);

    public Part? FindPart(string? key) => key == null ? null : Maps.Parts.GetValueOrDefault(key);

    /// <summary>Says that the lists changed.</summary>
    public void Invalidate() => _maps = null;

    private sealed class Lookups
    {
        public readonly Dictionary<string, Mesh> Plugs;
        public readonly Dictionary<string, Texture> Textures;
        public readonly Dictionary<string, Item> Items;
        public readonly Dictionary<uint, Item> ItemsById = [];
        public readonly Dictionary<string, Part> Parts;

        public Lookups(ItemVisualCatalog catalog)
        {
            Plugs = catalog.plugMeshes.ByKey(plug => plug.key, plug => plug.mesh);
            Textures = catalog.textures.ByKey(texture => texture.key, texture => texture.texture);
            Items = catalog.items.ByKey(item => item.key, item => item);
            Parts = catalog.parts.ByKey(part => part.key, part => part);
            foreach (var item in catalog.items)
            {
                if (string.IsNullOrEmpty(item?.key))
                    continue;
                foreach (var id in item.itemIds)
                    ItemsById.TryAdd(id, item);
            }
        }
    }

    /// <summary>The mesh of something that is carried or worn.</summary>
    [Stored]
    public sealed class PlugMesh
    {
        public string? key;
        public string? file;
        public Mesh? mesh;
    }

    /// <summary>A texture and the file that it stands for.</summary>
    [Stored]
    public sealed class Tex
    {
        public string? key;
        public string? file;
        public Texture? texture;
    }

    /// <summary>A part of a body that an item replaces.</summary>
    [Stored]
    public sealed class Part
    {
        public string? key;
        public string? partFile;
        public string? skinsFile;
        public string? textureKey;
        public int race;
    }

    /// <summary>Something that hangs on a joint.</summary>
    [Stored]
    public sealed class Item
    {
        public string? key;
        public string? plugFile;
        public string? meshKey;
        public string? textureKey;
        public int plugType;
        public int jointIndex;

        /// <summary>Its place on the joint.</summary>
        public Vector3 position;
        public Quaternion rotation = Quaternion.Identity;
        public Vector3 scale = Vector3.One;

        /// <summary>The trace that a weapon leaves.</summary>
        public int traceStep;
        public uint traceColor;
        public float trace0;
        public float trace1;

        public int itemClass;

        /// <summary>Where it is worn; -1 for nowhere.</summary>
        public int attachPoint = -1;

        /// <summary>The items of the game that look so.</summary>
        public List<uint> itemIds = [];

        public Template? objectTemplate;
    }
}
