namespace Ombra;

// Components take part in gestures by these interfaces. Each kind goes to the nearest ancestor of the hit that handles it,
// but for entering and leaving, which everything around the hit hears of.

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }

public interface IPointerExit { void OnPointerExit(PointerEvent e); }

public interface IPointerMove { void OnPointerMove(PointerEvent e); }

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

/// <summary>The pointer was let go, or what was pressed is dragged by something around it.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent e); }

public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Before a drag can begin, at the press. Goes to what handles <see cref="IDrag"/>, as the beginning and the end of the drag do.</summary>
public interface IDragInit { void OnDragInit(PointerEvent e); }

public interface IDragBegin { void OnDragBegin(PointerEvent e); }

/// <summary>The pointer moved with what it drags.</summary>
public interface IDrag { void OnDrag(PointerEvent e); }

public interface IDragEnd { void OnDragEnd(PointerEvent e); }

/// <summary>
/// Has things that glide on after a drag. A press on one of them is for this alone, which stops them in <see cref="IDragInit"/>: nobody aims
/// at what passes by.
/// </summary>
public interface IGlide : IDragInit, IDrag
{
    /// <summary>Whether a player sees this part of it move.</summary>
    bool Glides(Entity part);
}

/// <summary>Something was dragged here and let go.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }

public interface IScroll { void OnScroll(PointerEvent e); }

public interface ISelect { void OnSelect(); }

public interface IDeselect { void OnDeselect(); }
