using System.Text;

namespace Velquor.View;

// Textures that go to the graphics card as they are stored, and the book of those that could not.
public static partial class OmbraHostHooks
{
    private const string RawFallbackFile = "raw_fallback.txt";
    private const int WarnEvery = 100;

    private static readonly HashSet<string> s_RawFallbackNames = new(StringComparer.Ordinal);
    private static bool s_RawFallbackDirty;

    // Whether the card reads these formats; null until it was asked.
    internal static bool? s_Dxt1Support, s_Dxt5Support;

    /// <summary>How many compressed textures were unpacked because the card cannot read them, and what they take so.</summary>
    public static int RawFallbackCount { get; set; }

    public static long RawFallbackBytes { get; set; }

    /// <summary>Shows a compressed texture with the levels that are whole; false when that cannot be done and nothing changed.</summary>
    /// <param name="tex">The record that gets the picture.</param>
    /// <param name="format">D3DFMT_DXT1 or D3DFMT_DXT5.</param>
    /// <param name="levels">The blocks of each level, largest first.</param>
    /// <param name="w">The width of the largest level.</param>
    /// <param name="h">The height of the largest level.</param>
    internal static bool CreateFromCompressed(IDirect3DTexture9 tex, int format, byte[][] levels, int w, int h)
    {
        if (w < 1 || h < 1 || w % 4 != 0 || h % 4 != 0)
            return false;
        var blockSize = format == D3D9.D3DFMT_DXT1 ? 8 : 16;
        var usable = UsableLevels(levels, w, h, blockSize);
        if (usable == 0)
            return false;
        var stored = format == D3D9.D3DFMT_DXT1 ? TextureFormat.Bc1 : TextureFormat.Bc3;
        if (!SupportsDxt(stored))
        {
            NoteRawFallback(tex, w, h);
            return false;
        }
        Texture? texture = null;
        try
        {
            texture = new Texture(w, h, stored, usable) { Name = tex.DebugName };
            for (var i = 0; i < usable; i++)
                texture.Set(levels[i], i);
            texture.Finish(keepPixels: false);
        }
        catch (Exception e)
        {
            texture?.Destroy();
            EngineLog.Warn("Velquor DXT upload failed: " + e.Message);
            Log.Fault(e);
            return false;
        }
        Replace(tex, texture);
        return true;
    }

    /// <summary>Writes the names of the textures that had to be unpacked; their number, or -1 when nothing new was to be written.</summary>
    public static int WriteRawFallbackList(string dir)
    {
        if (!s_RawFallbackDirty || dir.Length == 0)
            return -1;
        try
        {
            string[] names = [.. s_RawFallbackNames.Order(StringComparer.OrdinalIgnoreCase)];
            var head = $"# BB13 C-71 DXT yedeği (RGBA32): {RawFallbackCount} yükleme, {RawFallbackBytes >> 20} MB; {Graphics.DeviceName}";
            File.WriteAllLines(Path.Combine(dir, RawFallbackFile), [head, .. names], new UTF8Encoding(false));
            s_RawFallbackDirty = false;
            return names.Length;
        }
        catch (Exception e)
        {
            EngineLog.Warn("[Velquor] DXT yedeği listesi yazılamadı: " + e.Message);
            Log.Fault(e);
            return -1;
        }
    }

    /// <summary>Books a compressed texture that has to be unpacked.</summary>
    private static void NoteRawFallback(IDirect3DTexture9 tex, int w, int h)
    {
        RawFallbackCount++;
        RawFallbackBytes += 4L * w * h;
        if (tex.DebugName.Length == 0 || !s_RawFallbackNames.Add(tex.DebugName))
            return;
        s_RawFallbackDirty = true;
        var names = s_RawFallbackNames.Count;
        if (names == 1 || names % WarnEvery == 0)
            EngineLog.Warn($"[Velquor] DXT yedeği (RGBA32, C-71): {names} doku, {RawFallbackBytes >> 20} MB — son: {tex.DebugName}");
    }

    private static bool SupportsDxt(TextureFormat format) => format == TextureFormat.Bc1
        ? s_Dxt1Support ??= Graphics.Supports(TextureFormat.Bc1)
        : s_Dxt5Support ??= Graphics.Supports(TextureFormat.Bc3);

    // The levels from the first on that have all their blocks; after the one of a single pixel there can be no other.
    private static int UsableLevels(byte[][] levels, int w, int h, int blockSize)
    {
        for (var i = 0; i < levels.Length; i++)
        {
            if (levels[i].Length < (w + 3) / 4 * ((h + 3) / 4) * blockSize)
                return i;
            if (w == 1 && h == 1)
                return i + 1;
            (w, h) = (Math.Max(1, w / 2), Math.Max(1, h / 2));
        }
        return levels.Length;
    }

    [Reset(Lifetime.Host)]
    private static void ResetCompressedStatics()
    {
        s_RawFallbackDirty = false;
        s_Dxt1Support = s_Dxt5Support = null;
        RawFallbackCount = 0;
        RawFallbackBytes = 0;
        s_RawFallbackNames.Clear();
    }
}
