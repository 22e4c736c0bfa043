using System.Globalization;
using System.Text;
using static Velquor.Core.GameDef;
using static Velquor.Core.PlayerBaseDef;

namespace Velquor.Core;

// A costume lies over the equipment: it replaces parts of the body and adds models. And the colour of the hair.
public partial class CPlayerBase
{
    private const int CostumeHelmetPoint = 107;

    // A set is worn as its upper piece; the others follow it in the item table.
    private static readonly (int Part, uint IdOffset, int AttachPoint)[] s_costumeSet =
        [(PART_POS_UPPER, 0, 105), (PART_POS_LOWER, 1000, 106), (PART_POS_HANDS, 3000, 108), (PART_POS_FEET, 4000, 109)];

    // For each kind of COfflineCosChrs: the option that hides it on everybody, and the inventory's toggles that hide it on the player's character
    private static readonly (string Option, string[] Toggles)[] s_costumeSwitches =
    [
        ("UserOption/HideWings", ["btn_WingPreView", "btn_WingPreView_1", "btn_WingPreView_2"]),
        ("UserOption/HideFairies", ["btn_FairyView"]),
        ("UserOption/HideTalismans", ["btn_talisman"]),
        ("UserOption/HideEmblems", ["btn_emblePreView"]),
        ("UserOption/HideVorize", []),
    ];

    /// <summary>The toggles of the inventory that are off.</summary>
    public static readonly HashSet<string> s_OfflineCosViewOff = [];

    /// <summary>The item in each slot of the costume; 0 for none.</summary>
    public readonly uint[] m_dwOfflineCospre = new uint[OFFLINE_COSP_COUNT];

    /// <summary>The parts that show the costume.</summary>
    public readonly bool[] m_bOfflineCosPart = new bool[PART_POS_COUNT];

    public readonly COfflineCosChrs m_OfflineCosChrs = new();

    /// <summary>The player hides the costume; what the server sent stays in the next.</summary>
    public bool m_bHideCospre25;

    public uint[]? m_dwCospreRaw25;
    public bool m_bOfflineCosApplying;

    /// <summary>0xBBGGRR; 0 leaves the hair as it is.</summary>
    public uint m_dwOfflineHairColor;

    private Func<int, bool>? m_fnCosShown80;

    public static bool OfflineCosViewOff(string key) => s_OfflineCosViewOff.Contains(key);

    /// <summary>The row of a costume item, if it is worn at that point and has a model.</summary>
    public static __TABLE_ITEM_BASIC? OfflineCosItem(uint item, int attachPoint) =>
        item != 0 && BasicRowOf(item) is { dwIDResrc: not 0 } row && row.byAttachPoint == attachPoint ? row : null;

    /// <summary>The part file of a costume item for a race; null when the content has none.</summary>
    public static string? OfflineCosPartFN(__TABLE_ITEM_BASIC? row, uint item, int race)
    {
        if (row == null)
            return null;
        var id = FindItemExt25(row, item) is { dwIDResrc: not 0 } ext ? ext.dwIDResrc : row.dwIDResrc;
        var name = FormattableString.Invariant($@"Item\{id / 10_000_000}_{id / 1000 % 10_000 + race:0000}_{id / 10 % 100:00}_{id % 10}");
        return FileIO.Exists(name + ".q7cpart") || FileIO.Exists(name + ".q7cskins") ? name + ".q7cpart" : null;
    }

    /// <summary>For each part of the body the file that a costume puts there, or "".</summary>
    public static string[] OfflineCosprePartFNs(uint[]? items, int race, bool hideAll, bool hideHelmet)
    {
        var files = NewStringArray(PART_POS_COUNT);
        if (items == null || hideAll)
            return files;
        string FileOf(uint item, int attachPoint) => OfflineCosPartFN(OfflineCosItem(item, attachPoint), item, race) ?? "";

        var set = items.ElementAtOrDefault(OFFLINE_COSP_BREAST);
        if (OfflineCosItem(set, s_costumeSet[0].AttachPoint) != null)
        {
            foreach (var (part, offset, attachPoint) in s_costumeSet)
                files[part] = FileOf(offset == 0 ? set : BaseNumber(set) + offset, attachPoint);
        }
        if (!hideHelmet)
            files[PART_POS_HAIR_HELMET] = FileOf(items.ElementAtOrDefault(OFFLINE_COSP_HELMET), CostumeHelmetPoint);
        return files;
    }

    /// <summary>Whether a kind of <see cref="COfflineCosChrs"/> is shown, on the player's character or on another.</summary>
    public static bool OfflineCosChrShown(int kind, bool own) =>
        (uint)kind < s_costumeSwitches.Length
        && !COption25.On(s_costumeSwitches[kind].Option)
        && !(own && Array.Exists(s_costumeSwitches[kind].Toggles, OfflineCosViewOff));

    public bool OfflineCosChrShown(int kind) => OfflineCosChrShown(kind, this == s_pPlayer);

