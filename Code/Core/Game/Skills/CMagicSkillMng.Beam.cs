namespace Velquor.Core;

// The skill that carries its user straight ahead: the client finds how far the way is free.
public sealed partial class CMagicSkillMng
{
    private const uint BeamSkill = 10774, SkillsOfNation = 100000;
    private const float LongestBeam = 20, ShortestBeam = 0.5f, BeamHeight = 0.5f;

    /// <summary>"Beam data": where the beam ends, in tenths. False, and zeros, for any other skill.</summary>
    public static bool IsinVeri25(__TABLE_UPC_SKILL? skill, out int x10, out int y10, out int z10)
    {
        x10 = y10 = z10 = 0;
        if (skill?.dwID % SkillsOfNation != BeamSkill || s_pPlayer == null)
            return false;
        var (start, direction) = (Me.Position(), new __Vector3(MathF.Sin(Me.Yaw()), 0, MathF.Cos(Me.Yaw())));
        var end = start + direction * FreeWay(start, direction);
        if (ACT_WORLD?.GetHeightWithTerrain(end.x, end.z) is { } ground && ground != Q7TerrainDef.NoGround)
            end.y = ground;
        x10 = FloatToInt.Truncate(end.x * 10);
        y10 = FloatToInt.Truncate(end.y * 10);
        z10 = FloatToInt.Truncate(end.z * 10);
        return true;
    }

    private static float FreeWay(__Vector3 start, __Vector3 direction)
    {
        if (ACT_WORLD is not { } world)
            return LongestBeam;
        var (length, wall) = (LongestBeam, start);
        if (world.CheckCollisionWithShape(start with { y = start.y + BeamHeight }, direction, LongestBeam, new(ref wall)))
            length = float.Hypot(wall.x - start.x, wall.z - start.z) - 1;

        // Uphill the straight line leads below a gate, and from afar it finds none.
        for (var way = 0f; way < length; way += Sight.Stride)
        {
            var place = start + direction * way;
            place.y = world.GetHeightWithTerrain(place.x, place.z) + BeamHeight;
            if (world.CheckCollisionWithShape(place, direction, Sight.Stride))
                length = way - 1;
        }
        while (length - 1 > ShortestBeam && !world.IsInTerrainWithTerrain(start.x + direction.x * length, start.z + direction.z * length))
            length--;
        return length < ShortestBeam ? 0 : length;
    }

    private static void SendWithBeam(__TABLE_UPC_SKILL skill, int targetId)
    {
        IsinVeri25(skill, out var x, out var y, out var z);
        (OwnUse(skill, targetId) with { X = x, Y = y, Z = z }).Send(Packets.MAGIC_EFFECTING);
    }
}
