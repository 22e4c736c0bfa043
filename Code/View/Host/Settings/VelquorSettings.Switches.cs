using System.Globalization;
using System.Text.Json.Nodes;

namespace Velquor.View;

// Settings from the command line. They count for this run: the file keeps the player's own, until he chooses others.
public sealed partial class VelquorSettings
{
    // The settings before the switches and behind them. The second lacks what the player has changed since.
    private static JsonObject? s_Own, s_ForRun;

    /// <summary>Whether the client runs with the lowest graphics and keeps no settings.</summary>
    public static bool SafeMode { get; set; }

    /// <summary>The preset that an older word for the quality means.</summary>
    public static string PresetFromQuality(string? quality) => quality?.ToLowerInvariant() switch
    {
        "dusuk" or "düşük" => "dusuk",
        "orta" => "orta",
        "cokdusuk" => "cokdusuk",
        "ultra" => "ultra",
        _ => "yuksek",
    };

    /// <summary>Takes over the switches in their order. Numbers that are none change nothing.</summary>
    internal static void ApplySwitches(ReadOnlySpan<string> commandLine)
    {
        var graphics = Current.graphics!;
        for (var i = 0; i < commandLine.Length - 1; i++)
        {
            var value = commandLine[i + 1];
            var isNumber = int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number);
            switch (commandLine[i].ToLowerInvariant())
            {
                case "-quality":
                    Current.quality = value;
                    VelquorGraphics.SetPreset(PresetFromQuality(value));
                    break;
                case "-graphics":
                    VelquorGraphics.SetPreset(value.ToLowerInvariant());
                    break;
                case "-renderscale" when isNumber:
                    graphics.renderScale = Math.Clamp(number, 50, 100);
                    break;
                case "-fpscap" when isNumber:
                    Current.frameLimit = Math.Max(0, number);
                    break;
                case "-vsync" when isNumber:
                    Current.vsync = number != 0;
                    break;
                case "-charshadow" when isNumber:
                    graphics.charShadow = Math.Clamp(number, 0, 2);
                    break;
            }
        }
        SafeMode |= commandLine.Contains("-safemode");
    }

    /// <summary>The player has chosen a preset: all of it is his, also what a switch has set to the same.</summary>
    internal static void KeepPreset()
    {
        s_ForRun?.Remove("graphics");
        s_ForRun?.Remove("frameLimit");
    }

    // Replaces what is only for this run in settings that are to be stored.
    private static void PutOwnBack(JsonObject now, JsonObject? forRun, JsonObject? own)
    {
        foreach (var (key, value) in forRun?.ToArray() ?? [])
        {
            if (value is JsonObject inner && now[key] is JsonObject part)
                PutOwnBack(part, inner, own![key] as JsonObject);
            else if (JsonNode.DeepEquals(now[key], value))
                now[key] = own![key]?.DeepClone();
            else
                forRun!.Remove(key);
        }
    }
}
