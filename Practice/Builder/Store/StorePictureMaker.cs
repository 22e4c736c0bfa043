/*
 * Offers recipes for the store's pictures, all painted from the same lines by a SheetPainter. The
 * constructor reads the lines and works out what the recipes depend on, but the painters are made
 * only when a picture is first needed. Recipes then gives each page of the atlas once for each
 * language, and one texture for each line of that kind. When a recipe is made, its function draws
 * on a square canvas of the page's size and turns the result into a texture file.
 */
using System.Globalization;
using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Paints the sheets of the premium store, and the textures that it borrows parts of, from sheets.txt.</summary>
internal sealed class StorePictureMaker : IMaker
{
    /// <summary>
    /// Each recipe names these as the code it depends on, so code that the painting comes to rely
    /// on belongs here too.
    /// </summary>
    private static readonly string[] s_code =
    [
        "Practice/Builder/Store", "Practice/Builder/Kit", "Practice/Builder/Pictures",
        "Practice/Builder/Layouts/Plate.cs", "Practice/Builder/Layouts/LayoutCommon.cs", "Practice/Builder/Layouts/BuiltPicture.cs",
        "Code/Core/Game/Store/PowerUp/COfflinePusAtlas.cs",
    ];

    private readonly string[] _sources;
    private readonly List<KitLine> _lines;
    private readonly string _values;
    private readonly Lazy<SheetPainter> _painter, _turkishPainter;

    public StorePictureMaker(string folder)
    {
        var content = Path.Combine(folder, "..");
        var plates = Path.Combine(content, "layouts", "common.json");
        var kit = new ModelKit(Path.Combine(content, "models"));
        _sources = [folder, plates];
        _lines = [.. KitLine.ReadFolder(folder)];
        // The font's name is part of the values, so pictures with strokes are not taken for
        // pictures with letters. The kit gets all words of all groups, not just the names after
        // "photo".
        _values = SheetLetters.Face + kit.SourceOf(_lines.SelectMany(line => line.Groups).SelectMany(words => words));
        // Each painter is made once, at the first picture that needs it, and then shared by its
        // recipes.
        _painter = new(() => Painter(isTurkish: false));
        _turkishPainter = new(() => Painter(isTurkish: true));

        // Names of lines must be unique, or ToDictionary throws when the first picture is painted.
        SheetPainter Painter(bool isTurkish) => new(_lines.ToDictionary(line => line.Name), new LayoutCommon([SourceValue.Read(plates)]), kit, isTurkish);
    }

    public IEnumerable<Recipe> Recipes() =>
    [
        .. Sheets("", _painter),
        .. Sheets(COfflinePusAtlas.TURKISH, _turkishPainter),
        .. _lines.Where(line => line.Kind == "texture").Select(line => Picture($"store/{line.Name}", () => Texture(line))),
    ];

    private Recipe Picture(string name, Func<DataFile> make) => new(name, () => [make()])
    {
        Sources = _sources, Code = s_code, Values = _values,
    };

    /// <summary>
    /// The painter's Value is read inside the function, so listing the recipes does not create it.
    /// </summary>
    private IEnumerable<Recipe> Sheets(string tail, Lazy<SheetPainter> painter) => Enumerable.Range(0, COfflinePusAtlas.PAGES)
        .Select(page => Picture(string.Create(CultureInfo.InvariantCulture, $"store/sheet {page}{tail}"), () => Sheet(page, tail, painter.Value)));

    private static DataFile Sheet(int page, string tail, SheetPainter painter)
    {
        return File(string.Create(CultureInfo.InvariantCulture, $@"ui\pus_flash_{page}{tail}.dxt"), canvas =>
        {
            // The atlas decides which pieces a page has and where they lie; each needs a line of
            // the same name, or Paint throws.
            foreach (var piece in COfflinePusAtlas.s_Data.Where(piece => piece.Page == page))
                painter.Paint(canvas, piece.Name, SKRect.Create(piece.X, piece.Y, piece.W, piece.H));
        });
    }

    /// <summary>
    /// A texture is a single piece as large as a page, and its words are not the Turkish ones.
    /// </summary>
    private DataFile Texture(KitLine line) => File($@"ui\{line.Name}.dxt", canvas =>
        _painter.Value.Paint(canvas, line.Name, SKRect.Create(COfflinePusAtlas.PAGE_SIZE, COfflinePusAtlas.PAGE_SIZE)));

    private static DataFile File(string name, Action<SKCanvas> draw) =>
        new(name, Pixmap.Draw(COfflinePusAtlas.PAGE_SIZE, COfflinePusAtlas.PAGE_SIZE, draw).ToTexture(name, D3DFormat.A8R8G8B8, mips: false));
}
