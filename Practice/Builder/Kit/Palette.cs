using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>
/// All paints and their textures. Meshes have no corner colours and a part has one texture, so most paints share one: a row for each,
/// from dark to light.
/// </summary>
internal sealed class Palette
{
    public const string SharedTexture = "palette";
    public const int Rows = 128;

    private const int Shades = 64, RowHeight = 4, StreakWidth = 256;

    private readonly OrderedDictionary<string, Paint> _paints = [];
    private readonly ConcurrentDictionary<string, Pixmap> _pictures = [];

    /// <summary>The lines that the paints come from.</summary>
    public List<KitLine> Lines { get; } = [];

    public Paint this[string name] => _paints[name];

    public Paint Find(string name, KitLine line) => _paints.GetValueOrDefault(name) ?? throw line.Fault($"there is no paint \"{name}\"");

    /// <summary>The paints that a line swaps, written "old:new".</summary>
    public Dictionary<Paint, Paint> Swaps(KitLine line)
    {
        var swaps = new Dictionary<Paint, Paint>();
        foreach (var pair in line.Head.Select(word => word.Split(':')).Where(pair => pair.Length > 1))
            swaps[Find(pair[0], line)] = Find(pair[1], line);
        return swaps;
    }

    /// <summary>Takes the paints of a line.</summary>
    public void Add(KitLine line)
    {
        Lines.Add(line);
        foreach (var words in line.Groups)
        {
            var kind = PaintKind.Plain;
            if (words.Length is not (2 or 3) || !uint.TryParse(words[1], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color)
                || words.Length == 3 && !Enum.TryParse(words[2], ignoreCase: true, out kind))
                throw line.Fault($"\"{string.Join(' ', words)}\" is not a name, a colour and perhaps a kind");
            if (_paints.Count == Rows)
                throw line.Fault($"the palette holds {Rows} paints");
            if (!_paints.TryAdd(words[0], new Paint(words[0], _paints.Count, Rgb(color), kind)))
                throw line.Fault($"there are two paints \"{words[0]}\"");
        }
    }

    /// <summary>The picture of a <see cref="Paint.Texture"/>.</summary>
    public Pixmap Picture(string texture) => _pictures.GetOrAdd(texture, name => name == SharedTexture ? Ramps()
        : this[name].IsCard ? PlantPicture.Draw(this[name]) : Streaks(this[name]));

    /// <summary>The file of a <see cref="Paint.Texture"/>. The shared one is not made smaller, or paints would bleed.</summary>
    /// <remarks>None is compressed: without a graphics card, every pixel that shows one would pay for unpacking it.</remarks>
    public byte[] TextureFile(string texture) => texture == SharedTexture ? Picture(texture).ToTexture(texture, D3DFormat.X8R8G8B8, mips: false)
        : this[texture].IsCard ? PlantPicture.ToTexture(texture, Picture(texture))
        : Picture(texture).ToTexture(texture, D3DFormat.X8R8G8B8, mips: true);

    private Pixmap Ramps() => Pixmap.Paint(Shades, Rows * RowHeight,
        (u, v) => new Vector4(_paints.GetAt(Math.Min((int)(v * Rows), _paints.Count - 1)).Value.Shaded(u), 1));

    private static Pixmap Streaks(Paint paint) => Pixmap.Paint(StreakWidth, Shades,
        (u, v) => new Vector4(paint.Shaded(v + (paint.Kind == PaintKind.Straw ? Straw(u, v) : Boards(u, v))), 1));

    private static float Straw(float u, float v) => Noise(u * 64, v * 5, 2, 64) * .15f + Noise(u * 8, v * 2, 1, 8) * .07f;

    private static float Boards(float u, float v)
    {
        var board = u * 10;
        var gap = board % 1 < .1f ? .33f : 0;
        return Hash((int)board, 3) * .11f + Noise(u * 64, v * 2, 1, 64) * .05f - gap;
    }
}
