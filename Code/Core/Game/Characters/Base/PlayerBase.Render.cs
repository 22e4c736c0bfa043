/*
 * Render stops at the LOD limit, then asks NextOpacity how opaque the character is and hands that
 * to RenderFaded, which sets up the device around OfflineRenderChr; shadow and labels follow.
 * Corpse fade and blinking work through device state, stealth through the alpha of the materials,
 * and the tint through the colours of the parts. TickDurationColor moves the tint on and has to be
 * called apart from Render, once a frame, while the blink advances inside NextOpacity.
 */
namespace Velquor.Core;

// Drawing a character: its model, faded, tinted or hidden by stealth, then shadow and labels.
public partial class CPlayerBase
{
    private const float FlickerPeriod = 1;

    /// <summary>The colour that the parts fade back from, and the elapsed and whole seconds of that.</summary>
    public __ColorValue m_cvDuration = new(1, 1, 1, 1);

    public float m_fDurationColorTimeCur, m_fDurationColorTime;

    /// <summary>Below 1 the character blinks between this alpha and half of it.</summary>
    public float m_fFlickeringFactor = 1;

    public float m_fFlickeringTime;
    public float m_fOfflineStealthAlpha = 1;

    public virtual void Render(float fSunAngle)
    {
        // Leaving here also holds the blink clock, as only NextOpacity advances it.
        if (LODLevel() >= Q7ChrDef.MAX_CHR_LOD)
            return;
        RenderFaded(NextOpacity());
        AllocProbe.Isaret("chr cizim");
        if (s_Options is { iUseShadow: not 0 })
            RenderShadow(fSunAngle);
        AllocProbe.Isaret("chr golge");
        RenderLabels();
        AllocProbe.Isaret("chr etiket");
    }

    /// <summary>The model with its glow and costume models, or without them and translucent while in stealth.</summary>
    public void OfflineRenderChr()
    {
        if (m_fOfflineStealthAlpha < 1)
        {
            RenderStealthed();
            return;
        }
        // The result tells whether there is a glow to take off again, which the finally does even
        // when drawing throws.
        var glows = OfflineRebirthGlow(true);
        try
        {
            m_Chr.Render();
        }
        finally
        {
            if (glows)
                OfflineRebirthGlow(false);
        }
        OfflineCospreRenderChrs();
    }

    /// <summary>
    /// Multiplies the alpha already there, so calling it twice with 0.5 leaves a quarter; the
    /// caller has to keep the old material.
    /// </summary>
    public static void OfflineMakeTranslucent(ref __Material material, float alpha)
    {
        material.nRenderFlags |= My3D.RF_ALPHABLENDING;
        material.dwSrcBlend = D3D9.D3DBLEND_SRCALPHA;
        material.dwDestBlend = D3D9.D3DBLEND_INVSRCALPHA;
        material.Diffuse.a *= alpha;
        material.Ambient.a *= alpha;
    }

    public void FlickerFactorSet(float alpha)
    {
        // Exactly 1 ends the blinking, as NextOpacity compares with it; 0 becomes 0.1.
        m_fFlickeringFactor = Math.Clamp(alpha, 0.1f, 1);
        m_fFlickeringTime = 0;
    }

    /// <summary>Gives the parts a colour from which they fade back to their own.</summary>
    public void DurationColorSet(float r, float g, float b, float a, float seconds)
    {
        m_cvDuration = new __ColorValue(r, g, b, a);
        m_fDurationColorTimeCur = 0;
        m_fDurationColorTime = seconds;
    }

