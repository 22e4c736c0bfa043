/*
 * Keeps the drawing state in plain fields and fixed tables that the setters write and the getters
 * read back. Render states are found by number alone; texture stage and sampler states share the
 * Get and Set helpers, which find a cell by stage and state. The constructor runs
 * SetDefaultStates, which can be called again later and leaves textures, transforms, lights,
 * viewport, material and vertex format as they are. Scene, clear and draw calls change nothing
 * here.
 */
namespace Velquor.Core;

/// <summary>
/// Records what the drawing code sets and gives it back; hosts read it. It draws nothing and never fails: every call
/// returns 0 and a state outside its tables is left out.
/// </summary>
public sealed class IDirect3DDevice9
{
    private const int RenderStates = 256;
    private const int Stages = 8;
    private const int StatesPerStage = 33;

    private readonly int[] _renderStates = new int[RenderStates];
    /// <summary>
    /// One row of 33 states for each stage, laid end to end: state 5 of stage 2 is at 2 * 33 + 5 =
    /// 71. The sampler table has the same layout.
    /// </summary>
    private readonly int[] _stageStates = new int[Stages * StatesPerStage];
    private readonly int[] _samplerStates = new int[Stages * StatesPerStage];
    private readonly IDirect3DTexture9?[] _textures = new IDirect3DTexture9?[Stages];
    /// <summary>
    /// Keyed by transform number without a range check, so a number of any size is accepted; one
    /// that was not set has no entry.
    /// </summary>
    private readonly Dictionary<int, __Matrix44> _transforms = [];
    private readonly __D3DLight9[] _lights = new __D3DLight9[D3D9.MaxLights];
    private readonly bool[] _lightsOn = new bool[D3D9.MaxLights];
    private __D3DViewport9 _viewport;
    private __D3DMaterial9 _material;
    private uint _vertexFormat;

    /// <summary>Not 0 while a layer behind the world is drawn: −1 the background.</summary>
    public int HostLayer;

    public IDirect3DDevice9() => SetDefaultStates();

    /// <summary>Puts every render, texture stage and sampler state back to what a new device has.</summary>
    public void SetDefaultStates()
    {
        // Zeroing comes first: it covers the states that are not named below, and done after them
        // it would wipe the defaults.
        Array.Clear(_renderStates);
        Array.Clear(_stageStates);
        Array.Clear(_samplerStates);

        SetRenderState(D3D9.D3DRS_ZENABLE, true);
        SetRenderState(D3D9.D3DRS_ZWRITEENABLE, true);
        SetRenderState(D3D9.D3DRS_SRCBLEND, D3D9.D3DBLEND_ONE);
        SetRenderState(D3D9.D3DRS_DESTBLEND, D3D9.D3DBLEND_ZERO);
        SetRenderState(D3D9.D3DRS_CULLMODE, D3D9.D3DCULL_CCW);
        // The table holds integers, so a float goes in as its bits: 1 is stored as 0x3F800000, and
        // a reader has to turn it back with BitConverter.Int32BitsToSingle.
        SetRenderState(D3D9.D3DRS_FOGEND, BitConverter.SingleToInt32Bits(1));
        SetRenderState(D3D9.D3DRS_FOGDENSITY, BitConverter.SingleToInt32Bits(1));
        SetRenderState(D3D9.D3DRS_LIGHTING, true);

        for (var stage = 0; stage < Stages; stage++)
        {
            // Stage 0 alone starts active; stages 1 to 7 start disabled, for colour here and for
            // alpha below.
            SetTextureStageState(stage, D3D9.D3DTSS_COLOROP, stage == 0 ? D3D9.D3DTOP_MODULATE : D3D9.D3DTOP_DISABLE);
            SetTextureStageState(stage, D3D9.D3DTSS_COLORARG1, D3D9.D3DTA_TEXTURE);
            SetTextureStageState(stage, D3D9.D3DTSS_COLORARG2, D3D9.D3DTA_CURRENT);
            SetTextureStageState(stage, D3D9.D3DTSS_ALPHAOP, stage == 0 ? D3D9.D3DTOP_SELECTARG1 : D3D9.D3DTOP_DISABLE);
            SetTextureStageState(stage, D3D9.D3DTSS_ALPHAARG1, D3D9.D3DTA_TEXTURE);
            SetTextureStageState(stage, D3D9.D3DTSS_ALPHAARG2, D3D9.D3DTA_CURRENT);
            // Each stage starts with the texture pair of its own number.
            SetTextureStageState(stage, D3D9.D3DTSS_TEXCOORDINDEX, stage);
            SetSamplerState(stage, D3D9.D3DSAMP_ADDRESSU, D3D9.D3DTADDRESS_WRAP);
            SetSamplerState(stage, D3D9.D3DSAMP_ADDRESSV, D3D9.D3DTADDRESS_WRAP);
            SetSamplerState(stage, D3D9.D3DSAMP_MAGFILTER, D3D9.D3DTEXF_POINT);
            SetSamplerState(stage, D3D9.D3DSAMP_MINFILTER, D3D9.D3DTEXF_POINT);
        }
    }

