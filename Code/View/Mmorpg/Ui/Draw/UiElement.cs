using System.Numerics;

namespace Velquor.View;

/// <summary>Shows one thing that a window of the game draws. Takes places in pixels of the game's screen, from its top left.</summary>
public abstract class UiElement : Component
{
    private const float Moved = 1e-10f;

    private float _pl, _pt, _pw, _ph;
    private bool _placed;
    private int _h = -1;

    /// <summary>Counts every change of a place, a size or a shape.</summary>
    public static long Rebuilds { get; protected set; }

    public RectNode Rect => Entity.Rect!;

    /// <summary>What it showed last.</summary>
    public UiOpKind Kind { get; protected set; }

    /// <summary>The point of the game's screen, counted from its bottom, at which the pivot of the node above stands.</summary>
    public Vector2 Origin { get; private set; }

    /// <summary>Makes an element below a node.</summary>
    public static T Create<T>(RectNode parent) where T : UiElement, new()
    {
        // Copies of a window get elements of their own.
        var entity = new Entity(typeof(T).Name, parent.Entity, rect: true, layer: Layers.Gui) { NoClone = true };
        var rect = entity.Rect!;
        rect.AnchorMin = parent.Pivot;
        rect.AnchorMax = parent.Pivot;
        rect.Pivot = default;
        rect.Size = default;
        var element = entity.Add<T>();
        element.Init();
        return element;
    }

    /// <summary>0xAARRGGBB as the engine has colours.</summary>
    public static Color32 ToColor(uint argb, bool opaque = false) => UiNodeMeta.ToColor(opaque ? argb | 0xFF000000 : argb);

    public void SetOn(bool on) => Entity.Active = on;

    public void SetOrigin(Vector2 origin)
    {
        if (Vector2.DistanceSquared(origin, Origin) < Moved)
            return;
        Origin = origin;
        OnOriginChanged();
    }

    /// <summary>Gives the element its rectangle; its pivot is the top left.</summary>
    protected void Place(float left, float top, float width, float height)
    {
        if (_placed && (left, top, width, height) == (_pl, _pt, _pw, _ph) && _h == VirtualScreen.VirtualH)
            return;
        _pl = left;
        _pt = top;
        _pw = width;
        _ph = height;
        _placed = true;
        Apply();
    }

    protected abstract void Init();

    protected virtual void OnOriginChanged()
    {
        if (_placed)
            Apply();
    }

    private void Apply()
    {
        _h = VirtualScreen.VirtualH;
        Vector2 position = new Vector2(_pl, _h - _pt) - Origin, size = new(_pw, _ph);
        if (Vector2.DistanceSquared(position, Rect.Pos) >= Moved)
        {
            Rect.Pos = position;
            Rebuilds++;
        }
        if (Vector2.DistanceSquared(size, Rect.Size) >= Moved)
        {
            Rect.Size = size;
            Rebuilds++;
        }
    }
}
