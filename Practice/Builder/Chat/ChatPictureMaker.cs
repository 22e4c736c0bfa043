/*
 * Draws two sets of chat textures with Skia and offers each as a recipe. Emoticons reads
 * emoticons.txt and fills one sheet with every colour of the file on every face, while Marks draws
 * the rank marks from constants alone, several frames for the highest ranks. Both hand a drawing
 * callback to Texture, which turns the canvas into a square A8R8G8B8 file.
 */
using System.Globalization;
using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the sheet of emoticons, as the lines of emoticons.txt ask, and the marks of the ranks in the chat.</summary>
internal sealed class ChatPictureMaker(string folder) : IMaker
{
    private const int Cell = 32, FaceGrid = 24;
    private const int MarkTexture = 64, AnimatedTiers = 3, Frames = 10;
    private const uint Ink = 0xFF2C160B;

    /// <summary>
    /// Besides the builder's own folders this names the files of CUIChat and COffline2622Emoticon,
    /// whose constants set the middle of a mark and the grid and name of the sheet.
    /// </summary>
    private static readonly string[] s_code =
    [
        "Practice/Builder/Chat", "Practice/Builder/Kit",
        "Code/Core/Game/Chat/CUIChat.RankMarks.cs", "Code/Core/Game/Whispers/COffline2622Emoticon.cs",
    ];

    /// <summary>
    /// From the highest rank down. The length also counts the ranks and sets the studs, so one more
    /// colour at the end gives each mark before it another stud.
    /// </summary>
    private static readonly uint[] s_tierColors = [0xFFE9C67C, 0xFFC8D8D4, 0xFFC08A5E, 0xFF8FC2BC, 0xFF93A25E, 0xFF8A8468];

    public IEnumerable<Recipe> Recipes() =>
    [
        new("chat/emoticons", () => [Emoticons()]) { Code = s_code, Sources = [folder] },
        new("chat/marks", Marks) { Code = s_code },
    ];

    private static DataFile Texture(string name, int side, Action<SKCanvas> draw) =>
        new(name, Pixmap.Draw(side, side, draw).ToTexture(name, D3DFormat.A8R8G8B8, mips: false));

    /// <summary>
    /// The first three tiers get ten frames each and the other three a single one, 33 textures in
    /// all.
    /// </summary>
    private static IEnumerable<DataFile> Marks() =>
        from tier in Enumerable.Range(0, s_tierColors.Length)
        from frame in Enumerable.Range(0, tier < AnimatedTiers ? Frames : 1)
        let name = tier < AnimatedTiers ? $@"symbol_us\ani_0_4{tier}_{frame}.dxt" : $@"symbol_us\s_0_4{tier}_0.dxt"
        select Texture(name, MarkTexture, canvas => DrawMark(canvas, tier, frame));

    // A ribbon with more studs the higher the rank. On the highest a light runs along them.
    private static void DrawMark(SKCanvas canvas, int tier, int frame)
    {
        const float Middle = CUIChat.OFFLINE_CHAT_MARK_W / 2f, Step = 7;
        using var ribbon = SKPath.ParseSvgPathData("M1 1.5L55 1.5L51 7L55 12.5L1 12.5L5 7Z");
        using var stud = SKPath.ParseSvgPathData("M0 3.5L3 7L0 10.5L-3 7Z");
        using var paint = new SKPaint { IsAntialias = true, Color = s_tierColors[tier] };
        canvas.DrawPath(ribbon, paint);
        var studs = s_tierColors.Length - tier;
        // Centres the row: six studs start 17.5 left of the middle, a single one stands right on
        // it.
        canvas.Translate(Middle - Step * (studs - 1) / 2, 0);
        for (var i = 0; i < studs; i++)
        {
            // The light is on stud number frame. Tier 0 has six studs, so in frames 6 to 9 none is
            // lit and the light pauses before it runs again.
            paint.Color = tier < AnimatedTiers && i == frame ? SKColors.White : Ink;
            canvas.DrawPath(stud, paint);
            canvas.Translate(Step, 0);
        }
    }

    private static void DrawFace(SKCanvas canvas, uint color, string features)
    {
        using var path = SKPath.ParseSvgPathData(features) ?? throw new InvalidDataException($"emoticons.txt: \"{features}\" is no path");
        using var skin = new SKPaint { IsAntialias = true, Color = 0xFF000000 | color };
        using var ink = new SKPaint { IsAntialias = true, Color = Ink, IsStroke = true, StrokeWidth = 2, StrokeCap = SKStrokeCap.Round };
        // Paths in emoticons.txt are written for a square of 24 units, which this stretches to the
        // 32 pixels of a cell.
        canvas.Scale(Cell / (float)FaceGrid);
        canvas.DrawCircle(FaceGrid / 2f, FaceGrid / 2f, FaceGrid / 2f - 1, skin);
        canvas.DrawPath(path, ink);
    }

    private DataFile Emoticons()
    {
        const int Grid = COffline2622Emoticon.GRID;
        // At most three words, so the path in the last one keeps its own spaces. Lines that begin
        // with anything but "colour" or "face" are ignored.
        var lines = File.ReadLines(Path.Combine(folder, "emoticons.txt")).Select(line => line.Split(' ', 3)).ToLookup(words => words[0]);
        // All faces in the first colour come first, then all in the next; this order decides the
        // cell of each emoticon.
        var faces = from color in lines["colour"]
                    from face in lines["face"]
                    select (Color: uint.Parse(color[2], NumberStyles.HexNumber, CultureInfo.InvariantCulture), Features: face[2]);
        return Texture(COffline2622Emoticon.TEX, Cell * Grid, canvas =>
        {
            foreach (var (cell, face) in faces.Index())
            {
                // Undoes the shift and scale of this face, or the next one would start from them.
                using var restore = new SKAutoCanvasRestore(canvas);
                canvas.Translate(cell % Grid * Cell, cell / Grid * Cell);
                DrawFace(canvas, face.Color, face.Features);
            }
        });
    }
}
