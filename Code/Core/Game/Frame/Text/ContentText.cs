namespace Velquor.Core;

/// <summary>The names of what the game tables hold; "" for what they lack.</summary>
public static class ContentText
{
    /// <summary>What players call an item, with its grade, by its whole number.</summary>
    public static string ItemName(uint item) => CGameBase.BasicRowOf(item) == null ? "" : COffline2622Window.ItemName(item);

    /// <summary>The description of an item, by its whole number.</summary>
    public static string ItemRemark(uint item) => KeyTexts.OfTable(CGameBase.BasicRowOf(item)?.szRemark ?? "");

    public static string SkillName(uint skill) => CGameBase.s_pTbl_Skill.Find(skill) switch
    {
        null => "",
        { szName: "" } row => row.szEngName,
        var row => row.szName,
    };

    public static string NpcName(uint prototype) => CGameBase.s_pTbl_NpcNames25.Find(prototype)?.szName ?? "";

    public static string MonsterName(uint prototype) => CGameBase.s_pTbl_MobNames25.Find(prototype)?.szName ?? "";

    public static string ZoneName(uint zone) => CGameBase.s_pTbl_Zones.Find(zone)?.szName ?? "";
}
