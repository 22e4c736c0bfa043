namespace Velquor.Core;

// What the help tells: chapters of topics, and questions with their answers.
public sealed partial class CUIQuenbyHelper25
{
    public static readonly CQ7TableBase<__TABLE_HELP_LARGE25> s_pTbl_HelpLarge25 = new();
    public static readonly CQ7TableBase<__TABLE_HELP_MEDIUM25> s_pTbl_HelpMedium25 = new();
    public static readonly CQ7TableBase<__TABLE_HELP_SMALL25> s_pTbl_HelpSmall25 = new();
    public static readonly CQ7TableBase<__TABLE_FAQ25> s_pTbl_Faq25 = new();

    /// <summary>Loads the tables of the help, whose files end as told: "_us.tbl".</summary>
    public static void LoadHelpTables25(string suffix)
    {
        CQ7TableBaseImpl.LoadFromFile(s_pTbl_HelpLarge25, @"Data\Help_Large_Class" + suffix);
        CQ7TableBaseImpl.LoadFromFile(s_pTbl_HelpMedium25, @"Data\Help_Medium_Class" + suffix);
        CQ7TableBaseImpl.LoadFromFile(s_pTbl_HelpSmall25, @"Data\Help_Small_Class" + suffix);
        CQ7TableBaseImpl.LoadFromFile(s_pTbl_Faq25, @"Data\FAQ" + suffix);
    }

    // What a topic says, without the name of its picture.
    private static string TextOf(__TABLE_HELP_SMALL25 topic)
    {
        TakeImage(topic.szText ?? "", out var text);
        return Lines(text);
    }

    private static string Lines(string? text) => KeyTexts.OfTable(text ?? "").Replace('|', '\n').Trim();
}
