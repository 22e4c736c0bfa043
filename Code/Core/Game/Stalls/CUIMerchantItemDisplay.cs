namespace Velquor.Core;

/// <summary>The first items of a stall, over its owner's head.</summary>
public sealed class CUIMerchantItemDisplay : CQ7UIBase
{
    public const int COUNT = 8;

    // Up to there the goods have their full size, and from there on they shrink as all else does, in steps.
    private const float NearEnough = 12;
    private const int WholeSize = 100, LeastSize = 40, SizeStep = 10;

    private const float Faintest = 0.25f, FadingTime = 0.2f;

    // All controls with their regions at the whole size, from the corner of the window.
    private readonly List<(CQ7UIBase Control, _RECT Region)> _wholeSize = [];
    private int _percent = WholeSize;

    public readonly CQ7UIArea?[] m_pArea = new CQ7UIArea?[COUNT];
    public readonly CQ7UIIcon?[] m_pIcons = new CQ7UIIcon?[COUNT];
    public readonly __IconItemSkill?[] m_pItems = new __IconItemSkill?[COUNT];

    /// <summary>The stall's owner, -1 for none.</summary>
    public int m_iMerchantID = -1;

    /// <summary>How many places the layout has.</summary>
    public int m_iSlots;

    /// <summary>The layout, by which idle displays are pooled.</summary>
    public string m_szFile25 = "";

    /// <summary>How opaque the goods are, and the stall's title below them: 1 unless they lie over what matters more.</summary>
    public float Opacity { get; private set; } = 1;

    public float TitleOpacity { get; private set; } = 1;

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
            item?.iDurability = __IconItemSkill.UnknownWear;
            m_pIcons[place] = item == null ? null : CUIMerchantBuy.MakeIcon(this, item, m_pArea[place]);
        }
    }

    /// <summary>Gives the goods the size that they have from so far away.</summary>
    public void ShowFrom(float distance)
    {
        var percent = distance <= NearEnough ? WholeSize : Math.Max(LeastSize, (int)(NearEnough * WholeSize / distance) / SizeStep * SizeStep);
        if (percent == _percent)
            return;
        if (_percent == WholeSize)
        {
            _wholeSize.Clear();
            NoteRegions(this, GetPos());
        }
        _percent = percent;
        var (x, y) = (m_rcRegion.left, m_rcRegion.top);
        foreach (var (control, at) in _wholeSize)
            control.SetRegion(new _RECT(x + at.left * percent / WholeSize, y + at.top * percent / WholeSize, x + at.right * percent / WholeSize, y + at.bottom * percent / WholeSize));
        for (var place = 0; place < COUNT; place++)
        {
            if (m_pIcons[place] is { } icon && m_pArea[place] is { } area)
                StallUi.Put(icon, area);
        }
    }

    /// <summary>Lets through what lies behind goods or title that are in the way, or shows them fully again, within moments.</summary>
    public void Fade(bool goods, bool title)
    {
        TitleOpacity = Next(TitleOpacity, title);
        var opacity = Next(Opacity, goods);
        if (opacity == Opacity || UiNative25.Nodes?.Of(this) is not { } node)
            return;
        Opacity = opacity;
        UiNative25.Nodes.Fade(node, opacity);

        static float Next(float opacity, bool isInTheWay) =>
            Math.Clamp(opacity + (isInTheWay ? -1 : 1) * s_fSecPerFrm / FadingTime, Faintest, 1);
    }

    public void PlaceAt(int x, int bottom) => SetPos(x - GetWidth() / 2, bottom - GetHeight());

    public override void OnRender()
    {
        base.OnRender();
        StallUi.TickTooltip(this);
    }

    protected override void OnHidden25() => StallUi.TickTooltip(this);

    private void NoteRegions(CQ7UIBase control, _POINT corner)
    {
        if (control is CQ7UIIcon)
            return;
        var at = control.m_rcRegion;
        _wholeSize.Add((control, new _RECT(at.left - corner.x, at.top - corner.y, at.right - corner.x, at.bottom - corner.y)));
        foreach (var child in control.m_Children)
            NoteRegions(child, corner);
    }
}
