/*
 * Describes each graphics setting as data, so that the page can be built by one loop instead of
 * code for each control. Header, Step, Range and Bool turn a short line of the table into a
 * RowDef, which carries the labels, the choices and a pair of functions to read and write the
 * setting in a given record. All settings pass through these functions as int, whatever the type
 * of the field. The order of the table is the order on the page, and a header counts for the rows
 * after it until the next one. A new setting needs a line here and its feature in RowLive.
 */
using System.Globalization;

namespace Velquor.View;

// The settings that the page shows, in their order.
public sealed partial class GraphicsPage
{
    /// <summary>
    /// Marks an entry as a header, so no setting may use it as its key. Among the settings the keys
    /// are unique, while A is not: g_nameDistance and g_nameMax both belong to A-47. To find one
    /// setting, look for its key.
    /// </summary>
    private const string HeaderKey = "#";

    /// <summary>
    /// These must stay above Rows. Static fields are initialized in the order of the text, so below
    /// it the Bool rows would be made with null in place of their texts. The place in the array is
    /// the value, 0 for off and 1 for on. All Bool rows share the two arrays, so a change to an
    /// element would show in every one of them.
    /// </summary>
    private static readonly string[] s_onOffEn = ["Off", "On"], s_onOffTr = ["Kapalı", "Açık"];

