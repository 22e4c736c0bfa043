using System.Globalization;

namespace Velquor.View;

/// <summary>How the pieces of a costume are found from one another, and which files show them.</summary>
[Stored]
public sealed class CostumeRules
{
    /// <summary>The pieces of a set and where their item numbers lie in it.</summary>
    public List<CostumeFamilyMember> family =
    [
        new() { attachPoint = 105, slot = GameDef.PART_POS_UPPER },
        new() { attachPoint = 106, idOffset = 1000, slot = GameDef.PART_POS_LOWER },
        new() { attachPoint = 108, idOffset = 3000, slot = GameDef.PART_POS_HANDS },
        new() { attachPoint = 109, idOffset = 4000, slot = GameDef.PART_POS_FEET },
    ];

    public int helmetAttachPoint = 107;
    public int helmetSlot = GameDef.PART_POS_HAIR_HELMET;

    /// <summary>The item numbers of a set have the same multiple of this number.</summary>
    public int familyBase = 1000;

    public int gloveFxAttachPoint = 100;

    /// <summary>The races whose gloves have effects of their own.</summary>
    public List<int> gloveFxAltRaces = [6, 14];

    /// <summary>What the names of those effects end in.</summary>
    public string gloveFxAltSuffix = "_1";

    public int wingAttachPoint = 110;
    public int fairyAttachPoint = 111;
    public int talismanAttachPoint = 113;
    public int emblemAttachPoint = 114;
    public float emblemYOffset = -0.5f;

    /// <summary>The lowest bit of the red in a code of a hair colour.</summary>
    public int hairColorShift = 8;

    /// <summary>The item of a set that is worn at a place, found from its breast piece; 0 for none.</summary>
    public uint FamilyItemId(uint breastItemId, int attachPoint)
    {
        if (family.Find(piece => piece.attachPoint == attachPoint) is not { } member)
            return 0;
        var start = familyBase == 0 ? 0 : breastItemId / (uint)familyBase * (uint)familyBase;
        return start + (uint)member.idOffset;
    }

    /// <summary>The file of a part of the body, without its extension.</summary>
    public static string PartFileBase(int resrcId, int race)
    {
        var group = resrcId / 10_000_000;
        var number = Math.Max(0, race) + resrcId / 1000 - group * 10_000;
        var variant = resrcId / 10 - resrcId / 1000 * 100;
        return string.Create(CultureInfo.InvariantCulture, $"Item\\{group}_{number:0000}_{variant:00}_{resrcId % 10}");
    }

    /// <summary>The effect of a glove.</summary>
    public string GloveFxFile(uint resrcId, int hand, int race) => string.Create(CultureInfo.InvariantCulture,
        $"Chr\\{resrcId / 10_000_000}_{resrcId / 1000 % 10_000:D4}_{resrcId / 10 % 100:D2}_{resrcId % 10}_{hand}{(gloveFxAltRaces.Contains(race) ? gloveFxAltSuffix : "")}.q7fxplug");

    /// <summary>The colour in a code of a hair colour; null when it has none.</summary>
    public Color32? HairColor(uint hairCode)
    {
        var color = new Color32((byte)(hairCode >> hairColorShift), (byte)(hairCode >> (hairColorShift + 8)), (byte)(hairCode >> (hairColorShift + 16)));
        return color is { R: 0, G: 0, B: 0 } ? null : color;
    }
}

/// <summary>A piece of a costume: where it is worn, its distance to the first item number, and the part of the body that it covers.</summary>
[Stored]
public sealed class CostumeFamilyMember
{
    public int attachPoint;
    public int idOffset;
    public int slot;
}
