/*
 * Finds the pictures of NPCs and the menu data of shops, mostly from four raw tables kept in
 * static fields. ForTalk follows a talk through the talk, connect and image tables to a picture
 * file, and Menu reads picture and intro from one menu row. Both call Load first, which reads the
 * tables once. ShopMenu uses none of these tables: it picks a menu number from the class of one
 * ware. ResetStatics empties the state, so the next lookup loads again.
 */
namespace Velquor.Core;

/// <summary>The pictures of NPCs for their talks and menus, and which menu a shop has.</summary>
public static class COffline2622NpcImage
{
    public const string BASE = @"npcimg\npc_base.dxt";
    public const int MENU_INN = 101, MENU_WEAPON = 102, MENU_ARMOR = 103, MENU_SUNDRY = 104, MENU_POTION = 105, MENU_ACCESSORY = 106;
    public const int MENU_KIND98 = 109, MENU_PREMIUM = 110;

    private const int PremiumShop = 267000, LastExtension = 44;

    /// <summary>Talks that have the picture of another one.</summary>
    public static readonly Dictionary<int, int> OriginalTalk = [];

    private static OfflineRawTable? s_Talk, s_Connect, s_Image, s_Menu;
    private static bool s_bLoaded;

    public static void Load()
    {
        if (s_bLoaded)
            return;
        // Set before the reads, so a table that could not be loaded stays null and is not tried
        // again until ResetStatics.
        s_bLoaded = true;
        s_Talk = OfflineRawTable.Load(@"Data\Quest_Talk_us.tbl") ?? OfflineRawTable.Load(@"Data\Quest_Talk.tbl");
        s_Connect = OfflineRawTable.Load(@"Data\Connect_image.tbl");
        s_Image = OfflineRawTable.Load(@"Data\Quest_image.tbl") ?? OfflineRawTable.Load(@"Data\Quest_image_us.tbl");
        s_Menu = OfflineRawTable.Load(@"Data\NpcMenu_us.tbl") ?? OfflineRawTable.Load(@"Data\NpcMenu.tbl");
    }

    /// <summary>The file, or the default picture when there is no such file.</summary>
    public static string Existing(string? file) => file is null or "" or "-" || !FileIO.Exists(file) ? BASE : file;

    public static string ForTalk(int talk)
    {
        Load();
        var key = OfflineRawTable.Long(s_Talk?.Find(OriginalTalk.GetValueOrDefault(talk, talk)), 2);
        return key > 0 && s_Connect?.Find(key) is { } link ? Existing(OfflineRawTable.Str(s_Image?.Find(OfflineRawTable.Long(link, 1)), 1)) : BASE;
    }

    public static bool Menu(int menu, out string picture, out string intro)
    {
        Load();
        var row = s_Menu?.Find(menu);
        (picture, intro) = (Existing(OfflineRawTable.Str(row, 1)), OfflineRawTable.Str(row, 2));
        return row != null;
    }

    /// <summary>The kind of a shop, by the first of its wares.</summary>
    public static int ShopMenu(int tradeId, IEnumerable<uint> items)
    {
        if (tradeId == PremiumShop)
            return MENU_PREMIUM;
        // The given items come before the sell group's rows, so they decide the kind when one of
        // them fits. Trade 253000 stands for sell group 253.
        var wares = items.Select(CGameBase.BasicRowOf).Concat(CGameBase.s_pTbl_Items_Basic.m_Datas.Values.Where(row => row.bySellGroup == tradeId / 1000));
        // Skips missing rows and extensions above 44. With no ware left the class is null, which
        // ends in MENU_SUNDRY.
        return wares.FirstOrDefault(row => row is { byExtIndex: <= LastExtension })?.byClass switch
        {
            >= 11 and <= 80 or 110 or 130 or 140 or 181 => MENU_WEAPON,
            >= 91 and <= 94 => MENU_ACCESSORY,
            97 => MENU_POTION,
            98 => MENU_KIND98,
            >= 210 and <= 240 => MENU_ARMOR,
            _ => MENU_SUNDRY,
        };
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_Talk = null;
        s_Connect = null;
        s_Image = null;
        s_Menu = null;
        s_bLoaded = false;
        OriginalTalk.Clear();
    }
}
