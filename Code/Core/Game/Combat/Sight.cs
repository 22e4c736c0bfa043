using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>What stands between the player's character and a target or a place.</summary>
internal static class Sight
{
    /// <summary>How far apart the places are at which a way is looked along. A look from afar finds no gate.</summary>
    public const float Stride = 0.5f;

    // Places are told in tenths of a metre, so whoever has run into a wall or a tree seems to stand a little within it.
    private const float DeepestInWall = 0.3f;

    // In metres. The lowest walls are a little higher.
    private const float WaistOfMan = 0.9f;

    private static CPlayerMySelf Me => s_pPlayer!;

    /// <summary>Whether nothing stands before a target, as far as that matters to a skill.</summary>
    public static bool IsOpen(CPlayerBase target, __TABLE_UPC_SKILL skill)
    {
        var mustBeSeen = skill.iTarget switch
        {
            SkillTarget.Npc or SkillTarget.Anybody => true,
            SkillTarget.Enemy => Me.IsHostileTarget(target),
            SkillTarget.DeadFriend => !Me.IsHostileTarget(target) && target.IsDead(),
            _ => false,
        };
        return !mustBeSeen || CPlayerMySelf.IsStruckBy(target) || !IsCovered(target, Me.Position());
    }

    /// <summary>Whether a wall, a fence, a closed gate or the like would stand between a target and the player's character at some place.</summary>
    public static bool IsCovered(CPlayerBase target, __Vector3 place)
    {
        var (from, to) = (place + new __Vector3(0, EyeLevel(Me), 0), target.Position() + new __Vector3(0, EyeLevel(target), 0));
        return IsBlocked(from, to, DeepestInWall) || IsGateBefore(from, to, target.Radius());
    }

    /// <summary>
    /// Whether a skill would also get over the ground between the player's character and a target in sight. What flies starts a little
    /// higher than this takes it to, so whoever aims himself may try.
    /// </summary>
    public static bool WouldArrive(CPlayerBase target, __TABLE_UPC_SKILL skill)
    {
        if (!IsOpen(target, skill) || (skill.iFlyingFX != 0 && WouldGraze(target)))
            return false;
        var (from, way) = (Waist(Me), Waist(target) - Waist(Me));
        var distance = way.Magnitude();
        for (var flown = Stride; skill.iFlyingFX != 0 && flown < distance - target.Radius(); flown += Stride)
        {
            var place = from + way * (flown / distance);
            if (place.y < ACT_WORLD?.GetHeightWithTerrain(place.x, place.z))
                return false;
        }
        return true;
    }

    /// <summary>Finds the wall that hides a place from the player's character.</summary>
    public static bool TryFindWallBefore(__Vector3 place, out __Vector3 wall)
    {
        wall = default;
        var (direction, distance) = Way(Waist(Me), place);
        return ACT_WORLD!.CheckCollisionWithShape(Waist(Me), direction, distance, new(ref wall));
    }

    // It leaves the hands, not the waist. Who goes round a pillar would stop as soon as he sees past it, and shoot into its edge for ever.
    private static bool WouldGraze(CPlayerBase target)
    {
        const float ShareOfHeight = 0.73f, Beside = 0.25f, CloseBy = 4;
        var way = Waist(target) - Waist(Me);
        if (way.Magnitude() < CloseBy)
            return false;
        var side = new __Vector3(way.z, 0, -way.x);
        side.Normalize();
        var hands = Me.Position() + new __Vector3(0, Me.Height() * ShareOfHeight, 0);
        return IsBlocked(hands + side * Beside, Waist(target)) || IsBlocked(hands - side * Beside, Waist(target));
    }

    // A look from afar finds no gate, but each arrow ends there.
    private static bool IsGateBefore(__Vector3 from, __Vector3 to, float radius)
    {
        var (direction, distance) = Way(from, to);
        for (var seen = Stride; seen < distance - radius; seen += Stride)
        {
            if (ACT_WORLD?.CheckCollisionWithShape(from + direction * seen, direction, Stride) == true)
                return true;
        }
        return false;
    }

    // What lies no farther before the end than that does not count.
    private static bool IsBlocked(__Vector3 from, __Vector3 to, float spared = 0)
    {
        var (direction, distance) = Way(from, to);
        return ACT_WORLD?.CheckCollisionWithShape(from, direction, distance - spared) == true;
    }

    private static (__Vector3 Direction, float Distance) Way(__Vector3 from, __Vector3 to)
    {
        var way = to - from;
        var distance = way.Magnitude();
        way.Normalize();
        return (way, distance);
    }

    private static __Vector3 Waist(CPlayerBase character) => character.Position() + new __Vector3(0, character.Height() / 2, 0);

    // For the server each wall is as good as any, and giants would strike over the low ones in vain.
    private static float EyeLevel(CPlayerBase character) =>
        character.m_pShapeExtraRef != null ? character.Height() / 2 : Math.Min(character.Height() / 2, WaistOfMan);
}
