using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Darkens the cells of the magic bag while the shown page has no bag. In English: "mobile: darken the bag".</summary>
public sealed class MobilCantaKarart : Component
{
    private const string Cover = "mobil_canta_ortu";
    private const int FirstCell = 28;
    private const double CheckSeconds = 0.25;

    private static readonly Color s_shade = new(0, 0, 0, 0.42f);
    private static readonly string[] s_cells = [.. Enumerable.Range(FirstCell, CUIInventory.MAGIC_BAG_PAGE).Select(cell => FormattableString.Invariant($"{cell}"))];

    /// <summary>The bag. In English: "window".</summary>
    public UiWindow? Pencere;

    private double _sonraki; // In English: "the next time".
    private bool _son = true; // In English: "the last one": whether it was dark.
    private bool _portYerlesti; // In English: "the ported controls are placed".

    protected override void OnLateUpdate()
    {
        if (Clock.Unscaled < _sonraki)
            return;
        _sonraki = Clock.Unscaled + CheckSeconds;
        if (Pencere is not PortBridgeWindow { Port: CUIInventory bag })
            return;
        if (!_portYerlesti)
            _portYerlesti = MobilTakimCerceve.KostumPaneliPort(Pencere);
        var isDark = !bag.MobilBuyuluTakili25(bag.m_iBagPage);
        if (isDark == _son && Entity.Child(s_cells[0])?.Child(Cover) != null)
            return;
        _son = isDark;
        foreach (var name in s_cells)
        {
            if (Entity.Child(name) is { } cell)
                Darken(cell, isDark);
        }
    }

    private static void Darken(Entity cell, bool on)
    {
        if (cell.Child(Cover) is not { } cover)
        {
            cover = MobilTakimCerceve.Dikdortgen(cell, Cover, s_shade).Entity;
            cover.Rect!.Fill();
        }
        cover.SiblingIndex = cell.ChildCount - 1;
        cover.Active = on;
        var dimming = cell.GetOrAdd<MobilRefKarart>();
        dimming.Oran = 0.45f;
        dimming.Enabled = on;
    }
}
