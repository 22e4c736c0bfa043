/*
 * Decides which lines an item's tooltip has, in which order and colour.
 * CalcTooltipStringNumAndWrite is the way in: it clears the last item's texts, lets the Write
 * methods add heading, values, requirements, bonuses, state, description and grade, and then adds
 * binding and price itself. The lines collect in m_pstdstr and _looks under one index, and
 * m_iTooltipNum is both the next free index and the final count. Write moves that count on through
 * _context, whereas binding and price use Store directly.
 */
using System.Globalization;
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Which lines an item has, in their order.
public sealed partial class CUIImageTooltipDlg
{
    public const uint m_CYellow = 0xFFFFFF00, m_CBlue = 0xFF8080FF, m_CGold = 0xFFDCC77C, m_CIvory = 0xFFC87CC7;
    public const uint m_CGreen = 0xFF80FF00, m_CWhite = 0xFFFFFFFF, m_CRed = 0xFFFF3C3C;
    public const uint OFFLINE_2622_COLOR_REVERSE = 0xFFFF83A6, OFFLINE_2622_COLOR_REVERSE_UNIQUE = 0xFFFFAD4D;

    /// <summary>In English: "blue of the main value".</summary>
    public const uint ANA_DEGER_MAVI81 = 0xFF4FB3FF;

    private const uint StateColor = 0xFF9FB8FF, SealedColor = 0xFFFF8040;
    private const int MIN_WORDS_TO_SPLIT_DESC = 5;
    /// <summary>
    /// Optional lines may fill up to this index, which leaves the last one, MAX_TOOLTIP_COUNT - 1,
    /// for the price.
    /// </summary>
    private const int LastOptionalLine = MAX_TOOLTIP_COUNT - 2;
    /// <summary>
    /// Either the class or the attach point is enough to make an item a familiar.
    /// </summary>
    private const byte FamiliarClass = 151, FamiliarAttachPoint = 20, CostumeClass = 252, FirstCostumeAttachPoint = 100;

    /// <summary>
    /// Made anew for each item in CalcTooltipStringNumAndWriteImpl, so Write must not be called
    /// before that.
    /// </summary>
    private ItemTooltipBuilderContext _context;

