using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A model with what it needs to stand in a zone: what blocks and carries, what glows and what moves. Places are the model's.</summary>
internal sealed class Thing
{
    public Thing(KitLine line)
    {
        line.Allow(["shade", "small", "windy", "event", "spin"]);
        Name = line.Name;
        Shade = line.Number("shade");
        IsSmall = line.Has("small");
        IsWindy = line.Has("windy");
        (EventType, SecondsATurn) = ((int)line.Number("event"), line.Number("spin"));
    }

    public string Name { get; }

    /// <summary>The radius of the dark patch under it.</summary>
    public float Shade { get; }

    /// <summary>Joined with its neighbours into one mesh, which neither blocks nor casts a shadow.</summary>
    public bool IsSmall { get; }

    /// <summary>Its leaves sway.</summary>
    public bool IsWindy { get; }

    /// <summary>How the server moves it: 1 is a gate of two leaves, 12 a lift; 0 not at all.</summary>
    public int EventType { get; }

    /// <summary>It turns about its z; 0 for not.</summary>
    public float SecondsATurn { get; }

    /// <summary>Its models with their pivots.</summary>
    public List<(string Model, Vector3 Pivot)> Models { get; } = [];

    /// <summary>Three corners for each face that blocks or carries.</summary>
    public List<Vector3> Collision { get; } = [];

    /// <summary>Halos, and how far each also lights what is around it; 0 for not at all.</summary>
    public List<(Vector3 At, Vector3 Color, float Reach)> Glows { get; } = [];

    public List<Vector3> Fires { get; } = [];

    /// <summary>Other things that always come with it.</summary>
    public List<(Thing Thing, Vector3 At)> Companions { get; } = [];

    /// <summary>Sides without a lid, from below the ground up.</summary>
    /// <param name="cut">What is taken off its corners, since whoever touches a wall has to stop.</param>
    public void AddWall(Vector2 middle, Vector2 half, float top, float cut)
    {
        const float Bottom = -2;
        AddSides(Corners(middle, half, cut), Bottom, top);
    }

    /// <summary>What only the eye cannot enter. It is closed from the sides and from below, so nobody can stand on it.</summary>
    public void AddRoof(Vector2 middle, Vector2 half, float eaves, float top)
    {
        var corners = Corners(middle, half, 0);
        AddSides(corners, eaves, top);
        Vector3 At(int corner) => new(corners[corner].X, eaves, corners[corner].Y);
        for (var corner = 2; corner < corners.Length; corner++)
            Collision.AddRange([At(0), At(corner), At(corner - 1)]);
    }

    /// <summary>A floor between two edges that lie along x, each with its middle and half its length.</summary>
    public void AddDeck(Vector4 near, Vector4 far)
    {
        static Vector3 End(Vector4 edge, float side) => new(edge.X + side * edge.W, edge.Y, edge.Z);
        if (near.Z > far.Z)
            (near, far) = (far, near);
        AddFace(End(near, -1), End(far, -1), End(far, 1), End(near, 1));
    }

    private static Vector2[] Corners(Vector2 middle, Vector2 half, float cut)
    {
        var (x, z) = (half.X, half.Y);
        Vector2[] corners = cut == 0
            ? [new(-x, -z), new(-x, z), new(x, z), new(x, -z)]
            : [new(-x, cut - z), new(-x, z - cut), new(cut - x, z), new(x - cut, z), new(x, z - cut), new(x, cut - z), new(x - cut, -z), new(cut - x, -z)];
        return Array.ConvertAll(corners, corner => middle + corner);
    }

    private void AddSides(Vector2[] corners, float bottom, float top)
    {
        foreach (var (a, b) in corners.Zip([.. corners[1..], corners[0]]))
            AddFace(new Vector3(a.X, bottom, a.Y), new Vector3(b.X, bottom, b.Y), new Vector3(b.X, top, b.Y), new Vector3(a.X, top, a.Y));
    }

    // The game meets a face only from the side from which its corners run clockwise.
    private void AddFace(Vector3 a, Vector3 b, Vector3 c, Vector3 d) => Collision.AddRange([a, b, c, a, c, d]);
}
