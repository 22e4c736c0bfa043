/*
 * Draws the game's own cloaks through two hooks that Install places on CQ7Cloak. Each Render finds
 * or makes the cloak's View, copies the current vertices into its mesh, picks material, place and
 * layer, and stamps the view with the frame. At the end of the frame the updater's behaviour calls
 * LateCheck, which switches off the views whose stamp is old; the next Render switches them on
 * again. A view lives until its cloak is disposed of, its entity is lost or Reset clears them all.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Shows the cloaks that the game moves itself, which no character wears: a mesh for each, filled whenever it is drawn.</summary>
public static class OmbraCloakVisual
{
    private static readonly Dictionary<CQ7Cloak, View> s_Views = [];
    private static Entity? s_Updater;

    public static void Install() => (CQ7Cloak.HostRender, CQ7Cloak.HostDispose) = (Render, Dispose);

    public static void Render(CQ7Cloak cloak, __Matrix44 mtxWorld)
    {
        // The counts are cut to what the arrays hold, and a null array counts as empty. Leftover
        // indices are dropped: 10 make 3 triangles, of which 9 indices are used.
        var vertices = Math.Min(cloak.m_nVertexCount, cloak.m_pVertex?.Length ?? 0);
        var triangles = Math.Min(cloak.m_nIndexCount, cloak.m_pIndex?.Length ?? 0) / 3;
        // Leaves the stamp as it was, so a cloak with nothing to draw is hidden by LateCheck
        // unless it was drawn earlier in this frame.
        if (vertices < 1 || triangles < 1)
            return;
        var view = ViewOf(cloak);
        view.Fill(cloak.m_pVertex.AsSpan(0, vertices), cloak.m_pIndex!, 3 * triangles);
        view.Paint(cloak.m_pTex);
        OmbraChrVisual.SetTransform(view.Entity, mtxWorld, local: false);

        __D3DViewport9 viewport = default;
        var preview = OmbraUIChrCameras.IsUIViewport(ref viewport);
        if (preview)
            OmbraUIChrCameras.Submit(viewport, view.Entity);
        // Set at each draw, because one cloak may be drawn in a preview now and in the world
        // later.
        view.Entity.Layer = preview ? OmbraUIChrCameras.Layer : OmbraChrVisual.s_Layer;
        (view.Frame, view.Entity.Active) = (Clock.Frame, true);
    }

    public static void Dispose(CQ7Cloak cloak)
    {
        if (s_Views.Remove(cloak, out var view))
            view.Destroy();
    }

    /// <summary>Hides the cloaks that were not drawn in this frame.</summary>
    public static void LateCheck()
    {
        foreach (var view in s_Views.Values)
        {
            if (view.Frame != Clock.Frame)
                view.Entity.Active = false;
        }
    }

    /// <summary>
    /// May be called at any time: it makes a new updater only when there is no living one. Without
    /// it nobody calls LateCheck, and cloaks no longer drawn would stay in sight.
    /// </summary>
    public static void EnsureUpdater()
    {
        if (s_Updater)
            return;
        s_Updater = new Entity("Velquor Cloak Visuals") { Hidden = true, KeepAcrossScenes = true };
        s_Updater.Add<OmbraCloakVisualBehaviour>();
    }

    // A change of scene may have taken the entity away from a cloak that lives on.
    private static View ViewOf(CQ7Cloak cloak)
    {
        if (s_Views.TryGetValue(cloak, out var view) && view.Entity)
            return view;
        // Here the view is either missing or without its entity; in the second case its mesh still
        // has to be freed.
        view?.Destroy();
        EnsureUpdater();
        return s_Views[cloak] = new View();
    }

    /// <summary>
    /// The hooks stay in place, so a later Render makes its view and the updater anew.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        foreach (var view in s_Views.Values)
            view.Destroy();
        s_Views.Clear();
        s_Updater?.Destroy();
        s_Updater = null;
    }

    /// <summary>
    /// Owns one entity with its mesh and renderer, and the arrays that are refilled at each draw.
    /// </summary>
    private sealed class View
    {
        public readonly Entity Entity = new("Cloak", OmbraChrVisual.s_Parent ? OmbraChrVisual.s_Parent : null);

        /// <summary>When it was last drawn.</summary>
        public int Frame = -1;

        private readonly Mesh _mesh = new() { Name = "Q7Cloak", Dynamic = true };
        private readonly MeshRenderer _renderer;
        private (ushort[]? Source, int Count, int Vertices) _triangles;
        private CQ7Texture? _texture;
        private Vector3[] _positions = [], _normals = [];
        private Vector2[] _uvs = [];

        public View() => (_renderer = Entity.Add<MeshRenderer>()).Mesh = _mesh;

        public void Fill(ReadOnlySpan<__VertexT1> vertices, ushort[] indices, int indexCount)
        {
            var count = vertices.Length;
            // The arrays are handed over whole, so their length must be exactly the vertex count,
            // not merely enough.
            if (count != _positions.Length)
            {
                _positions = new Vector3[count];
                _normals = new Vector3[count];
                _uvs = new Vector2[count];
            }
            for (var i = 0; i < count; i++)
            {
                ref readonly var v = ref vertices[i];
                _positions[i] = new Vector3(v.x, v.y, v.z);
                _normals[i] = new Vector3(v.nx, v.ny, v.nz);
                _uvs[i] = new Vector2(v.tu, v.tv);
            }
            _mesh.SetVertices(_positions);
            _mesh.SetNormals(_normals);
            _mesh.SetUv(0, _uvs);
            _mesh.RecalcBox();
            // Positions change at each draw, triangles seldom. The array is compared by reference,
            // so new contents in the same array with the same counts are not noticed. The vertex
            // count takes part because SetTriangles depends on it.
            if (_triangles != (indices, indexCount, count))
                SetTriangles(indices, indexCount, count);
        }

        public void Paint(CQ7Texture? texture)
        {
            // A new material is fetched only for another texture or when the present one is gone.
            // Both sides are drawn, as a cloak is a single sheet seen from front and back.
            if (_renderer.Shared && texture == _texture)
                return;
            __Material material = default;
            material.Init();
            material.nRenderFlags = My3D.RF_DOUBLESIDED;
            (_renderer.Shared, _texture) = (OmbraChrVisual.GetMaterial(texture, material, mg: true), texture);
        }

        public void Destroy()
        {
            _mesh.Destroy();
            Entity.Destroy();
        }

        private void SetTriangles(ushort[] indices, int count, int vertices)
        {
            _triangles = (indices, count, vertices);
            // An index past the last vertex becomes 0, which keeps the mesh valid: with 4
            // vertices, the triangle 2, 3, 7 turns into 2, 3, 0.
            _mesh.SetIndices([.. indices.Take(count).Select(index => index < vertices ? index : 0)], wide: false);
        }
    }
}
