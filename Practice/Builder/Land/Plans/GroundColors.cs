using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>What the ground of a zone is painted with.</summary>
internal sealed record GroundColors
{
    /// <summary>The sward lies between two greens, with patches of a third where it is lush.</summary>
    public Vector3 Damp { get; init; } = Rgb(0x4A6240);

    public Vector3 Dry { get; init; } = Rgb(0x888450);

    public Vector3 Lush { get; init; } = Rgb(0x3E563C);

    public Vector3 Hill { get; init; } = Rgb(0x345444);

    public Vector3 Path { get; init; } = Rgb(0x9A8C6C);

    public Vector3 Mud { get; init; } = Rgb(0x524C3A);

    /// <summary>Under water.</summary>
    public Vector3 Bed { get; init; } = Rgb(0x1C3432);

    public static GroundColors Read(KitLine line) => new()
    {
        Damp = Rgb(line.Color("damp")),
        Dry = Rgb(line.Color("dry")),
        Lush = Rgb(line.Color("lush")),
        Hill = Rgb(line.Color("hill")),
        Path = Rgb(line.Color("path")),
        Mud = Rgb(line.Color("mud")),
        Bed = Rgb(line.Color("bed")),
    };
}
