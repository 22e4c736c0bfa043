/*
 * Turns the live particles into one mesh of quads, anew for each camera that draws them. Emit
 * makes room in static arrays, has PlaceCorners write world-space corners for the particles whose
 * box touches the frustum, and hands the used front of the arrays to this renderer's own mesh. The
 * arrays are shared by all particle renderers, so corners and colors hold good only within one
 * Emit.
 */
namespace Ombra;

// The squares of the particles, as one camera sees them.
public sealed partial class Particles
{
    private static Vector3[] corners = [];
    /// <summary>
    /// Like the triangles, these depend only on a quad's index, so they are written when the arrays
    /// grow and not at each Emit.
    /// </summary>
    private static Vector2[] uvs = [];
    private static Color32[] colors = [];
    private static int[] triangles = [];
    private static Material? spot;

    private Mesh? mesh;

    internal override void Emit(in DrawPlace place)
    {
        if (Count == 0)
            return;
        if (!Shared)
            Shared = spot ??= new Material(Shader.Find("Particle")) { Name = "particle" };
        MakeRoom(particles.Length);
        var seen = PlaceCorners(place.Drawing);
        colors.AsSpan(0, 4 * seen).Fill((Color32)Color);

        mesh ??= new Mesh { Name = "particles", Dynamic = true };
        mesh.SetVertices(corners.AsSpan(0, 4 * seen));
        mesh.SetUv(0, uvs.AsSpan(0, 4 * seen));
        mesh.SetColors(colors.AsSpan(0, 4 * seen));
        mesh.SetIndices(triangles.AsSpan(0, 6 * seen), wide: true);
        // The corners are in the world already, hence the identity matrix. SortShift changes only
        // the distance, not where anything is drawn.
        Emit(place with { Distance = place.Distance + SortShift }, mesh, Matrix4x4.Identity);
    }

    protected override void OnDestroy() => mesh?.Destroy();

    // Gives the number of particles in view. Weather lies all around the camera, so that is one in five.
    private int PlaceCorners(CameraDrawing drawing)
    {
        var (view, frustum) = (drawing.Camera.ViewMatrix, drawing.Camera.Frustum);
        var toWorld = World ? Matrix4x4.Identity : Entity.ToWorld;
        var half = Width / 2;
        // The first two columns of the view matrix are the camera's right and up axes in the
        // world, so an unstretched quad lies parallel to the picture.
        Vector3 right = new Vector3(view.M11, view.M21, view.M31) * half, up = new Vector3(view.M12, view.M22, view.M32) * half;
        var at = 0;
        foreach (ref readonly var particle in particles.AsSpan(0, Count))
        {
            var middle = Vector3.Transform(particle.Place, toWorld);
            var (across, along) = (right, up);
            if (Stretched)
                Stretch(Vector3.TransformNormal(particle.Velocity, toWorld), middle - drawing.Eye, ref across, ref along);
            // The sum of the two absolute half edges is the half size of the tightest box around
            // the quad. A skipped particle leaves no gap, since the write position moves on only
            // after a quad is written.
            if (!frustum.Touches(new Box(middle, Vector3.Abs(across) + Vector3.Abs(along))))
                continue;
            (corners[at], corners[at + 1]) = (middle - across - along, middle - across + along);
            (corners[at + 2], corners[at + 3]) = (middle + across + along, middle + across - along);
            at += 4;
        }
        return at / 4;
    }

    // One that rests, or comes straight at the eye, stays a square.
    private void Stretch(Vector3 velocity, Vector3 look, ref Vector3 across, ref Vector3 along)
    {
        // The cross product is at right angles to both motion and line of sight, so the streak
        // shows its full width to the eye.
        var side = Vector3.Cross(velocity, look);
        if (side.LengthSquared() < 1e-12f)
            return;
        // Speed can't be zero here, or the cross product would have been too. With a speed of 10
        // and a length of 2, velocity is scaled by 2 / 20 and reaches 1 to each side of the
        // middle.
        var speed = velocity.Length();
        (across, along) = (Vector3.Normalize(side) * (Width / 2), velocity * (LengthAt(speed) / (2 * speed)));
    }

    private static void MakeRoom(int count)
    {
        if (corners.Length >= 4 * count)
            return;
        corners = new Vector3[4 * count];
        uvs = new Vector2[4 * count];
        colors = new Color32[4 * count];
        triangles = new int[6 * count];
        for (var i = 0; i < count; i++)
        {
            // The top row of a picture comes first.
            ReadOnlySpan<Vector2> picture = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)];
            ReadOnlySpan<int> two = [4 * i, 4 * i + 1, 4 * i + 2, 4 * i, 4 * i + 2, 4 * i + 3];
            picture.CopyTo(uvs.AsSpan(4 * i));
            two.CopyTo(triangles.AsSpan(6 * i));
        }
    }
}
