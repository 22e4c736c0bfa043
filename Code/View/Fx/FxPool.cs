namespace Velquor.View;

/// <summary>Keeps the materials of effects, one for each setting, and the meshes that are filled anew in each frame.</summary>
public sealed class FxPool : IDisposable
{
    private const string ShaderName = "Velquor/FX";

    private static readonly int
        s_SrcBlend = Shader.Id("_SrcBlend"), s_DstBlend = Shader.Id("_DstBlend"),
        s_ZWrite = Shader.Id("_ZWrite"), s_ZTest = Shader.Id("_ZTest"), s_Cull = Shader.Id("_Cull"),
        s_ColorOp = Shader.Id("_ColorOp"), s_AlphaOp = Shader.Id("_AlphaOp"), s_AlphaRef = Shader.Id("_AlphaRef");

    private readonly Dictionary<long, Material> _mats = [];
    private readonly List<Mesh> _meshes = [];
    private Shader? _shader;
    private int _meshCursor;

    /// <summary>Whether there is a shader for effects.</summary>
    public bool Ready => _shader ??= Shader.Find(ShaderName);

    public int MaterialCount => _mats.Count;

    public int MeshCount => _meshes.Count;

    /// <summary>The material with these settings, which stand in <see cref="FxMatState"/>; null without the shader.</summary>
    public Material? Get(int src, int dst, int colorOp, int alphaOp, bool useTex, int ztest, int zwrite, int aref, int queue, int cull)
    {
        var key = (long)src | (long)dst << 5 | (long)colorOp << 10 | (long)alphaOp << 14 | (useTex ? 1L << 18 : 0)
            | (long)ztest << 19 | (long)zwrite << 24 | (long)(aref + 1) << 25 | (long)queue << 40 | (long)cull << 53;
        if (_mats.TryGetValue(key, out var material) && material.Alive)
            return material;
        if (!Ready)
            return null;

        material = new Material(_shader) { Name = $"VelquorFx_{key:X}", Queue = queue };
        material.SetFloat(s_SrcBlend, src);
        material.SetFloat(s_DstBlend, dst);
        material.SetFloat(s_ColorOp, colorOp);
        material.SetFloat(s_AlphaOp, alphaOp);
        material.SetFloat(s_AlphaRef, aref);
        material.SetFloat(s_ZTest, ztest);
        material.SetFloat(s_ZWrite, zwrite);
        material.SetFloat(s_Cull, cull);
        return _mats[key] = material;
    }

    /// <summary>All meshes may be filled anew.</summary>
    public void BeginFrame() => _meshCursor = 0;

    /// <summary>The next mesh that nobody has filled in this frame.</summary>
    public Mesh NextMesh()
    {
        if (_meshCursor == _meshes.Count)
            _meshes.Add(new Mesh { Name = "VelquorFx", Dynamic = true });
        return _meshes[_meshCursor++];
    }

    public void Dispose()
    {
        foreach (var material in _mats.Values)
            material.Destroy();
        foreach (var mesh in _meshes)
            mesh.Destroy();
        _mats.Clear();
        _meshes.Clear();
        _meshCursor = 0;
    }
}
