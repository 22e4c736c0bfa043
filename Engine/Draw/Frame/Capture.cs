namespace Ombra;

/// <summary>Pictures of the window.</summary>
public static class Capture
{
    private static readonly List<(string Path, int Quality, Action<string?>? Done)> Waiting = [];

    /// <summary>
    /// Writes this frame to a file when it is finished: a PNG, or a JPEG below quality 100.
    /// When the file cannot be made, it says why at once.
    /// </summary>
    /// <param name="path">The file.</param>
    /// <param name="quality">Of a JPEG.</param>
    /// <param name="done">Told when the file is written, or why it was not.</param>
    public static string? Save(string path, int quality = 100, Action<string?>? done = null)
    {
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            // Whether it may be written shows only when it is opened.
            var made = !File.Exists(path);
            using (File.OpenWrite(path))
            {
            }
            if (made)
                File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            done?.Invoke(e.Message);
            return e.Message;
        }
        Waiting.Add((path, quality, done));
        return null;
    }

    /// <summary>The finished frame at its end; RGBA, bottom row first.</summary>
    public static byte[] Pixels()
    {
        var pixels = Graphics.Screen.Pixels()!;
        // The window has no alpha; what is left there from drawing means nothing.
        for (var i = 3; i < pixels.Length; i += 4)
            pixels[i] = 255;
        return pixels;
    }

    internal static void Finish()
    {
        if (Waiting.Count == 0)
            return;
        var pixels = Pixels();
        foreach (var (path, quality, done) in Waiting)
        {
            string? fault = null;
            try
            {
                Files.Replace(path, Texture.WriteImage(pixels, Graphics.Screen.Width, Graphics.Screen.Height, true, quality, opaque: true));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"The picture {path} could not be written: {e.Message}");
                fault = e.Message;
            }
            done?.Invoke(fault);
        }
        Waiting.Clear();
    }
}
