using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Sun, moon, clouds and a flake of snow. They are white or nearly, as the hour gives them their colour.</summary>
internal static class SkyPictures
{
    private const int MoonColumns = 6, MoonRows = 4, CloudSize = 256;

    /// <summary>In the game's order: how often each repeats across and along, and where in the noise it begins.</summary>
    private static readonly (string Name, int Across, int Along, float From)[] s_clouds =
    [
        ("wisps", 4, 8, .15f), ("puffs", 4, 4, .18f), ("tatters", 8, 8, .1f), ("streaks", 4, 16, .05f), ("dense", 4, 4, -.3f),
        ("overcast", 4, 4, -1),
    ];

    /// <summary>A sky with these pictures and no changes.</summary>
    public static SkyFile EmptySky()
    {
        var sky = new SkyFile { Sun = FileOf("sun"), SunGlow = FileOf("glow"), SunFlare = FileOf("flare"), Moon = FileOf("moon") };
        Array.ConvertAll(s_clouds, cloud => FileOf(cloud.Name)).CopyTo(sky.Clouds, 0);
        return sky;
    }

    public static IEnumerable<DataFile> Files() =>
    [
        Round("sun", away => Ease(.9f, .7f, away)),
        Round("glow", away => .35f * Ease(1, 0, away)),
        Round("flare", away => Ease(1, 0, away) * Ease(1, 0, away)),
        new(@"Misc\Snow.dxt", Round("Snow", away => Ease(1, .4f, away)).Content),
        Picture("moon", MoonColumns * 64, MoonRows * 64, Moon, mips: false),
        .. s_clouds.Select((cloud, kind) => Picture(cloud.Name, CloudSize, CloudSize, (u, v) =>
        {
            var thick = Noise(u * cloud.Across + kind, v * cloud.Along + kind * 2, 5, cloud.Across) - cloud.From;
            return new Vector4(Mix(Vector3.One, new Vector3(.72f, .73f, .8f), Ease(.1f, .65f, thick)), Ease(0, .3f, thick) * .85f);
        }, mips: true)),
    ];

    private static string FileOf(string name) => $@"Misc\Sky\{name}.dxt";

    private static DataFile Round(string name, Func<float, float> alphaAt) =>
        Picture(name, 64, 64, (u, v) => new Vector4(Vector3.One, alphaAt(2 * float.Hypot(u - .5f, v - .5f))), mips: false);

    private static DataFile Picture(string name, int width, int height, Func<float, float, Vector4> colorAt, bool mips) =>
        new(FileOf(name), Pixmap.Paint(width, height, colorAt).ToTexture(name, D3DFormat.A8R8G8B8, mips));

    // A ball in each cell, with the sun going round it from one to the next.
    private static Vector4 Moon(float u, float v)
    {
        var phase = ((int)(v * MoonRows) * MoonColumns + (int)(u * MoonColumns) + .5f) / (MoonColumns * MoonRows) * MathF.Tau;
        var at = new Vector2(u * MoonColumns % 1 - .5f, v * MoonRows % 1 - .5f) / .14f;
        var lit = at.X * MathF.Sin(phase) - MathF.Sqrt(Math.Max(0, 1 - at.LengthSquared())) * MathF.Cos(phase);
        var color = Mix(Rgb(0xF0ECD8), Rgb(0xB8BCC0), Ease(0, .5f, Noise(at.X * 2.2f, at.Y * 2.2f, 2)));
        return new Vector4(color, Ease(1.05f, .9f, at.Length()) * (.12f + .88f * Ease(-.1f, .15f, lit)));
    }
}
