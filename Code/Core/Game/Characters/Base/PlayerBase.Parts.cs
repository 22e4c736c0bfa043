using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The skeleton and the parts of the body, and the wear of the items that show on it.
public partial class CPlayerBase
{
    private const string HardDust = @"Misc\Dust_Hard.dxt";
    private const string SoftDust = @"Misc\Dust_Soft.dxt";
    private const int HardDustPercent = 30;
    private const int SoftDustPercent = 70;

    // The joints of a player's skeleton that can play different animations
    private const int FirstUpperJoint = 1, LastUpperJoint = 15;
    private const int FirstLegJoint = 16, LastLegJoint = 23;

    /// <summary>The rows of what is worn, by PART_POS_ of <see cref="GameDef"/>.</summary>
    public readonly __TABLE_ITEM_BASIC?[] m_pItemPartBasics = new __TABLE_ITEM_BASIC?[PART_POS_COUNT];

    public readonly __TABLE_ITEM_EXT?[] m_pItemPartExts = new __TABLE_ITEM_EXT?[PART_POS_COUNT];
    // The dust on what is worn, which a costume hides
    private readonly string?[] m_partDust = new string?[PART_POS_COUNT];

    public __TABLE_PLAYER_LOOKS? m_pLooksRef;

    /// <summary>The player hides the helmet; what it is stays in the next two.</summary>
    public bool m_bHideHelmet25;

    public uint m_dwHelmet25;
    public int m_iHelmetDur25;

    /// <summary>The skill that gives the character another form; 0 for none.</summary>
    public int m_iOfflineTransformSkill;

    /// <summary>The form is a player's figure, or an object.</summary>
    public bool m_bOfflineTransformUpc, m_bOfflineTransformBuilding;

    public sbyte m_eOfflineRaceBeforeTransform;

    /// <summary>"Default part": face or hair are being tried in place of a part that did not load.</summary>
    public bool m_bParcaVarsayilan25;

    /// <summary>The looks row with the bare parts of the race.</summary>
    protected __TABLE_PLAYER_LOOKS? RaceLooks => s_pTbl_UPC_Looks.Find((uint)Race()) ?? m_pLooksRef;

    protected bool WearsRobe => m_pItemPartBasics[PART_POS_UPPER] is { byIsRobeType: not 0 };

    public CQ7CPart? Part(int slot) => m_Chr.Part(slot);

    /// <summary>Gives the character the skeleton and animations of a looks row, or the whole model that the row names.</summary>
    public virtual bool InitChr(__TABLE_PLAYER_LOOKS? looks)
    {
        if (looks == null)
            return false;
        m_pLooksRef = looks;
        if (looks.szChrFN.Length > 0)
        {
            var position = Position();
            m_Chr.LoadFromFile(looks.szChrFN);
            m_Chr.PosSet(position);
            return true;
        }
        m_Chr.JointSet(looks.szJointFN);
        m_Chr.AniCtrlSet(looks.szAniFN);
        if (!IsNpcRace)
        {
            m_Chr.JointPartSet(0, FirstLegJoint, LastLegJoint);
            m_Chr.JointPartSet(1, FirstUpperJoint, LastUpperJoint);
        }
        if (looks.szFXPlugFN.Length > 0)
            m_Chr.FXPlugSet(looks.szFXPlugFN);
        return true;
    }

    /// <summary>Puts the hair on; only players have any to choose.</summary>
    public virtual void InitHair()
    {
    }

    public virtual void InitFace()
    {
    }

    /// <summary>Wears an item on a part of the body; without a file, or with one that does not load, the part is bare.</summary>
    public virtual CQ7CPart? PartSet(int slot, string? file, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        if (!MayChangePart(slot))
            return null;
        var woreRobe = WearsRobe;
        (m_pItemPartBasics[slot], m_pItemPartExts[slot]) = (basic, ext);
        if (WearsRobe && slot is PART_POS_UPPER or PART_POS_LOWER)
            ModelPartSet(PART_POS_LOWER, ""); // The item stays known, for when the robe comes off.
        else if (woreRobe && slot == PART_POS_UPPER)
            WearAgain(PART_POS_LOWER);

        var part = WearsRobe && slot == PART_POS_LOWER ? Part(slot) : LoadPart(slot, file);
        (m_pItemPartBasics[slot], m_pItemPartExts[slot]) = (basic, ext); // Face and hair came through here without rows.
        if (basic == null && ext == null)
            part?.TexOverlapSet("");
        OfflineCospreAfterPartSet();
        return part;
    }

