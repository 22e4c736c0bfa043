namespace Velquor.UI.Mobil;

/// <summary>Which townsfolk have nothing to say. In English: "mobile: talk with NPCs".</summary>
public static class MobilNpcEtkilesim
{
    // By their kinds, in ascending order; the first is that of pets. In English: "silent kinds".
    private static readonly int[] s_SessizProto =
    [
        511, 11021, 11041, 11042, 11043, 11044, 11047, 14408, 14411, 14424, 14425, 14439, 18031, 18033, 19020, 21011, 21021, 21022, 21041, 21042, 21043,
        21044, 21045, 21051, 21510, 24408, 24411, 24412, 24413, 24425, 24434, 25051, 25052, 25053, 25054, 25055, 25056, 25057, 25058, 25059, 25060,
        25061, 25062, 25063, 25064, 25068, 25070, 25075, 25076, 25077, 25078, 25080, 25081, 25082, 25083, 25110, 25111, 25112, 25113, 25114, 25116,
        25117, 25118, 25119, 25120, 25121, 25122, 25123, 25146, 25147, 25148, 25163, 25164, 25165, 25166, 25167, 25171, 25172, 25173, 25242, 29028,
        30334, 30335, 30336, 30337, 30338, 30339, 30340, 30341, 30391, 30395, 31515, 31550, 31552, 31553, 31554, 31556, 31558, 31560, 31564, 31566,
        31568, 31570, 31572, 31573, 31700, 32142, 32287, 32288, 32510, 32511, 32520, 32521, 32523, 32524, 32525, 32526, 32527, 32528, 32531, 32532,
        32550, 32552, 32555, 32585, 32586, 32587, 32588, 32589, 32608,
    ];

    /// <summary>Whether a kind of NPC answers when it is spoken to. In English: "opens".</summary>
    public static bool Acilir(int proto) => Array.BinarySearch(s_SessizProto, proto) < 0;
}