    public int GetRenderState(int state, out int value)
    {
        // The cast turns a negative number into a huge one, so a single comparison turns away both
        // −1 and 256; such states read as 0.
        value = (uint)state < RenderStates ? _renderStates[state] : 0;
        return 0;
    }

    public int GetRenderState(int state, out uint value)
    {
        // Goes through the int overload and keeps the bits: 0xFFFFFFFF is stored as −1 and comes
        // back as 0xFFFFFFFF.
        GetRenderState(state, out int signed);
        value = (uint)signed;
        return 0;
    }

    public int GetRenderState(int state, out bool value)
    {
        GetRenderState(state, out int number);
        value = number != 0;
        return 0;
    }

    public int SetRenderState(int state, int value)
    {
        if ((uint)state < RenderStates)
            _renderStates[state] = value;
        return 0;
    }

    public int SetRenderState(int state, uint value) => SetRenderState(state, (int)value);

    public int SetRenderState(int state, bool value) => SetRenderState(state, value ? 1 : 0);

    public int GetTextureStageState(int stage, int state, out int value) => Get(_stageStates, stage, state, out value);

    public int SetTextureStageState(int stage, int state, int value) => Set(_stageStates, stage, state, value);

    public int SetTextureStageState(int stage, int state, uint value) => Set(_stageStates, stage, state, (int)value);

    public int GetSamplerState(int sampler, int state, out int value) => Get(_samplerStates, sampler, state, out value);

    public int SetSamplerState(int sampler, int state, int value) => Set(_samplerStates, sampler, state, value);

    /// <summary>The texture of a stage, or null.</summary>
    public IDirect3DTexture9? GetTexture(int stage) => (uint)stage < Stages ? _textures[stage] : null;

    public int SetTexture(int stage, IDirect3DTexture9? texture)
    {
        // Null is accepted and empties the stage.
        if ((uint)stage < Stages)
            _textures[stage] = texture;
        return 0;
    }

    /// <summary>The matrix last set for a transform, at first the identity.</summary>
    public int GetTransform(int state, out __Matrix44 matrix)
    {
        // A miss leaves the matrix zeroed, so it is made the identity here; that identity is not
        // stored.
        if (!_transforms.TryGetValue(state, out matrix))
            matrix.Identity();
        return 0;
    }

    public int SetTransform(int state, in __Matrix44 matrix)
    {
        _transforms[state] = matrix;
        return 0;
    }

    public int GetViewport(out __D3DViewport9 viewport)
    {
        viewport = _viewport;
        return 0;
    }

    public int SetViewport(in __D3DViewport9 viewport)
    {
        _viewport = viewport;
        return 0;
    }

    public int SetMaterial(in __D3DMaterial9 material)
    {
        _material = material;
        return 0;
    }

    public int GetFVF(out uint format)
    {
        format = _vertexFormat;
        return 0;
    }

    public int SetFVF(uint format)
    {
        _vertexFormat = format;
        return 0;
    }

    /// <summary>The light of a slot; all zeros when none was set.</summary>
    public int GetLight(int index, out __D3DLight9 light)
    {
        light = (uint)index < D3D9.MaxLights ? _lights[index] : default;
        return 0;
    }

    public int SetLight(int index, in __D3DLight9 light)
    {
        if ((uint)index < D3D9.MaxLights)
            _lights[index] = light;
        return 0;
    }

    public int GetLightEnable(int index, out bool on)
    {
        // The range test comes first and short-circuits, so a bad index gives false instead of an
        // exception. SetLight does not touch this switch: a light is turned on only by
        // LightEnable.
        on = (uint)index < D3D9.MaxLights && _lightsOn[index];
        return 0;
    }

    public int LightEnable(int index, bool on)
    {
        if ((uint)index < D3D9.MaxLights)
            _lightsOn[index] = on;
        return 0;
    }

    public int BeginScene() => 0;

    public int EndScene() => 0;

    public int Clear(int count, in _RECT rectangle, int flags, uint color, float z, uint stencil) => 0;

    public int DrawPrimitiveUP<T>(int primitiveType, int primitiveCount, T[] vertices) where T : struct, IQ7Vertex => 0;

    /// <summary>Makes an empty vertex buffer; negative when the length holds no vertex of that format.</summary>
    public int CreateVertexBuffer(int bytes, int usage, uint format, int pool, out IDirect3DVertexBuffer9? buffer)
    {
        // Tests the byte count alone: 0 or less gives null and −1. No vertex array is made yet;
        // D3D9DeviceExt.Lock creates it on the first successful lock, unless the owner has stored
        // one.
        buffer = bytes > 0 ? new IDirect3DVertexBuffer9(bytes, format) : null;
        return buffer == null ? -1 : 0;
    }

    private static int Get(int[] table, int stage, int state, out int value)
    {
        // Both numbers need their own test: state 33 of stage 0 would otherwise land on cell 33,
        // which is state 0 of stage 1.
        value = (uint)stage < Stages && (uint)state < StatesPerStage ? table[stage * StatesPerStage + state] : 0;
        return 0;
    }

    private static int Set(int[] table, int stage, int state, int value)
    {
        if ((uint)stage < Stages && (uint)state < StatesPerStage)
            table[stage * StatesPerStage + state] = value;
        return 0;
    }
}