    /// <summary>The bare part of the race, for one that did not load.</summary>
    public CQ7CPart? PartDefault25(int slot)
    {
        if (slot is not (PART_POS_FACE or PART_POS_HAIR_HELMET))
            return LoadBarePart(slot);
        if (m_bParcaVarsayilan25)
        {
            CLogWriter.Write("[parca] varsayilan sac / yuz dosyasi da yok: irk {} parca {} — taban dosya takildi", Race(), slot);
            return LoadBarePart(slot);
        }
        m_bParcaVarsayilan25 = true;
        try
        {
            return LoadFaceOrHair(slot);
        }
        finally
        {
            m_bParcaVarsayilan25 = false;
        }
    }

    /// <summary>Shows the wear of the item in a slot of the equipment, an ITEM_SLOT_ of <see cref="GameDef"/>, as dust.</summary>
    public virtual void DurabilitySet(int itemSlot, int durability)
    {
        switch (itemSlot)
        {
            case ITEM_SLOT_HEAD: PartDurabilitySet(PART_POS_HAIR_HELMET, durability); break;
            case ITEM_SLOT_UPPER: PartDurabilitySet(PART_POS_UPPER, durability); break;
            case ITEM_SLOT_LOWER: PartDurabilitySet(PART_POS_LOWER, durability); break;
            case ITEM_SLOT_GLOVES: PartDurabilitySet(PART_POS_HANDS, durability); break;
            case ITEM_SLOT_SHOES: PartDurabilitySet(PART_POS_FEET, durability); break;
            case ITEM_SLOT_HAND_RIGHT: PlugDurabilitySet(PLUG_POS_RIGHTHAND, durability); break;
            case ITEM_SLOT_HAND_LEFT: PlugDurabilitySet(PLUG_POS_LEFTHAND, durability); break;
        }
    }

    /// <summary>A model from a character file has only the slots that it fills; this adds the others.</summary>
    public static void OfflineEnsureSlots(CQ7Chr? model)
    {
        while (model?.PartCount() < PART_POS_COUNT)
            model.PartAdd();
        while (model?.PlugCount() < PLUG_POS_COUNT)
            model.PlugAdd();
    }

    public virtual void OfflineEnsurePartSlots() => OfflineEnsureSlots(m_Chr);

    public void OfflinePartClear(int slot)
    {
        if (slot is < 0 or >= PART_POS_COUNT)
            return;
        m_Chr.PartSet(slot, "");
        (m_pItemPartBasics[slot], m_pItemPartExts[slot]) = (null, null);
    }

    /// <summary>Whether the form that the character has taken shows no item in a slot.</summary>
    public bool OfflineTransformKeepsLook(bool bHandPlug) =>
        m_iOfflineTransformSkill != 0 && !m_bOfflineTransformBuilding && !(bHandPlug && m_bOfflineTransformUpc);

    /// <summary>Splits a path into its folders, without a drive, its name and its extension with the dot.</summary>
    public static void _splitpath(string? path, out string dir, out string name, out string ext)
    {
        path = path is [_, ':', .. var withoutDrive] ? withoutDrive : path ?? "";
        var start = path.AsSpan().LastIndexOfAny('\\', '/') + 1;
        var dot = path.LastIndexOf('.');
        var end = dot >= start ? dot : path.Length;
        dir = path[..start];
        name = path[start..end];
        ext = path[end..];
    }

    /// <summary>The file of a face or hair by its number; "" when the looks row names none.</summary>
    public static string NumberedPartFile(string template, int number)
    {
        _splitpath(template, out var dir, out var name, out var ext);
        return template.Length == 0 ? "" : FormattableString.Invariant($"{dir}{name}{number:00}{ext}");
    }

