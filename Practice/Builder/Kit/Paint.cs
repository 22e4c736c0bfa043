using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>A colour with its ramp of shades.</summary>
/// <param name="Row">Its place in the palette.</param>
internal sealed record Paint(string Name, int Row, Vector3 Color, PaintKind Kind)
{
    public bool IsCard => Kind == PaintKind.Card;

    public bool HasOwnTexture => Kind is PaintKind.Straw or PaintKind.Boards or PaintKind.Card;

    /// <summary>The name of the texture that shows it.</summary>
    public string Texture => HasOwnTexture ? Name : Palette.SharedTexture;

    /// <summary>Dark is cooler and richer, light is warmer and paler. The colour itself lies at one half.</summary>
    public static Vector3 Ramp(Vector3 color, float shade, bool isSkin = false)
    {
        var shadow = isSkin ? new Vector3(.66f, .44f, .44f) : new Vector3(.36f, .40f, .50f);
        var dark = color * Mix(color, Vector3.One, .6f) * shadow + new Vector3(.02f, .02f, .04f);
        return shade < .5f ? Mix(dark, color, shade * 2) : Mix(color, color * 1.15f + new Vector3(.15f, .14f, .10f), shade * 2 - 1);
    }

    public Vector3 Shaded(float shade) => Kind switch
    {
        PaintKind.Metal => Ramp(Color, .5f + (shade - .58f) * 1.35f),
        PaintKind.Lamp => Ramp(Color, .35f + shade * .5f),
        _ => Ramp(Color, shade, Kind == PaintKind.Skin),
    };

    /// <summary>Where a corner lies in the texture. Ramps keep away from its edges, where the other end would show.</summary>
    public Vector2 Uv(float u, float v) => IsCard ? new Vector2(u, v)
        : HasOwnTexture ? new Vector2(u, Math.Clamp(v, .06f, .94f))
        : new Vector2(Math.Clamp(v, .02f, .98f), (Row + .5f) / Palette.Rows);
}
