namespace Velquor.View;

/// <summary>Knows whether the player holds a scroll bar. In English: "hold the scrolling".</summary>
public sealed class UiKaydirmaTut : Component, IPointerDown, IPointerUp, IDragBegin, IDragEnd
{
    /// <summary>Told once for each hold, when it ends by the player. In English: "was let go".</summary>
    public Action? Birakildi;

    // In English: "is being held".
    public bool Tutuluyor { get; private set; }

    /// <summary>Ends the hold. In English: "let go".</summary>
    public void Birak()
    {
        if (!Tutuluyor)
            return;
        Tutuluyor = false;
        Birakildi?.Invoke();
    }

    public void OnPointerDown(PointerEvent e) => Tutuluyor = true;

    public void OnPointerUp(PointerEvent e) => Birak();

    public void OnDragBegin(PointerEvent e) => Tutuluyor = true;

    public void OnDragEnd(PointerEvent e) => Birak();

    protected override void OnDisable() => Tutuluyor = false;
}
