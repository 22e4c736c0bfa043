namespace Velquor.Core;

/// <summary>The numbers of <see cref="CQ7Cloak"/>.</summary>
public static class Q7CloakDef
{
    public const int CLOAK_MAX_WIDTH = 7, CLOAK_MAX_HEIGHT = 7;

    /// <summary>Rows of the mesh above the grid of particles.</summary>
    public const int CLOAK_SKIP_LINE = 2;

    // How the top row is twisted or shifted for a while.
    public const byte AMP_NONE = 0, AMP_YAWCCW = 1, AMP_YAWCW = 2, AMP_MOVEX = 3, AMP_MOVEY = 4, AMP_MOVEZ = 5, AMP_MOVEXZ = 6, AMP_MOVEXZ2 = 7;

    // How the wearer moves.
    public const byte CLOAK_MOVE_STOP = 0, CLOAK_MOVE_WALK = 1, CLOAK_MOVE_RUN = 2, CLOAK_MOVE_WALK_BACKWARD = 3;
}
