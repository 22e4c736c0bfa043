using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>The place in the world that the pointer is on.</summary>
internal static class PointedGround
{
    // At this height a wall stops whoever walks.
    private const float Knee = 0.5f;

    private const float BesideWall = 0.4f, JustBehind = 0.1f;
    private const int MostBodies = 8;

    public static bool TryPick(_POINT pointer, out __Vector3 ground) =>
        TryPickDeck(pointer, out ground) || ACT_WORLD!.PickWideWithTerrain(pointer.x, pointer.y, out ground);

    /// <summary>Where a walk to the pointer ends. The ground behind a wall's foot lies within the house: there one means the wall that one sees.</summary>
    public static bool TryPickGoal(_POINT pointer, out __Vector3 goal)
    {
        if (TryPickDeck(pointer, out goal))
            return true;
        if (!ACT_WORLD!.PickWideWithTerrain(pointer.x, pointer.y, out goal))
            return false;
        CQ7Base.s_CameraData.RayThrough(pointer.x, pointer.y, out var eye, out _);
        goal = BeforeBody(goal, eye);
        return true;
    }

    /// <summary>The heading in the world that, on the screen, leads from the character to the pointer.</summary>
    public static float YawTo(_POINT pointer)
    {
        var camera = CQ7Base.s_CameraData;
        var own = MathUtils._Convert3D_To_2DCoordinate(
            s_pPlayer!.Position(), camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        var turn = new __Matrix44();
        turn.RotationY(CGameProcedure.s_pEng!.m_fRotYawVPGod);
        var way = new __Vector3(pointer.x - own.x, 0, own.y - pointer.y) * turn;
        way.Normalize();
        return MathUtils._Yaw2D(way.x, way.z);
    }

    // A bridge hides the ground below it, also from those who stand on the bank: the ray through the pointer may meet its deck above or below their feet.
    private static bool TryPickDeck(_POINT pointer, out __Vector3 deck)
    {
        const float highest = 2, step = 0.25f;
        CQ7Base.s_CameraData.RayThrough(pointer.x, pointer.y, out var eye, out var direction);
        var (world, feet) = (ACT_WORLD!, s_pPlayer!.Position().y);
        deck = default;
        for (var height = MathF.Min(feet + highest, eye.y); direction.y < 0 && height > feet - highest; height -= step)
        {
            var floor = world.GetHeightNearstPosWithShape(At(height));
            if (MathF.Abs(floor - height) > step)
                continue;
            deck = At(floor);
            floor = world.GetHeightNearstPosWithShape(deck);
            if (MathF.Abs(floor - deck.y) < step && floor > world.GetHeightWithTerrain(deck.x, deck.z))
                return true;
        }
        return false;

        __Vector3 At(float height) => eye + direction * ((height - eye.y) / direction.y);
    }

    // Faces stop only who comes from outside: within a body is what one gets into on the way from the eye, and not on the way back.
    private static __Vector3 BeforeBody(__Vector3 place, __Vector3 eye)
    {
        var feet = s_pPlayer!.Position();
        var end = place with { y = place.y + Knee };
        if (!IsWalled(feet with { y = feet.y + Knee }, end, out _))
            return place;
        var start = eye with { y = end.y };
        var direction = end - start;
        direction.Normalize();
        for (var bodies = 0; bodies < MostBodies && IsWalled(start, end, out var wall); bodies++)
        {
            if (!IsWalled(end, wall, out _))
                return Places.OnGround(wall - direction * BesideWall);
            start = wall + direction * JustBehind;
        }
        return place;
    }

    private static bool IsWalled(__Vector3 from, __Vector3 to, out __Vector3 wall)
    {
        wall = to;
        var way = to - from;
        var length = way.Magnitude();
        return length > 0 && ACT_WORLD!.CheckCollisionWithShape(from, way * (1 / length), length, new(ref wall));
    }
}