    /// <summary>All rows with their headers. Those whose feature <see cref="VelquorGraphics.RowLive"/> lacks are not shown.</summary>
    public static readonly RowDef[] Rows =
    [
        Header("Screen", "Ekran"),
        Range("A-03", "g_renderScale", "Resolution scale", "Çözünürlük ölçeği", 50, 100, 5, " %", static g => ref g.renderScale),
        Step("A-04", "g_upscaler", "Upscaling filter", "Büyütme süzgeci", [0, 1], ["Bilinear", "FSR 1"], ["Çift doğrusal", "FSR 1"], static g => ref g.upscaler),
        Bool("A-04b", "g_autoResolution", "Automatic resolution (frame time / heat)", "Otomatik çözünürlük (kare süresi / ısı)", static g => ref g.autoResolution),
        Step("A-54", "g_bgFrameLimit", "Frame limit in background", "Arka planda kare sınırı", [5, 15, 30, 0], ["5", "15", "30", "Unlimited"], ["5", "15", "30", "Sınırsız"], static g => ref g.bgFrameLimit),

        Header("World", "Dünya"),
        Range("A-02", "g_viewDist", "View distance", "Görüş mesafesi", 100, 500, 50, " m", static g => ref g.viewDist),
        Range("A-05", "g_objectDist", "Object / foliage draw distance", "Nesne / bitki çizim mesafesi", 25, 100, 5, " %", static g => ref g.objectDist),
        Step("A-06", "g_meshLod", "Object detail (LOD)", "Nesne ayrıntısı (LOD)", [0, 1, 2, 3], ["Low", "Medium", "High", "Ultra"], ["Düşük", "Orta", "Yüksek", "Ultra"], static g => ref g.meshLod),
        Step("A-24", "g_terrainDetail", "Terrain detail", "Arazi ayrıntısı", [0, 1, 2], ["Low", "Medium", "High"], ["Düşük", "Orta", "Yüksek"], static g => ref g.terrainDetail),
        Step("A-37", "g_skyDetail", "Sky detail", "Gök ayrıntısı", [0, 1], ["Low", "High"], ["Düşük", "Yüksek"], static g => ref g.skyDetail),
        Step("A-38", "g_waterQuality", "Water quality", "Su kalitesi", [0, 1], ["Low", "High"], ["Düşük", "Yüksek"], static g => ref g.waterQuality),
        Range("A-46", "g_weather", "Weather effects", "Hava efekti yoğunluğu", 0, 100, 10, " %", static g => ref g.weather),

        Header("Light and shadow", "Işık ve gölge"),
        Step("A-10", "g_shadowQuality", "Shadow quality", "Gölge kalitesi", [0, 1, 2, 3, 4], ["Off", "Low", "Medium", "High", "Ultra"], ["Kapalı", "Düşük", "Orta", "Yüksek", "Ultra"], static g => ref g.shadowQuality),
        Range("A-11", "g_shadowDistance", "Shadow distance", "Gölge mesafesi", 20, 100, 10, " m", static g => ref g.shadowDistance),
        Step("A-12", "g_charShadow", "Character shadow", "Karakter gölgesi", [0, 1, 2], ["None", "Simple", "Real"], ["Yok", "Basit", "Gerçek"], static g => ref g.charShadow),
        Step("A-13", "g_shadowCasters", "Characters casting shadows", "Gölge yayan karakter sayısı", [10, 20, 50, 0], ["10", "20", "50", "All"], ["10", "20", "50", "Hepsi"], static g => ref g.shadowCasters),
        Step("A-14", "g_addLights", "Additional lights", "Ek ışıklar", [0, 1, 2], ["Off", "Per vertex", "Per pixel"], ["Kapalı", "Köşe başına", "Piksel başına"], static g => ref g.addLights),

        Header("Characters", "Karakter"),
        Step("A-07", "g_charDetail", "Character detail", "Karakter ayrıntısı", [0, 1, 2], ["Low", "Medium", "High"], ["Düşük", "Orta", "Yüksek"], static g => ref g.charDetail),
        Step("A-16", "g_visiblePlayers", "Visible players", "Görünen oyuncu sayısı", [50, 100, 200, 0], ["50", "100", "200", "Unlimited"], ["50", "100", "200", "Sınırsız"], static g => ref g.visiblePlayers),
        Step("A-17", "g_hidePlayers", "Hide other players", "Diğer oyuncuları gizle", [0, 1, 2], ["Off", "Except party & clan", "All"], ["Kapalı", "Parti ve klan hariç", "Hepsi"], static g => ref g.hidePlayers),
        Step("A-15", "g_cloth", "Cloth simulation (cloaks)", "Kumaş benzetimi (pelerin)", [0, 1, 2, 3], ["Off", "Near", "Medium", "All"], ["Kapalı", "Yakın", "Orta", "Hepsi"], static g => ref g.cloth),
        Range("A-47", "g_nameDistance", "Name tag distance", "Ad etiketi mesafesi", 16, 64, 8, " m", static g => ref g.nameDistance),
        Step("A-47", "g_nameMax", "Maximum name tags", "En çok ad etiketi", [20, 40, 80, 0], ["20", "40", "80", "Unlimited"], ["20", "40", "80", "Sınırsız"], static g => ref g.nameMax),
        Step("A-55", "g_previewScale", "Character preview sharpness", "Karakter önizleme keskinliği", [1, 2], ["1×", "2×"], ["1×", "2×"], static g => ref g.previewScale),
        Step("A-62", "g_playerMotion", "Other players' movement smoothness", "Karşı oyuncu hareket akıcılığı", [0, 1, 2], ["Low", "Medium", "High"], ["Düşük", "Orta", "Yüksek"], static g => ref g.playerMotion),

        Header("Textures", "Doku"),
        Step("A-20", "g_texWorld", "World texture quality", "Dünya doku kalitesi", [0, 1, 2], ["Full", "Half", "Quarter"], ["Tam", "Yarım", "Çeyrek"], static g => ref g.texWorld),
        Step("A-21", "g_texChar", "Character / effect texture quality", "Karakter / efekt doku kalitesi", [0, 1, 2], ["Full", "Half", "Quarter"], ["Tam", "Yarım", "Çeyrek"], static g => ref g.texChar),
        Step("A-23", "g_aniso", "Texture filtering", "Doku süzme", [0, 2, 4, 8, 16], ["Trilinear", "Aniso 2×", "Aniso 4×", "Aniso 8×", "Aniso 16×"], ["Üç doğrusal", "Aniz. 2×", "Aniz. 4×", "Aniz. 8×", "Aniz. 16×"], static g => ref g.aniso),

        Header("Post-processing", "Son işleme"),
        Step("A-30", "g_bloom", "Bloom (glow)", "Parlama", [0, 1, 2], ["Off", "Low", "High"], ["Kapalı", "Düşük", "Yüksek"], static g => ref g.bloom),
        Bool("A-31", "g_toneColor", "Tone mapping and colour", "Ton eşleme ve renk", static g => ref g.toneColor),
        Bool("A-32", "g_vignette", "Vignette", "Vinyet", static g => ref g.vignette),
        Step("A-33", "g_antiAlias", "Anti-aliasing", "Kenar yumuşatma", [0, 1, 2, 3, 4, 5], ["Off", "FXAA", "SMAA medium", "SMAA high", "MSAA 2×", "MSAA 4× + SMAA"], ["Kapalı", "FXAA", "SMAA orta", "SMAA yüksek", "MSAA 2×", "MSAA 4× + SMAA"], static g => ref g.antiAlias),
        Range("A-34", "g_brightness", "Brightness", "Parlaklık", 1, 10, 1, "", static g => ref g.brightness),
        Step("A-36", "g_colorFilter", "Colour filter", "Renk filtresi", [0, 1, 2, 3], ["None", "Warm", "Cool", "Sepia"], ["Yok", "Sıcak", "Soğuk", "Sepya"], static g => ref g.colorFilter),
        Bool("A-63", "g_cinematic", "Cinematic look (sun shadows, ambient occlusion, SMAA)", "Sinematik görünüm (güneş gölgesi, ortam kapatma, SMAA)", static g => ref g.cinematic) with { PcOnly = true },

        Header("Effects", "Efektler"),
        Step("A-40", "g_otherPlayerFx", "Other players' effects", "Diğer oyuncu efektleri", [0, 1, 2], ["Off", "Reduced", "All"], ["Kapalı", "Azaltılmış", "Hepsi"], static g => ref g.otherPlayerFx),
        Bool("A-41", "g_npcFx", "NPC / monster effects", "NPC / canavar efektleri", static g => ref g.npcFx),
        Step("A-42", "g_envFx", "Environment effects", "Çevre efektleri", [0, 1, 2], ["Off", "Near", "All"], ["Kapalı", "Yakın", "Hepsi"], static g => ref g.envFx),
        Step("A-43", "g_fxDetail", "Effect detail", "Efekt ayrıntısı", [0, 1, 2], ["Low", "Medium", "High"], ["Düşük", "Orta", "Yüksek"], static g => ref g.fxDetail),
        Step("A-44", "g_fxResolution", "Effect resolution", "Efekt çözünürlüğü", [0, 1], ["Full", "Half"], ["Tam", "Yarım"], static g => ref g.fxResolution),
        Step("A-45", "g_weaponFx", "Weapon effects / trail", "Silah efekti / izi", [0, 1, 2], ["Off", "Short", "Full"], ["Kapalı", "Kısa", "Tam"], static g => ref g.weaponFx),
        Bool("A-48", "g_earthquake", "Effect screen shake", "Efekt sarsıntısı", static g => ref g.earthquake),
        Bool("A-49", "g_targetFx", "Target effect", "Hedef efekti", static g => ref g.targetFx),
        Bool("A-64", "g_fxPreload", "Preload my class's skill effects", "Meslek beceri efektlerini önceden yükle", static g => ref g.fxPreload),

        Header("Advanced", "Gelişmiş"),
        Step("A-08", "g_gpuDriven", "GPU-driven rendering", "GPU destekli çizim", [0, 1], ["Off", "Auto"], ["Kapalı", "Otomatik"], static g => ref g.gpuDriven),
        Bool("A-09", "g_occlusion", "Occlusion culling", "Kapama ayıklaması", static g => ref g.occlusion),
        Bool("A-52", "g_shaderWarmup", "Prepare shaders at startup", "Gölgelendiricileri önceden hazırla", static g => ref g.shaderWarmup),
        Step("A-59", "g_perfHud", "Performance overlay", "Performans göstergesi", [0, 1, 2], ["Off", "FPS", "Detailed"], ["Kapalı", "FPS", "Ayrıntılı"], static g => ref g.perfHud),
        Bool("telemetry", "g_telemetry", "Send anonymous performance summary", "Anonim performans özeti gönder", static g => ref g.telemetry),
    ];

