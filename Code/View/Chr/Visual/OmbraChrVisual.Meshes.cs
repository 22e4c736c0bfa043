/*
 * Looks up shared meshes by key and makes them on the first request. Skins built from the game's
 * data and copies of catalog skins lie in one dictionary, told apart by the level in the key;
 * ClearCaches25 empties it along with that of the plugs.
 */
using System.Numerics;

namespace Velquor.View;

// The meshes that characters share. That there is none is remembered too.
public sealed partial class OmbraChrVisual
{
    /// <summary>
    /// Stands in the key's place for the level of detail, which SyncParts keeps at 0 or more, so
    /// the two kinds cannot collide.
    /// </summary>
    private const int FromCatalog = -1;

    private static readonly Dictionary<(string Skins, int Lod, string Joints, (int, int) Bind), Mesh?> s_SkinMeshes = [];
    private static readonly Dictionary<string, Mesh?> s_PlugMeshes = [];

    private string JointFile => m_JointBuilt?.m_szFileName ?? "";

    /// <summary>
    /// Only the number of matrices and the first one's hash enter the key; the joint file stands
    /// beside them.
    /// </summary>
    private static (int Count, int Hash) BindKey(Matrix4x4[] bind) => (bind.Length, bind.Length > 0 ? bind[0].GetHashCode() : 0);

    private static Mesh? VornuPlugMesh(string file)
    {
        var key = KeyOf(file);
        return s_PlugMeshes.TryGetValue(key, out var mesh) ? mesh : s_PlugMeshes[key] = LoadVornu<Mesh>(KIND_PLUG, key);
    }

    private Mesh? CpuSkinMesh(CQ7CPartSkins skins, int lod)
    {
        var key = (skins.m_szFileName, lod, JointFile, BindKey(m_BindPoses));
        if (s_SkinMeshes.TryGetValue(key, out var mesh))
            return mesh;
        mesh = ChrMeshes.Skinned(skins.SkinGet(lod), m_BindPoses);
        mesh?.Name = $"{skins.m_szFileName}#{lod}@{JointFile}";
        return s_SkinMeshes[key] = mesh;
    }

    private Mesh? VornuSkinMesh(CQ7CPartSkins skins)
    {
        var key = (skins.m_szFileName, FromCatalog, JointFile, BindKey(m_BindPoses));
        if (s_SkinMeshes.TryGetValue(key, out var mesh))
            return mesh;
        var name = KeyOf(skins.m_szFileName) + "__" + KeyOf(JointFile);
        // With another number of bind poses the result stays null, and BuildPart turns to
        // CpuSkinMesh.
        if (LoadVornu<Mesh>(KIND_SKIN, name) is { } made && made.BindPoses.Length == m_BindPoses.Length)
        {
            // The name and bind poses are overwritten next, so this is done on a copy and the
            // catalog's mesh keeps its own.
            mesh = made.Copy();
            (mesh.Name, mesh.BindPoses) = (name, m_BindPoses);
        }
        return s_SkinMeshes[key] = mesh;
    }
}
