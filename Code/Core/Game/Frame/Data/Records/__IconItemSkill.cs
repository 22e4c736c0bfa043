namespace Velquor.Core;

/// <summary>What an icon slot holds: an item or a skill, and the icon that shows it.</summary>
public sealed partial class __IconItemSkill
{
    /// <summary>The prototype of the NPC that sells everything for 1.</summary>
    public const int TEST_NPC_PROTO25 = 23401;

    /// <summary>The durability of another's item when nobody has told how worn it is: its tooltip says nothing of it.</summary>
    public const int UnknownWear = -1;

    public CQ7UIIcon? pUIIcon;
    // In English: "whole number".
    public uint dwTamNo25; // The whole item number, where a window was given it
    public string szIconFN = "";
    public byte byOfflineFlag;
    /// <summary>The basic row of the item, or the row of the skill.</summary>
    public object? m_pUnionPtr0;
    public __TABLE_ITEM_EXT? pItemExt;
    public int iCount;
    public int iDurability;
    public byte byFlag25;
    public ItemUnique? pUnique25;

    /// <summary>When an item with a time limit ends, in seconds since 1970 (UTC); 0 for never.</summary>
    public uint Expires;

    /// <summary>On what terms one gets the item where it is shown; "" for none.</summary>
    public string Terms = "";

    /// <summary>The basic row of an item; null for a skill.</summary>
    public __TABLE_ITEM_BASIC? pItemBasic => m_pUnionPtr0 as __TABLE_ITEM_BASIC;

    /// <summary>The row of a skill; null for an item.</summary>
    public __TABLE_UPC_SKILL? pSkill => m_pUnionPtr0 as __TABLE_UPC_SKILL;

    /// <summary>The durability of the item when it is new.</summary>
    public int MaxDurability => (pItemBasic?.siMaxDurability ?? 0) + (pItemExt?.siMaxDurability ?? 0);

    /// <summary>Whether the item comes from the NPC that sells everything for 1. In English: "test NPC's price".</summary>
    public static bool TestNpcFiyat25 =>
        CGameProcedure.s_pProcMain?.m_pUITransactionDlg is { m_bVisible: true } shop
        && CGameBase.s_pOPMgr?.NPCGetByID(shop.m_iNpcID, false)?.m_iNpcProto25 == TEST_NPC_PROTO25;

    /// <summary>The item number, 0 for a skill.</summary>
    public uint GetItemID() => CGameBase.OfflineItemID(pItemBasic, pItemExt);

    /// <summary>What one item costs before the tariff of the zone.</summary>
    public int GetBuyPriceBase25() => Capped(BuyPrice());

    /// <summary>What one item costs in the shops of this zone.</summary>
    public int GetBuyPrice() => Capped(CGameBase.ZoneBuyLine25(BuyPrice(), 1));

    /// <summary>What a shop pays for one item; premium players get more.</summary>
    public int GetSellPrice(bool premium)
    {
        if (pItemBasic is not { } basic || pItemExt == null)
            return 0;
        var price = FullPrice();
        if (basic.iSaleType != 1)
            price /= premium ? 4 : 6;
        return Math.Max(1, Capped(price));
    }

    /// <summary>Whether one slot can hold several of the item.</summary>
    public bool IsStackable() => pItemBasic?.byContable is 1 or 3;

    /// <summary>Shows the slot with an icon of its own, of which the picture takes the part up to <paramref name="extent"/>.</summary>
    public void CreateIcon(string iconFile, CQ7UIBase? parent, uint style, float extent)
    {
        szIconFN = iconFile;
        pUIIcon?.Dispose();
        pUIIcon = new CQ7UIIcon();
        pUIIcon.Init(parent);
        pUIIcon.SetTex(iconFile);
        pUIIcon.SetUVRect(0, 0, extent, extent);
        pUIIcon.SetStyle(style);
        pUIIcon.SetVisible(true);
        COfflineIconTooltip.Register(pUIIcon, this);
    }

    /// <summary>A copy with an icon of its own under another window. What only one window knows of the item stays behind.</summary>
    public __IconItemSkill Clone(CQ7UIBase? parent)
    {
        var copy = new __IconItemSkill
        {
            szIconFN = szIconFN,
            m_pUnionPtr0 = m_pUnionPtr0,
            pItemExt = pItemExt,
            iCount = iCount,
            iDurability = iDurability,
            byFlag25 = byFlag25,
            Expires = Expires,
            pUnique25 = pUnique25,
        };
        if (pUIIcon == null)
            return copy;
        copy.pUIIcon = new CQ7UIIcon();
        COfflineIconTooltip.Register(copy.pUIIcon, copy);
        copy.pUIIcon.Init(parent);
        copy.pUIIcon.SetTex(pUIIcon.m_szTexFN);
        var uv = pUIIcon.m_frcUVRect;
        copy.pUIIcon.SetUVRect(uv.left, uv.top, uv.right, uv.bottom);
        copy.pUIIcon.SetStyle(pUIIcon.m_dwStyle);
        copy.pUIIcon.SetVisible(pUIIcon.m_bVisible);
        return copy;
    }

    private long BuyPrice() => pItemBasic != null && pItemExt != null && TestNpcFiyat25 ? 1 : FullPrice();

    // Dear items with a high multiplier do not fit into 32 bits.
    private long FullPrice() => (long)(pItemBasic?.iPrice ?? 0) * (pItemExt?.siPriceMultiply ?? 0);

    private static int Capped(long price) => (int)Math.Clamp(price, int.MinValue, int.MaxValue);
}
