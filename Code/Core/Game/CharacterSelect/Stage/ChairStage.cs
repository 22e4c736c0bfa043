/*
 * Holds the fixed measures of two rooms, one per nation: eye point, seats, spots, cone limits and
 * turning angles. Of picks the room by nation and hands out the same shared instance on each call,
 * so a change to an element of its arrays would show for every later user.
 */
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

/// <summary>The measures of a nation's room with the three chairs. Lists go by slot: middle, left, right.</summary>
internal sealed class ChairStage
{
    /// <summary>
    /// The middle spot starts straight above the eye: same x and z, with y at 1.8 against -0.2.
    /// </summary>
    private static readonly ChairStage s_dorvask = new()
    {
        Prefix = "ka",
        Eye = new(0, -0.2f, 7.4f),
        Seats = [(new(0, -1.16f, 2.72f), 0), (new(1.86f, -1.16f, 2.1f), 42), (new(-1.9f, -1.16f, 2.1f), -42)],
        Spots =
        [
            (new(0, 1.8f, 7.4f), new(0, 0, 3.5f)),
            (new(5.87f, 2.4f, 4.73f), new(2.32f, 0, 2.54f)),
            (new(-5.87f, 2.4f, 4.73f), new(-2.32f, 0, 2.54f)),
        ],
        OuterCone = 0.6f,
        WidestCone = DORVASK_THETA_MAX,
        ConeStep = DORVASK_INCRESE_OFFSET,
        LeftCosine = 0.75f,
        RightCosine = 0.77f,
    };

    /// <summary>
    /// The sides are no exact mirror images here: the left seat turns by 42 degrees, the right one
    /// by -46.
    /// </summary>
    private static readonly ChairStage s_vantiel = new()
    {
        Prefix = "el",
        Eye = new(0, -0.2f, 7),
        Seats = [(new(0, -1.2f, 2.74f), 0), (new(1.86f, -1.2f, 2), 42), (new(-1.9f, -1.2f, 2), -46)],
        Spots =
        [
            (new(0, 1.8f, 7), new(0, -0.1f, 3)),
            (new(5.6f, 2.4f, 4.68f), new(2.2f, -0.1f, 2.36f)),
            (new(-5.6f, 2.4f, 4.68f), new(-2.4f, -0.1f, 2.23f)),
        ],
        OuterCone = 0.45f,
        WidestCone = VANTIEL_THERA_MAX,
        ConeStep = VANTIEL_INCRESE_OFFSET,
        LeftCosine = 0.74f,
        RightCosine = 0.73f,
    };

    /// <summary>What the names of the nation's files begin with.</summary>
    public required string Prefix { get; init; }

    public required __Vector3 Eye { get; init; }
    /// <summary>
    /// The index is the slot, so the order must match that of Spots; the left seat has the positive
    /// x.
    /// </summary>
    public required (__Vector3 At, float Degrees)[] Seats { get; init; }
    public required (__Vector3 From, __Vector3 Aim)[] Spots { get; init; }
    public required float OuterCone { get; init; }
    public required float WidestCone { get; init; }
    public required float ConeStep { get; init; }

    // Of the angle by which the view turns to a side
    public required float LeftCosine { get; init; }
    /// <summary>
    /// A cosine, not an angle: 0.77 is about 39.6 degrees, and a smaller value means a wider turn.
    /// </summary>
    public required float RightCosine { get; init; }

    /// <summary>
    /// Null for any other nation, so callers must check.
    /// </summary>
    public static ChairStage? Of(int nation) => nation switch
    {
        GameDef.NATION_DORVASK => s_dorvask,
        GameDef.NATION_VANTIEL => s_vantiel,
        _ => null,
    };
}
