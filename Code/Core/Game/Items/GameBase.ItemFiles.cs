using System.Globalization;

namespace Velquor.Core;

// The files of items and skills: their names are made of the digits of the resource and icon ids.
public partial class CGameBase
{
    private const byte NoRace = 255;
    private const byte FirstCostumePoint = 100;

    // Whether the content has a model that is made for one zone, by file name
    private static readonly Dictionary<string, bool> s_ModelPrefixExists25 = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// What an item looks like: its model and icon files ("" for none), and which part of the body or which hand takes the
    /// model. Gives the kind of the model, an ITEM_TYPE_ of <see cref="GameDef"/>. Armour has a model for each race; 255 is none.
    /// </summary>
    public static sbyte MakeResrcFileNameForUPC(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, out string model, out string icon,
        out sbyte part, out sbyte plug, byte race = NoRace) =>
        MakeResrcFileNameForUPC(basic, ext, true, out model, true, out icon, out part, out plug, race);

    /// <summary>As the shorter form, but makes only the names that are wanted.</summary>
    public static sbyte MakeResrcFileNameForUPC(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, bool wantModel, out string model,
        bool wantIcon, out string icon, out sbyte part, out sbyte plug, byte race = NoRace)
    {
        model = icon = "";
        part = GameDef.PART_POS_UNKNOWN;
        plug = GameDef.PLUG_POS_UNKNOWN;
        if (basic == null)
            return GameDef.ITEM_TYPE_UNKNOWN;

        var kind = ModelKind(basic, out var extension, ref part, ref plug);
        if (wantModel && basic.dwIDResrc != 0)
        {
            var resource = ext is { dwIDResrc: not 0 } ? ext.dwIDResrc : basic.dwIDResrc;
            var forRace = kind == GameDef.ITEM_TYPE_PART && race != NoRace ? race : 0u;
            model = string.Create(CultureInfo.InvariantCulture,
                $@"Item\{resource / 10_000_000}_{resource / 1000 % 10_000 + forRace:0000}_{resource / 10 % 100:00}_{resource % 10}{extension}");
            ModelPrefix25(basic, ref model);
        }
        if (wantIcon)
            icon = IconFor(basic, ext is { dwIDIcon: not 0 } ? ext.dwIDIcon : basic.dwIDIcon, race);
        return kind;
    }

    /// <summary>Takes the model that is made for the zone of the item, if the content has one.</summary>
    public static void ModelPrefix25(__TABLE_ITEM_BASIC basic, ref string model)
    {
        const string folder = @"Item\";
        var zone = basic.dwID / 10_000 % 100;
        if (zone == 0 || !model.StartsWith(folder, StringComparison.OrdinalIgnoreCase))
            return;
        var candidate = string.Create(CultureInfo.InvariantCulture, $"{folder}{zone:00}_{model.AsSpan(folder.Length)}");
        if (!s_ModelPrefixExists25.TryGetValue(candidate, out var exists))
        {
            exists = FileIO.Exists(candidate);
            if (FileIO.ExistsSource != null) // else the answer could change
                s_ModelPrefixExists25.Add(candidate, exists);
        }
        if (exists)
            model = candidate;
    }

    /// <summary>These have no kind of model, and are items like any other all the same.</summary>
    public static bool IsPetOrCostume(__TABLE_ITEM_BASIC basic) =>
        basic.byAttachPoint is CUIInventory.ITEM_ATTACH_POS_PET_2622 or >= FirstCostumePoint;

    /// <summary>The icon file of an item.</summary>
    public static string ItemIconFN(uint icon) => ItemIconFN(icon, 0);

    /// <summary>The icon file of a skill; without a row, of the skill with the other id.</summary>
    public static string SkillIconFN25(__TABLE_UPC_SKILL? skill, uint otherwise)
    {
        var icon = skill == null ? otherwise : skill.dwSkillGroup25 != 0 ? skill.dwSkillGroup25 : skill.dwID;
        return string.Create(CultureInfo.InvariantCulture, $@"UI\skillicon_{icon % 100:00}_{icon / 100}.dxt");
    }

    /// <summary>The icon file of a skill.</summary>
    public static string OfflineSkillIconFN(uint skill) => SkillIconFN25(s_pTbl_Skill.Find(skill), skill);

    private static sbyte ModelKind(__TABLE_ITEM_BASIC basic, out string extension, ref sbyte part, ref sbyte plug)
    {
        extension = ".dxt";
        switch (basic.byAttachPoint)
        {
            case GameDef.ITEM_POS_DUAL or GameDef.ITEM_POS_RIGHTHAND or GameDef.ITEM_POS_TWOHANDRIGHT:
                plug = GameDef.PLUG_POS_RIGHTHAND;
                break;
            case GameDef.ITEM_POS_LEFTHAND or GameDef.ITEM_POS_TWOHANDLEFT:
                plug = GameDef.PLUG_POS_LEFTHAND;
                break;
            case GameDef.ITEM_POS_UPPER:
                part = GameDef.PART_POS_UPPER;
                break;
            case GameDef.ITEM_POS_LOWER:
                part = GameDef.PART_POS_LOWER;
                break;
            case GameDef.ITEM_POS_HEAD:
                part = GameDef.PART_POS_HAIR_HELMET;
                break;
            case GameDef.ITEM_POS_GLOVES:
                part = GameDef.PART_POS_HANDS;
                break;
            case GameDef.ITEM_POS_SHOES:
                part = GameDef.PART_POS_FEET;
                break;
            case <= GameDef.ITEM_POS_INVENTORY:
                return GameDef.ITEM_TYPE_ICONONLY;
            case GameDef.ITEM_POS_GOLD:
                return GameDef.ITEM_TYPE_GOLD;
            case GameDef.ITEM_POS_SONGPYUN:
                return GameDef.ITEM_TYPE_SONGPYUN;
            default:
                DebugUtils.__ASSERT(IsPetOrCostume(basic), "Invalid Item Position");
                extension = "";
                return GameDef.ITEM_TYPE_UNKNOWN;
        }
        if (plug == GameDef.PLUG_POS_UNKNOWN)
        {
            extension = ".q7cpart";
            return GameDef.ITEM_TYPE_PART;
        }
        extension = basic.dwChrTypePlug25 == 1 ? ".q7chrplug" : ".q7cplug";
        return GameDef.ITEM_TYPE_PLUG;
    }

    // Some costumes have an icon for each race.
    private static string IconFor(__TABLE_ITEM_BASIC basic, uint icon, byte race)
    {
        var name = ItemIconFN(icon);
        if (basic.byAttachPoint is < 105 or > 109)
            return name;
        if (race == NoRace)
            race = (byte)(s_pPlayer?.m_InfoBase.eRace ?? -1);
        if (race == NoRace || FileIO.Exists(name))
            return name;
        var ofRace = ItemIconFN(icon, race);
        return FileIO.Exists(ofRace) ? ofRace : name;
    }

    private static string ItemIconFN(uint icon, byte race)
    {
        var id = (int)icon;
        return string.Create(CultureInfo.InvariantCulture,
            $@"UI\ItemIcon_{id / 10_000_000}_{id / 1000 % 10_000 + race:0000}_{id / 10 % 100:00}_{id % 10}.dxt");
    }

    [Reset(Lifetime.Client)]
    private static void ResetItemFilesStatics() => s_ModelPrefixExists25.Clear();
}
