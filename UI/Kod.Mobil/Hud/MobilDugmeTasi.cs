using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the player drag the button of a folded box, which stays there for the character. In English: "mobile: carry a button".</summary>
public sealed class MobilDugmeTasi : Component, IDragBegin, IDrag, IDragEnd
{
    private const string KeyBeginning = "Mobil.Dugme.";

    // Let go this near to its usual place, the button goes back there.
    private const float Sticking = 30;

    /// <summary>Which button it is. In English: "key".</summary>
    public string anahtar = "";

    private Vector2 _bas; // In English: "beginning".

    /// <summary>How far the button stands from its usual place, y down. In English: "shift".</summary>
    public Vector2 Kayma { get; set; }

    /// <summary>Places the button anew, and may hold it back. In English: "changed".</summary>
    public Action? Degisti { get; set; }

    /// <summary>Brings the character's own place back. In English: "load".</summary>
    public void Yukle() => Kayma = HudMemory.Read(Anahtar()) ?? default;

    public void OnDragBegin(PointerEvent e) => _bas = Kayma;

    public void OnDrag(PointerEvent e)
    {
        if (Entity.Parent?.Rect is not { } around || !GuiMath.ScreenToLocal(around, e.PressPosition, out var from) || !GuiMath.ScreenToLocal(around, e.Position, out var to))
            return;
        Kayma = _bas + (to - from) * new Vector2(1, -1);
        Degisti?.Invoke();
    }

    public void OnDragEnd(PointerEvent e)
    {
        Degisti?.Invoke();
        if (Kayma.Length() < Sticking)
            Kayma = default;
        HudMemory.Keep(Anahtar(), Kayma == default ? null : Kayma);
        Degisti?.Invoke();
    }

    // Under which the character's place is kept. In English: "key".
    private string Anahtar() => $"{KeyBeginning}{anahtar}.{HudMemory.Name}";
}
