/*
 * Reads a character's values and items from a server answer once, in the constructor, and later
 * writes them into a window's children. ShowValues fills the named texts, ShowItems the areas
 * whose ids are numbers. The caller supplies the race and job texts, for which Race and Class are
 * public.
 */
using System.Globalization;
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>What the server tells of the character in a ring, and how the layout of the preview and the tooltip shows it.</summary>
public sealed class SealedSheet
{
    public const string Layout = @"ui\re_character_seal_tooltip.uif";

    private const int Entries = 42, EntryBytes = 9, Trees = 3, ClassKinds = 5;

    private static readonly string[] s_statTexts = ["str_5", "str_7", "str_6", "str_8", "str_9"];
    private static readonly string[] s_treeTexts = ["str_11", "str_12", "str_13", "str_14", "str_15"];

    private readonly string _name;
    private readonly byte _level, _freePoints;
    private readonly uint _loyalty, _gold;
    private readonly byte[] _stats, _treePoints;
    /// <summary>
    /// The position in this list is the slot number, so entries without an item are kept too.
    /// </summary>
    private readonly List<ItemRecord> _items = [];

    /// <param name="data">The answer, from the name on.</param>
    /// <param name="treeValues">How many values stand before the items.</param>
    public SealedSheet(ByteBuffer data, int treeValues)
    {
        _name = data.readString(data.read_byte());
        _ = data.read_byte();
        Race = data.read_byte();
        Class = data.read_ushort();
        _level = data.read_byte();
        _loyalty = data.read_uint();
        _stats = ReadBytes(data, s_statTexts.Length);
        _gold = data.read_uint();
        _freePoints = data.read_byte();
        _ = data.read_uint();
        // The count may differ from the five texts of s_treeTexts: ShowValues shows 0 for a
        // missing value and leaves out those beyond the fifth.
        _treePoints = ReadBytes(data, treeValues);
        // An entry takes 4 + 2 + 2 + 1 = 9 bytes, read in the order in which the initializer names
        // them, so that order must not change. A short answer ends the list early: with 20 bytes
        // left, two entries are read and 2 bytes remain.
        while (_items.Count < Entries && data.BytesLeft >= EntryBytes)
            _items.Add(new ItemRecord { Num = data.read_uint(), Dur = data.read_short(), Count = data.read_ushort(), Flag = data.read_byte() });
    }

    public byte Race { get; }

    public ushort Class { get; }

    public void ShowValues(CQ7UIBase window, string race, string job)
    {
        Set("str_2", _name);
        Set("str_1", Decimal(_level));
        Set("str_3", race);
        Set("str_4", job);
        Set("str_10", Decimal(_freePoints));
        Set("str_16", COffline2622Window.Num(_loyalty));
        Set("text_gold", COffline2622Window.Num(_gold));
        foreach (var (index, id) in s_statTexts.Index())
            Set(id, Decimal(_stats[index]));
        foreach (var (index, id) in s_treeTexts.Index())
            Set(id, Decimal(_treePoints.ElementAtOrDefault(index)));
        for (var tree = 1; tree <= Trees; tree++)
        {
            // Of the five labels of a tree only the one for the character's class kind is shown;
            // the others are hidden, since an earlier character may have left them visible.
            for (var kind = 1; kind <= ClassKinds; kind++)
                COffline2622Window.Show(window, Invariant($"str_skill_{tree}_{kind}"), kind == COffline2622CharSealTip.OfflineClassKind(Class));
        }

        void Set(string id, string text) => COffline2622Window.Text(window, id, text);
    }

    /// <summary>Puts what is worn and what is carried into the numbered areas, and gives the icons that were made.</summary>
    public List<__IconItemSkill> ShowItems(CQ7UIBase window, Func<CQ7UIArea, bool> isSlot)
    {
        // Counts of an earlier character would otherwise stay, as the loop below writes only
        // counts above 1.
        for (var cell = 0; cell < COffline2622Seal.BagCells; cell++)
            Numbered<CQ7UIString>(window, cell).FirstOrDefault()?.SetString("");
        List<__IconItemSkill> icons = [];
        foreach (var (slot, item) in _items.Index())
        {
            if (item.Num == 0 || Numbered<CQ7UIArea>(window, slot).FirstOrDefault(isSlot) is not { } area
                || COffline2622Window.ItemIcon(item.Num, Math.Max(1, (int)item.Count), window, area.m_rcRegion) is not { } icon)
                continue;
            (icon.iDurability, icon.byOfflineFlag) = (item.Dur, item.Flag);
            icons.Add(icon);
            // Right in front of its slot, so that the count stays readable.
            window.m_Children.Move(window.m_Children.IndexOf(icon.pUIIcon!), window.m_Children.IndexOf(area) - 1);
            // Worn items come first in the list, so the first bag cell is entry ITEM_SLOT_COUNT.
            // Entry ITEM_SLOT_COUNT + 3 writes its count into the text numbered 3.
            if (slot >= GameDef.ITEM_SLOT_COUNT && item.Count > 1)
                Numbered<CQ7UIString>(window, slot - GameDef.ITEM_SLOT_COUNT).FirstOrDefault()?.SetString(Decimal((int)item.Count));
        }
        return icons;
    }

    private static byte[] ReadBytes(ByteBuffer data, int count) => [.. Enumerable.Range(0, count).Select(_ => data.read_byte())];

    private static string Decimal(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Ids are compared as numbers, so "05" matches 5, and ids that are not numbers are passed
    /// over. Only direct children are searched.
    /// </summary>
    private static IEnumerable<T> Numbered<T>(CQ7UIBase window, int number) where T : CQ7UIBase =>
        window.m_Children.OfType<T>().Where(child => int.TryParse(child.m_szID, CultureInfo.InvariantCulture, out var id) && id == number);
}