    /// <summary>Colours the hair of a model; a helmet in its place stays as it is.</summary>
    public static void OfflineApplyHairColor(CQ7Chr? model, uint color)
    {
        if (model?.Part(PART_POS_HAIR_HELMET) is not { } hair || !hair.m_szFileName.Contains("_hair", StringComparison.OrdinalIgnoreCase))
            return;
        var isOwn = (color & 0xFFFFFF) == 0;
        hair.m_Mtl.Diffuse = isOwn
            ? hair.m_MtlOrg.Diffuse
            : new __ColorValue((byte)color / 255f, (byte)(color >> 8) / 255f, (byte)(color >> 16) / 255f, hair.m_MtlOrg.Diffuse.a);
        // Under the device's lights, on the stages and in windows, the hair would keep its old colour wherever it is in the shade.
        hair.m_Mtl.Ambient = isOwn ? hair.m_MtlOrg.Ambient : hair.m_Mtl.Diffuse;
    }

    public void OfflineHairColorSet(uint color)
    {
        m_dwOfflineHairColor = color & 0xFFFFFF;
        OfflineApplyHairColorToModels();
    }

    public virtual void OfflineApplyHairColorToModels() => OfflineApplyHairColor(m_Chr, m_dwOfflineHairColor);

    public void OfflineCospreSet(int slot, uint item)
    {
        if (slot is < 0 or >= OFFLINE_COSP_COUNT || m_dwOfflineCospre[slot] == item)
            return;
        m_dwOfflineCospre[slot] = item;
        OfflineCospreApply();
    }

    /// <summary>Slots that the array does not reach become empty.</summary>
    public void OfflineCospreSetAll(uint[]? items)
    {
        Span<uint> wanted = stackalloc uint[OFFLINE_COSP_COUNT];
        items.AsSpan(0, Math.Min(items?.Length ?? 0, wanted.Length)).CopyTo(wanted);
        if (wanted.SequenceEqual(m_dwOfflineCospre))
            return;
        wanted.CopyTo(m_dwOfflineCospre);
        OfflineCospreApply();
    }

    public void OfflineCospreApply()
    {
        OfflineCosprePartsApply();
        OfflineCospreApplyModelsOnly();
    }

    public virtual void OfflineCospreApplyModelsOnly() => m_OfflineCosChrs.Set(m_dwOfflineCospre, Race());

    /// <summary>Puts the costume's parts on, and the equipment back where the costume has gone.</summary>
    public void OfflineCosprePartsApply()
    {
        if (m_bOfflineCosApplying || m_Chr.PartCount() < PART_POS_COUNT || m_iOfflineTransformSkill != 0)
            return;
        var own = this == s_pPlayer;
        var files = OfflineCosprePartFNs(
            m_dwOfflineCospre, Race(), own && OfflineCosViewOff("btn_CosPreView"), own && OfflineCosViewOff("btn_helmetview"));
        m_bOfflineCosApplying = true;
        try
        {
            for (var slot = 0; slot < files.Length; slot++)
            {
                var wasShown = m_bOfflineCosPart[slot];
                m_bOfflineCosPart[slot] = files[slot].Length > 0;
                if (m_bOfflineCosPart[slot])
                    OfflineCosPartSet(slot, files[slot]);
                else if (wasShown)
                    OfflineCosPartRestore(slot);
            }
        }
        finally
        {
            m_bOfflineCosApplying = false;
        }
    }

    public virtual void OfflineCosPartSet(int slot, string file) => m_Chr.PartSet(slot, file)?.TexOverlapSet("");

    /// <summary>Shows the worn item again, or the bare part.</summary>
    public void OfflineCosPartRestore(int slot)
    {
        WearAgain(slot);
        if (m_pItemPartBasics[slot] != null)
            Part(slot)?.TexOverlapSet(m_partDust[slot] ?? "");
        if (slot != PART_POS_HAIR_HELMET)
            return;
        if (m_bHideHelmet25)
            InitHair();
        OfflineApplyHairColorToModels();
    }

    /// <summary>Keeps the hair colour and the costume on top of a part that changed.</summary>
    public void OfflineCospreAfterPartSet()
    {
        if (m_bOfflineCosApplying)
            return;
        OfflineApplyHairColorToModels();
        if (m_bOfflineCosPart.AsSpan().Contains(true))
            OfflineCosprePartsApply();
    }

    public void OfflineCospreRenderChrs()
    {
        if (m_fOfflineStealthAlpha >= 1 && (m_iOfflineTransformSkill == 0 || m_bOfflineTransformUpc))
            m_OfflineCosChrs.Render(m_Chr, m_fnCosShown80 ??= OfflineCosChrShown);
    }

    public void OfflineCospreRelease()
    {
        Array.Clear(m_dwOfflineCospre);
        Array.Clear(m_bOfflineCosPart);
        m_OfflineCosChrs.Release();
        m_dwOfflineHairColor = 0;
    }

    /// <summary>The costume in one line, for the log.</summary>
    public string OfflineCospreText()
    {
        var text = new StringBuilder("cospre:");
        for (var slot = 0; slot < OFFLINE_COSP_COUNT; slot++)
        {
            if (m_dwOfflineCospre[slot] != 0)
                text.Append(CultureInfo.InvariantCulture, $" {slot}={m_dwOfflineCospre[slot]}");
        }
        text.Append(" parts:");
        for (var slot = 0; slot < PART_POS_COUNT; slot++)
            text.Append(CultureInfo.InvariantCulture, $" {slot}{(m_bOfflineCosPart[slot] ? "*" : "")}={Part(slot)?.m_szFileName}");
        return text.Append(CultureInfo.InvariantCulture, $" chrs:{m_OfflineCosChrs.Text()} hair:{m_dwOfflineHairColor:X6}").ToString();
    }
}
