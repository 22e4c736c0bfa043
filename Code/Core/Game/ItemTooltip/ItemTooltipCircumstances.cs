namespace Velquor.Core;

/// <summary>All that the lines of a tooltip depend on besides the item's rows. While it stays the same, they are only moved.</summary>
internal readonly record struct ItemTooltipCircumstances(
    (__IconItemSkill Record, byte Flag, byte OfflineFlag, ItemUnique? Unique, uint Expires) Item,
    (int Race, int Class, int Level, int Rank, int Title) Standing,
    (int Strength, int Stamina, int Dexterity, int Intelligence, int MagicPower) Stats,
    (long Gold, int Points, int Tariff, int Premium) Purse,
    (int Language, int Width, int Height, long Minute) Display)
{
    public static ItemTooltipCircumstances Of(__IconItemSkill item)
    {
        var record = (item, item.byFlag25, item.byOfflineFlag, item.pUnique25, item.Expires);
        // The time left is told of items that expire. Small screens also know when a worn costume does.
        var minute = item.Expires > 0 || COfflineUI.Mobil25 ? DateTimeOffset.UtcNow.ToUnixTimeSeconds() / ItemTime.Minute : 0;
        var display = (Q7Lang.Current, WindowSetUp.Screen.Width, WindowSetUp.Screen.Height, minute);
        if (CGameBase.s_pPlayer is not { m_InfoBase: var info, m_InfoExt: var own })
            return new(record, default, default, default, display);
        return new(
            record,
            (info.eRace, info.eClass, info.iLevel, own.iRank, own.iTitle),
            (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak),
            (own.iGold, own.iRealmPoint, own.sZoneTariff, CGameProcedure.s_pProcMain?.m_byOfflinePremiumType ?? 0),
            display);
    }
}
