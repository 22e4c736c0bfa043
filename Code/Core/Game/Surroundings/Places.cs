using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Places in the world: how they travel in messages, and what stands there.</summary>
internal static class Places
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void PutPlayer(__Vector3 place) => Main.InitPlayerPosition(place.x, place.y, place.z);

    public static void PutDown(CPlayerNPC character, __Vector3 place)
    {
        character.PositionSet(place, true);
        character.MoveTo(place.x, place.y, place.z, 0, CharacterMoves.MoveModeStop);
    }

    // Places travel in tenths, and the height last.
    public static __Vector3 Read(Packet pkt)
    {
        var x = pkt.read_ushort();
        var z = pkt.read_ushort();
        var y = pkt.read_ushort();
        return OfTenths(x, y, z);
    }

    public static __Vector3 OfTenths(int x, int y, int z) => new(x / 10f, y / 10f, z / 10f);

    // On the terrain, or on the floor above it that is nearest to the height given.
    public static __Vector3 OnGround(__Vector3 place)
    {
        var floor = ACT_WORLD?.GetHeightNearstPosWithShape(place) ?? Q7TerrainDef.NoGround;
        return new __Vector3(place.x, GroundOr(Math.Max(TerrainUnder(place), floor), place.y), place.z);
    }

    public static float TerrainUnder(__Vector3 place) => ACT_WORLD?.GetHeightWithTerrain(place.x, place.z) ?? Q7TerrainDef.NoGround;

    public static float GroundOr(float ground, float otherwise) => ground > Q7TerrainDef.NoGround ? ground : otherwise;

    public static float RandomYaw() => MathUtils.DegreesToRadians(rand() % 360);
}
