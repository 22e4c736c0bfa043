using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>What the files of all figures have in common.</summary>
internal static class FigureFiles
{
    public const string PaletteTexture = @"Chr\palette.dxt";

    /// <summary>Cloth and plates have no thickness, so both sides are drawn. The shades are in the texture: all light counts in full.</summary>
    public static Q7Material Material(Vector3 tint, int flags = 0)
    {
        var color = new Color4(tint.X, tint.Y, tint.Z, 1);
        return Q7Material.Default with { Diffuse = color, Ambient = color, RenderFlags = Q7Material.DoubleSided | flags };
    }

    /// <summary>The last part of a path of the game.</summary>
    public static string NameOf(string path) => path[(path.LastIndexOf('\\') + 1)..];

    /// <summary>The path, without extension, that the game computes from an item's resource number. Clothes have one for each race.</summary>
    public static string ItemPath(uint resource, int race = 0) => FormattableString.Invariant(
        $@"Item\{resource / 10_000_000}_{resource / 1000 % 10_000 + race:0000}_{resource / 10 % 100:00}_{resource % 10}");

    /// <summary>A part that shows skins, given as paths without extension.</summary>
    public static DataFile Part(string path, string skins, Q7Material material) => new(path + ".q7cpart",
        new Q7CPartFile { Name = NameOf(path), Material = material, TextureFile = PaletteTexture, SkinsFile = skins + ".q7cskins" }.ToArray());
}
