using System.Globalization;

namespace Velquor.View;

/// <summary>The graphics on the settings panel. Each change counts at once; what takes long waits in <see cref="ExpensivePending"/>.</summary>
public sealed partial class GraphicsPage : IDisposable
{
    private static readonly int[] s_viewOnTouch = [128, 160, 192, 224, 256, 288, 320, 352, 384], s_shadowsOnTouch = [0, 1, 2], s_antiAliasOnTouch = [0, 1, 2, 3];

    private readonly SettingsBinder _binder;
    private readonly Func<string, string, string> _t;
    private readonly Action _markDirty;
    private GuiLabel _suggestion = null!;

    /// <param name="binder">Ties the controls to the settings.</param>
    /// <param name="t">Chooses the English or the Turkish text.</param>
    /// <param name="markDirty">Told of each change.</param>
    public GraphicsPage(SettingsBinder binder, Func<string, string, string> t, Action markDirty)
    {
        _binder = binder;
        _t = t;
        _markDirty = markDirty;
    }

    /// <summary>Whether <see cref="VelquorSettings.ApplyExpensive"/> is to be called when the player has finished.</summary>
    public bool ExpensivePending { get; set; }

    private static bool Mobile => VelquorGraphics.Mobile;

    private static VelquorGraphicsSettings G => VelquorGraphics.G!;

    private static bool IsCustom => VelquorGraphicsSettings.PresetIndex(G.preset) < 0;

    /// <summary>What a row offers on this device.</summary>
    public static int[] MobileValues(RowDef row) => !Mobile ? row.Values : row.Key switch
    {
        "g_viewDist" => s_viewOnTouch,
        "g_shadowQuality" => s_shadowsOnTouch,
        "g_antiAlias" => s_antiAliasOnTouch,
        _ => row.Values,
    };

    /// <summary>The place of the value that is nearest to a number, the first one of several; 0 without values.</summary>
    public static int Nearest(int[] values, int number) =>
        values.Length == 0 ? 0 : Enumerable.Range(0, values.Length).MinBy(i => Math.Abs((long)values[i] - number));

    /// <summary>What the player reads for a value of a row.</summary>
    public static string Label(RowDef row, int value) => Array.IndexOf(row.Values, value) is >= 0 and var at
        ? (Q7Lang.IsTurkish ? row.OptTr : row.OptEn)[at]
        : value.ToString(CultureInfo.InvariantCulture) + row.Unit;

    public string PresetName(string preset) => preset switch
    {
        "cokdusuk" => _t("Very low", "Çok düşük"),
        "dusuk" => _t("Low", "Düşük"),
        "orta" => _t("Medium", "Orta"),
        "yuksek" => _t("High", "Yüksek"),
        "ultra" => "Ultra",
        _ => _t("Custom", "Özel"),
    };

    /// <summary>Gives a setting another value.</summary>
    public void Changed(RowDef row, int value)
    {
        row.Set(G, value);
        VelquorGraphics.MarkCustom();
        Apply();
    }

    /// <summary>Looks at the machine, and takes the preset that suits it.</summary>
    public void Detect()
    {
        var found = VelquorHardwareDetect.Classify();
        (G.detected, G.deviceKey) = (found.Preset, found.DeviceKey);
        TakePreset(found.Preset);
        Tell($"{_t("Detected: ", "Algılanan: ")}{PresetName(found.Preset)} — {found.Reason}");
    }

    /// <summary>Takes the preset that suited the machine when it was last looked at.</summary>
    public void Defaults() =>
        TakePreset(VelquorGraphicsSettings.PresetIndex(G.detected) >= 0 ? G.detected : Mobile ? "dusuk" : "orta");

    public void RefreshAll() => _binder.ShowValues();

    /// <summary>Hears no more of suggested presets.</summary>
    public void Dispose() => VelquorHardwareDetect.Suggested -= Suggest;

    private void TakePreset(string preset)
    {
        VelquorGraphics.SetPreset(preset);
        Apply();
    }

    private void Apply()
    {
        VelquorGraphics.Apply(false);
        ExpensivePending = true;
        RefreshAll();
        _markDirty();
    }

    private void Suggest(string preset, string reason) =>
        Tell(_t("Suggested: ", "Önerilen: ") + PresetName(preset) + (reason.Length > 0 ? $" ({reason})" : ""));

    private void Tell(string text)
    {
        _suggestion.Text = text;
        _suggestion.Entity.Active = true;
    }
}
