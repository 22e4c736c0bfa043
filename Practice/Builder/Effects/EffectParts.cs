using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Turns the line of a part into its record; effects.md explains the words.</summary>
internal static class EffectParts
{
    private const float GroundGap = .03f, Never = 1000;

    // An emitter launches only while it lives, so that of a burst must outlast the longest frame.
    private const float BurstLife = 1.1f;

    private static readonly string[] s_common = ["color", "start", "in", "life", "out", "size", "grow", "spin", "blended"];

    /// <param name="shape">Gives the shape file for the name of a mesh and its size.</param>
    public static FxPartData Read(KitLine line, string texture, Func<string, Vector3, string> shape)
    {
        FxPartData part = line.Kind switch
        {
            "board" => Board(line),
            "ground" => Ground(line),
            "burst" or "stream" or "gather" => Particles(line),
            _ when EffectMeshes.Has(line.Kind) => Mesh(line, shape),
            _ => throw line.Fault($"effects know no \"{line.Kind}\""),
        };
        part.StartTime = line.Number("start");
        part.FadeIn = line.Number("in");
        part.FadeOut = line.Number("out", .2f);
        part.Life = line.Number("life", line.Kind == "burst" ? BurstLife : 0);
        part.TexName = texture;
        part.NumTex = 1;
        part.TexFPS = 0;
        part.Alpha = true;
        part.DestBlend = line.Has("blended") ? Q7Material.BlendInvSrcAlpha : Q7Material.BlendOne;
        part.RenderFlags = Q7Material.DoubleSided | Q7Material.NotUseLight | Q7Material.NotZWrite;
        return part;
    }

    private static FxBoardData Board(KitLine line)
    {
        line.Allow([.. s_common, "up", "pull", "tilt", "upright", "screen"]);
        Vector3 size = Sides(line, "size", 1), growth = Sides(line, "grow", 0);
        return new FxBoardData
        {
            SizeX = size.X, SizeY = size.Y, ScaleVelX = growth.X, ScaleVelY = growth.Y, Pos = Vector3.UnitY * line.Number("up"),
            Radius = line.Number("pull"), RotVelocity = Vector3.UnitX * Spin(line), Rot = Matrix4x4.CreateRotationZ(line.Number("tilt") * Degree),
            RotateOnlyY = line.Has("upright"), OnGround = line.Has("upright"), OnScreen = line.Has("screen"),
        };
    }

    private static FxBottomBoardData Ground(KitLine line)
    {
        line.Allow(s_common);
        float size = line.Number("size", 1), growth = line.Number("grow");
        return new FxBottomBoardData
        {
            SizeX = size, SizeZ = size, ScaleVelX = growth, ScaleVelZ = growth, Gap = GroundGap, RotVelocity = Vector3.UnitY * Spin(line),
        };
    }

    // The game scales a part along the axes of the world, after its turn. Only the shape's own scale turns with a missile.
    private static FxMeshData Mesh(KitLine line, Func<string, Vector3, string> shape)
    {
        line.Allow(s_common);
        var size = line.Vector("size", 1);
        return new FxMeshData
        {
            ShapeFile = shape(line.Kind, size), ScaleVel = line.Vector("grow") / size, RotVelocity = Vector3.UnitY * Spin(line),
        };
    }

    // Particles leave along the vertical, which is the z of their box. They rise by "fall", which no turn of the effect can reverse.
    private static FxParticleData Particles(KitLine line)
    {
        line.Allow([.. s_common, "up", "count", "each", "speed", "fall", "box", "circle"]);
        var count = (int)line.Number("count", 12);
        var size = line.Number("size", .2f);
        var each = line.Number("each", .3f);
        var box = Sides(line, "box", 0);
        var (isBurst, reach) = (line.Kind == "burst", new Vector3(box.X, box.X, box.Y) / 2);
        var perSecond = count / (line.Number("in") + each + line.Number("out", .2f));
        var atOnce = isBurst ? count : (int)MathF.Ceiling(perSecond / 30);
        return new FxParticleData
        {
            NumParticle = count, NumCreate = atOnce, CreateDelay = isBurst ? Never : atOnce / perSecond * .9f,
            SizeMin = size * .6f, SizeMax = size * 1.2f, LifeMin = each * .7f, LifeMax = each,
            Pos = Vector3.UnitY * line.Number("up"), MinCreateRange = -reach, MaxCreateRange = reach, PtEmitDir = Vector3.UnitY,
            EmitType = line.Kind == "gather" ? FxEmitType.Gather : FxEmitType.Spread, EmitAngle = 360,
            PtVelocity = line.Number("speed"), PtGravity = line.Number("fall"), PtRotVelocity = line.Number("circle") * Degree,
            TexRotateVelocity = Spin(line), ScaleVelX = line.Number("grow"), ScaleVelY = line.Number("grow"),
        };
    }

    private static float Spin(KitLine line) => line.Number("spin") * Degree;

    // Width and height, or one number for both.
    private static Vector3 Sides(KitLine line, string option, float usual) =>
        line.List(option) is { } sides ? new Vector3(sides[0], sides[^1], 0) : new Vector3(usual);
}
