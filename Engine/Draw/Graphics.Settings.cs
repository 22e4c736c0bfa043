namespace Ombra;

public static partial class Graphics
{
    public static string[] Qualities { get; } = ["low", "medium", "high"];

    public static int Quality { get; private set; } = 2;

    /// <summary>Anisotropic samples; 0 = off.</summary>
    public static int Aniso { get; set; }

    public static float MeshLod { get; set; } = 1;

    /// <summary>Above 1, distant things keep their detail longer.</summary>
    public static float LodBias { get; set; } = 1;

    /// <summary>How many bones may move a vertex.</summary>
    public static int SkinWeights { get; set; } = 4;

    /// <summary>The pipeline's renderers with the layers that they draw.</summary>
    public static IReadOnlyList<RendererLayers> Renderers { get; } = [new("main", ~(1u << Layers.Gui), ~(1u << Layers.Gui))];

    /// <summary>Changes a setting by its name; false when there is none of this name or the value does not fit.</summary>
    public static bool TrySet(string name, object value) => false;

    /// <summary>The value of a setting; none when there is none of this name.</summary>
    public static object? Get(string name) => null;

    /// <summary>Chooses a quality; with <paramref name="expensive"/> also what takes long to change.</summary>
    public static void SetQuality(int quality, bool expensive) => Quality = Math.Clamp(quality, 0, Qualities.Length - 1);

    /// <summary>How many of the largest levels the textures of a group leave out.</summary>
    public static int MipLimit(string group) => 0;

    public static void SetMipLimit(string group, int levels) { }
}
