namespace Velquor.Core;

/// <summary>Shows what a box or a voucher of the bag gives, and opens it. The server says which items are such, and what is in them.</summary>
public sealed partial class COffline2622RightExchange : COffline2622Window
{
    /// <summary>Types of exchange. Those that have no name here give all that they list.</summary>
    public const byte ChooseOne = 1, PremiumVoucher = 3, CashVoucher = 4, RandomOne = 5, OtherVoucher = 6, BalanceVoucher = 7;

    private const string Layout = @"ui\re_rightclickexchange.uif";
    private const int MoveBar = 30;

    // Requests count the worn slots too.
    private const int FirstBagSlot = 14;

    /// <summary>What the server has marked the cells of the bag as.</summary>
    public static readonly byte[] BagType = new byte[CUIInventory.BagSlots];

    /// <inheritdoc cref="BagType"/>
    public static readonly uint[] BagItem = new uint[CUIInventory.BagSlots];

    /// <summary>The type of each item that the server has listed.</summary>
    public static readonly Dictionary<uint, byte> TypeOf = [];

    // What was seen in boxes that are not random
    private static readonly HashSet<uint> s_Contents = [];

    public static COffline2622RightExchange? s_pInstance;

    /// <summary>Asks what an item holds: type and item.</summary>
    public static Action<byte, uint>? HostInfo;

    /// <summary>Exchanges an item: type, item, and the chosen reward or 0.</summary>
    public static Action<byte, uint, uint>? HostGive;

    /// <summary>Opens a random box: item, slot and count.</summary>
    public static Action<uint, byte, byte>? HostGenerator;

    /// <summary>Whether a type gives no item of its own (eşya vermez), so that what it lists comes on top.</summary>
    public static bool EsyaVermez25(byte type) => type is PremiumVoucher or CashVoucher or OtherVoucher or BalanceVoucher;

    public static void Lists(byte type, List<uint> items) => items.ForEach(item => TypeOf[item] = type);

    public static void Marks(byte[] types, uint[] items)
    {
        for (var cell = 0; cell < BagType.Length; cell++)
            (BagType[cell], BagItem[cell]) = (types.ElementAtOrDefault(cell), items.ElementAtOrDefault(cell));
    }

    public static void Reset25()
    {
        TypeOf.Clear();
        s_Contents.Clear();
    }

    /// <summary>Whether an item is of the premium store, or out of one of its boxes.</summary>
    public static bool IsPusItem25(uint item) =>
        item != 0 && (TypeOf.ContainsKey(item) || s_Contents.Contains(item) || COffline2622PowerUpStore.Items.Any(ware => ware.ItemId == item));

    /// <summary>Shows the box that the server has marked in a cell of the bag; false when it has marked none.</summary>
    public static bool TryOpen(int cell) => (uint)cell < BagType.Length && TryOpen(cell, BagType[cell], BagItem[cell]);

    /// <summary>Shows an item of the bag that the server has listed; false for any other.</summary>
    public static bool TryOpenById(int cell, uint item) => (uint)cell < BagType.Length && TryOpen(cell, TypeOf.GetValueOrDefault(item), item);

    public static void Open25(byte type, uint item, byte slot)
    {
        if (type == ChooseOne && !COfflineUI.Mobil25)
        {
            (s_chooser, s_bChooserPending25) = (new Box(type, item, slot), true);
        }
        else if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is { } window)
        {
            window.Show(new Box(type, item, slot));
            return;
        }
        else
        {
            s_preview = new Box(type, item, slot);
        }
        if (HostInfo != null)
            HostInfo(type, item);
        else
            SystemMsg(Q7Lang.Ui("Not connected."));
    }

    /// <summary>Takes what the server says that an item holds.</summary>
    public static void Info(byte type, uint item, List<Entry> entries)
    {
        var real = entries.FindAll(entry => entry.Item != 0);
        if (type != RandomOne)
            s_Contents.UnionWith(real.Select(entry => entry.Item));
        if (s_bChooserPending25 && s_chooser.Item == item)
            TakeChoices(real);
        else if (s_preview is { } box && box.Item == item)
            TakePreview(type == 0 ? box : box with { Type = type }, real);
        else if (s_pInstance is { m_bVisible: true } window && window._box.Item == item)
            window.Fill(window._box with { Type = type }, entries);
    }

    public static void Result(bool ok, uint item)
    {
        var isOfWindow = s_pInstance?.m_bBusy == true; // or it shows the next box already
        s_pInstance?.m_bBusy = false;
        SystemMsg(!ok ? Q7Lang.L("The box could not be opened (space, coins or conditions).", "Kutu açılamadı (yer, altın ya da koşullar).")
            : item == 0 ? Q7Lang.L("The box was opened.", "Kutu açıldı.")
            : Q7Lang.L("The box was opened: {0}.", "Kutu açıldı: {0}.").Replace("{0}", ItemName(item), StringComparison.Ordinal));
        if (ok && isOfWindow && s_pInstance is { m_bVisible: true } window)
            window.Close();
    }

    private static bool TryOpen(int cell, byte type, uint item)
    {
        if (type == 0 || item == 0)
            return false;
        Open25(type, item, (byte)(FirstBagSlot + cell));
        return true;
    }

    private static void AskToOpen(Box box, uint choice = 0)
    {
        if (box.Type == RandomOne)
            HostGenerator?.Invoke(box.Item, (byte)(FirstBagSlot + COffline2622Seal.FindBag(box.Item, box.Slot - FirstBagSlot)), 1);
        else
            HostGive?.Invoke(box.Type, box.Item, choice);
    }

    // In a random box the counts are weights.
    private static string Chance(Entry entry, List<Entry> all) =>
        FormattableString.Invariant($"%{entry.AtLeastOne * 100.0 / all.Sum(other => (long)other.AtLeastOne):0.#}");

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        Reset25();
        Marks([], []);
        HostInfo = null;
        HostGive = null;
        HostGenerator = null;
        s_chooser = default;
        s_bChooserPending25 = false;
        s_ChooserEntries25 = [];
        s_iChooserNextPage25 = NoPage;
        s_preview = null;
        PreviewShown25 = 0;
        MobilAdet25 = 0;
        MobilAyrinti25 = "";
        MobilSayfaVar25 = false;
    }

    /// <summary>One thing that an item gives.</summary>
    public readonly record struct Entry(uint Item, uint Count, uint Expire)
    {
        internal uint AtLeastOne => Math.Max(1, Count);
    }

    private readonly record struct Box(byte Type, uint Item, byte Slot);
}
