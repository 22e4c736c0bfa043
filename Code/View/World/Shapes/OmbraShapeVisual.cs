/*
 * Decides for each shape whether the zone's scene or this class shows it. Install hangs the
 * methods into the game's hooks and must run before these can reach them. Render passes zone
 * shapes to OmbraSceneShapeSync once the scene stands, and draws other shapes itself from meshes
 * cached by part. Forget and Clear end the life of those meshes.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Draws the shapes that no scene shows, part by part in every frame: birds, and all of a zone without a scene.</summary>
public static class OmbraShapeVisual
{
    private static readonly int BaseColor = Shader.Id("_BaseColor");
    /// <summary>
    /// Owns the engine meshes: whoever removes an entry must destroy its mesh too.
    /// </summary>
    private static readonly Dictionary<CQ7SPart, PartMesh> s_Meshes = [];
    private static readonly MaterialBlock s_Mpb = new();

    private static bool SceneStands => TessunGame.Instance is { ZoneSceneActive: true };

    private static bool SceneRequested => TessunGame.Instance is { ZoneSceneRequested: true };

    public static void Install()
    {
        CQ7Shape.HostRender = Render;
        CQ7SPart.HostDispose = Forget;
        // Scene ownership is reported only once the scene stands, while the deferring of textures
        // begins with the request.
        CQ7Shape.HostSceneDrawn25 = static shape => SceneStands && OmbraSceneShapeSync.IsZoneShape(shape);
        CQ7ShapeMgr.HostSahneCiziyor86 = static shapes => SceneStands && OmbraSceneShapeSync.AreZoneShapes(shapes);
        CQ7ShapeMgr.HostDeferZoneTextures25 = static () => SceneRequested;
    }

    public static void Render(CQ7Shape shape)
    {
        // Between request and arrival of the scene a zone shape is neither synced nor drawn.
        if (SceneRequested && OmbraSceneShapeSync.IsZoneShape(shape))
        {
            if (SceneStands)
                OmbraSceneShapeSync.Sync(shape);
            return;
        }
        foreach (var part in shape.m_Parts)
            if (!part.m_bOutOfCameraRange && GetMesh(part) is { NumIndices: > 0 } built)
                DrawPart(part, built.Mesh, OmbraChrVisual.ToOmbra(part.m_Matrix));
    }

    /// <summary>The engine's mesh of a part at its present level of detail; null for a part without a mesh.</summary>
    public static PartMesh? GetMesh(CQ7SPart part)
    {
        var source = part.m_PMInst;
        if (source.m_pPMesh == null)
            return null;
        if (!s_Meshes.TryGetValue(part, out var built))
            s_Meshes[part] = built = new PartMesh(new Mesh { Name = part.m_szFileName });
        // A level of detail is recognised by its two counts. A new PartMesh starts with -1 for
        // both, so it is filled on first use.
        if (built.NumIndices != source.m_iNumIndices || built.NumVertices != source.m_iNumVertices)
            built.Fill(source);
        return built;
    }

    /// <summary>
    /// A part that was never drawn has no entry, and nothing happens.
    /// </summary>
    public static void Forget(CQ7SPart part)
    {
        if (s_Meshes.Remove(part, out var built))
            built.Mesh.Destroy();
    }

    [Reset(Lifetime.Host)]
    public static void Clear()
    {
        foreach (var built in s_Meshes.Values)
            built.Mesh.Destroy();
        s_Meshes.Clear();
        // The links between shapes and scene go too, so the next refresh lists the zone afresh.
        OmbraSceneShapeSync.Clear();
    }

    /// <summary>Draws a mesh with the texture, material and colour of a part, for one camera or for all.</summary>
    internal static void DrawPart(CQ7SPart part, Mesh mesh, in Matrix4x4 world, Camera? only = null)
    {
        // The fraction is cut off and the index kept in range: with 4 textures, 5.7 gives the
        // last, 3. A part without textures passes null.
        var texture = part.TexCount() > 0 ? part.Tex(Math.Clamp(FloatToInt.Truncate(part.m_fTexIndex), 0, part.TexCount() - 1)) : null;
        var diffuse = part.m_Mtl.Diffuse;
        // Without the blending flag the material's alpha is ignored and 1 is used.
        var blended = (part.m_Mtl.nRenderFlags & My3D.RF_ALPHABLENDING) != 0;
        s_Mpb.SetColor(BaseColor, new Color(diffuse.r, diffuse.g, diffuse.b, blended ? diffuse.a : 1));
        OmbraChrVisual.SetMtlColors(s_Mpb, part.m_Mtl);
        Draw.Mesh(mesh, 0, world, OmbraChrVisual.GetMaterial(texture, part.m_Mtl, sp: true), only: only, block: s_Mpb);
    }

    /// <summary>A mesh, and the counts of the level of detail that it holds.</summary>
    public sealed class PartMesh(Mesh mesh)
    {
        public Mesh Mesh => mesh;

        public int NumIndices { get; private set; } = -1;

        public int NumVertices { get; private set; } = -1;

        /// <summary>
        /// Copies the present level into the mesh. The counts are stored first, so a source without
        /// data leaves an empty mesh and is not asked again until its counts change.
        /// </summary>
        internal void Fill(CQ7PMeshInstance source)
        {
            (NumIndices, NumVertices) = (source.m_iNumIndices, source.m_iNumVertices);
            mesh.Clear();
            if (NumIndices <= 0 || source.GetVertices() is not { } vertices || source.GetIndices() is not { } indices)
                return;
            // Only whole triangles within the array count: 10 indices give 9.
            var count = Math.Min(NumIndices, indices.Length) / 3 * 3;
            mesh.SetVertices(Array.ConvertAll(vertices, static v => new Vector3(v.x, v.y, v.z)));
            mesh.SetNormals(Array.ConvertAll(vertices, static v => new Vector3(v.nx, v.ny, v.nz)));
            mesh.SetUv(0, Array.ConvertAll(vertices, static v => new Vector2(v.tu, v.tv)));
            // An index beyond the vertices becomes 0, so that it never points outside the mesh.
            mesh.SetIndices([.. indices.Take(count).Select(index => index < vertices.Length ? index : 0)], wide: true);
            mesh.RecalcBox();
        }
    }
}
