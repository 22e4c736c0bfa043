using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Many looks of NPCs name heads of another skeleton, files that the content lacks, or models that hold their weapon already.
// These rules fit them to the client before a model is built.
public partial class CGameProcMain
{
    private const string PlayerFilePrefix = "upc_";
    private const int RaceKeyLength = 6; // "upc_" and the two letters of the nation
    private const int FirstExtraPart = 6, LastExtraPart = 9, ExtraPartMark = 7;
    private const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    /// <summary>Looks whose model carries its own weapon.</summary>
    public static readonly HashSet<uint> LooksOwnWeapon25 = [11710];

    // The joints of right hand, left hand and shield as the table has them, and as they should be.
    private static readonly Dictionary<uint, ((int, int, int) Wrong, (int, int, int) Right)> s_LooksJointFixes25 = new()
    {
        [11710] = ((49, 54, 5), (42, 47, 45)),
        [21710] = ((49, 54, 5), (42, 47, 45)),
    };

    public static void FixNpcLooks25(CQ7TableBase<__TABLE_PLAYER_LOOKS>? table)
    {
        foreach (var (id, (wrong, right)) in s_LooksJointFixes25)
        {
            if (table?.Find(id) is { } row && (row.iJointRH, row.iJointLH, row.iJointLH2) == wrong)
                (row.iJointRH, row.iJointLH, row.iJointLH2) = right;
        }
    }

    /// <summary>The file for one of the six body parts: the row's own, or that of a player with the same skeleton where it is missing.</summary>
    public static string NpcPartOrDefault25(__TABLE_PLAYER_LOOKS row, int slot)
    {
        var name = row.szPartFNs[slot];
        if (string.IsNullOrEmpty(name))
            return name;
        if (slot is PART_POS_FACE or PART_POS_HAIR_HELMET)
            name = HeadOfSkeleton25(row.szJointFN, name, slot);
        if (PartExists(name))
            return name;
        var ofPlayer = UpcLooksOfJoint25(row.szJointFN, Stem25(row.szPartFNs[PART_POS_FACE]))?.szPartFNs[slot];
        return !string.IsNullOrEmpty(ofPlayer) && PartExists(ofPlayer) ? ofPlayer : name;
    }

    /// <summary>Adds the parts beyond the usual six.</summary>
    public static void NpcExtraParts25(CPlayerNPC? npc, __TABLE_PLAYER_LOOKS? row)
    {
        if (npc == null || row == null || !string.IsNullOrEmpty(row.szChrFN) || string.IsNullOrEmpty(row.szPartFNs[ExtraPartMark]))
            return;
        for (var slot = FirstExtraPart; slot <= LastExtraPart && slot < row.szPartFNs.Length; slot++)
        {
            if (string.IsNullOrEmpty(row.szPartFNs[slot]))
                continue;
            while (npc.m_Chr.PartCount() <= slot)
                npc.m_Chr.PartAdd();
            npc.m_Chr.PartSet(slot, row.szPartFNs[slot]);
        }
    }

    /// <summary>Whether an NPC may hold what the server names: it has hands, and no weapon among its parts.</summary>
    public static bool NpcTakesHandItems25(__TABLE_PLAYER_LOOKS? row, CQ7Chr? model) =>
        row is not (null or { iJointRH: 0, iJointLH: 0, iJointLH2: 0 }) && !LooksOwnWeapon25.Contains(row.dwID)
        && !row.szPartFNs.Any(IsWeaponPart25) && model?.m_Parts.Exists(part => IsWeaponPart25(part.m_szFileName)) != true;

    public static bool ChrOwnWeapon25(CQ7Chr? model, int plugSlot) => IsRealPlug25(model?.Plug(plugSlot)?.m_szFileName);

    /// <summary>A player's face or hair, renamed to the one that is made for a skeleton.</summary>
    public static string HeadOfSkeleton25(string jointFile, string name, int slot)
    {
        var stem = Stem25(name);
        if (!stem.StartsWith(PlayerFilePrefix, AnyCase) || HeadPrefix(stem) is not { } head)
            return name;
        var prefixes = PlayerLooksOf(jointFile).Select(row => HeadPrefix(Stem25(row.szPartFNs[slot]))).OfType<string>().ToList();
        if (prefixes.Count == 0 || prefixes.Exists(prefix => prefix.Equals(head, AnyCase)))
            return name;
        var key = stem[..Math.Min(RaceKeyLength, stem.Length)];
        var chosen = prefixes.Find(prefix => prefix.StartsWith(key, AnyCase)) ?? prefixes[0];
        var separator = LastSep25(name);
        return (separator > 0 ? name[..separator] + '\\' : "") + chosen + name[(separator + 1 + head.Length)..];
    }

    /// <summary>The looks of a player with this skeleton, of the face's nation if there are such.</summary>
    public static __TABLE_PLAYER_LOOKS? UpcLooksOfJoint25(string? jointFile, string faceStem)
    {
        if (string.IsNullOrEmpty(jointFile))
            return null;
        var rows = PlayerLooksOf(jointFile).ToList();
        var key = faceStem.Length >= RaceKeyLength && faceStem.StartsWith(PlayerFilePrefix, AnyCase) ? faceStem[..RaceKeyLength] : "";
        return rows.Find(row => Stem25(row.szPartFNs[PART_POS_FACE]).StartsWith(key, AnyCase)) ?? rows.FirstOrDefault();
    }

    public static bool IsWeaponPart25(string? name)
    {
        var stem = Stem25(name);
        return stem.Contains("weapon", AnyCase) || stem.Contains("_wep", AnyCase) || stem.Contains("_wea_", AnyCase) || stem.EndsWith("_wea", AnyCase);
    }

    /// <summary>False for the plugs that only keep a place.</summary>
    public static bool IsRealPlug25(string? name) =>
        Stem25(name) is { Length: > 0 } stem && !stem.StartsWith("untitled", AnyCase) && !stem.StartsWith("dummy", AnyCase);

    /// <summary>A file's name without folder and extension.</summary>
    public static string Stem25(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return "";
        var (separator, dot) = (LastSep25(name), name.LastIndexOf('.'));
        return name[(separator + 1)..(dot > separator ? dot : name.Length)];
    }

    public static int LastSep25(string path) => path.AsSpan().LastIndexOfAny('\\', '/');

    private static bool PartExists(string name) => FileIO.Exists(s_szPath + name);

    // What stands before "_face" or "_hair".
    private static string? HeadPrefix(string stem) =>
        Math.Max(stem.LastIndexOf("_face", AnyCase), stem.LastIndexOf("_hair", AnyCase)) is > 0 and var at ? stem[..at] : null;

    private static IEnumerable<__TABLE_PLAYER_LOOKS> PlayerLooksOf(string jointFile) =>
        s_pTbl_UPC_Looks.Select(row => row.Value).Where(row => row.szJointFN.Equals(jointFile, AnyCase));
}
