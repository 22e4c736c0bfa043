/*
 * Builds a player's or creature's model from a row of the looks table and puts clothes, arms,
 * faces and hair on it, asserting at each step that the files were loaded. Of comes first, since
 * it sets the joints and allocates the slots that Dress, Wear and Face fill. The caller disposes
 * of the model.
 */
namespace Velquor.Tests.Practice;

/// <summary>Models put together from the realm's tables. A file that is missing fails the test.</summary>
internal static class Figures
{
    private const int FaceSlot = 2, HairSlot = 5, Shield = 60;

    /// <summary>Each class in both sets of clothes: the number of the upper piece, then what is in the hands.</summary>
    public static readonly uint[][] Sets =
    [
        [291001000, 310002000, 600002000], [291002000, 210003000, 600003000], [301001000, 110002000], [301002000, 700003000],
        [311001000, 180001000], [311002000, 180003000], [321001000, 410001000, 600004000], [321002000, 410003000],
    ];

    public static CQ7Chr Of(__TABLE_PLAYER_LOOKS looks)
    {
        var model = new CQ7Chr();
        model.JointSet(looks.szJointFN);
        model.AniCtrlSet(looks.szAniFN);
        model.PartAlloc(6);
        model.PlugAlloc(4);
        foreach (var (slot, file) in looks.szPartFNs.Index().Where(part => part.Item != ""))
            Part(model, slot, file);
        return model;
    }

    public static void Dress(CQ7Chr model, __TABLE_PLAYER_LOOKS looks, uint[] set)
    {
        model.PlugAlloc(4);
        // The arms come first, then five pieces that are 1,000,000 apart: 291001000 leads to
        // 292001000 and on to 295001000.
        foreach (var item in set.Skip(1).Concat(Enumerable.Range(0, 5).Select(piece => set[0] + (uint)piece * 1_000_000)))
            Wear(model, looks, item);
    }

    public static void Wear(CQ7Chr model, __TABLE_PLAYER_LOOKS looks, uint item)
    {
        var basic = CGameBase.s_pTbl_Items_Basic.Find(item)!;
        // The client itself derives the file and the slot from the item; whatever is not a part is
        // hung on a joint as a plug.
        if (CGameBase.MakeResrcFileNameForUPC(basic, null, out var file, out _, out var part, out var hand,
            (byte)looks.dwID) == GameDef.ITEM_TYPE_PART)
        {
            Part(model, part, file);
            return;
        }
        var plug = model.PlugSet(hand, file)!;
        Assert.True(plug.PMesh() != null && plug.Tex() != null, $"{item}: {file}");
        var left = basic.byClass == Shield ? looks.iJointLH2 : looks.iJointLH;
        // The joint written in the plug's file must be the one that the looks name for that hand;
        // a shield has a left joint of its own.
        Assert.Equal(hand == GameDef.PLUG_POS_RIGHTHAND ? looks.iJointRH : left, plug.m_nJointIndex);
    }

    public static void Face(CQ7Chr model, __TABLE_PLAYER_LOOKS looks, int face, int hair)
    {
        // Puts two digits before the dot, so that "a.b" with face 3 becomes "a03.b". Each dot is
        // replaced, so the name may have only one.
        Part(model, FaceSlot, looks.szPartFNs[FaceSlot].Replace(".", $"{face:00}."));
        Part(model, HairSlot, looks.szPartFNs[HairSlot].Replace(".", $"{hair:00}."));
    }

    private static void Part(CQ7Chr model, int slot, string file) =>
        Assert.True(model.PartSet(slot, file) is { } part && part.Skins() != null && part.Tex() != null, file);
}
