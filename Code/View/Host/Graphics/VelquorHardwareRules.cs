namespace Velquor.View;

/// <summary>Which graphics preset suits which machine. An asset of this class's name replaces the usual rules.</summary>
public sealed class VelquorHardwareRules : Record
{
    /// <summary>What the graphics card or the model of an emulated machine is called, in lower case.</summary>
    public static readonly string[] DefaultEmulators =
    [
        "ldplayer", "bluestacks", "nox", "memu", "virtualbox", "vmware", "swiftshader", "llvmpipe", "microsoft basic render",
    ];

    // Graphics cards that share the processor's memory
    private static readonly string[] s_IntegratedPc =
    [
        "intel(r) uhd", "intel(r) hd", "intel(r) iris", "intel hd", "intel uhd", "iris xe",
        "radeon(tm) graphics", "radeon graphics", "vega 8", "vega 6", "vega 3",
    ];

    /// <summary>The first rule that matches counts.</summary>
    public List<Rule> rules = [];

    public List<string> emulatorGpu = [.. DefaultEmulators];

    /// <summary>The rules of the asset, or the usual ones.</summary>
    public static VelquorHardwareRules Find()
    {
        const string name = nameof(VelquorHardwareRules);
        var found = Assets.Has<VelquorHardwareRules>(name) ? ContentLoader.Load<VelquorHardwareRules>(name) : null;
        found ??= new VelquorHardwareRules();
        if (found.rules.Count == 0)
            found.rules = DefaultRules();
        return found;
    }

    public static List<Rule> DefaultRules() =>
    [
        new() { preset = "ultra", minVramMb = 10000, minCores = 8, excludeGpu = [.. s_IntegratedPc] },
        new() { preset = "yuksek", minVramMb = 6000, excludeGpu = [.. s_IntegratedPc] },
        new() { preset = "orta", minVramMb = 2000, excludeGpu = [.. s_IntegratedPc] },
        new() { preset = "dusuk", minRamMb = 6000 },
        new() { preset = "cokdusuk" },
        new() { preset = "orta", mobile = true, minRamMb = 7500, requireVulkan = true },
        new() { preset = "dusuk", mobile = true, minRamMb = 3000 },
        new() { preset = "cokdusuk", mobile = true },
    ];

    /// <summary>A preset, and what a machine must have for it.</summary>
    [Stored]
    public sealed class Rule
    {
        public string preset = "orta";

        /// <summary>Whether the rule is for devices with a touch screen, else for desktops.</summary>
        public bool mobile;

        public int minVramMb;
        public int minRamMb;
        public int minCores;

        // Parts of the graphics card's name; without required ones any will do
        public List<string>? excludeGpu = [];
        public List<string>? requireGpu = [];

        public bool requireVulkan;
    }
}
