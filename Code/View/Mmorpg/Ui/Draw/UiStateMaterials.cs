namespace Velquor.View;

/// <summary>Keeps the materials with which recorded pictures are drawn as the old device would, one for each of its states.</summary>
internal sealed class UiStateMaterials
{
    private const string ShaderName = "Hidden/Velquor/D3DImmediate", Plain = "_PLAIN";

    private static readonly int
        s_SrcBlend = Shader.Id("_SrcBlend"), s_DstBlend = Shader.Id("_DstBlend"), s_ColorOp = Shader.Id("_ColorOp"),
        s_AlphaOp = Shader.Id("_AlphaOp"), s_UseTex = Shader.Id("_UseTex"), s_AlphaRef = Shader.Id("_AlphaRef"), s_Daire = Shader.Id("_Daire");

    private readonly Dictionary<long, Material> _mats = [];
    private Shader? _shader;
    private bool _warned;

    /// <summary>The material for a state of <see cref="UiOpState"/>; null without the shader.</summary>
    /// <param name="state">The state.</param>
    /// <param name="useTex">Whether there is a picture.</param>
    /// <param name="daire">Whether it is cut to a circle.</param>
    public Material? For(uint state, bool useTex, bool daire)
    {
        if (!(_shader ??= Shader.Find(ShaderName)))
        {
            if (!_warned)
                EngineLog.Warn($"The shader {ShaderName} was not found. It has to be part of the build; until then the windows' pictures are drawn without the states that they ask for.");
            _warned = true;
            return null;
        }
        var blends = (state & UiOpState.Blend) != 0;
        var src = blends ? FxMaterials.MapBlend(UiOpState.SrcBlend(state)) : FxMaterials.BlendOne;
        var dst = blends ? FxMaterials.MapBlend(UiOpState.DestBlend(state)) : FxMaterials.BlendZero;
        int colorOp = UiOpState.ColorOp(state), alphaOp = UiOpState.AlphaOp(state), alphaRef = UiOpState.AlphaRef(state);
        var key = (long)src | (long)dst << 5 | (long)colorOp << 10 | (long)alphaOp << 14 | (useTex ? 1L << 18 : 0)
            | 1L << 22 | (long)(alphaRef + 1) << 25 | (daire ? 1L << 34 : 0);
        if (_mats.TryGetValue(key, out var material) && material.Alive)
            return material;

        // All else is as the shader begins: no depth, and both faces show.
        material = new Material(_shader) { Name = $"VelquorUi_{key:X}" };
        material.SetFloat(s_SrcBlend, src);
        material.SetFloat(s_DstBlend, dst);
        material.SetFloat(s_ColorOp, colorOp);
        material.SetFloat(s_AlphaOp, alphaOp);
        material.SetFloat(s_UseTex, useTex ? 1 : 0);
        material.SetFloat(s_AlphaRef, alphaRef);
        material.SetFloat(s_Daire, daire ? 1 : 0);
        material.Keyword(Plain, useTex && !daire && (colorOp, alphaOp, alphaRef) == (0, 0, -1));
        return _mats[key] = material;
    }

    public void Release()
    {
        foreach (var material in _mats.Values)
            material.Destroy();
        _mats.Clear();
    }
}
