namespace Velquor.Core;

/// <summary>
/// The labels that say how many a window's slots hold. Such a window draws them itself, above the icons, and so leaves them out among
/// its other controls.
/// </summary>
internal sealed class CountLabels
{
    public const int None = -1;

    // With the number that each shows: a text is made for a new one only.
    private readonly Dictionary<CQ7UIBase, int> _shown = [];

    /// <summary>The count to show for an item; none while its icon is hidden or dragged.</summary>
    public static int Of(__IconItemSkill? item, CQ7UIIcon? dragged) =>
        item?.pUIIcon is { m_bVisible: true } icon && icon != dragged ? CUIInventory.GosterilenAdet25(item) : None;

    public bool Contains(CQ7UIBase control) => _shown.ContainsKey(control);

    public void Clear() => _shown.Clear();

    public void Render(CQ7UIString? label, __IconItemSkill? item, CQ7UIIcon? dragged) => Render(label, Of(item, dragged));

    /// <summary>Draws a count; <see cref="None"/> hides the label.</summary>
    public void Render(CQ7UIString? label, int count)
    {
        if (label == null)
            return;
        if (count != None && count != _shown.GetValueOrDefault(label, None))
            label.SetStringAsInt(count);
        _shown[label] = count;
        label.SetVisible(count != None);
        if (label.m_bVisible)
            label.Render();
    }
}
