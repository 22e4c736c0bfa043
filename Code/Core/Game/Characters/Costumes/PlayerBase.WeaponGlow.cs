using System.Text.RegularExpressions;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Which effect a weapon has, by its tables, its element and its grade.
public partial class CPlayerBase
{
    private const int HighestGrade = 10;

    // The plain glows of the elements lie ten rows apart, from fire on; so do those of a staff.
    private const int FireGlow = 12001;
    private const int GlowRowsPerElement = 10;

    // Unique weapons, by id / 1000, that begin to glow at grade seven, eight and one
    // In English: "glow seven".
    private static readonly HashSet<uint> s_GlowYedi84 =
    [
        119102, 127410, 127420, 127430, 127440, 128410, 128420, 128430, 128440, 139410, 139420, 139430, 139440, 139442, 139443, 139444, 139445,
        159302, 159410, 159420, 159430, 159440, 169202, 169302, 180410, 180420, 180430, 180440, 180450, 182410, 182420, 182430, 183230, 183410,
        183420, 184410, 184420, 184430, 189102, 189202, 189302, 191438, 198410, 198420, 198430, 199102,
        1110561, 1110562, 1110563, 1110564, 1110565, 1110566, 1110581, 1110582, 1110583, 1110584, 1110585, 1110586,
        1111452, 1111453, 1111454, 1111455, 1111456, 1111457, 1111466, 1111467, 1111468, 1111469, 1111470, 1111471, 1111473,
        1113312, 1113313, 1113314, 1113315, 1113316, 1113317, 1113319,
    ];

    // In English: "glow eight".
    private static readonly HashSet<uint> s_GlowSekiz84 = [900115, 911110, 911210, 956112, 956210, 968410, 980812, 981110];
    // In English: "glow one".
    private static readonly HashSet<uint> s_GlowBir84 = [120510, 120550, 125350, 130450, 130650, 135750, 160450, 180110, 190250, 190610];

    // "Plus": the grade at the end of the name of a unique item
    // In English: "glow plus".
    [GeneratedRegex(@"\(\+(\d+)\)\s*$")]
    private static partial Regex s_GlowArti84 { get; }

    /// <summary>The file of a row of the effect table, or "".</summary>
    public static string GlowFxFile25(int fx) => fx > 0 ? s_pTbl_FXSource.Find((uint)fx)?.szFN ?? "" : "";

    public static void GlowApply25(CQ7CPlug? plug, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        if (plug == null)
            return;
        if (GlowOf25(basic, ext, out var glow))
            plug.InitFX(glow.szMain, glow.szTail, glow.crTrace);
        plug.m_iOfflineTraceTexIdx = glow.iTraceTex;
    }

    /// <summary>Glow and trail of an item; false when it does not glow.</summary>
    public static bool GlowOf25(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, out WeaponGlow25 glow)
    {
        glow = new WeaponGlow25();
        if (basic == null || ext == null)
            return false;
        var ofItem = GlowOfBasicRow(basic, ext);
        glow.bExtGeneric = ext.dwBaseID == 0;
        glow.bFromItem = ofItem.HasValue;
        GlowEffectSet(ref glow, ofItem ?? (int)ext.dwIDK0);
        glow.iTraceTex = (int)ItemElements.First(ext);
        glow.crTrace = ItemElements.Visible(ext, ext.byMagicOrRare is ITEM_ATTRIB_UNIQUE or ITEM_ATTRIB_SET || IsReborn(ext)) switch
        {
            ItemElement.Fire => 0xFFFFFF00,
            ItemElement.Ice => 0xFFB4C8FF,
            ItemElement.Lightning => 0xFF1E96F0,
            ItemElement.Poison => 0xFFFF00FF,
            _ => glow.crTrace,
        };
        GlowEsik84(basic, ext, ref glow);
        return glow.HasGlow;
    }

    /// <summary>"Threshold": an elemental weapon does not glow below its starting grade, and from there on always does.</summary>
    public static void GlowEsik84(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext, ref WeaponGlow25 glow)
    {
        var element = ItemElements.First(ext);
        var graded = ext.byMagicOrRare is ITEM_ATTRIB_MAGIC or ITEM_ATTRIB_LAIR or ITEM_ATTRIB_UNIQUE or ITEM_ATTRIB_UPGRADE || IsReborn(ext);
        if (element == ItemElement.None || !graded || GlowDerece84(ext) is not (> 0 and var grade))
            return;
        if (grade < GlowBaslangic84(basic, ext))
            GlowEffectSet(ref glow, 0);
        else if (!glow.HasGlow)
            GlowEffectSet(ref glow, GlowOfHigherGrade(basic, ext, grade) ?? FireGlow + (element - ItemElement.Fire) * GlowRowsPerElement);
    }

    /// <summary>"Degree": how far an item is upgraded.</summary>
    public static int GlowDerece84(__TABLE_ITEM_EXT? ext)
    {
        if (ext == null)
            return 0;
        if (IsReborn(ext))
            return (int)COffline2622Window.ReverseGrade(ext);
        if (ext.byMagicOrRare == ITEM_ATTRIB_UNIQUE)
            return int.TryParse(s_GlowArti84.Match(ext.szHeader).Groups[1].ValueSpan, out var named) ? named : 0;
        var digit = (int)(ext.dwID % 10);
        return digit == 0 && ext.byMagicOrRare != ITEM_ATTRIB_GENERAL ? HighestGrade : digit;
    }

    /// <summary>"Beginning": the grade from which an item glows.</summary>
    public static int GlowBaslangic84(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        if (IsReborn(ext))
            return 1;
        var item = basic.dwID / 1000;
        if (ext.byMagicOrRare != ITEM_ATTRIB_UNIQUE || s_GlowSekiz84.Contains(item))
            return 8;
        return s_GlowYedi84.Contains(item) ? 7 : s_GlowBir84.Contains(item) ? 1 : 6;
    }

    private static bool IsReborn(__TABLE_ITEM_EXT? ext) => ext?.byMagicOrRare is ITEM_ATTRIB_UPGRADE_REVERSE or ITEM_ATTRIB_UNIQUE_REVERSE;

    private static void GlowEffectSet(ref WeaponGlow25 glow, int fx)
    {
        glow.iFX = fx;
        glow.szMain = GlowFxFile25(fx);
        glow.szTail = fx > 0 ? GlowFxFile25(fx + 1) : "";
    }

    private static int? GlowOfBasicRow(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        var effect = (int)(basic.dwEffectID2 / 1000);
        if (effect == 0 || ext.dwIDK0 == 0)
            return null;
        if (basic.byClass != ITEM_CLASS_STAFF)
            return ext.dwBaseID == 0 ? effect : null;
        var fire = ext.byDamageFire;
        var ice = ext.byDamageIce;
        var lightning = ext.byDamageThuner;
        if (lightning > fire && lightning > ice)
            return effect + 2 * GlowRowsPerElement;
        return ice > fire ? effect + GlowRowsPerElement : fire > 0 ? effect : null;
    }

    // The grades of a unique item follow each other in its table, and often only the last ones name an effect.
    private static int? GlowOfHigherGrade(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext, int grade)
    {
        if (ext.byMagicOrRare != ITEM_ATTRIB_UNIQUE)
            return null;
        for (var above = 1; grade + above <= HighestGrade; above++)
        {
            var row = FindItemExt25(basic, basic.dwID + ext.dwID + (uint)above);
            if (row is { byMagicOrRare: ITEM_ATTRIB_UNIQUE, dwIDK0: not 0 } && GlowDerece84(row) == grade + above)
                return (int)row.dwIDK0;
        }
        return null;
    }
}
