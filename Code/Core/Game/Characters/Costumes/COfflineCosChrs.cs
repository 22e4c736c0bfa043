using System.Globalization;
using System.Text;
using static Velquor.Core.PlayerBaseDef;

namespace Velquor.Core;

/// <summary>What a costume adds to one character: up to four models that hang on its joints, and an effect on each hand.</summary>
public sealed class COfflineCosChrs
{
    // The kinds; the gloves have no model.
    public const int Wings = 0, Fairy = 1, Talisman = 2, Emblem = 3, Gloves = 4;

    private const int ModelKinds = 4;
    private const int Hands = 2;
    private const int GloveAttachPoint = 100;
    private const float EmblemDrop = 0.5f;
    private const string TableFile = @"Data\chrtypepartitem.tbl";

    // The slot of the costume that is meant for each kind
    private static readonly int[] s_homeSlots = [OFFLINE_COSP_WINGS, OFFLINE_COSP_FAIRY, OFFLINE_COSP_TALISMAN, OFFLINE_COSP_EMBLEM];

    private static Dictionary<uint, ChrTypePartItem>? s_ChrTypePartItems;

    public readonly CQ7Chr?[] m_pChrs = new CQ7Chr?[ModelKinds];
    public readonly int[] m_iJoints = new int[ModelKinds];
    public readonly string?[] m_szFNs = new string?[ModelKinds];
    public readonly CQ7FXPlug?[] m_pGloveFX = new CQ7FXPlug?[Hands];
    public readonly string?[] m_szGloveFX = new string?[Hands];

    /// <summary>The model of an item, by the id of its basic row.</summary>
    public static ChrTypePartItem? ChrTypePartItemFind(uint dwBaseID) => (s_ChrTypePartItems ??= LoadTable()).GetValueOrDefault(dwBaseID);

    /// <summary>The effect file of a glove for hand 1 or 2; null when the item has none.</summary>
    public static string? GloveFXFile(uint dwItemID, int iHand, sbyte iRace)
    {
        if (CPlayerBase.OfflineCosItem(dwItemID, GloveAttachPoint) is not { dwIDResrc: var id })
            return null;
        var variant = GameDef.IsLaterRace(iRace) ? "_1" : "";
        return FormattableString.Invariant($@"Chr\{id / 10_000_000}_{id / 1000 % 10_000:D4}_{id / 10 % 100:D2}_{id % 10}_{iHand}{variant}.q7fxplug");
    }

    public CQ7Chr? Chr(int iKind) => (uint)iKind < ModelKinds ? m_pChrs[iKind] : null;

    /// <summary>Loads what the slots of a costume ask for, and keeps what has not changed.</summary>
    public void Set(uint[]? dwCospre, sbyte iRace)
    {
        SetGloves(dwCospre, iRace);
        SetModels(dwCospre);
    }

    /// <summary>As <see cref="Set"/>, without the effects on the hands.</summary>
    public void SetModels(uint[]? dwCospre)
    {
        for (var kind = 0; kind < ModelKinds; kind++)
        {
            var item = ItemOfKind(dwCospre, kind);
            m_iJoints[kind] = item?.iJoint ?? 0;
            if (!SameFile(item?.szFN, m_szFNs[kind]))
                ModelSet(kind, item?.szFN);
        }
    }

    public void SetGloves(uint[]? dwCospre, sbyte iRace)
    {
        for (var hand = 0; hand < Hands; hand++)
        {
            var file = GloveFXFile(dwCospre?.ElementAtOrDefault(OFFLINE_COSP_GLOVE + hand) ?? 0, hand + 1, iRace);
            if (SameFile(file, m_szGloveFX[hand]))
                continue;
            m_pGloveFX[hand]?.Dispose();
            m_szGloveFX[hand] = file;
            m_pGloveFX[hand] = Load<CQ7FXPlug>(file, "COfflineCosChrs - glove effect failed: {}");
        }
    }

    /// <summary>Ticks and draws on the posed model of the wearer the kinds that are shown; without a test, all.</summary>
    public void Render(CQ7Chr? pOwner, Func<int, bool>? fnShown)
    {
        if (pOwner == null)
            return;
        foreach (var glove in m_pGloveFX)
        {
            if (glove == null || fnShown?.Invoke(Gloves) == false)
                continue;
            glove.Tick(pOwner);
            glove.Render();
        }
        RenderModels(pOwner, fnShown, pOwner.m_vPos);
    }

