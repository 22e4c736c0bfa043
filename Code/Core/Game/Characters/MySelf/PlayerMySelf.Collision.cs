using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What stops the player's character: the edge of the zone, walls, steep ground and high steps.
public sealed partial class CPlayerMySelf
{
    public const float OFFLINE_STEP_CLIMB = 0.6f;

    // Steep terrain counts as a stair when no step of it, nor the whole, is too steep, and it ends soon enough.
    public const float OFFLINE_STAIR_MAX_SLOPE = 3.08f;
    public const float OFFLINE_STAIR_MEAN_SLOPE = 2.05f;
    public const float OFFLINE_STAIR_MAX_RISE = 12;
    private const float StairStep = 0.5f;
    private const float LongestStair = 8;
    private const float StairLeastRise = 0.5f;

    // How far the character runs in a thirtieth of a second
    private const float StepOfFrame = 0.15f;

    private const float OutdoorClimb = 0.5f;
    private const float IndoorDrop = 1.2f;

    // The sine of the steepest slope that can be walked up, 40 degrees
    private const float SteepestSlope = 0.643f;

    /// <summary>Height and length of the last stair that was climbed.</summary>
    public static float s_fOfflineStairLastRise, s_fOfflineStairLastRun;

    private static bool IsIndoor => s_pWorldMgr?.m_bIndoor == true;

    /// <summary>Moves the character by its speed for one frame; true, and no move, when the way is blocked. Nothing blocks an operator.</summary>
    public bool CheckCollision()
    {
        var step = m_fMoveSpeedPerSec * s_fSecPerFrm;
        if (step == 0)
            return false;
        var direction = step < 0 ? Direction() * -1 : Direction();
        step = MathF.Abs(step);
        var next = Position() + direction * step;
        if (ACT_WORLD is { } world)
        {
            var solid = m_InfoBase.iAuthority != AUTHORITY_MANAGER;
            if (solid && (!world.IsInTerrainWithTerrain(next.x, next.z) || HitsWall(world, Position(), direction, step)))
                return true;
            if (!FindFooting(world, next, direction, out var ground) && solid)
                return true;
            StandOn(ground);
        }
        PositionSet(next, false);
        return false;
    }

    /// <summary>Whether the character could take a step from a place, and the height at which it would stand then.</summary>
    internal bool MayStep(__Vector3 from, __Vector3 direction, float step, out float ground)
    {
        ground = from.y;
        var next = from + direction * step;
        return ACT_WORLD is { } world && world.IsInTerrainWithTerrain(next.x, next.z) && !HitsWall(world, from, direction, step)
            && !LeapsSteepGround(world, from, direction, step) && FindFooting(world, next, direction, out ground);
    }

    // A long step would pass over a narrow strip on which the short ones of a frame end.
    private bool LeapsSteepGround(CQ7WorldBase world, __Vector3 from, __Vector3 direction, float step)
    {
        for (var part = StepOfFrame; part < step; part += StepOfFrame)
        {
            var between = from + direction * part;
            if (world.CheckInclineWithTerrain(between, direction, SteepestSlope) && !FindFooting(world, between, direction, out _))
                return true;
        }
        return false;
    }

    /// <summary>Whether the steep terrain ahead is a stair: short, and with walkable ground on top.</summary>
    public bool OfflineTerrainStep(__Vector3 vPosNext, __Vector3 vDir)
    {
        var ahead = Unit(Flat(vDir));
        if (IsIndoor || ahead.Magnitude() == 0 || ACT_WORLD is not { } world)
            return false;
        var foot = TerrainHeight(vPosNext);
        var rise = 0f;
        var climbing = false;
        var gentleSteps = 0;
        for (var run = StairStep; run <= LongestStair; run += StairStep)
        {
            var before = rise;
            rise = TerrainHeight(vPosNext + ahead * run) - foot;
            var slope = (rise - before) / StairStep;
            if (slope > OFFLINE_STAIR_MAX_SLOPE || rise > OFFLINE_STAIR_MAX_RISE)
                return false;
            if (slope >= 1)
            {
                (climbing, gentleSteps) = (true, 0);
            }
            else if ((climbing || rise >= StairLeastRise) && ++gentleSteps == 2)
            {
                if (rise / run > OFFLINE_STAIR_MEAN_SLOPE)
                    return false;
                (s_fOfflineStairLastRise, s_fOfflineStairLastRun) = (rise, run);
                return !world.CheckInclineWithTerrain(Flat(vPosNext + ahead * (run + 1)), ahead, SteepestSlope);
            }
        }
        return rise < StairLeastRise && !climbing;
    }

    // Whoever stands within a gate that has closed on him meets no face of it, and may walk out.
    private static bool HitsWall(CQ7WorldBase world, __Vector3 from, __Vector3 direction, float step)
    {
        var hit = new __Vector3(float.NaN, 0, 0);
        return world.CheckCollisionWithShape(Raised(from, IsIndoor ? OFFLINE_STEP_CLIMB : OutdoorClimb), direction, step, new(ref hit)) && !float.IsNaN(hit.x);
    }

    // The ground at the next position, and whether the character can step there.
    private bool FindFooting(CQ7WorldBase world, __Vector3 next, __Vector3 direction, out float ground)
    {
        var terrain = TerrainHeight(next);

        // A slow frame makes a long step, which rises more on the same slope.
        var reach = next.y + MathF.Max(OutdoorClimb, 30 / s_fFrmPerSec * OutdoorClimb);
        var floor = FloorAt(world, next, reach, out var lean);
        if (IsIndoor)
        {
            ground = floor < next.y + OFFLINE_STEP_CLIMB && floor > terrain ? floor : terrain;
            return ground <= next.y + OFFLINE_STEP_CLIMB && ground >= next.y - IndoorDrop;
        }
        if (floor > terrain && floor < reach)
        {
            ground = floor;
            return lean.Magnitude() <= SteepestSlope || lean.Dot(direction) > 0;
        }
        ground = terrain;
        return !world.CheckInclineWithTerrain(next, direction, SteepestSlope) || OfflineTerrainStep(next, direction);
    }

    // The height of the objects' floor, and the level part of its normal: that points downhill, and is the longer the steeper.
    private static float FloorAt(CQ7WorldBase world, __Vector3 at, float reach, out __Vector3 lean)
    {
        Span<__Vector3> normal = [default];
        var floor = world.GetHeightNearstPosWithShape(at, normal);
        lean = Flat(normal[0]);
        var top = world.GetHeightWithShape(at.x, at.z, normal);
        if (top > floor && top <= reach)
            (floor, lean) = (top, Flat(normal[0]));
        if (OfflineBridgeHeight(at.x, at.y, at.z, out var deck) && deck > floor)
            (floor, lean) = (deck, default);
        return floor;
    }
}