    /// <summary>
    /// Returns the field itself and not its value, so that one lambda in the table serves for both
    /// reading and writing. Func cannot return a ref, hence a delegate of its own. The lambda has
    /// to name a field, as a property without a ref result would not compile. What is written lands
    /// in the record that was passed in, so the same row works on any record.
    /// </summary>
    private delegate ref T Field<T>(VelquorGraphicsSettings record);

    /// <summary>
    /// Get answers 0 and Set does nothing, so code that walks through all rows may call both on a
    /// header. The lists are empty, though, and taking an element such as Values[0] would throw.
    /// The empty A does no harm in Build, which asks for IsHeader before it looks at the feature.
    /// </summary>
    private static RowDef Header(string en, string tr) => new("", HeaderKey, en, tr, [], [], [], static _ => 0, static (_, _) => { });

    /// <summary>
    /// Value and texts belong together by place, so the three arrays need the same length and
    /// order. That order is the one of the arrows and need not rise: g_shadowCasters has [10, 20,
    /// 50, 0], where 0 stands last because its text is "All". A higher number is not always the
    /// better picture either, as g_texWorld counts from 0 for "Full" to 2 for "Quarter". The first
    /// lambda reads through the ref, the second assigns through it.
    /// </summary>
    private static RowDef Step(string a, string key, string en, string tr, int[] values, string[] optEn, string[] optTr, Field<int> field) =>
        new(a, key, en, tr, values, optEn, optTr, record => field(record), (record, value) => field(record) = value);

