using System.Collections;
using System.Globalization;

namespace Velquor.View;

// The rows of the graphics page.
internal sealed partial class SettingsPanelTour
{
    private IEnumerator TryRow(GraphicsPage.RowDef row)
    {
        if (row.IsHeader || !Binder.Has(row.Key))
            yield break;
        string key = row.Key, name = $"{row.A} {key}";
        int value = Binder.GetValue(key), wanted = PickRow(row.Check, value);
        var set = Binder.SetValue(key, wanted);
        yield return Wait.Frames(2);
        _panel.SaveNow();
        yield return null;
        Check($"{name}: denetim {value} → {wanted}", set == wanted, "değer=" + Text(set)); // the control, its value
        var (runtime, expected) = (VelquorGraphicsProbe.Runtime(key), VelquorGraphicsProbe.Expected(key));
        Check($"{name}: çalışma anı = model", runtime == expected, $"{runtime} / {expected}"); // what is in effect is what the settings ask for
        CheckRowFiles(name, key);

        Binder.SetValue(key, value);
        yield return Wait.Frames(2);
        _panel.SaveNow();
        Check($"{name}: eski değere döndü", Binder.GetValue(key) == value && VelquorGraphicsProbe.Runtime(key) == VelquorGraphicsProbe.Expected(key)); // it is back
    }

    /// <summary>The other state of a check, and the next step down, or up from the lowest.</summary>
    internal static int PickRow(bool check, int value) => check ? (value == 0 ? 1 : 0) : value > 0 ? value - 1 : value + 1;

    private static void CheckRowFiles(string name, string key)
    {
        var field = key[2..]; // behind the "g_"
        var value = Convert.ToString(typeof(VelquorGraphicsSettings).GetField(field)?.GetValue(VelquorGraphics.G), CultureInfo.InvariantCulture) ?? "?";
        if (value is "True" or "False")
            value = value.ToLowerInvariant();
        Check($"{name}: settings.json graphics.{field}", VelquorSettingsPanel.SettingsFileText().Contains($"\"{field}\": {value}", StringComparison.Ordinal), value);
        if (VelquorGraphicsProbe.IniMirror(key) is not var (section, option, expected))
            return;
        var found = VelquorSettingsPanel.IniValue(section, option);
        Check($"{name}: Option.ini [{section}] {option}", found == expected, $"{found} / {expected}");
    }
}
