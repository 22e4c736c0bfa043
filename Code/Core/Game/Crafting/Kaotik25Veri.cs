namespace Velquor.Core;

/// <summary>What the wheels of the generator show. It says nothing of the reward, which the server picks. In English: "chaotic data".</summary>
public static class Kaotik25Veri
{
    // The pieces that share a list, and its length
    private static readonly (uint[] Pieces, int Length)[] s_lists =
    [
        ([389160000, 389161000], 75), ([389162000], 75), ([389163000], 74), ([389164000, 389165000], 75), ([389166000], 94),
        ([389196000, 389197000, 389201000], 54), ([389198000], 54), ([389199000], 54), ([389205000], 54),
        ([810943000], 94), ([810944000], 94), ([810948000], 94), ([810949000], 94), ([810950000], 94), ([810951000], 94), ([810952000], 94),
    ];

    private static Dictionary<uint, uint[]>? s_outcomes;

    /// <summary>The items by the basic number of a piece: equipment from all over the item table. In English: "what comes out".</summary>
    public static IReadOnlyDictionary<uint, uint[]> Cikanlar => s_outcomes ??= Build();

    private static Dictionary<uint, uint[]> Build()
    {
        uint[] equipment = [.. CGameBase.s_pTbl_Items_Basic
            .Where(row => row.Value is { byAttachPoint: < GameDef.ITEM_POS_INVENTORY, dwIDIcon: not 0 }).Select(row => row.Key)];
        var outcomes = new Dictionary<uint, uint[]>();
        foreach (var (offset, (pieces, length)) in s_lists.Index())
        {
            var count = Math.Min(length, equipment.Length);
            uint[] list = [.. Enumerable.Range(0, count).Select(i => equipment[(offset + i * equipment.Length / count) % equipment.Length])];
            foreach (var piece in pieces)
                outcomes[piece] = list;
        }
        return outcomes;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_outcomes = null;
}