    public void TickDurationColor()
    {
        if (m_fDurationColorTime <= 0)
            return;
        // Copying the whole material drops whatever else was set on it, so the hair colour has to
        // be applied again afterwards.
        if (m_fDurationColorTimeCur > m_fDurationColorTime)
        {
            foreach (var part in m_Chr.m_Parts)
                part.m_Mtl = part.m_MtlOrg;
            OfflineApplyHairColorToModels();
            m_fDurationColorTimeCur = m_fDurationColorTime = 0;
            return;
        }
        // Runs from 0, the given colour, to 1, the part's own: one second into a fade of two, red
        // 1 over an own 0.4 gives 0.7.
        var back = m_fDurationColorTimeCur / m_fDurationColorTime;
        foreach (var part in m_Chr.m_Parts)
        {
            Tint(ref part.m_Mtl.Diffuse, part.m_MtlOrg.Diffuse, back);
            Tint(ref part.m_Mtl.Ambient, part.m_MtlOrg.Ambient, back);
        }
        m_fDurationColorTimeCur += s_fSecPerFrm;
    }

    /// <summary>
    /// Alpha stays as it is; only red, green and blue fade.
    /// </summary>
    private void Tint(ref __ColorValue color, __ColorValue own, float back)
    {
        color.r = float.Lerp(m_cvDuration.r, own.r, back);
        color.g = float.Lerp(m_cvDuration.g, own.g, back);
        color.b = float.Lerp(m_cvDuration.b, own.b, back);
    }

    private float NextOpacity()
    {
        // Only a corpse fades: a dead player who waits for help lies there in full.
        if (m_fTimeAfterDeath > PlayerBaseDef.TIME_CORPSE_FADE && s_pOPMgr?.CorpseGetByID(IDNumber()) == this)
            return Math.Max(0, PlayerBaseDef.TIME_CORPSE_REMOVE - m_fTimeAfterDeath);
        if (m_fFlickeringFactor == 1)
            return 1;
        m_fFlickeringTime += s_fSecPerFrm;
        if (m_fFlickeringTime >= FlickerPeriod)
            m_fFlickeringTime = 0;
        // With a factor of 0.6 the first half second shows 0.6 and the second 0.3.
        return m_fFlickeringTime < FlickerPeriod / 2 ? m_fFlickeringFactor : m_fFlickeringFactor / 2;
    }

    private void RenderFaded(float opacity)
    {
        var alpha = (int)(opacity * 255);
        var states = new DeviceStates(s_lpD3DDev);
        states.BlendByAlpha();
        // The alpha goes into the top byte: opacity 0.5 gives 127, so 0x7F000000. Stage 0 then
        // takes its alpha from this factor instead of the texture.
        states.Render(D3D9.D3DRS_TEXTUREFACTOR, alpha << 24);
        states.Stage(0, D3D9.D3DTSS_ALPHAOP, D3D9.D3DTOP_SELECTARG1);
        states.Stage(0, D3D9.D3DTSS_ALPHAARG1, D3D9.D3DTA_TFACTOR);
        CQ7Chr.s_fHostAlphaFactor = alpha / 255f;
        try
        {
            OfflineRenderChr();
        }
        finally
        {
            // This factor is static, so left below 1 it would carry over to models drawn later.
            CQ7Chr.s_fHostAlphaFactor = 1;
            states.Restore();
        }
    }

    private void RenderStealthed()
    {
        Span<__Material> saved = stackalloc __Material[m_Chr.PartCount() + m_Chr.PlugCount()];
        for (var i = 0; i < saved.Length; i++)
        {
            // Saved before the change and put back after drawing; otherwise the alpha would shrink
            // again with each frame.
            saved[i] = MaterialAt(i);
            OfflineMakeTranslucent(ref MaterialAt(i), m_fOfflineStealthAlpha);
        }
        try
        {
            m_Chr.Render();
        }
        finally
        {
            for (var i = 0; i < saved.Length; i++)
                MaterialAt(i) = saved[i];
        }
    }

    // The parts, then the plugs
    private ref __Material MaterialAt(int index) =>
        ref index < m_Chr.PartCount() ? ref Part(index)!.m_Mtl : ref Plug(index - m_Chr.PartCount())!.m_Mtl;

    private void ResetTint()
    {
        // With 0 seconds TickDurationColor returns at once and leaves the materials of the parts
        // alone.
        DurationColorSet(1, 1, 1, 1, 0);
        FlickerFactorSet(1);
        m_fOfflineStealthAlpha = 1;
        m_iShadowRasterFrame25 = NeverRastered;
    }
}
