using System.Globalization;

namespace Velquor.View;

/// <summary>Chooses the graphics preset for a machine, and finds out later whether the machine keeps up with it.</summary>
public static partial class VelquorHardwareDetect
{
    /// <summary>A chosen preset, why it was chosen, and for which machine.</summary>
    /// <param name="Emulator">The machine is no real one.</param>
    public readonly record struct Result(string Preset, string Reason, string DeviceKey, bool Emulator = false);

    /// <summary>Names the graphics card with its driver, and the screen.</summary>
    public static string DeviceKey()
    {
        var screen = AppWindow.Screen;
        return string.Create(CultureInfo.InvariantCulture, $"{Graphics.DeviceName}|{Graphics.ApiVersion}|{screen.Width}x{screen.Height}");
    }

    /// <summary>Chooses the preset for this machine.</summary>
    public static Result Classify() => Classify(HardwareFacts.Read(), VelquorHardwareRules.Find());

    internal static Result Classify(HardwareFacts machine, VelquorHardwareRules rules)
    {
        var key = DeviceKey();
        var gpu = machine.Gpu.ToLowerInvariant();
        if (Contains(gpu, rules.emulatorGpu) || Contains(machine.Model.ToLowerInvariant(), rules.emulatorGpu))
            return new Result("cokdusuk", Q7Lang.IsTurkish
                ? $"emülatör / sanal GPU ({machine.Gpu}) — ölçüm gerçek cihazı temsil etmez"
                : $"no real graphics card ({machine.Gpu})", key, true);

        var rule = rules.rules.Find(rule => rule.mobile == VelquorGraphics.Mobile
            && machine.VideoMemory >= rule.minVramMb
            && machine.Memory >= rule.minRamMb
            && machine.Cores >= rule.minCores
            && (!rule.requireVulkan || machine.Api == "Vulkan")
            && !Contains(gpu, rule.excludeGpu)
            && (rule.requireGpu is null or [] || Contains(gpu, rule.requireGpu)));
        if (rule == null)
            return new Result(VelquorGraphics.Mobile ? "dusuk" : "orta", Q7Lang.IsTurkish ? "kural eşleşmedi (varsayılan)" : "no rule fits (the usual preset)", key);
        var reason = string.Create(CultureInfo.InvariantCulture,
            $"{machine.Gpu}, VRAM {machine.VideoMemory} MB, RAM {machine.Memory} MB, {machine.Cores} {(Q7Lang.IsTurkish ? "çekirdek" : "cores")}, {machine.Api}");
        return new Result(rule.preset, reason, key);
    }

    /// <summary>Whether a text in lower case contains one of the parts.</summary>
    internal static bool Contains(string text, List<string>? parts) =>
        parts?.Exists(part => !string.IsNullOrEmpty(part) && text.Contains(part.ToLowerInvariant(), StringComparison.Ordinal)) == true;
}
