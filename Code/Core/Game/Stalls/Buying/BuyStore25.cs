namespace Velquor.Core;

/// <summary>What the windows of buying merchants share: stalls whose owner lists what he wants, and to which others sell.</summary>
public static class BuyStore25
{
    public const byte OPEN = Packets.MERCHANT_BUY_OPEN, INSERT = Packets.MERCHANT_BUY_INSERT, LIST = Packets.MERCHANT_BUY_LIST;
    public const byte BUY = Packets.MERCHANT_BUY_SELL, SOLD = Packets.MERCHANT_BUY_SOLD, BOUGHT = Packets.MERCHANT_BUY_BOUGHT;
    public const byte CLOSE = Packets.MERCHANT_BUY_CLOSE, REGION = Packets.MERCHANT_BUY_REGION, VIEW_CLOSED = Packets.MERCHANT_BUY_VIEW_CLOSED;
    public const int SLOTS = 12, BAG = 28, LargestCount = 9999;

    /// <summary>Items for this race, and those from this number on, cannot be traded.</summary>
    public const int UNTRADEABLE_RACE = 20, NO_TRADE_MIN = 900000001;

    public const uint WantedItemText = 1720, TooLittleMoneyText = 6306;

    public static string N(long value) => COffline2622Window.Num(value);

    /// <summary>An amount in few letters: from a hundred thousand on in thousands, from a hundred million on in millions.</summary>
    public static string Short(long value) => value switch
    {
        < 100_000 => StallUi.Digits(value),
        < 100_000_000 => StallUi.Digits(value / 1000) + "K",
        _ => StallUi.Digits(value / 1_000_000) + "M",
    };

    /// <summary>What a question before a deal names: the item, how many, and what they cost together.</summary>
    public static string Deal(__IconItemSkill item, int count, int price, bool isTC = false) =>
        $"{COffline2622Window.ItemName(item.GetItemID())} x{StallUi.Digits(count)} : {N((long)price * count)} {(isTC ? "TC" : "Crell")}";

    /// <summary>Writes on a control that is a text.</summary>
    public static void Set(CQ7UIBase? control, string? text) => CUIClanSub25.Set(control, text);

    /// <summary>Writes on all texts below a control; an empty text leaves them as they are.</summary>
    public static void Label(CQ7UIBase? control, string? text)
    {
        if (control == null || string.IsNullOrEmpty(text))
            return;
        foreach (var child in control.m_Children)
        {
            if (child is CQ7UIString label)
                label.SetString(text);
            else
                Label(child, text);
        }
    }

    /// <summary>Sends a request about stalls. Each part is a byte, a ushort or a uint, as wide as the server reads it.</summary>
    public static void Send(params ReadOnlySpan<object> parts)
    {
        var request = PacketWriter.Of(Packets.WIZ_MERCHANT);
        foreach (var part in parts)
        {
            _ = part switch
            {
                byte value => request.U8(value),
                ushort value => request.U16(value),
                uint value => request.U32(value),
                _ => throw new ArgumentException($"{part} is a {part.GetType().Name}: the server would read the rest at the wrong place.", nameof(parts)),
            };
        }
        CGameProcMain.Send(request);
    }

    /// <summary>An icon on an area, with labels in front of it; null without an area.</summary>
    public static CQ7UIIcon? Icon(CQ7UIBase owner, __IconItemSkill item, CQ7UIArea? area, params ReadOnlySpan<CQ7UIBase?> labels)
    {
        var icon = CUIMerchantBuy.MakeIcon(area?.m_pParent ?? owner, item, area);
        foreach (var label in labels)
            StallUi.Raise(label);
        return icon;
    }

    public static void DeleteIcon(CQ7UIBase? parent, CQ7UIIcon? icon) => icon?.Dispose();

    /// <summary>Items that are wanted: their exact number, the durability that they must have, and the price of one.</summary>
    public sealed class Wish
    {
        public int ItemId, Count, Dur, Price;
        public __IconItemSkill? Item;
        public CQ7UIIcon? Icon;

        /// <summary>Makes the item and its icon; false for an item that the tables lack.</summary>
        internal bool Show(CQ7UIBase window, CQ7UIArea? area, params ReadOnlySpan<CQ7UIBase?> labels)
        {
            Item = CUIMerchantBuy.MakeItem(ItemId, Count, Dur);
            Icon = Item == null ? null : BuyStore25.Icon(window, Item, area, labels);
            return Item != null;
        }
    }
}
