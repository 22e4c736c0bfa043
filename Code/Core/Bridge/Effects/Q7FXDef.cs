/*
 * Gives names to the numbers that bundles and their parts share, so that states, kinds and sizes
 * are compared by name. Parts store their type number in their record, so changing such a value
 * would change how existing files are understood.
 */
namespace Velquor.Core;

/// <summary>The limits, kinds and states of effects.</summary>
public static class Q7FXDef
{
    public const int MAX_FX_PART = 26;

    // The part slots in a file of version 0, and of any later one
    public const int MAX_FX_PART_V0 = 8;
    public const int MAX_FX_PART_V1 = 26;
    public const int MAX_FX_PART_V1_ORIG = 16;
    public const int MAX_FX_PART_TOOL = 16;

    /// <summary>
    /// The corners of one quad. An atlas cell holds 8 floats, a texture pair for each of 4 corners,
    /// so the two must change together.
    /// </summary>
    public const int NUM_VERTEX_PARTICLE = 4;
    public const int NUM_VERTEX_BOTTOM = 10;
    public const int NUM_KEY_COLOR = 100;

    public const int FX_PART_TYPE_NONE = 0;
    public const int FX_PART_TYPE_PARTICLE = 1;
    public const int FX_PART_TYPE_BOARD = 2;
    public const int FX_PART_TYPE_MESH = 3;
    public const int FX_PART_TYPE_BOTTOMBOARD = 4;

    /// <summary>
    /// A copied part begins as READY; Start makes it LIVE, Stop DYING, and Tick DEAD once IsDead
    /// agrees. Only LIVE and DYING count as running.
    /// </summary>
    public const int FX_PART_STATE_DEAD = 0;
    public const int FX_PART_STATE_DYING = 1;
    public const int FX_PART_STATE_LIVE = 2;
    public const int FX_PART_STATE_READY = 3;

    public const int FX_BUNDLE_STATE_DEAD = 0;
    public const int FX_BUNDLE_STATE_DYING = 1;
    public const int FX_BUNDLE_STATE_LIVE = 2;

    public const int FX_BUNDLE_MOVE_NONE = -1;
    public const int FX_BUNDLE_MOVE_DIR_FIXEDTARGET = 0;
    public const int FX_BUNDLE_MOVE_DIR_FLEXABLETARGET = 1;
    public const int FX_BUNDLE_MOVE_DIR_FLEXABLETARGET_RATIO = 2;
    public const int FX_BUNDLE_MOVE_CURVE_FIXEDTARGET = 3;
    public const int FX_BUNDLE_MOVE_DIR_SLOW = 4;
    public const int FX_BUNDLE_REGION_POISON = 5;

    public const uint FX_PART_PARTICLE_EMIT_TYPE_NORMAL = 0;
    public const uint FX_PART_PARTICLE_EMIT_TYPE_SPREAD = 1;
    public const uint FX_PART_PARTICLE_EMIT_TYPE_GATHER = 2;
}
