namespace Velquor.Practice.Builder;

/// <summary>Outlines that stand with their foot at 0, 0; up is negative.</summary>
internal static class Shapes
{
    /// <summary>A heron that waits, 100 high, looking left.</summary>
    public const string Heron =
        "M 1 0 L 2.4 0 L 3.4 -18 L 4 -34 C 9 -33 14 -34 19 -31 C 24 -28.5 30 -27 35 -22 C 31 -33 24 -42 14 -47 C 9 -50 4 -51 1 -53 " +
        "C -2 -56 -1.5 -60 0.5 -64 C 3 -69 4.5 -74 3.5 -79 C 3 -82 1.5 -84.5 -1 -86 L 8 -85 L 1.5 -88.5 C -1 -91 -5 -91 -8 -89 C -10 -87.6 -20 -85 -27 -83.5 " +
        "C -20 -83 -12 -83 -8 -83.5 C -5 -83.5 -2.6 -82.5 -2 -79 C -1.4 -75 -3.2 -71 -5.4 -66 C -8.5 -59 -9.5 -53 -7 -47 C -5 -41 -1.6 -37 1 -34.6 L 0.6 -18 Z " +
        "M 6.5 0 L 7.7 0 L 8.2 -14 L 7.4 -34 L 5.6 -34 L 6.8 -14 Z";

    /// <summary>A heron in flight, 100 wide, going left.</summary>
    public const string HeronFlying =
        "M -50 2 C -42 -1 -36 -2 -31 -2 C -27 -5 -22 -4 -20 -1 C -14 -3 -8 -4 -3 -4 C -6 -14 -2 -26 10 -40 C 16 -47 24 -51 33 -53 C 28 -47 27 -44 22 -38 " +
        "C 25 -38 26 -38 28 -39 C 23 -32 21 -28 17 -22 C 19 -22 20 -22 22 -23 C 18 -15 15 -9 13 -4 C 20 -3 28 -1 34 1 L 50 3 L 50 4.4 L 34 3.6 C 24 5 8 7 -4 4 C -12 4 -20 4 -27 2 C -30 1.6 -42 1.6 -50 2 Z";

    /// <summary>A flat ferry with its pole, 150 wide.</summary>
    public const string Ferry =
        "M -74 -11 L -60 -8 L 58 -8 L 76 -13 L 68 1 L 54 6 L -54 6 L -68 1 Z " +
        "M -46 -8 L -46 -25 L -44 -25 L -44 -8 Z M -14 -8 L -14 -25 L -12 -25 L -12 -8 Z M 18 -8 L 18 -25 L 20 -25 L 20 -8 Z M 44 -8 L 44 -25 L 46 -25 L 46 -8 Z M -48 -25 L 48 -25 L 48 -22.6 L -48 -22.6 Z " +
        "M 58 -9 L 60 -38 C 55 -42 56 -50 60 -53 C 58 -56 59 -61 63 -61 C 67 -61 68 -56 66 -53 C 71 -50 71 -40 68 -34 L 68 -9 Z " +
        "M 52 8 L 84 -78 L 85.6 -77.4 L 54 8.6 Z";

    /// <summary>A jetty on its posts with a lamp post at its end, 240 wide; the lamp hangs at 96, -92.</summary>
    public const string Jetty =
        "M -120 -24 L 112 -20 L 112 -14.5 L -120 -17.5 Z " +
        "M -104 -28 L -98 -28 L -97 12 L -103 12 Z M -52 -27 L -46.4 -27 L -45.4 13 L -51.4 13 Z M 2 -26 L 7.6 -26 L 8.6 14 L 2.6 14 Z M 54 -25 L 59.4 -25 L 60.4 15 L 54.6 15 Z " +
        "M 104 -118 L 108.6 -118 L 110 16 L 103.4 16 Z M 90 -112 L 108 -115 L 108 -112 L 90 -109.4 Z M 94.6 -110 L 96 -110 L 96 -100 L 94.6 -100 Z M 90 -100 L 100.6 -100 L 102 -96 L 88.6 -96 Z M 90.4 -84 L 100.4 -84 L 101 -81 L 89.8 -81 Z";

    /// <summary>A hut on posts, 110 wide.</summary>
    public const string Hut =
        "M -44 -20 L -44 -48 L -54 -46 L -2 -82 L 54 -46 L 44 -48 L 44 -20 L 50 -20 L 50 -16 L -50 -16 L -50 -20 Z M 20 -72 L 20 -90 L 28 -90 L 28 -66 Z " +
        "M -40 -16 L -35 -16 L -34 8 L -39 8 Z M -4 -16 L 1 -16 L 2 9 L -3 9 Z M 34 -16 L 39 -16 L 40 8 L 35 8 Z";

    /// <summary>The weir, half of it: posts and what still holds between them, 300 wide.</summary>
    public const string Weir =
        "M -150 -16 L -20 -12 L -14 -2 L 12 -3 L 20 -13 L 90 -10 L 150 -14 L 150 8 L -150 8 Z " +
        "M -140 -44 L -133 -44 L -132 10 L -141 10 Z M -96 -40 L -89 -42 L -88 10 L -97 10 Z M -52 -46 L -45 -45 L -44 10 L -53 10 Z M -8 -24 L -2 -30 L 0 10 L -9 10 Z M 36 -42 L 43 -40 L 44 10 L 35 10 Z M 84 -45 L 91 -45 L 92 10 L 83 10 Z M 130 -38 L 137 -41 L 138 10 L 129 10 Z";

    /// <summary>A stack of cut peat, 70 wide.</summary>
    public const string PeatStack =
        "M -35 0 L -28 -15 L -24 -16 L -20 -29 L -15 -30 L -10 -42 L 0 -47 L 9 -43 L 14 -31 L 19 -30 L 24 -16 L 28 -15 L 35 0 Z";

    /// <summary>A peat spade with its wing, 100 high.</summary>
    public const string Spade =
        "M -10 -100 C -4 -103 4 -103 10 -100 L 9 -94 C 6 -95 4 -95 2.6 -95 L 2.6 -44 L 15 -42 L 14 -6 L 0 2 L -14 -6 L -15 -42 L -2.6 -44 L -2.6 -95 C -4 -95 -6 -95 -9 -94 Z M 15 -42 L 25 -38 L 23 -14 L 14 -10 Z";
}