    /// <summary>
    /// Makes the choices of a setting that runs in even steps, with both ends included. The step
    /// must not be 0, and it should divide the span: from 0 to 10 by 4 would give 0, 4 and 8, and
    /// the maximum could not be chosen.
    /// </summary>
    private static RowDef Range(string a, string key, string en, string tr, int min, int max, int step, string unit, Field<int> field)
    {
        // The 1 is for the minimum itself. The view distance gives (500 - 100) / 50 + 1 = 9
        // values, from 100 up to 500; the resolution scale gives 11, from 50 to 100.
        int[] values = [.. Enumerable.Range(0, (max - min) / step + 1).Select(i => min + i * step)];
        // The unit brings its own space, so 50 and " %" become "50 %", while the brightness with
        // its empty unit shows a bare number. The invariant culture keeps the numbers the same
        // whatever language the system has.
        var texts = Array.ConvertAll(values, value => value.ToString(CultureInfo.InvariantCulture) + unit);
        // One array serves both languages, so a unit has to read the same in English and Turkish.
        // The unit is also kept by itself, for a stored number that has no text of its own in the
        // list.
        return Step(a, key, en, tr, values, texts, texts, field) with { Unit = unit };
    }

    /// <summary>
    /// Calls the constructor directly, because Step takes an int field and this one is a bool.
    /// Reading gives 1 or 0, and writing takes any number but 0 as on. Check is what makes AddRow
    /// build a check box instead of arrows. Further marks can follow by "with", as g_cinematic does
    /// for PcOnly.
    /// </summary>
    private static RowDef Bool(string a, string key, string en, string tr, Field<bool> field) =>
        new(a, key, en, tr, [0, 1], s_onOffEn, s_onOffTr, record => field(record) ? 1 : 0, (record, value) => field(record) = value != 0) { Check = true };

    /// <summary>A setting of the graphics, or the header of those that follow.</summary>
    /// <param name="A">The feature that it belongs to.</param>
    /// <param name="Key">The name of the setting and of its control.</param>
    /// <param name="En">The label, as <paramref name="Tr"/> in Turkish.</param>
    /// <param name="Tr">The Turkish label.</param>
    /// <param name="Values">What can be chosen, in the order of the arrows.</param>
    /// <param name="OptEn">The texts of these values.</param>
    /// <param name="OptTr">The same in Turkish.</param>
    /// <param name="Get">Reads the setting from a record.</param>
    /// <param name="Set">Writes it into one.</param>
    public sealed record RowDef(
        string A, string Key, string En, string Tr, int[] Values, string[] OptEn, string[] OptTr, Func<VelquorGraphicsSettings, int> Get, Action<VelquorGraphicsSettings, int> Set)
    {
        /// <summary>The setting is switched on and off.</summary>
        public bool Check { get; init; }

        /// <summary>The row is not for devices with a touch screen.</summary>
        public bool PcOnly { get; init; }

        /// <summary>What stands behind a number that is none of <see cref="Values"/>.</summary>
        public string Unit { get; init; } = "";

        /// <summary>
        /// Follows from the key alone, so it cannot disagree with it, and a copy made by "with"
        /// stays a header as long as its key is kept.
        /// </summary>
        public bool IsHeader => Key == HeaderKey;
    }
}
