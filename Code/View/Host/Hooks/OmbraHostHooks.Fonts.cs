using System.Globalization;
using System.Numerics;

namespace Velquor.View;

// The measures of characters. They are those of the engine's font, which draws the texts.
public static partial class OmbraHostHooks
{
    private const uint StyleFlags = CDFont.D3DFONT_BOLD | CDFont.D3DFONT_ITALIC;

    // Letters of which every font is asked at once, besides the plain ones.
    private const string MoreLetters = "çğıöşüÇĞİÖŞÜâîûÂÎÛ";

    private static readonly Dictionary<(string Face, int Size, uint Style), FontEntry> s_Fonts = [];

    // An atlas holds measures alone.
    private static readonly byte[] s_BosAlpha87 = new byte[1]; // In English: "alpha when empty".

    /// <summary>The measures of a face at a height in pixels, with all characters of a text among them.</summary>
    internal static __FontAtlas GetFontAtlas(string face, int pixelHeight, uint flags, string needed)
    {
        var size = Math.Max(1, pixelHeight);
        var style = flags & StyleFlags;
        if (!s_Fonts.TryGetValue((face, size, style), out var entry))
            s_Fonts[(face, size, style)] = entry = new FontEntry(OsFont(face), size, (FontBits)style);
        var isNew = entry.Atlas == null;
        for (ReadOnlySpan<char> rest = needed; !rest.IsEmpty;)
            isNew |= entry.Keys.Add(CDFont.TakeKey(ref rest));
        return isNew ? entry.Atlas = BuildAtlas(entry) : entry.Atlas!;
    }

    /// <summary>The character that a key of <see cref="__FontAtlas.Glyphs"/> stands for; "?" for those of two bytes.</summary>
    public static string KeyToString(int key) => (key switch
    {
        < 256 => ClientCodePage.ToUnicode((byte)key),
        < 65536 => '?',
        _ => Q7Lang.FromGame((char)(key - 65536)),
    }).ToString();

    /// <summary>A line for the log: how many capitals the fonts have at a height in pixels, and how many fonts the system has.</summary>
    public static string FontProbe(int px)
    {
        var existing = s_Fonts.Values.FirstOrDefault(entry => entry.Atlas != null)?.Font;
        return $"probe {px}px: newOS={Probe(OsFont("Arial"), px)} existingOS={Probe(existing, px)} builtin={Probe(FontFace.Default, px)} osNames={FontFace.Installed.Length}";
    }

    /// <summary>The name of a face; the oldest texts name theirs in the bytes of another code page.</summary>
    private static string MapFace(string? face) => face switch
    {
        null or "" or CDFont.SZ_GULIM => "Gulim",
        CDFont.SZ_GULIM + "Ã¼" => "GulimChe",
        _ => face,
    };

    /// <summary>The font that a face is measured and drawn with.</summary>
    internal static FontFace OsFont(string face) => FontFace.Named(MapFace(face), "Gulim", "Arial", "Tahoma");

    private static __FontAtlas BuildAtlas(FontEntry entry)
    {
        var font = entry.Font;
        var boxes = new List<(int Key, GlyphBox Box)>(entry.Keys.Count);
        int ascent = 0, area = 0;
        foreach (var key in entry.Keys)
        {
            if (!font.TryGlyph(KeyToString(key)[0], entry.Size, entry.Style, out var box))
                continue;
            boxes.Add((key, box));
            area += (box.MaxX - box.MinX + 1) * (box.MaxY - box.MinY + 1);
            ascent = Math.Max(ascent, box.MaxY);
        }
        var scale = entry.Size / font.PointSize;
        if (ascent < 1)
            ascent = (int)MathF.Round(scale * font.Ascent);
        var atlas = new __FontAtlas
        {
            Alpha = s_BosAlpha87,
            LineHeight = Math.Max(entry.Size, (int)MathF.Round(scale * font.LineHeight)),
            Width = PowerOfTwo(Math.Max(64, MathF.Ceiling(MathF.Sqrt(1.3f * area)))),
        };

        int x = 0, y = 0, row = 0;
        foreach ((var key, var box) in boxes)
        {
            int w = box.MaxX - box.MinX, h = box.MaxY - box.MinY;
            if (x + w + 1 > atlas.Width)
            {
                x = 0;
                y += row + 1;
                row = 0;
            }
            atlas.Glyphs[key] = new __FontGlyph { x = x, y = y, w = w, h = h, xOffset = box.MinX, yOffset = ascent - box.MaxY, advance = box.Advance };
            (x, row) = (x + w + 1, Math.Max(row, h));
        }
        atlas.Height = PowerOfTwo(Math.Max(16, y + row + 1));
        foreach (var key in entry.Keys)
            atlas.Glyphs.TryAdd(key, new __FontGlyph { advance = key is > 255 and < 65536 ? entry.Size : entry.Size / 2 });
        return atlas;

        static int PowerOfTwo(float least) => (int)BitOperations.RoundUpToPowerOf2((uint)least);
    }

    private static string Probe(FontFace? font, int px)
    {
        if (font == null)
            return "null";
        var letters = 0;
        for (var c = 'A'; c <= 'Z'; c++)
            if (font.TryGlyph(c, px, FontBits.None, out var box) && box is { Advance: > 0 } && box.MaxX > box.MinX)
                letters++;
        return letters.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A face at one size and style, and the characters that its measures have to cover.</summary>
    private sealed class FontEntry(FontFace font, int size, FontBits style)
    {
        public readonly FontFace Font = font;
        public readonly int Size = size;
        public readonly FontBits Style = style;
        public readonly HashSet<int> Keys = BaseKeys();
        public __FontAtlas? Atlas;

        private static HashSet<int> BaseKeys()
        {
            HashSet<int> keys = [.. Enumerable.Range(32, 95)];
            foreach (var letter in MoreLetters)
            {
                if (ClientCodePage.FromUnicode(letter) is not (byte)'?' and var code)
                    keys.Add(code);
                if (letter > 255)
                    keys.Add(letter + 65536);
            }
            return keys;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetFontsStatics() => s_Fonts.Clear();
}
