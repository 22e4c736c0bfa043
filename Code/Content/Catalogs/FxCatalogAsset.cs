namespace Velquor.Content;

/// <summary>The effects that the engine plays from templates of its own. Fields are named as in the sources.</summary>
public sealed class FxCatalogAsset
{
    public const string Key = "catalog/fx";

    /// <summary>What the addresses of the templates begin with.</summary>
    public const string ParticleAddressPrefix = "fx/particles/";

    public List<Entry?>? entries;

    /// <summary>The first effect of this name, in any case.</summary>
    public Entry? Find(string? name) => entries?.Find(entry => entry != null && string.Equals(entry.name, name, StringComparison.OrdinalIgnoreCase));

    /// <summary>What plays an effect.</summary>
    public enum Kind
    {
        Particle = 1,
    }

    /// <summary>One effect.</summary>
    public class Entry
    {
        public string? name;

        /// <summary>Its row in the table of effects; 0 for none.</summary>
        public int fxId;

        public Kind kind = Kind.Particle;

        /// <summary>The address of the template.</summary>
        public string? address;

        /// <summary>The template for bright pictures; empty for <see cref="address"/>.</summary>
        public string? hdrAddress;

        public float scale = 1;

        /// <summary>Moves the particles before or behind others.</summary>
        public float sortingFudge;

        /// <summary>The sound that goes with it; below 0 for none.</summary>
        public int soundId;

        public bool loop;

        /// <summary>How far it reaches, as the table of effects has it.</summary>
        public byte aoe;

        /// <summary>A note for those who edit the catalog.</summary>
        public string? description;

        /// <summary>The file of the effect that the table names.</summary>
        public string BundleKey => $"fx\\{name?.ToLowerInvariant()}.fxb";
    }
}
