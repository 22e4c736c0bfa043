namespace Velquor.Core;

/// <summary>The first items of a stall, over its owner's head.</summary>
public sealed class CUIMerchantItemDisplay : CQ7UIBase
{
    public const int COUNT = 8;

    public readonly CQ7UIArea?[] m_pArea = new CQ7UIArea?[COUNT];
    public readonly CQ7UIIcon?[] m_pIcons = new CQ7UIIcon?[COUNT];
    public readonly __IconItemSkill?[] m_pItems = new __IconItemSkill?[COUNT];

    /// <summary>The stall's owner, -1 for none.</summary>
    public int m_iMerchantID = -1;

    /// <summary>How many places the layout has.</summary>
    public int m_iSlots;

    /// <summary>The layout, by which idle displays are pooled.</summary>
    public string m_szFile25 = "";

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        StallUi.Bind(this, m_pArea, "");
        m_iSlots = Array.FindLastIndex(m_pArea, area => area != null) + 1;
        return true;
    }

    public void SetItems(int ownerId, int[]? numbers)
    {
        m_iMerchantID = ownerId;
        for (var place = 0; place < COUNT; place++)
        {
            m_pIcons[place]?.Dispose();
            var item = m_pItems[place] = m_pArea[place] == null ? null : CUIMerchantBuy.MakeItem(numbers?.ElementAtOrDefault(place) ?? 0, 1, 0);
            m_pIcons[place] = item == null ? null : CUIMerchantBuy.MakeIcon(this, item, m_pArea[place]);
        }
    }

    public void PlaceAt(int x, int bottom) => SetPos(x - GetWidth() / 2, bottom - GetHeight());

    public override void OnRender()
    {
        base.OnRender();
        StallUi.TickTooltip(this);
    }

    protected override void OnHidden25() => StallUi.TickTooltip(this);
}
