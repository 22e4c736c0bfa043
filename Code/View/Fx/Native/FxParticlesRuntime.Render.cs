/*
 * Rebuilds the quad mesh of the particle pool on each Render call. MakeRoom sizes the arrays from
 * the pool and fills texture pairs and triangles once, so it has to run after the pool is made.
 * Render then packs the living particles into the front of the arrays through AddQuad and hands
 * the mesh only that stretch.
 */
using System.Numerics;

namespace Velquor.View;

// All living particles are quads of one mesh.
public sealed partial class FxParticlesRuntime
{
    // Room for the whole pool. Texture pairs and triangles are the same for each quad.
    private Vector3[] _v = [], _frameSlices = [];
    private Color32[] _c = [];
    private Vector2[] _uv = [];
    private int[] _t = [];

    public override void Render(Camera? cam)
    {
        if (!Mesh)
            return;
        var facing = cam ? cam.Entity.Rotation : Quaternion.Identity;
        var quads = 0;
        if (IsRunning)
        {
            foreach (ref readonly var particle in _ps.AsSpan())
            {
                // Counting up for living ones alone leaves no gaps between the quads.
                if (particle.alive)
                    AddQuad(particle, facing, quads++);
            }
        }
        Mesh.Clear();
        if (quads == 0)
            return;
        var corners = quads * FxBoardRuntime.Unit.Length;
        Mesh.SetVertices(_v.AsSpan(0, corners));
        Mesh.SetColors(_c.AsSpan(0, corners));
        Mesh.SetUv(0, _uv.AsSpan(0, corners));
        Mesh.SetUv3(1, _frameSlices.AsSpan(0, corners));
        Mesh.SetIndices(_t.AsSpan(0, quads * FxBoardRuntime.Triangles.Length), wide: false);
        Mesh.RecalcBox();
        Show();
    }

    private void MakeRoom()
    {
        var corners = _ps.Length * FxBoardRuntime.Unit.Length;
        _v = new Vector3[corners];
        _frameSlices = new Vector3[corners];
        _c = new Color32[corners];
        _uv = [.. _ps.SelectMany(static _ => FxBoardRuntime.UnitUV)];
        _t = [.. Enumerable.Range(0, _ps.Length)
            .SelectMany(static quad => FxBoardRuntime.Triangles.Select(corner => quad * FxBoardRuntime.Unit.Length + corner))];
    }

    private void AddQuad(in P p, Quaternion facing, int quad)
    {
        // The right factor acts first: the picture spins in its own plane, then turns to the
        // camera.
        var turn = facing * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Data.texRotateVelocity * p.currLife);
        // The floor of 0 keeps a shrinking quad from turning inside out: size 1 with a growth of
        // -2 would be -0.5 after 0.75 s and becomes 0.
        var right = Vector3.Transform(Vector3.UnitX * Math.Max(0, p.size + Data.scaleVelX * p.currLife), turn);
        var up = Vector3.Transform(Vector3.UnitY * Math.Max(0, p.size + Data.scaleVelY * p.currLife), turn);
        var first = quad * FxBoardRuntime.Unit.Length;
        for (var i = 0; i < FxBoardRuntime.Unit.Length; i++)
        {
            _v[first + i] = p.wdPos + right * FxBoardRuntime.Unit[i].X + up * FxBoardRuntime.Unit[i].Y;
            _c[first + i] = p.color;
            // The picture's number goes with the corners, since particles of one mesh differ in
            // age.
            _frameSlices[first + i] = new Vector3(p.texIdx, 0, 0);
        }
    }
}
