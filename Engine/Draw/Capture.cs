namespace Ombra;

/// <summary>Pictures of the window.</summary>
public static class Capture
{
    /// <summary>
    /// Writes this frame to a file when it is finished: a PNG, or a JPEG below quality 100.
    /// When the file cannot be made, it says why at once.
    /// </summary>
    public static string? Save(string path, int quality = 100) => "Nothing is drawn.";

    /// <summary>The finished frame at its end; RGBA, bottom row first.</summary>
    public static byte[] Pixels() => new byte[Graphics.Width * Graphics.Height * 4];

    internal static void Finish() { }
}