    /// <summary>Whether attack or defence is what the item is for. In English: "main value".</summary>
    public static bool AnaDeger81(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint < ITEM_POS_EAR;

    /// <summary>Whether a value of the character meets what an item asks.</summary>
    public static bool SetTooltipTextColor(long mine, long required) => mine >= required;

    /// <summary>Writes the lines of an item and gives their number.</summary>
    public int CalcTooltipStringNumAndWrite(__IconItemSkill? item, bool bPrice, bool bBuy)
    {
        // Reset before the item is tested, so that one without its table rows leaves an empty
        // tooltip. The looks need no clearing, since Store sets them along with the text.
        m_iTooltipNum = 0;
        Array.Fill(m_pstdstr, "");
        if (item is not { pItemBasic: not null, pItemExt: not null })
            return 0;
        try
        {
            CalcTooltipStringNumAndWriteImpl(item, bPrice);
        }
        catch (ItemTooltipTooLargeException)
        {
            // An item with too many lines keeps those written so far, and binding and price still
            // follow.
            CLogWriter.Write("Item tooltip too large for item {}", item.GetItemID());
        }
        WriteBinding(item.byOfflineFlag);
        // Comes last, so that the price is the bottom line.
        if (bPrice)
            WritePrice(item, bBuy);
        return m_iTooltipNum;
    }

    /// <summary>
    /// Without a player the value counts as 0, so a requirement above 0 is red.
    /// </summary>
    private static uint NeedColor(long? mine, long required) => SetTooltipTextColor(mine ?? 0, required) ? m_CWhite : m_CRed;

    private static string? ClassName(__IconItemSkill item)
    {
        var name = "";
        // Null, and so no line, for stackable items and for classes without a text.
        return !item.IsStackable() && CGameBase.GetTextByItemClass(item.pItemBasic!.byClass, ref name) ? name : null;
    }

    private static bool IsFamiliar(__TABLE_ITEM_BASIC basic) => basic.byClass == FamiliarClass || basic.byAttachPoint == FamiliarAttachPoint;

    // 1 to 4 ask for a kind of class in any of its stages, 5 to 12 for one stage in either nation.
    private static bool ClassFits(int need, int own) => need switch
    {
        <= 4 => own / 100 is 1 or 2 && (own % 100 == need || own % 100 == 2 * need + 3 || own % 100 == 2 * need + 4),
        <= 12 => own == 100 + need || own == 200 + need,
        _ => own == need,
    };

    /// <summary>
    /// Grades that are not listed are white.
    /// </summary>
    private static uint NameColor(int grade) => grade switch
    {
        ITEM_ATTRIB_MAGIC => m_CBlue,
        ITEM_ATTRIB_LAIR => m_CYellow,
        ITEM_ATTRIB_CRAFT => m_CGreen,
        ITEM_ATTRIB_UNIQUE => m_CGold,
        ITEM_ATTRIB_UPGRADE => m_CIvory,
        ITEM_ATTRIB_UPGRADE_REVERSE => OFFLINE_2622_COLOR_REVERSE,
        ITEM_ATTRIB_UNIQUE_REVERSE => OFFLINE_2622_COLOR_REVERSE_UNIQUE,
        _ => m_CWhite,
    };

    /// <summary>
    /// The smaller the interval, the faster the word: 100 is fast, 120 normal and 151 very slow.
    /// </summary>
    private static uint SpeedText(float interval) => interval switch
    {
        >= 0 and <= 89 => IDS_TOOLTIP_ATTACKINT_VERYFAST,
        >= 90 and <= 110 => IDS_TOOLTIP_ATTACKINT_FAST,
        >= 111 and <= 130 => IDS_TOOLTIP_ATTACKINT_NORMAL,
        >= 131 and <= 150 => IDS_TOOLTIP_ATTACKINT_SLOW,
        _ => IDS_TOOLTIP_ATTACKINT_VERYSLOW,
    };

    private void CalcTooltipStringNumAndWriteImpl(__IconItemSkill item, bool bPrice)
    {
        _context = new ItemTooltipBuilderContext(bPrice);
        var (basic, ext) = (item.pItemBasic!, item.pItemExt!);
        // Money is known only by its name, which must equal the text resource. It gets a single
        // line with the amount.
        if (basic.szName == fmt.format_text_resource(IDS_TOOLTIP_GOLD))
        {
            Write(fmt.format("{}  {}", item.iCount, basic.szName), m_CWhite, centred: true);
            return;
        }
        WriteHeading(item, basic, ext);
        WriteValues(item, basic, ext);
        WriteExtras(ext);
        WriteRequirements(basic, ext);
        // A full number in dwTamNo25 goes first. Otherwise it is put together from the base and
        // the last three digits of the extension: 900177000 and 12663 give 900177663.
        WriteWhileRoom(CospreBonusLines25(item.dwTamNo25 != 0 ? item.dwTamNo25 : basic.dwID + ext.dwID % 1000), m_CGreen);
        if (basic.dwID == CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE)
            WriteWhileRoom(QuorranBonusLines(), m_CGreen);
        WriteWhileRoom(ItemStateLines25(item), StateColor);
        WriteDescription(item, basic);
        WriteGrade(basic, ext);
    }

    private void WriteHeading(__IconItemSkill item, __TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        // The extension's header, where it is used, can hold a placeholder for the item's own
        // name, which is cut out; other items get the basic name and their grade.
        var name = COffline2622Window.UsesExtHeader(ext)
            ? ext.szHeader.Replace(CGameBase.OFFLINE_SELFNAME, "", StringComparison.OrdinalIgnoreCase).Trim()
            : basic.szName + COffline2622Window.GradeSuffix(basic, ext, item.GetItemID());
        Write(name, NameColor(ext.byMagicOrRare), centred: true);
        if (ClassName(item) is { } kind)
            Write(kind, m_CWhite, centred: true);

        var own = CGameBase.s_pPlayer?.m_InfoBase;
        // Race 0 asks for nothing and has no line.
        if (CGameBase.ItemRace25(basic.byNeedRace) is not 0 and var race)
        {
            CGameBase.GetTextByRace(race, out var raceName);
            // Red for another race, and also when there is no player to compare with.
            Write(raceName, race == own?.eRace ? m_CWhite : m_CRed, centred: true);
        }
        if (basic.byNeedClass != 0)
        {
            CGameBase.GetTextByClass(basic.byNeedClass, out var className);
            // A need of 1 is met by the classes 101, 105 and 106 and by 201, 205 and 206; a need
            // of 5 only by 105 and 205.
            Write(className, ClassFits(basic.byNeedClass, own?.eClass ?? 0) ? m_CWhite : m_CRed, centred: true);
        }
    }

    private void WriteValues(__IconItemSkill item, __TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        // Damage and defence stand out in blue on gear whose attach point comes before the ears;
        // on other items they are white.
        var mainColor = AnaDeger81(item) ? ANA_DEGER_MAVI81 : m_CWhite;
        if (!IsFamiliar(basic))
            WriteNumber(IDS_TOOLTIP_DAMAGE, basic.siDamage + ext.siDamage, mainColor);
        // The extension scales the basic interval in percent: 50 percent of 200 gives 100, which
        // reads as fast.
        var interval = ext.siAttackIntervalPercentage / 100f * basic.siAttackInterval;
        // Items without damage of their own, and attach points from 100 on, tell no speed.
        if (interval != 0 && basic.byAttachPoint < FirstCostumeAttachPoint && basic.siDamage > 0)
            Write(fmt.format_text_resource(SpeedText(interval)), m_CWhite);
        // Range is kept in tenths: 25 stands for 2.5.
        if (basic.siAttackRange != 0)
            Write(fmt.format_text_resource(ItemTooltipTexts.Range, basic.siAttackRange / 10f), m_CWhite);
        WriteNumber(IDS_TOOLTIP_HITRATE_OVER, ext.siHitRate, m_CWhite);
        WriteNumber(IDS_TOOLTIP_AVOIDRATE_OVER, ext.siEvationRate, m_CWhite);
        // Weight is in tenths too: 35 stands for 3.5.
        if (basic.siWeight != 0)
            Write(fmt.format_text_resource(ItemTooltipTexts.Weight, basic.siWeight * 0.1f), m_CWhite);
        // A maximum of 1 means that wear is not worth telling, and with UnknownWear there is no
        // current value to show, so both lines go together.
        if (item.MaxDurability != 1 && item.iDurability != __IconItemSkill.UnknownWear)
        {
            Write(fmt.format_text_resource(IDS_TOOLTIP_MAX_DURABILITY, item.MaxDurability), m_CWhite);
            Write(fmt.format_text_resource(IDS_TOOLTIP_CUR_DURABILITY, item.iDurability), m_CWhite);
        }
        // The sum decides, not its parts: 10 from the base and -10 from the extension give no
        // line.
        WriteNumber(IDS_TOOLTIP_DEFENSE, basic.siDefense + ext.siDefense, mainColor);
    }

    private void WriteExtras(__TABLE_ITEM_EXT ext)
    {
        // The lines follow the order of the Extras table, and values of 0 are left out by
        // WriteNumber.
        foreach (var (text, value) in ItemTooltipTexts.Extras)
            WriteNumber(text, value(ext), m_CGreen);
    }

    private void WriteRequirements(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        var own = CGameBase.s_pPlayer?.m_InfoExt;
        // Base and extension are added first: 60 and -5 ask for level 55. A sum of 1 or less asks
        // for nothing.
        if (basic.cNeedLevel + ext.siNeedLevel is > 1 and var level)
            WriteNumber(ItemTooltipTexts.NeedLevel, level, NeedColor(CGameBase.s_pPlayer?.m_InfoBase.iLevel, level));
        // This text takes no number, so only the colour tells whether the rank is enough.
        if (basic.byNeedRank + ext.siNeedRank is > 0 and var rank && !IsFamiliar(basic))
            Write(fmt.format_text_resource(ItemTooltipTexts.NeedRank), NeedColor(own?.iRank, rank));
        if (basic.byNeedTitle + ext.siNeedTitle is > 0 and var title)
            Write(fmt.format_text_resource(ItemTooltipTexts.NeedTitle, title.ToString(CultureInfo.InvariantCulture)), NeedColor(own?.iTitle, title));
        WriteStat(ItemTooltipTexts.NeedStrength, basic.byNeedStrength, ext.siNeedStrength, own?.iStrength);
        WriteStat(ItemTooltipTexts.NeedStamina, basic.byNeedStamina, ext.siNeedStamina, own?.iStamina);
        WriteStat(ItemTooltipTexts.NeedDexterity, basic.byNeedDexterity, ext.siNeedDexterity, own?.iDexterity);
        WriteStat(ItemTooltipTexts.NeedIntelligence, basic.byNeedInteli, ext.siNeedInteli, own?.iIntelligence);
        WriteStat(ItemTooltipTexts.NeedMagicPower, basic.byNeedMagicAttack, ext.siNeedMagicAttack, own?.iMagicAttak);

        void WriteStat(uint text, int need, int change, int? mine)
        {
            // The extension can only change a need that the base has: 0 with +10 gives no line,
            // and neither does 90 with -90.
            if (need == 0 || need + change <= 0)
                return;
            // "or" belongs to the pattern, so the change must be negative for both grades before
            // the line is marked as reduced.
            var isReduced = change < 0 && ext.byMagicOrRare is ITEM_ATTRIB_UNIQUE or ITEM_ATTRIB_UPGRADE;
            var suffix = isReduced ? fmt.format_text_resource(IDS_TOOLTIP_REDUCE) : "";
            // With a need of 90 and a change of -10, both the text and the colour go by 80.
            Write(fmt.format_text_resource(text, need + change, suffix), NeedColor(mine, need + change));
        }
    }

    private void WriteDescription(__IconItemSkill item, __TABLE_ITEM_BASIC basic)
    {
        // The mobile layout takes a shortened text, for which plain gear does not even offer its
        // remark.
        var text = COfflineUI.Mobil25 ? MobilKisaAciklama25(item, IsPlainGear(basic) ? "" : basic.szRemark) : basic.szRemark;
        if (text.Length == 0)
            return;
        // Done before the split, so that the words are counted in the text that is shown.
        text = KeyTexts.OfTable(text);
        var words = text.Split(' ');
        // One entry for short texts, for those that bring their own line breaks, and for the
        // mobile layout.
        if (words.Length < MIN_WORDS_TO_SPLIT_DESC || text.Contains(LineBreak) || COfflineUI.Mobil25)
        {
            Write($"*{text}*", m_CWhite, centred: true);
            return;
        }
        // The first half takes the odd word: 7 words become 4 and 3.
        var half = (words.Length + 1) / 2;
        Write($"*{string.Join(' ', words[..half])}", m_CWhite, centred: true);
        // The asterisks enclose the description as a whole, so the first line only opens and the
        // second only closes.
        Write($" {string.Join(' ', words[half..])}*", m_CWhite, centred: true);
    }

    private void WriteGrade(__TABLE_ITEM_BASIC basic, __TABLE_ITEM_EXT ext)
    {
        switch (ext.byMagicOrRare)
        {
            case ITEM_ATTRIB_UNIQUE:
                Write(fmt.format_text_resource(IDS_TOOLTIP_UNIQUE), m_CGreen, centred: true);
                break;
            // Soul bind and basic grade are added: 1 is low, 2 middle, 3 and more high. With a sum
            // of 0 no case applies and there is no line.
            case ITEM_ATTRIB_UPGRADE when ext.bySoulBind + basic.byGrade is > 0 and var grade:
                var text = grade switch { 1 => IDS_TOOLTIP_LOW_CLASS, 2 => IDS_TOOLTIP_MIDDLE_CLASS, _ => IDS_TOOLTIP_HIGH_CLASS };
                Write(fmt.format_text_resource(text), m_CGreen);
                break;
            case ITEM_ATTRIB_UPGRADE_REVERSE or ITEM_ATTRIB_UNIQUE_REVERSE:
                Write(Q7Lang.Ui("Item rank : Reverse"), m_CGreen);
                break;
        }
    }

    private void WriteBinding(byte flag)
    {
        var id = flag switch { Sealed => ItemTooltipTexts.Sealed, Unbound => ItemTooltipTexts.Unbound, Bound => ItemTooltipTexts.Bound, _ => 0u };
        // Store does not check for room, so it is done here. A flag without a text id, or an empty
        // text, adds nothing.
        if (id != 0 && m_iTooltipNum <= LastOptionalLine && fmt.format_text_resource(id) is { Length: > 0 } text)
            Store(m_iTooltipNum++, text, flag == Sealed ? SealedColor : m_CYellow);
    }

    private void WritePrice(__IconItemSkill item, bool buy)
    {
        // Where points are the currency, a purchase is priced and coloured by the player's realm
        // points and not by gold.
        if (buy && m_bPoints)
        {
            var points = item.pItemBasic!.iNPBuyPrice;
            Store(m_iTooltipNum++, fmt.format_text_resource(IDS_TOOLTIP_BUY_PRICE, CGameBase.FormatNumber(points) + " NP"),
                NeedColor(CGameBase.s_pPlayer?.m_InfoExt.iRealmPoint, points));
            return;
        }
        // Without a running process the comparison with null is false, so the item is priced as
        // without premium.
        var price = buy ? item.GetBuyPrice() : item.GetSellPrice(CGameProcedure.s_pProcMain?.m_byOfflinePremiumType > 0);
        // Only a purchase can be too dear; a selling price is always white.
        var color = buy ? NeedColor(CGameBase.s_pPlayer?.m_InfoExt.iGold, price) : m_CWhite;
        Store(m_iTooltipNum++, fmt.format_text_resource(buy ? IDS_TOOLTIP_BUY_PRICE : IDS_TOOLTIP_SELL_PRICE, CGameBase.FormatNumber(price)), color);
    }

    // A value of 0 has no line.
    private void WriteNumber(uint text, int value, uint color)
    {
        if (value != 0)
            Write(fmt.format_text_resource(text, value), color);
    }

    private void WriteWhileRoom(List<string>? lines, uint color)
    {
        // A null list ends the loop at once, since a comparison with null is false. Lines that
        // find no room are dropped without a word.
        for (var i = 0; i < lines?.Count && m_iTooltipNum <= LastOptionalLine; i++)
            Write(lines[i], color);
    }

    private void Write(string text, uint color, bool centred = false)
    {
        // Stored at the present count before the context moves it on, so the count names the next
        // free line afterwards.
        Store(m_iTooltipNum, text, color, centred);
        _context.IncIndex(ref m_iTooltipNum);
    }

    /// <summary>
    /// Text and look share one index and are set together, so a line cannot keep the colour of the
    /// item before.
    /// </summary>
    private void Store(int line, string text, uint color, bool centred = false) => (m_pstdstr[line], _looks[line]) = (text, (color, centred));
}
