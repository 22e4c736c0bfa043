namespace Velquor.Core;

/// <remarks>The device states while windows draw.</remarks>
public partial class CUIManager
{
    // The depth test is not among them: some windows draw characters.
    private static readonly (int State, int Value)[] s_renderStates =
    [
        (D3D9.D3DRS_ALPHABLENDENABLE, 1),
        (D3D9.D3DRS_SRCBLEND, D3D9.D3DBLEND_SRCALPHA),
        (D3D9.D3DRS_DESTBLEND, D3D9.D3DBLEND_INVSRCALPHA),
        (D3D9.D3DRS_ALPHATESTENABLE, 0),
        (D3D9.D3DRS_FOGENABLE, 0),
        (D3D9.D3DRS_LIGHTING, 0),
        (D3D9.D3DRS_CULLMODE, D3D9.D3DCULL_NONE),
    ];

    private static readonly (int State, int Value)[] s_stageStates =
    [
        (D3D9.D3DTSS_COLOROP, D3D9.D3DTOP_MODULATE),
        (D3D9.D3DTSS_ALPHAOP, D3D9.D3DTOP_MODULATE),
    ];

    private static readonly int[] s_saved = new int[s_renderStates.Length + s_stageStates.Length];
    private static int s_setDepth;

    /// <summary>Sets the device states that windows draw with. Calls nest; each needs its <see cref="RenderStateRestore"/>.</summary>
    public static void RenderStateSet()
    {
        if (s_lpD3DDev is not { } device)
            return;
        var outermost = s_setDepth++ == 0;
        var i = 0;
        foreach ((var state, var value) in s_renderStates)
        {
            if (outermost)
                device.GetRenderState(state, out s_saved[i++]);
            device.SetRenderState(state, value);
        }
        foreach ((var state, var value) in s_stageStates)
        {
            if (outermost)
                device.GetTextureStageState(0, state, out s_saved[i++]);
            device.SetTextureStageState(0, state, value);
        }
    }

    /// <summary>Puts the device states back to what they were before the windows.</summary>
    public static void RenderStateRestore()
    {
        if (s_lpD3DDev is not { } device || s_setDepth == 0 || --s_setDepth > 0)
            return;
        var i = 0;
        foreach ((var state, _) in s_renderStates)
            device.SetRenderState(state, s_saved[i++]);
        foreach ((var state, _) in s_stageStates)
            device.SetTextureStageState(0, state, s_saved[i++]);
    }
}
