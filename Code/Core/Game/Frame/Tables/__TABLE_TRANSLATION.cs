namespace Velquor.Core;

/// <summary>A text that tables of both languages hold in English only.</summary>
[RowsOf("Translations")]
public sealed class __TABLE_TRANSLATION
{
    public uint dwID;
    public byte byList; // What it translates: one of the numbers below
    public string szEnglish = "";
    public string szTurkish = "";

    public const byte SkillDescriptions = 1;
    public const byte SkillNames = 2;
    public const byte QuestNames = 3;
    public const byte QuestTexts = 4;
    public const byte QuestTalk = 5;
}
