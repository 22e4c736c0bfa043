/*
 * Puts a timed wrapper in front of the hooks through which the game gets its content: reads,
 * existence checks, file lists and textures. Wrap keeps the hook it replaces in a field; the
 * wrapper calls that one, returns its answer unchanged, and hands the path, size and time to Rec.
 * Raw texture parses and table reads come in through observers instead, which report after the
 * fact and so carry a time of 0. Unwrap puts the kept hooks back.
 */
using System.Diagnostics;
using System.Globalization;

namespace Velquor.View;

// What the log puts before the hooks of the content source.
public static partial class ContentReadLog
{
    private const string Miss = "miss";

    /// <summary>
    /// Wrap fills these before the wrappers go in, which is why the wrappers call them without a
    /// null check.
    /// </summary>
    private static Func<string, byte[]?>? s_Read;
    private static Func<string, bool>? s_Exists;
    private static Func<string, string, string[]>? s_List;
    private static CQ7Texture.HostLoadTextureFn? s_Tex;

    private static void Wrap()
    {
        Wrap(ref FileIO.FileSource, Read, ref s_Read);
        Wrap(ref FileIO.ExistsSource, Exists, ref s_Exists);
        Wrap(ref GameProcMainDef.s_pfnFindFiles!, List, ref s_List);
        Wrap(ref CQ7Texture.HostLoadTexture, TryGetTexture, ref s_Tex);
        CQ7Texture.RawParseObserver = OnRawParse;
        TablePackage.ReadObserver = OnTable;
    }

    // A hook that somebody else has replaced meanwhile stays.
    private static void Unwrap()
    {
        // Delegates of the same static method compare equal, so a newly made Read matches the one
        // that Wrap put in. A hook that was null at that time got no wrapper, fails this test and
        // is left alone.
        if (FileIO.FileSource == Read)
            FileIO.FileSource = s_Read;
        if (FileIO.ExistsSource == Exists)
            FileIO.ExistsSource = s_Exists;
        if (GameProcMainDef.s_pfnFindFiles == List)
            GameProcMainDef.s_pfnFindFiles = s_List!;
        if (CQ7Texture.HostLoadTexture == TryGetTexture)
            CQ7Texture.HostLoadTexture = s_Tex;
        if (CQ7Texture.RawParseObserver == OnRawParse)
            CQ7Texture.RawParseObserver = null;
        if (TablePackage.ReadObserver == OnTable)
            TablePackage.ReadObserver = null;
    }

    // The wrappers of a log that could not be written are still there.
    private static void Wrap<T>(ref T? hook, T wrapper, ref T? replaced) where T : Delegate
    {
        // An empty hook stays empty, as the wrapper would have nothing to call. Without the second
        // test a new log would keep the wrapper as its own replaced hook, and the next call would
        // recurse without end.
        if (hook == null || hook.Equals(wrapper))
            return;
        // Kept first: a read on another thread may enter the wrapper as soon as the hook changes.
        replaced = hook;
        hook = wrapper;
    }

    private static byte[]? Read(string path)
    {
        var start = Stopwatch.GetTimestamp();
        var bytes = s_Read!(path);
        // Taken before Rec, so that finding the root does not count as reading time.
        var ticks = Stopwatch.GetTimestamp() - start;
        Rec("read", path, bytes == null ? Miss : SourceName, bytes == null ? "" : SafeRoot(path), bytes?.Length ?? 0, ticks, "");
        return bytes;
    }

    private static bool Exists(string path)
    {
        var start = Stopwatch.GetTimestamp();
        var exists = s_Exists!(path);
        Rec("exists", path, exists ? SourceName : Miss, "", 0, Stopwatch.GetTimestamp() - start, "");
        return exists;
    }

    private static string[] List(string dir, string wildcard)
    {
        var start = Stopwatch.GetTimestamp();
        var names = s_List!(dir, wildcard);
        Rec("list", $"{dir}/{wildcard}", SourceName, "", 0, Stopwatch.GetTimestamp() - start, $"n={names.Length} {Memory()}");
        return names;
    }

    private static bool TryGetTexture(string path, bool wantPixels, out ContentTexture tex)
    {
        var start = Stopwatch.GetTimestamp();
        var found = s_Tex!(path, wantPixels, out tex);
        var ticks = Stopwatch.GetTimestamp() - start;
        var wanted = $"rgba={(wantPixels ? 1 : 0)}";
        if (found)
            Rec("tex", path, "tex", "", tex.Rgba32?.Length ?? 0, ticks, $"{tex.Width}x{tex.Height} fmt={Fmt(tex.D3DFormat)} mip={tex.Mips} {wanted}");
        else
            Rec("tex", path, Miss, "", 0, ticks, wanted);
        return found;
    }

    private static void OnRawParse(string path, int version, int width, int height, int format) =>
        Rec("raw-parse", path, SourceName, "", 0, 0, $"v={version} {width}x{height} fmt={Fmt(format)} rgba={(CQ7Texture.s_bKeepRGBA32 ? 1 : 0)}");

    private static void OnTable(string? logical, string? request, int bytes)
    {
        // Any negative size becomes a miss of 0 bytes; -2 also puts "okunamadi" before the
        // request.
        const int unreadable = -2;
        var asked = string.IsNullOrEmpty(request) ? "" : "istek=" + ContentSource.Normalize(request);
        Rec("table", "table/" + logical, bytes < 0 ? Miss : "table", "", Math.Max(0, bytes), 0, (bytes == unreadable ? "okunamadi " : "") + asked);
    }

    private static string SafeRoot(string path)
    {
        try
        {
            // RootOf is asked only when the source has no diagnostics, not when those answer null.
            return (ContentSource.Current is IContentSourceDiagnostics source ? source.RootOf(path) : RootOf?.Invoke(path)) ?? "";
        }
        catch (Exception)
        {
            return ""; // the log must not disturb what it watches
        }
    }

    /// <summary>A format code: its four letters where it has some, else its number.</summary>
    private static string Fmt(int format) => (uint)format < 65536
        ? format.ToString(CultureInfo.InvariantCulture)
        : string.Create(4, format, static (letters, code) =>
        {
            // The lowest byte comes first: 0x31545844 gives 44, 58, 54, 31, which reads "DXT1".
            for (var i = 0; i < letters.Length; i++)
                letters[i] = (char)(code >> (8 * i) & 0xFF);
        });
}
