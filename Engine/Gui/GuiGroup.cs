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
            if (Change(ref alpha, value)) Switched();
        }
    }

    /// <summary>Whether the graphics in it take touches at all.</summary>
    [Stored] public bool BlocksHits { get; set; } = true;

    /// <summary>Whether the controls in it react.</summary>
    [Stored] public bool Interactable { get; set; } = true;

    internal override void Switched() => GuiTree.Moved(Entity);
}
