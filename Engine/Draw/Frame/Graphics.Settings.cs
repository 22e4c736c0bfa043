using System.Globalization;

namespace Ombra;

public static partial class Graphics
{
    private static readonly string[] MipGroups = ["World", "Terrain", "Ground", "Character", "Fx"];
    private static readonly int[] MipLimits = new int[MipGroups.Length];

    private static readonly Dictionary<string, PictureSetting> Settings = new(StringComparer.Ordinal)
    {
        ["renderScale"] = new(1f, 0.1f, 1),
        ["upscaler"] = new(0, 0, 1),
        ["sharpness"] = new(0.8f, 0, 1),
        ["shadowMap"] = new(2048, 0, 8192),
        ["shadowCascades"] = new(4, 1, 4),
        ["softShadows"] = new(true),
        ["shadowDistance"] = new(100f, 0, 10_000),
        ["addLights"] = new(2, 0, 2),
        ["msaa"] = new(1, 1, 8),
        ["hdr"] = new(false),
        ["ssao"] = new(false),
        ["gpuDriven"] = new(false, 0, 0),
    };

    /// <summary>Names of the quality levels, for desktops and for touch devices, each from low to high.</summary>
    public static string[] Qualities { get; } = ["PC Düşük", "PC Orta", "PC", "Mobil Düşük", "Mobil Orta", "Mobil Yüksek"];

    public static int Quality { get; private set; } = 2;

    /// <summary>Anisotropic samples of all textures; 0 = off.</summary>
    public static int Aniso { get; set; }

    /// <summary>A mesh that would reach fewer pixels than this from its middle is left out.</summary>
    public static float MeshLod { get; set; } = 1;

    /// <summary>Above 1, distant things keep their detail longer.</summary>
    public static float LodBias { get; set; } = 1;

    /// <summary>How many bones may move a vertex, 1 to 4.</summary>
    public static int SkinWeights { get; set; } = 4;

    /// <summary>The pipeline's renderers with the layers that they draw.</summary>
    public static IReadOnlyList<RendererLayers> Renderers { get; } = [new("main", ~(1u << Layers.Gui), ~(1u << Layers.Gui))];

    // What the drawing reads all the time.
    internal static float RenderScale { get; private set; } = 1;
    internal static float Sharpness { get; private set; }
    internal static int Samples { get; private set; } = 1;
    internal static bool Hdr { get; private set; }
    internal static bool Ssao { get; private set; }
    internal static int ShadowMap { get; private set; } = 2048;
    internal static int ShadowCascades { get; private set; } = 4;
    internal static bool SoftShadows { get; private set; } = true;
    internal static float ShadowDistance { get; private set; } = 100;

    /// <summary>Point and spot lights: 0 none, 1 for each corner, 2 for each pixel.</summary>
    internal static int AddLights { get; private set; } = 2;

    /// <summary>Changes a setting by its name; false when there is none of this name or the value does not fit.</summary>
    public static bool TrySet(string name, object value)
    {
        if (!Settings.TryGetValue(name, out var setting) || !setting.TrySet(value))
            return false;
        RenderScale = (float)Settings["renderScale"].Value;
        Sharpness = (int)Settings["upscaler"].Value == 1 ? (float)Settings["sharpness"].Value : 0;
        Samples = (int)Settings["msaa"].Value;
        Hdr = (bool)Settings["hdr"].Value;
        Ssao = (bool)Settings["ssao"].Value;
        ShadowMap = (int)Settings["shadowMap"].Value;
        ShadowCascades = (int)Settings["shadowCascades"].Value;
        SoftShadows = (bool)Settings["softShadows"].Value;
        ShadowDistance = (float)Settings["shadowDistance"].Value;
        AddLights = (int)Settings["addLights"].Value;
        return true;
    }

    /// <summary>The value of a setting; none when there is none of this name.</summary>
    public static object? Get(string name) => Settings.GetValueOrDefault(name)?.Value;

    /// <summary>Chooses a quality with its shadows and lights; with <paramref name="expensive"/> also what takes long to change.</summary>
    public static void SetQuality(int quality, bool expensive)
    {
        Quality = Math.Clamp(quality, 0, Qualities.Length - 1);
        var step = Quality % 3;
        TrySet("shadowMap", step == 0 ? 0 : 1024 * step);
        TrySet("shadowCascades", 1 << step);
        TrySet("softShadows", step == 2);
        TrySet("shadowDistance", 50 * step);
        TrySet("addLights", step);
        if (expensive)
            TrySet("msaa", 1);
    }

    /// <summary>Puts every setting back to what the engine starts with.</summary>
    public static void ResetSettings()
    {
        foreach (var (name, setting) in Settings)
            TrySet(name, setting.First);
        Quality = 2;
        Aniso = 0;
        MeshLod = 1;
        LodBias = 1;
        SkinWeights = 4;
        Array.Clear(MipLimits);
    }

    /// <summary>How many of the largest levels the textures of a group leave out.</summary>
    public static int MipLimit(string group) => Array.IndexOf(MipGroups, group) is >= 0 and var at ? MipLimits[at] : 0;

    /// <summary>A group that is not known stays without a limit.</summary>
    public static void SetMipLimit(string group, int levels)
    {
        if (Array.IndexOf(MipGroups, group) is >= 0 and var at)
            MipLimits[at] = Math.Max(0, levels);
    }

    /// <summary>A setting of the picture, which keeps the type of its first value.</summary>
    private sealed class PictureSetting(object value, float least = 0, float most = 1)
    {
        internal object First { get; } = value;

        internal object Value { get; private set; } = value;

        internal bool TrySet(object value)
        {
            try
            {
                var next = Convert.ChangeType(value, Value.GetType(), CultureInfo.InvariantCulture);
                var number = Convert.ToSingle(next, CultureInfo.InvariantCulture);
                if (!(number >= least && number <= most))
                    return false;
                if (!Value.Equals(next))
                    Value = next;
                return true;
            }
            catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException or ArgumentNullException)
            {
                return false;
            }
        }
    }
}
