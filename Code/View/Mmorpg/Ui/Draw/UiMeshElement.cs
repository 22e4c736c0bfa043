using System.Numerics;

namespace Velquor.View;

/// <summary>An element that makes its own vertices. Its node has no size: the places stand in the vertices.</summary>
public abstract class UiMeshElement : UiElement
{
    private const float Nothing = 1e-6f;

    private int _builtH = -1;

    /// <summary>Draws the vertices.</summary>
    protected GuiShape Mesh { get; private set; } = null!;

    /// <summary>Whether the game's screen has another height than when the vertices were made.</summary>
    protected bool HeightChanged => _builtH != VirtualScreen.VirtualH;

    protected override void Init()
    {
        Mesh = Entity.Add<GuiShape>();
        Mesh.Hits = false;
        Mesh.Builder = Populate;
    }

    protected override void OnOriginChanged() => Dirty();

    /// <summary>Makes the vertices anew.</summary>
    protected abstract void Populate(VertexBuilder into);

    /// <summary>Has the vertices made anew in this frame's layout.</summary>
    protected void Dirty()
    {
        _builtH = VirtualScreen.VirtualH;
        Mesh.Dirty();
        Rebuilds++;
    }

    /// <summary>A point of the game's screen, which may be the corner of a pixel, in the element's space.</summary>
    protected Vector2 PortVert(float x, float y) => new Vector2(x, _builtH - y) - Origin;

    protected static void PortTri(VertexBuilder into, Vector2 p0, Color32 c0, Vector2 p1, Color32 c1, Vector2 p2, Color32 c2)
    {
        var first = into.Add(p0, c0);
        into.Add(p1, c1);
        into.Add(p2, c2);
        into.Triangle(first, first + 1, first + 2);
    }

    protected void PortQuad(VertexBuilder into, float l, float t, float r, float b, Color32 color) =>
        Quad(into, PortVert(l, t), PortVert(r, t), PortVert(r, b), PortVert(l, b), color);

    /// <summary>A line one pixel wide from one pixel to another, both included; nothing when they are the same.</summary>
    protected void PortLine(VertexBuilder into, float x0, float y0, float x1, float y1, Color32 color)
    {
        Vector2 from = PortVert(x0 + 0.5f, y0 + 0.5f), to = PortVert(x1 + 0.5f, y1 + 0.5f);
        if (Vector2.DistanceSquared(from, to) < Nothing)
            return;
        Vector2 along = Vector2.Normalize(to - from) / 2, aside = new(-along.Y, along.X);
        (from, to) = (from - along, to + along);
        Quad(into, from - aside, from + aside, to + aside, to - aside, color);
    }

    private static void Quad(VertexBuilder into, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 color)
    {
        var first = into.Add(a, color);
        into.Add(b, color);
        into.Add(c, color);
        into.Add(d, color);
        into.Triangle(first, first + 1, first + 2);
        into.Triangle(first, first + 2, first + 3);
    }
}
