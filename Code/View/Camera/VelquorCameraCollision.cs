using System.Numerics;

namespace Velquor.View;

/// <summary>Pulls a camera in front of what hides its target: quickly in, slowly out again.</summary>
public sealed class VelquorCameraCollision
{
    /// <summary>How fast the distance follows, per second.</summary>
    public const float InRate = 12, OutRate = 4;

    /// <summary>A target that moves farther in one step was put elsewhere, and the distance jumps.</summary>
    public const float SnapJump = 8;

    // Where a wall leaves it no more room than the first, the eye rises over its target. It keeps the second even at a wall: most are drawn a little
    // behind where they block.
    private const float Close = 1.5f, Nearest = 0.45f;

    /// <summary>How far ahead it looks for each metre that it rises: to see the head of its target, and who shoots from 15 m.</summary>
    private const float LookAhead = 1.1f;

    // Servers round places, and who comes back to a wall may stand so deep in it. A look that began there would miss the wall.
    private const float WithinWall = 0.15f;

    // A wall counts however near to the eye it is: from within a house one sees beams, and not the target.
    private const float LeastHidden = 0.01f;

    private const float None = -1, Shortest = 1e-5f, Unchanged = 1e-4f;

    /// <summary>The number of frames in which a camera was pulled in.</summary>
    public static int Hits;

    public bool Collide;
    public float NearPlane = 0.7f;

    private float m_Dist = None, m_Rise = None;
    private Vector3 m_LastAt;

    /// <summary>What the eye looks at: the target, or a place ahead of it when the eye had to rise over it.</summary>
    public Vector3 LooksAt { get; private set; }

    /// <summary>Where the eye is after so many seconds more.</summary>
    public Vector3 Correct(Vector3 eye, Vector3 at, float seconds)
    {
        LooksAt = at;
        if (!Collide || Vector3.DistanceSquared(at, m_LastAt) > SnapJump * SnapJump)
            m_Dist = m_Rise = None;
        var wanted = Vector3.Distance(eye, at);
        if (!Collide || CGameBase.ACT_WORLD is not { } world || wanted < Shortest)
            return eye;

        var free = eye.ToCore();
        world.CheckCollisionCameraWithTerrain(ref free, at.ToCore(), NearPlane);
        var (nearer, start) = (free, (at + (at - eye) * (WithinWall / wanted)).ToCore());
        if (world.CheckCollisionCameraWithShape(ref nearer, start, LeastHidden) && !IsSeenPast(world, free, start))
            free = nearer;
        var distance = Math.Max(Vector3.Distance(free.ToEngine(), at), Nearest);
        m_Dist = Math.Min(Follow(m_Dist, distance, distance < m_Dist ? InRate : OutRate, seconds), wanted);
        m_LastAt = at;
        if (wanted - m_Dist >= Unchanged)
        {
            Hits++;
            var ahead = (at - eye) with { Y = 0 } / wanted;
            eye = Vector3.Lerp(at, eye, m_Dist / wanted);
            m_Rise = Rise(world, eye, at, Math.Min(Close, wanted) - m_Dist, seconds);
            eye.Y += m_Rise;
            LooksAt += ahead * (LookAhead * m_Rise);
        }

        // Coming nearer does not always get an eye out of a slope, or out of the ground when it looks up.
        var lifted = eye.ToCore();
        world.CheckCollisionCameraWithTerrain(ref lifted, at.ToCore(), NearPlane);
        return lifted.ToEngine();
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => Hits = 0;

    // What is as narrow as a trunk or a pillar thins out before the target; the eye would jump at each one that it passes. What counts is how far
    // one has to go to the one side and to the other together: what passes stands more on one side at first.
    private static bool IsSeenPast(CQ7WorldBase world, __Vector3 eye, __Vector3 at)
    {
        const float step = 0.55f;
        const int widest = 4;
        var side = new __Vector3(at.z - eye.z, 0, eye.x - at.x);
        side.Normalize();
        var right = StepsBeside(world, eye, at, side * step, widest - 1);
        return right < widest && StepsBeside(world, eye, at, side * -step, widest - right) <= widest - right;
    }

    // After how many steps aside the look is free; one more than the most when it is not.
    private static int StepsBeside(CQ7WorldBase world, __Vector3 eye, __Vector3 at, __Vector3 step, int most)
    {
        var steps = 1;
        while (steps <= most && !IsFreeBeside(world, eye, at, step * steps))
            steps++;
        return steps;
    }

    // A look that began inside a wall would miss it, so the way to its beginning counts too.
    private static bool IsFreeBeside(CQ7WorldBase world, __Vector3 eye, __Vector3 at, __Vector3 beside)
    {
        var beyond = eye + beside;
        return !world.CheckCollisionWithShape(at, beside, 1) && !world.CheckCollisionCameraWithShape(ref beyond, at + beside, LeastHidden);
    }

    // Up to the eaves, which may lie below the eye.
    private float Rise(CQ7WorldBase world, Vector3 eye, Vector3 at, float missing, float seconds)
    {
        if (missing <= 0)
            return Follow(m_Rise, 0, OutRate, seconds);
        var roof = new __Vector3(0, float.MaxValue, 0); // who stands within a closed gate meets it, but at no point
        world.CheckCollisionWithShape((eye with { Y = at.Y }).ToCore(), new __Vector3(0, 1, 0), 2 * Close, new(ref roof));
        var rise = Math.Min(missing, roof.y - eye.Y);
        return Follow(m_Rise, rise, rise > m_Rise || rise < missing ? InRate : OutRate, seconds);
    }

    private static float Follow(float from, float to, float rate, float seconds) =>
        from == None ? to : float.Lerp(from, to, Math.Clamp(1 - MathF.Exp(-rate * seconds), 0, 1));
}
