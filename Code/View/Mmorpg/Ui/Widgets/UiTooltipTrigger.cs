namespace Velquor.View;

/// <summary>Shows a text while the pointer is on its object.</summary>
public sealed class UiTooltipTrigger : Component, IPointerEnter, IPointerMove, IPointerExit
{
    private static readonly List<UiNodeMeta> s_nodes = [];

    /// <summary>As the template has it; shown in the player's language.</summary>
    public string text = "";

    private UiSetRoot? _set;

    /// <summary>Gives one to each object of a window whose template has a tooltip, and counts those that had none yet.</summary>
    public static int Install(UiWindow? window)
    {
        if (!window || !window.Set)
            return 0;
        var added = 0;
        window.Entity.All(s_nodes, inactive: true);
        foreach (var node in s_nodes)
        {
            if (node.tooltip.Length == 0 || node.Entity.Get<UiTooltipTrigger>() || !node.Entity.Get<GuiGraphic>())
                continue;
            var trigger = node.Entity.Add<UiTooltipTrigger>();
            (trigger.text, trigger._set) = (Q7Lang.ToGame(node.tooltip), window.Set);
            added++;
        }
        s_nodes.Clear();
        return added;
    }

    public void OnPointerEnter(PointerEvent e) => OnPointerMove(e);

    public void OnPointerMove(PointerEvent e)
    {
        if (_set)
            UiTooltip.For(_set).Show(UiText.ToDisplay(Q7Lang.Ui(text)), e.Position);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (_set)
            UiTooltip.For(_set).Hide();
    }
}
