namespace Ombra;

/// <summary>Fades and switches a whole subtree. At alpha 0 it is still laid out.</summary>
public sealed class GuiGroup : Component
{
    private float alpha = 1;

    [Stored]
    public float Alpha
    {
        get => alpha;
        set
        {
            if (Change(ref alpha, value))
                GuiTree.Moved(Entity);
        }
    }

    /// <summary>Whether the graphics in it take touches at all.</summary>
    [Stored] public bool BlocksHits { get; set; } = true;

    /// <summary>Whether the controls in it react.</summary>
    [Stored]
    public bool Interactable
    {
        get;
        set
        {
            if (Change(ref field, value))
                GuiSelectable.ShowAll(Entity);
        }
    } = true;

    internal override void Switched()
    {
        GuiTree.Moved(Entity);
        if (!Interactable)
            GuiSelectable.ShowAll(Entity);
    }
}