    /// <summary>Loads a part into all models of the character, and gives that of the one in the world.</summary>
    protected virtual CQ7CPart? ModelPartSet(int slot, string file) => m_Chr.PartSet(slot, file);

    protected bool MayChangePart(int slot)
    {
        var exists = slot is >= 0 and < PART_POS_COUNT;
        DebugUtils.__ASSERT(exists, "Invalid Item Position");
        return exists && !OfflineTransformKeepsLook(false);
    }

    /// <summary>Puts on the face or hair of that number: the looks row names the file without it.</summary>
    protected void NumberedPartSet(int slot, int number)
    {
        var template = s_pTbl_UPC_Looks.Find((uint)Race())?.szPartFNs[slot];
        if (!string.IsNullOrEmpty(template))
            PartSet(slot, NumberedPartFile(template, number), null, null);
        else if (slot == PART_POS_HAIR_HELMET && MayChangePart(slot))
            ModelPartSet(slot, "");
    }

    private void WearAgain(int slot)
    {
        var (basic, ext) = (m_pItemPartBasics[slot], m_pItemPartExts[slot]);
        MakeResrcFileNameForUPC(basic, ext, true, out var file, false, out _, out _, out _, (byte)Race());
        PartSet(slot, file, basic, ext);
    }

    private CQ7CPart? LoadPart(int slot, string? file)
    {
        if (string.IsNullOrEmpty(file))
            return slot is PART_POS_FACE or PART_POS_HAIR_HELMET ? LoadFaceOrHair(slot) : LoadBarePart(slot);
        var part = ModelPartSet(slot, file);
        return part?.Skins() != null ? part : PartDefault25(slot);
    }

    private CQ7CPart? LoadFaceOrHair(int slot)
    {
        if (slot == PART_POS_FACE)
            InitFace();
        else
            InitHair();
        return Part(slot);
    }

    private CQ7CPart? LoadBarePart(int slot)
    {
        if (RaceLooks is not { } looks)
            return null;
        var part = ModelPartSet(slot, looks.szPartFNs[slot]);
        part?.TexOverlapSet("");
        return part;
    }

    internal static string DustOf(int durability, int maximum) => (maximum == 0 ? 0 : durability * 100 / maximum) switch
    {
        <= HardDustPercent => HardDust,
        <= SoftDustPercent => SoftDust,
        _ => "",
    };

    private void PartDurabilitySet(int slot, int durability)
    {
        var basic = m_pItemPartBasics[slot];
        var ext = m_pItemPartExts[slot];
        var part = Part(slot);
        DebugUtils.__ASSERT(part != null, "Invalid Item Position");
        var dust = m_partDust[slot] = basic == null || ext == null ? "" : DustOf(durability, basic.siMaxDurability + ext.siMaxDurability);
        if (!m_bOfflineCosPart[slot])
            part?.TexOverlapSet(dust);
    }

    private void PlugDurabilitySet(int slot, int durability)
    {
        if (m_pItemPlugBasics[slot] is not { } basic || m_pItemPlugExts[slot] is not { } ext)
        {
            DebugUtils.__ASSERT(durability == 0, "NULL Item");
            return;
        }
        var maximum = basic.siMaxDurability + ext.siMaxDurability;
        if (maximum <= 0)
            DebugUtils.__ASSERT(false, "no max durability");
        else if (Plug(slot) is { } plug)
            plug.TexOverlapSet(DustOf(durability, maximum));
        else
            DebugUtils.__ASSERT(false, "NULL Plug");
    }

    private void ResetEquipment()
    {
        m_pLooksRef = null;
        Array.Clear(m_pItemPartBasics);
        Array.Clear(m_pItemPartExts);
        Array.Clear(m_partDust);
        Array.Clear(m_pItemPlugBasics);
        Array.Clear(m_pItemPlugExts);
        m_iOfflineTransformSkill = m_iHelmetDur25 = 0;
        m_bOfflineTransformUpc = m_bOfflineTransformBuilding = m_bHideHelmet25 = m_bHideCospre25 = false;
        m_dwHelmet25 = 0;
        m_dwCospreRaw25 = null;
    }
}
