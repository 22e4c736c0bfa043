/*
 * Gathers the ground tiles, the water picture, the caustic frames and a plain base bitmap; Files
 * draws them all before it returns.
 */
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The pictures that all terrains ask for.</summary>
internal static class GroundPictures
{
    private const int CausticFrames = 32;

    /// <summary>
    /// Each caustic frame moves the wave on by 1/32 of the picture, so the shift has gone once
    /// round when frame 0 follows frame 31.
    /// </summary>
    public static IEnumerable<DataFile> Files() =>
    [
        new(LandFiles.Tiles, TilePictures.Draw().ToArray()),
        Water(LandFiles.WaterName, 256, (u, v) => Noise(u * 24, v * 8, 3, 8)),
        .. Enumerable.Range(0, CausticFrames)
            .Select(frame => Water($"caust{frame:00}.dxt", 16, (u, v) => Noise(u * 4, (v + frame / (float)CausticFrames) * 4, 1, 4))),
        new(@"Misc\Terrain_Base.bmp", Pixmap.Paint(4, 4, (_, _) => new Vector4(.5f)).ToBitmap()), // what lies under ground without tiles
    ];

    /// <summary>
    /// A wave of -1 to 1 becomes a grey of 0 to 1.
    /// </summary>
    private static DataFile Water(string name, int size, Func<float, float, float> wave) => new(LandFiles.WaterFolder + name,
        Pixmap.Paint(size, size, (u, v) => new Vector4(new Vector3(.5f + wave(u, v) / 2), 1)).ToTexture(name, D3DFormat.X8R8G8B8, mips: true));
}
