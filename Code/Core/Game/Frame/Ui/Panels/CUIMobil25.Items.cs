using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The player's bag, and items in cells of a panel.
public abstract partial class CUIMobil25
{
    private const int CountFont = 8, LargeCountFont = 15, CountRight = 2, CountBottom = 1;

    private readonly Dictionary<CQ7UIBase, Simge> m_Simgeler = [];

    // The cell whose item a tap has asked for, and where the finger was then; without a place until the next tick.
    private CQ7UIBase? m_Tapped;
    private _POINT? m_TappedAt;

    private int m_iBag; // Another number tells that the bag has changed.

    /// <summary>How many times an icon's margin goes into its cell. In English: "divisor of the icon's share".</summary>
    public virtual int SimgePayBolen25 => 12;

    /// <summary>What lies in a slot of the player's bag; null for nothing. In English: "bag".</summary>
    public static __IconItemSkill? Canta(int i) => COffline2622Seal.BagItem(i) is { pItemBasic: not null } item ? item : null;

    /// <summary>An item's number, 0 without an item. In English: "item number".</summary>
    public static uint EsyaNo(__IconItemSkill? sp) => sp?.GetItemID() ?? 0;

    /// <summary>The player's money.</summary>
    public static long Crell() => (uint)(CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0);

    /// <inheritdoc cref="EsyaSimge(CQ7UIBase?, uint, int, string?)"/>
    public void EsyaSimge(string szID, uint item, int count) => EsyaSimge(Find(szID), item, count);

    /// <summary>Shows an item with its count in a cell, or nothing for item 0. In English: "item icon".</summary>
    /// <param name="holder">The cell.</param>
    /// <param name="item">The item's number.</param>
    /// <param name="count">How many; from 2 on the cell tells it.</param>
    /// <param name="szYedek">The texture for an item that the tables have no icon of.</param>
    public void EsyaSimge(CQ7UIBase? holder, uint item, int count, string? szYedek = null)
    {
        if (holder == null || (item == 0 && !m_Simgeler.ContainsKey(holder)))
            return;
        if (!m_Simgeler.TryGetValue(holder, out var shown))
            m_Simgeler.Add(holder, shown = Simge.In(holder, Mobil ? LargeCountFont : CountFont));

        shown.Item = item == 0 ? null : CGameBase.OfflineItemSpec(item, count);
        var icon = item == 0 ? null : shown.Item?.szIconFN ?? szYedek;
        shown.Img.SetVisible(!string.IsNullOrEmpty(icon));
        shown.Cnt.SetVisible(shown.Img.m_bVisible && count > 1);
        if (!shown.Img.m_bVisible)
            return;

        PutInto(holder, shown);
        shown.Img.SetTex(icon);
        shown.Img.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
        shown.Cnt.SetString(count > 1 ? count.ToString(CultureInfo.InvariantCulture) : "");
    }

