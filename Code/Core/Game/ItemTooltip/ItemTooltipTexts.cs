namespace Velquor.Core;

/// <summary>The numbers of the texts that only the tooltip of items uses.</summary>
internal static class ItemTooltipTexts
{
    public const uint Range = 4507, Weight = 4553;
    public const uint NeedLevel = 4541, NeedRank = 4542, NeedTitle = 4545;
    public const uint NeedStrength = 4544, NeedStamina = 4543, NeedDexterity = 4538, NeedIntelligence = 4540, NeedMagicPower = 4537;
    public const uint Sealed = 15117, Unbound = 19015, Bound = 19016;

    /// <summary>What an extension row can add to an item, in the order of the lines.</summary>
    public static readonly (uint Text, Func<__TABLE_ITEM_EXT, int> Value)[] Extras =
    [
        (4530, ext => ext.siDefenseRateDagger),
        (4532, ext => ext.siDefenseRateSword),
        (4529, ext => ext.siDefenseRateBlow),
        (4528, ext => ext.siDefenseRateAxe),
        (4531, ext => ext.siDefenseRateSpear),
        (4527, ext => ext.siDefenseRateArrow),

        (4508, ext => ext.byDamageFire),
        (4509, ext => ext.byDamageIce),
        (4510, ext => ext.byDamageThuner),
        (4511, ext => ext.byDamagePoison),
        (4512, ext => ext.byStillHP),
        (4513, ext => ext.byDamageMP),
        (4514, ext => ext.byStillMP),

        (4521, ext => ext.siBonusStr),
        (4802, ext => ext.siBonusSta),
        (4519, ext => ext.siBonusHP),
        (4518, ext => ext.siBonusDex),
        (4522, ext => ext.siBonusMSP),
        (4520, ext => ext.siBonusInt),
        (4517, ext => ext.siBonusMagicAttak),

        (4548, ext => ext.siRegistFire),
        (4549, ext => ext.siRegistIce),
        (4547, ext => ext.siRegistElec),
        (4550, ext => ext.siRegistMagic),
        (4551, ext => ext.siRegistPoison),
        (4546, ext => ext.siRegistCurse),
    ];

    /// <summary>The first line of what an extension row adds to an item; null when it adds nothing.</summary>
    public static string? FirstExtra(__TABLE_ITEM_EXT ext)
    {
        foreach (var (text, value) in Extras)
        {
            if (value(ext) is not 0 and var amount)
                return fmt.format_text_resource(text, amount);
        }
        return null;
    }
}
