/*
 * Builds the settings page as one scrolling column: the preset and the hardware detection first,
 * then the rows that the panel adds, then the table in Rows. An entry of that table becomes a
 * header, a check box or a value between two arrows. The _binder ties each control to functions
 * that read the shared settings G and hand a choice on to Changed or TakePreset. Names of controls
 * come from the row's key, so making and binding a control must use the same key.
 */
namespace Velquor.View;

// What stands on the page.
public sealed partial class GraphicsPage
{
    private const string PresetKey = "g_preset";

    /// <summary>Builds the page.</summary>
    /// <param name="page">Its node.</param>
    /// <param name="layer">The layer of all nodes.</param>
    /// <param name="localize">Gives a label its English and Turkish text.</param>
    /// <param name="topRows">Adds the panel's own rows.</param>
    public void Build(Entity page, int layer, Action<GuiLabel, string, string> localize, Action<Entity>? topRows)
    {
        var view = SettingsUi.Node(page, "scroll", layer);
        var size = view.Add<GuiSize>();
        (size.FlexibleHeight, size.MinHeight) = (1, 200);
        var viewport = SettingsUi.Panel(view, "viewport", new Color(0, 0, 0, 0.01f), layer, true).Entity;
        SettingsUi.Stretch(viewport, 0, 0, 1, 1, 0, 0, -14);
        var content = SettingsUi.Scrolling(view, viewport, "content", layer, sensitivity: 40, spacing: 6, margin: 0);

        AddPreset(content, layer, localize);
        AddDetection(content, layer, localize);
        topRows?.Invoke(content);
        Entity? header = null;
        foreach (var row in Rows)
        {
            if (row.IsHeader)
            {
                header = AddHeader(content, row, layer, localize);
            }
            else if (IsShown(row))
            {
                // The first entry of Rows has to be a header, since a row reaches back to the last
                // one made. A header whose rows are all left out stays hidden, so no empty section
                // shows.
                header!.Active = true;
                AddRow(content, row, layer, localize);
            }
        }
    }

    /// <summary>
    /// A row needs its feature in RowLive and must also pass the switch, which asks for what the
    /// device supports. The lookup goes by A, so both rows of A-47 appear or vanish together.
    /// </summary>
    private static bool IsShown(RowDef row) => VelquorGraphics.RowLive.Contains(row.A) && !(row.PcOnly && Mobile) && row.A switch
    {
        "A-08" or "A-09" => VelquorGraphics.GpuDrivenSupported,
        "A-44" => FxHalfRes.Supported,
        _ => true,
    };

    // It shows as soon as a row stands below it.
    private static Entity AddHeader(Entity content, RowDef row, int layer, Action<GuiLabel, string, string> localize)
    {
        var label = SettingsUi.Label(content, "hdr_" + row.En, 22, GuiAlign.Left, layer, bold: true);
        label.Color = SettingsUi.Accent;
        label.Entity.Add<GuiSize>().PreferredHeight = 34;
        localize(label, row.En, row.Tr);
        label.Entity.Active = false;
        return label.Entity;
    }

    private void AddPreset(Entity content, int layer, Action<GuiLabel, string, string> localize)
    {
        (var control, var label) = SettingsUi.Row(content, "row_" + PresetKey, layer);
        localize(label, "Graphics preset", "Grafik ön ayarı");
        SettingsUi.Step(control, PresetKey, layer);
        var presets = VelquorGraphicsSettings.Presets;
        // The arrows count places in presets. Five presets would give 0 to 4, or 0 to 3 when
        // Mobile, which keeps the last out of reach. Custom settings step from the detected preset
        // while the text still names G.preset, and a negative index becomes 0.
        _binder.BindStep(PresetKey + "_down", PresetKey + "_up", PresetKey + "_value", PresetKey, 0, presets.Length - (Mobile ? 2 : 1),
            static () => Math.Max(0, VelquorGraphicsSettings.PresetIndex(IsCustom ? G.detected : G.preset)),
            place => TakePreset(presets[place]),
            place => PresetName(IsCustom ? G.preset : presets[place]));
    }

    private void AddDetection(Entity content, int layer, Action<GuiLabel, string, string> localize)
    {
        (var control, var label) = SettingsUi.Row(content, "row_g_detect", layer);
        localize(label, "Detect hardware / defaults", "Donanımı algıla / varsayılan");
        Add("g_detect", 0, 0.49f, "Detect", "Algıla", Detect);
        Add("g_default", 0.51f, 1, "Defaults", "Varsayılan", Defaults);

        _suggestion = SettingsUi.Label(content, "g_suggestion", 18, GuiAlign.Left, layer);
        _suggestion.Color = SettingsUi.Accent;
        _suggestion.Entity.Add<GuiSize>().MinHeight = 26; // more when the name of the graphics card is long
        _suggestion.Entity.Active = false;
        // Detection may end before or after the page is built: the event brings a later result,
        // and the check below picks up one that is already there.
        VelquorHardwareDetect.Suggested += Suggest;
        if (VelquorHardwareDetect.Suggestion is { Length: > 0 } preset)
            Suggest(preset, "");

        void Add(string name, float from, float to, string en, string tr, Action clicked)
        {
            (var button, var text) = SettingsUi.Button(control, name, "", 22, layer);
            SettingsUi.Stretch(button.Entity, from, 0, to, 1);
            localize(text, en, tr);
            button.Clicked.Add(clicked);
        }
    }

    private void AddRow(Entity content, RowDef row, int layer, Action<GuiLabel, string, string> localize)
    {
        var key = row.Key;
        (var control, var label) = SettingsUi.Row(content, "row_" + key, layer);
        localize(label, row.En, row.Tr);
        if (row.Check)
        {
            SettingsUi.Check(control, key, layer);
            _binder.BindCheck(key, key, () => row.Get(G) != 0, on => Changed(row, on ? 1 : 0));
            return;
        }
        SettingsUi.Step(control, key, layer);
        // The arrows move through places in this list, while Changed gets the value at the place:
        // in [10, 20, 50, 0], place 3 hands over 0. The upper end follows the length, so a list of
        // another size needs no further change.
        var values = MobileValues(row);
        _binder.BindStep(key + "_down", key + "_up", key + "_value", key, 0, values.Length - 1,
            () => Nearest(values, row.Get(G)), place => Changed(row, values[place]), place => Label(row, values[place]));
    }
}
