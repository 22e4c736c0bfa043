namespace Velquor.View;

/// <summary>The engine's meshes, textures and animations that stand for the files of the game's characters.</summary>
/// <remarks>A key is the file's path in lower case without its extension, with "_" for everything but letters and digits.</remarks>
public sealed class CharacterCatalog : Record
{
    public const string Key = "catalog/character";

    public List<Skin?> skins = [];
    public List<Tex?> textures = [];
    public List<Model?> models = [];
    public Shader? objectShader;
    public Shader? overlayShader;

    /// <summary>What lies beside a corpse with loot.</summary>
    public Template? lootBox;

    private (Dictionary<string, Mesh> Skins, Dictionary<string, Texture> Textures, Dictionary<string, Model> Models)? _maps;

    public int SkinCount => skins.Count;

    public int TextureCount => textures.Count;

    private (Dictionary<string, Mesh> Skins, Dictionary<string, Texture> Textures, Dictionary<string, Model> Models) Maps => _maps ??= (
        skins.ByKey(skin => skin.key, skin => skin.mesh),
        textures.ByKey(texture => texture.key, texture => texture.texture),
        models.ByKey(model => model.key, model => model));

    public Mesh? SkinMesh(string? key) => key == null ? null : Maps.Skins.GetValueOrDefault(key);

    public Texture? Texture(string? key) => key == null ? null : Maps.Textures.GetValueOrDefault(key);

    public Model? FindModel(string? key) => key == null ? null : Maps.Models.GetValueOrDefault(key);

    /// <summary>Says that the lists changed.</summary>
    public void Invalidate() => _maps = null;

    /// <summary>A mesh that follows the joints of one skeleton.</summary>
    [Stored]
    public sealed class Skin
    {
        /// <summary>The key of the skins, "__" and that of the joints.</summary>
        public string? key;

        public string? skinsFile;
        public string? jointFile;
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

    /// <summary>A part of a body.</summary>
    [Stored]
    public sealed class Part
    {
        public string? partFile;
        public string? skinKey;
        public string? textureKey;
    }

    /// <summary>A whole character.</summary>
    [Stored]
    public sealed class Model
    {
        public string? key;
        public string? chrFile;
        public string? category;
        public int lookId;
        public string? jointFile;
        public string? animFile;
        public List<Part?> parts = [];
        public List<string> plugKeys = [];

        /// <summary>1 when <see cref="animSet"/> moves the model.</summary>
        public int animPath;

        public AnimSet? animSet;
        public Template? objectTemplate;
    }
}