    /// <summary>Draws the models on a wearer in a window.</summary>
    /// <param name="owner">The wearer's model.</param>
    /// <param name="isShown">Which kinds are drawn.</param>
    /// <param name="inView">A place before the camera: elsewhere they would neither move nor show.</param>
    /// <param name="detail">Their level of detail there.</param>
    public void RenderInWindow(CQ7Chr owner, Func<int, bool> isShown, in __Vector3 inView, int detail) => RenderModels(owner, isShown, inView, detail);

    public void Release() => Set(null, 0);

    /// <summary>What is loaded in one line, for the log.</summary>
    public string Text()
    {
        var text = new StringBuilder();
        for (var hand = 0; hand < Hands; hand++)
            text.Append(CultureInfo.InvariantCulture, $" glove{hand}={m_szGloveFX[hand] ?? "-"}{(m_pGloveFX[hand] == null ? "(x)" : "")}");
        for (var kind = 0; kind < ModelKinds; kind++)
            text.Append(CultureInfo.InvariantCulture, $" {kind}={m_szFNs[kind] ?? "-"}{(m_pChrs[kind] is { } model ? $"@{m_iJoints[kind]} lod{model.m_nLOD}" : "")}");
        return text.ToString();
    }

    [Reset(Lifetime.Client)]
    private static void ForgetTable() => s_ChrTypePartItems = null;

    private static Dictionary<uint, ChrTypePartItem> LoadTable()
    {
        var table = new CQ7TableBase<__TABLE_CHRTYPEPART25>();
        if (!CQ7TableBaseImpl.LoadFromFile(table, TableFile))
        {
            CLogWriter.Write($"COfflineCosChrs - {TableFile} missing: costume models are not drawn");
            return [];
        }
        var items = table.ToDictionary(row => row.Key, row => new ChrTypePartItem(row.Value.szFN, row.Value.byJoint, row.Value.byKind));

        // Some tables give the wings of the two nations each other's files.
        const uint first = 900701000, second = 900702000;
        if (items.TryGetValue(first, out var a) && items.TryGetValue(second, out var b)
            && a.szFN.Contains("WC_Dorv", StringComparison.OrdinalIgnoreCase))
            (items[first], items[second]) = (a with { szFN = b.szFN }, b with { szFN = a.szFN });
        return items;
    }

    // An item shows from any of the four slots, but the one in the slot of its kind comes first.
    private static ChrTypePartItem? ItemOfKind(uint[]? costume, int kind)
    {
        ChrTypePartItem? found = null;
        foreach (var slot in s_homeSlots)
        {
            var id = costume?.ElementAtOrDefault(slot) ?? 0;
            if (id != 0 && ChrTypePartItemFind(CGameBase.BaseNumber(id)) is { } item && item.iKind == kind && (found == null || slot == s_homeSlots[kind]))
                found = item;
        }
        return found;
    }

    private static bool SameFile(string? a, string? b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    private static T? Load<T>(string? file, string failure) where T : CQ7BaseFileAccess, new()
    {
        if (string.IsNullOrEmpty(file))
            return null;
        var loaded = new T();
        if (loaded.LoadFromFile(file))
            return loaded;
        CLogWriter.Write(failure, file);
        loaded.Dispose();
        return null;
    }

    private void RenderModels(CQ7Chr owner, Func<int, bool>? isShown, in __Vector3 place, int? detail = null)
    {
        for (var kind = 0; kind < ModelKinds; kind++)
        {
            if (m_pChrs[kind] is { } model && isShown?.Invoke(kind) != false && owner.MatrixGet(m_iJoints[kind]) is { } joint)
                RenderModel(model, joint, owner, kind == Emblem ? EmblemDrop : 0, place, detail);
        }
    }

    private static void RenderModel(CQ7Chr model, in __Matrix44 joint, CQ7Chr owner, float drop, in __Vector3 place, int? detail)
    {
        var wearer = owner.m_Matrix;
        wearer.SubPos(new __Vector3(0, drop, 0));
        var world = joint * wearer;
        model.m_vPos = place; // For the level of detail
        model.m_Matrix = world;
        model.Tick(My3D.FRAME_SELFPLAY);
        model.m_nLOD = detail ?? model.m_nLOD;
        model.m_Matrix = world;
        model.Render();
    }

    private void ModelSet(int kind, string? file)
    {
        m_pChrs[kind]?.Dispose();
        m_szFNs[kind] = file;
        var model = m_pChrs[kind] = Load<CQ7Chr>(file, "COfflineCosChrs - costume model failed: {}");
        model?.AniCurSet(model.AniCtrl()?.Count > 1 ? 1 : 0, false, CPlayerBase.FLT_MIN, 0, true);
    }

    /// <summary>The character file of a costume item, the wearer's joint that it hangs on, and its kind.</summary>
    public sealed record ChrTypePartItem(string szFN, int iJoint, int iKind);
}
