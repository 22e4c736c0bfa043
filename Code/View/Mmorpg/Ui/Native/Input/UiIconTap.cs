using System.Numerics;

namespace Velquor.View;

/// <summary>Lets a finger choose an icon, unless the touch is for its window or its slot.</summary>
public sealed class UiIconTap : Component, IPointerClick, IHitFilter
{
    public CQ7UIIcon? Icon;

    public void OnPointerClick(PointerEvent e)
    {
        if (Icon != null && e.Button == PointerButton.Left && !CQ7UIBase.s_bWaitFromServer)
            PortBridge.Current?.IconTapSelect(Icon, Entity.Parent);
    }

    public bool Accepts(Vector2 pixel) => Icon != null && PortBridge.Current?.IsChoosable(Icon) == true;
}
