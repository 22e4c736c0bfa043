using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Items by their number: names and icons.
public partial class COffline2622Window
{
    // The part of an icon's texture that holds the picture.
    private const float IconExtent = 0.703125f;

    private const byte KindReborn = 11;
    private const byte FirstUngradedPlace = 100;

    // Windows and reminders ask for the same names again and again. A name holds as long as the grade's row and the plain name that it was made of.
    private static readonly Dictionary<uint, (__TABLE_ITEM_EXT? Ext, string Plain, string Name)> s_names = [];

    /// <summary>The rows of an item; false when the client has no basic row for it.</summary>
    public static bool ItemTables(uint item, out __TABLE_ITEM_BASIC? basic, out __TABLE_ITEM_EXT? ext)
    {
        basic = CGameBase.UnknownItem25(CGameBase.BaseNumber(item));
        ext = CGameBase.FindItemExt25(basic, item);
        return basic != null;
    }

    /// <summary>Whether the extension has a name of its own for the item.</summary>
    public static bool UsesExtHeader(__TABLE_ITEM_EXT? ext) => ext is { szHeader.Length: > 0, byMagicOrRare: 3 or 4 or 6 or 12 };

    /// <summary>What players call an item, with its grade.</summary>
    public static string ItemName(uint item)
    {
        if (!ItemTables(item, out var basic, out var ext))
            return string.Create(CultureInfo.InvariantCulture, $"Item {item}");
        var hasOwnName = UsesExtHeader(ext);
        var plain = hasOwnName ? ext!.szHeader : basic!.szName;
        if (s_names.TryGetValue(item, out var made) && ReferenceEquals(made.Ext, ext) && ReferenceEquals(made.Plain, plain))
            return made.Name;

        var name = hasOwnName ? plain : plain + GradeSuffix(basic, ext, item);
        name = name.Replace(CGameBase.OFFLINE_SELFNAME, "", StringComparison.OrdinalIgnoreCase).Trim();
        s_names[item] = (ext, plain, name);
        return name;
    }

    /// <summary>The grade as it follows a name, "" for an item without one.</summary>
    public static string GradeSuffix(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, uint item)
    {
        if (basic == null || ext == null || basic.byAttachPoint >= FirstUngradedPlace || ext.byMagicOrRare is 4 or 6 or 7 or 8 or 9 or 12)
            return "";
        var grade = ext.dwID % 10;
        if (ext.byMagicOrRare == KindReborn)
            grade = ReverseGrade(ext);
        else if (grade == 0 && ext.byMagicOrRare != GameDef.ITEM_ATTRIB_GENERAL)
            grade = 10;
        return grade == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $" (+{grade})");
    }

    /// <summary>How often an item was reborn.</summary>
    public static uint ReverseGrade(__TABLE_ITEM_EXT? ext) => (ext?.dwEffectID1 ?? 0) % 100;

    /// <summary>The record of an item with an icon that fills a rectangle; null when the client does not know the item or its icon.</summary>
    public static __IconItemSkill? ItemIcon(uint item, int count, CQ7UIBase? parent, _RECT region)
    {
        if (!ItemTables(item, out var basic, out var ext))
            return null;
        CGameBase.MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var file, out _, out _);
        if (file.Length == 0)
            return null;

        var record = new __IconItemSkill { m_pUnionPtr0 = basic, pItemExt = ext ?? new __TABLE_ITEM_EXT(), iCount = count, dwTamNo25 = item };
        record.CreateIcon(file, parent, UISTYLE_ICON_ITEM, IconExtent);
        record.pUIIcon!.SetRegion(region);
        return record;
    }

    /// <summary>Takes an item's icon away and forgets the item.</summary>
    public static void DropIcon(ref __IconItemSkill? item)
    {
        if (item?.pUIIcon is { } icon)
        {
            icon.SetVisible(false);
            icon.Dispose();
            item.pUIIcon = null;
        }
        item = null;
    }
}