    /// <summary>An arrangement of the phone may have moved cells, and what the panel has put into them is no part of them.</summary>
    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        FollowBag();
        if (!Mobil)
        {
            TellPointedAt();
            return;
        }
        TellTapped();
        foreach (var (holder, shown) in m_Simgeler)
        {
            if (shown.Img.m_bVisible)
                PutInto(holder, shown);
        }
    }

    /// <summary>
    /// Shows on small screens what lies in a cell that was tapped, until the finger is elsewhere. The pointer alone does not tell which cell
    /// that is: rows scroll there without the game's knowledge. With a mouse all cells show it by themselves.
    /// </summary>
    protected void Tell(CQ7UIBase cell) => (m_Tapped, m_TappedAt) = (cell, null);

    /// <summary>The panel shows the bag as it is now, or has asked the server about it: an <see cref="IFollowsBag"/> hears of later changes alone.</summary>
    protected void LookAtBag() => m_iBag = BagMark();

    /// <summary>Shows an item of the player's, which is told as it is: worn, bound or rented. A click on its way was for what lay there before.</summary>
    protected void ShowOwn(string cell, __IconItemSkill? item)
    {
        if (Find(cell) is not { } holder)
            return;
        var before = m_Simgeler.GetValueOrDefault(holder)?.Own;
        EsyaSimge(holder, EsyaNo(item), item?.iCount ?? 0);
        if (!m_Simgeler.TryGetValue(holder, out var shown))
            return;
        (shown.Item, shown.Own) = (item, EsyaNo(item));
        if (before != null && before != shown.Own)
            holder.TakeNewMeaning();
    }

    /// <summary>Shows goods of a stall, of which the server tells only kind and count.</summary>
    protected void ShowOffered(CQ7UIBase? holder, uint item, int count)
    {
        EsyaSimge(holder, item, count);
        if (holder != null && m_Simgeler.TryGetValue(holder, out var shown))
            shown.Item?.iDurability = __IconItemSkill.UnknownWear;
    }

    private static int BagMark()
    {
        var mark = new HashCode();
        mark.Add(Crell());
        for (var slot = 0; slot < COffline2622Seal.BagCells; slot++)
        {
            var item = Canta(slot);
            mark.Add(EsyaNo(item));
            mark.Add(item?.iCount ?? 0);
            mark.Add(item?.byFlag25 ?? 0);
        }
        return mark.ToHashCode();
    }

    private void FollowBag()
    {
        if (this is not IFollowsBag follower)
            return;
        var mark = BagMark();
        if (mark == m_iBag)
            return;
        m_iBag = mark;
        follower.OnBagChanged();
    }

    private void TellPointedAt()
    {
        if (CGameProcedure.PointerIn(this) is not { } mouse)
            return;
        foreach (var (holder, shown) in m_Simgeler)
        {
            if (!shown.Img.m_bVisible || shown.Item is not { } item || !holder.IsIn(mouse.x, mouse.y) || !Shows(holder))
                continue;
            COfflineIconTooltip.ShowNow(mouse.x, mouse.y, item);
            return;
        }
    }

    private void TellTapped()
    {
        if (m_Tapped == null)
            return;
        var finger = CUIManager.MousePoint;
        m_TappedAt ??= finger;
        if (m_TappedAt == finger && m_Simgeler.GetValueOrDefault(m_Tapped)?.Item is { } item)
            COfflineIconTooltip.ShowNow(finger.x, finger.y, item);
        else
            m_Tapped = null;
    }

    private void PutInto(CQ7UIBase holder, Simge shown)
    {
        var cell = holder.m_rcRegion;
        var margin = SimgePayBolen25 < 1 ? 1 : Math.Max(1, Math.Min(holder.GetWidth(), holder.GetHeight()) / SimgePayBolen25);
        var picture = new _RECT(cell.left + margin, cell.top + margin, cell.right - margin, cell.bottom - margin);
        if (shown.Img.m_rcRegion == picture)
            return;
        shown.Img.SetRegion(picture);
        // A count of four digits needs the whole cell.
        shown.Cnt.SetRegion(new _RECT(cell.left, picture.top, cell.right - CountRight, picture.bottom - CountBottom));
    }

    // A picture and a count in front of a cell. In English: "icon".
    private sealed record Simge(CQ7UIImage Img, CQ7UIString Cnt)
    {
        public __IconItemSkill? Item { get; set; }

        /// <summary>The number of the player's own item, 0 for none; null in a cell that shows no such items.</summary>
        public uint? Own { get; set; }

        public static Simge In(CQ7UIBase holder, int font)
        {
            // A button shows one of its pictures at a time, so what lies on it is its sibling.
            var parent = holder is CQ7UIButton ? holder.m_pParent ?? holder : holder;
            var image = new CQ7UIImage { m_szID = holder.m_szID + "_simge" };
            parent.AddChild(image);
            var count = new CQ7UIString { m_szID = holder.m_szID + "_adet" };
            parent.AddChild(count);
            count.SetFont("Verdana", font, true, false);
            count.SetColor(uint.MaxValue);
            count.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNBOTTOM);
            return new Simge(image, count);
        }
    }
}
