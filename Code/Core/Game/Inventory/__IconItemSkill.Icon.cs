using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The icon that all item windows give their records.
public sealed partial class __IconItemSkill
{
    /// <summary>The part of an icon's texture that the picture takes: 45 of 64 pixels.</summary>
    public const float IconExtent = 0.703125f;

    /// <summary>Shows the record on a cell of a window. It gets a new icon, grey when it is worn out, unless it has one in that window.</summary>
    public void ShowIcon(CQ7UIBase window, CQ7UIArea? cell, bool greyWhenWornOut = true)
    {
        if (pUIIcon?.m_pParent != window)
        {
            var grey = greyWhenWornOut && iDurability == 0 ? UISTYLE_DURABILITY_EXHAUST : 0;
            CreateIcon(szIconFN, window, UISTYLE_ICON_ITEM | UISTYLE_ICON_CERTIFICATION_NEED | grey, IconExtent);
        }
        pUIIcon!.SetVisible(true);
        if (cell != null)
            PlaceIcon(cell.m_rcRegion);
    }

    /// <summary>Puts the icon on a rectangle, where it can be picked up.</summary>
    public void PlaceIcon(_RECT region)
    {
        pUIIcon?.SetRegion(region);
        pUIIcon?.m_rcMovable = region;
    }

    public void ReleaseIcon()
    {
        pUIIcon?.Dispose();
        pUIIcon = null;
    }
}
