/*
 * Darkens a mesh by what stands close around it. The constructor marks the cells of a cubic grid
 * that the model's triangles touch; Apply then asks Hidden for each different corner, which walks
 * a fixed set of rays through that grid. The grid is only read after construction, so pieces of
 * the model can be shaded against the whole of it.
 */
using System.Collections;
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>Bakes light into the shades: lighter where a surface faces up, darker where short rays hit the model.</summary>
internal sealed class Shading
{
    private const int Cells = 128, RayCount = 48, RaySteps = 18;
    private const float GoldenAngle = 2.4f;

    private static readonly Vector3[] s_rays = [.. Enumerable.Range(0, RayCount).Select(Ray)];

    private readonly BitArray _filled = new(Cells * Cells * Cells);
    private readonly Vector3 _low;
    private readonly float _cell;
    private readonly bool _onGround;

    /// <param name="model">What hides the light.</param>
    /// <param name="onGround">Whether the ground, at height 0, does too.</param>
    public Shading(KitMesh model, bool onGround)
    {
        (_low, var high) = model.Bounds;
        var size = high - _low;
        // Cells are cubes measured by the longest side; one less than Cells puts the far end in
        // the last cell, not outside.
        _cell = MathF.Max(size.X, MathF.Max(size.Y, size.Z)) / (Cells - 1);
        _onGround = onGround;
        for (var i = 0; i < model.Corners.Count; i += 3)
        {
            if (!model.Corners[i].Paint.IsCard)
                Fill(model.Corners[i].Position, model.Corners[i + 1].Position, model.Corners[i + 2].Position);
        }
    }

    /// <summary>A shaded copy of the model, or of a piece of it.</summary>
    public KitMesh Apply(KitMesh mesh)
    {
        // Triangles that meet share places and normals, so the costly walk is done once for each
        // pair.
        var known = new Dictionary<(Vector3, Vector3), float>();
        return mesh.With(corner =>
        {
            if (corner.Paint.IsCard)
                return corner;
            if (!known.TryGetValue((corner.Position, corner.Normal), out var hidden))
                known[(corner.Position, corner.Normal)] = hidden = Hidden(corner.Position, corner.Normal);
            // Open and facing up gives +.24, open and facing down -.04; being hidden takes away up
            // to .5.
            return corner with { V = corner.V + .1f + .14f * corner.Normal.Y - .5f * hidden };
        });
    }

    /// <summary>
    /// Even steps in height cover equal areas of the sphere, and the turn between rays keeps them
    /// from lining up. Heights run from about .98 to -.98, so the root stays real.
    /// </summary>
    private static Vector3 Ray(int number)
    {
        var up = 1 - (number + .5f) * 2 / RayCount;
        var across = MathF.Sqrt(1 - up * up);
        return new Vector3(across * MathF.Cos(number * GoldenAngle), up, across * MathF.Sin(number * GoldenAngle));
    }

    private void Fill(Vector3 a, Vector3 b, Vector3 c)
    {
        var (first, second) = (b - a, c - a);
        // About one and a half samples for each cell along the longer edge, so that few cells are
        // missed; the added 1 keeps a tiny triangle from dividing by zero.
        var steps = (int)(MathF.Max(first.Length(), second.Length()) / _cell * 1.5f) + 1;
        for (var i = 0; i <= steps; i++)
        {
            for (var j = 0; i + j <= steps; j++)
            {
                if (CellAt(a + (first * i + second * j) / steps) is >= 0 and var cell)
                    _filled[cell] = true;
            }
        }
    }

    /// <summary>
    /// Gives -1 outside the grid. The test comes before the cast, which would round -.5 up into
    /// cell 0.
    /// </summary>
    private int CellAt(Vector3 place)
    {
        var at = (place - _low) / _cell;
        var isInside = Vector3.GreaterThanOrEqualAll(at, Vector3.Zero) && Vector3.LessThanAll(at, new Vector3(Cells));
        return isInside ? ((int)at.X * Cells + (int)at.Y) * Cells + (int)at.Z : -1;
    }

    private float Hidden(Vector3 place, Vector3 normal)
    {
        var (hidden, all) = (0f, 1e-6f);
        // Starts off the surface, or its own filled cells would hide it.
        var start = place + normal * 1.6f * _cell;
        foreach (var ray in s_rays)
        {
            var weight = Vector3.Dot(ray, normal);
            if (weight < .15f)
                continue;
            all += weight;
            for (var step = 1; step < RaySteps; step++)
            {
                var reached = start + ray * (step * _cell);
                // A ray goes on after leaving the grid, as it may still reach the ground there.
                if (CellAt(reached) is >= 0 and var cell && _filled[cell] || _onGround && reached.Y < 0)
                {
                    // Near things darken more: a hit at step 1 counts .96 of the weight, at step
                    // 17 only .29.
                    hidden += weight * (1 - step / 24f);
                    break;
                }
            }
        }
        return hidden / all;
    }
}
