namespace Velquor.Core;

/// <summary>A shape that goes with its bundle, and turns, grows, scrolls its texture and fades.</summary>
public sealed partial class CQ7FXPartMesh : CQ7FXPartBase
{
    public const int SUPPORTED_PART_VERSION = 9;

    /// <summary>The part's own copy of <see cref="m_pRefShape"/>.</summary>
    public CQ7FXShape? m_pShape;

    public CQ7FXShape? m_pRefShape;
    public uint m_dwCurrColor = FxMath.White;

    /// <summary>Above 0 the texture scrolls, by <see cref="m_fu"/> and <see cref="m_fv"/> in a second.</summary>
    public sbyte m_cTextureMoveDir;

    public float m_fu, m_fv;

    /// <summary>The size at the start.</summary>
    public __Vector3 m_vUnitScale = new(1, 1, 1);

    public __Vector3 m_vScaleVel, m_vCurrScaleVel, m_vScaleAccel;

    /// <summary>Where the model points.</summary>
    public __Vector3 m_vDir = FxMath.Ahead;

    public bool m_bTexLoop;
    public float m_fMeshFPS = 30;
    public bool m_bShapeLoop;

    /// <summary>The model turns about the vertical with the camera.</summary>
    public bool m_bViewFix;

    /// <summary>The part fades in at every blink, and ends without a fade.</summary>
    public bool m_bUseFadeShowLife;

    /// <summary>The shape that is shown in place of the first while bloom is on.</summary>
    public string m_strShape2 = "";

    // The game may fix the turn about the vertical, and the size, of a part that runs.
    public bool m_bOfflineYawFix, m_bOfflineScaleFix;
    public float m_fOfflineYaw;
    public __Vector3 m_vOfflineScale;

    public CQ7FXPartMesh() => m_iVersion = SUPPORTED_PART_VERSION;

    public override int PartType => Q7FXDef.FX_PART_TYPE_MESH;

    public int NumPart() => m_pShape?.PartCount() ?? 0;

    public int NumVertices(int Part) => m_pShape?.Part(Part)?.Mesh()?.GetMaxNumVertices() ?? 0;

    public override bool Load(FileReader reader)
    {
        base.Load(reader);
        Transfer(FxRecord.From(reader));
        Prepare();
        return true;
    }

    public override void Duplicate(CQ7FXPartBase? source)
    {
        if (source is not CQ7FXPartMesh mesh)
            return;
        base.Duplicate(mesh);
        m_bOfflineYawFix = m_bOfflineScaleFix = false;
        m_strShape2 = mesh.m_strShape2;
        // A copy that has the second shape from an earlier run does not go by way of the first.
        var keepsSecond = CQ7FXView.HostPostFxOn && mesh.m_pRefShape != null && HasSecondShape;
        CQ7FXShape.Take(keepsSecond ? m_strShape2 : mesh.m_pRefShape?.m_szFileName, ref m_pRefShape, ref m_pShape);
        if (m_pRefShape == null)
            return;
        m_cTextureMoveDir = mesh.m_cTextureMoveDir;
        m_fu = mesh.m_fu;
        m_fv = mesh.m_fv;
        m_bTexLoop = mesh.m_bTexLoop;
        m_vUnitScale = mesh.m_vUnitScale;
        m_vScaleVel = mesh.m_vScaleVel;
        m_vScaleAccel = mesh.m_vScaleAccel;
        m_fMeshFPS = mesh.m_fMeshFPS;
        m_bShapeLoop = mesh.m_bShapeLoop;
        m_bViewFix = mesh.m_bViewFix;
        m_bUseFadeShowLife = mesh.m_bUseFadeShowLife;
        Prepare();
    }

    /// <summary>Changes to the second shape, when bloom is on and that loads.</summary>
    public void UseHdrShape()
    {
        if (!CQ7FXView.HostPostFxOn || m_pRefShape == null || HasSecondShape || s_MngFXShape.Get(m_strShape2) is not { } second)
            return;
        CQ7FXShape.Take(m_strShape2, ref m_pRefShape, ref m_pShape);
        s_MngFXShape.Delete(ref second!);
        SetShapeStates();
    }

    public void SetShapeColor(uint dwColor)
    {
        for (var i = 0; i < NumPart(); i++)
            m_pShape!.m_Parts[i].SetColor(dwColor);
    }

    public override void Init()
    {
        base.Init();
        m_dwCurrColor = FxMath.White;
        m_vCurrScaleVel = m_vScaleVel;
        m_vDir = FxMath.Ahead;
        m_pShape?.PosSet(m_vPos + BundlePosition);
        SetShapeStates();
    }

    public override void Start()
    {
        if (m_pShape == null)
            return;
        m_dwCurrColor = FxMath.White;
        foreach (var part in m_pShape.m_Parts)
        {
            (part.m_Mtl.dwSrcBlend, part.m_Mtl.dwDestBlend) = (m_dwSrcBlend, m_dwDestBlend);
            part.m_Mtl.nRenderFlags = part.m_Mtl.nRenderFlags & ~My3D.RF_ALPHABLENDING | (m_bAlpha != 0 ? My3D.RF_ALPHABLENDING : 0);
            foreach (ref var vertex in part.GetColorVertices().AsSpan())
                vertex.color = FxMath.White;
        }
        base.Start();
    }

    public override bool IsDead() => (m_bUseFadeShowLife && m_dwState == Q7FXDef.FX_PART_STATE_DYING) || m_fCurrLife >= WholeLife;

    public override void Render()
    {
        if (m_pShape == null || m_bHidden || s_lpD3DDev is not { } device)
            return;
        var fading = m_dwState == Q7FXDef.FX_PART_STATE_DYING || m_fCurrLife < m_fFadeIn;
        var states = new DeviceStates(device);
        states.Render(D3D9.D3DRS_ALPHABLENDENABLE, fading ? 1 : (int)m_bAlpha);
        SetBlendFactors(device);
        DisableSecondStage(device);
        m_pShape.Render();
        states.Restore();
    }

    public override void Dispose()
    {
        CQ7FXShape.GiveBack(ref m_pRefShape, ref m_pShape);
        base.Dispose();
    }

    private bool HasSecondShape => string.Equals(m_pRefShape?.m_szFileName, m_strShape2, StringComparison.OrdinalIgnoreCase);

    private void SetShapeStates() =>
        m_pShape?.SetPartsMtl(m_bAlpha, m_dwSrcBlend, m_dwDestBlend, m_dwZEnable, m_dwZWrite, m_dwLight, m_dwDoubleSide);

    private void TakeShape(string file)
    {
        CQ7FXShape.Take(file, ref m_pRefShape, ref m_pShape);
        m_vUnitScale = m_pShape.m_KeyScale.DataGet(0, out __Vector3 firstKey) ? firstKey : m_pShape.m_vScale;
        m_strShape2 = "";
    }

    private void Prepare()
    {
        UseHdrShape();
        foreach (var part in m_pShape!.m_Parts)
            (part.m_fTexFPS, part.m_bTexLoop) = (m_fTexFPS, m_bTexLoop);
        Init();
    }

    private protected override void Transfer(FxRecord record)
    {
        var shape = m_pShape?.m_szFileName ?? "";
        record.FileName(ref shape);
        if (record.Reading)
            TakeShape(shape);
        record.Field(ref m_cTextureMoveDir);
        record.Field(ref m_fu);
        record.Field(ref m_fv);
        record.Field(ref m_vScaleVel);
        if (m_iVersion >= 2)
            record.Field(ref m_bTexLoop);
        if (m_iVersion >= 3)
            record.Field(ref m_vScaleAccel);
        if (m_iVersion >= 4)
            record.Field(ref m_fMeshFPS);
        if (m_iVersion >= 5)
            record.Field(ref m_vUnitScale);
        if (m_iVersion >= 6)
            record.Field(ref m_bShapeLoop);
        if (m_iVersion >= 7)
            record.Field(ref m_bViewFix);
        if (m_iVersion >= 8)
            record.Field(ref m_bUseFadeShowLife);
        if (m_iVersion >= 9)
            record.FileName(ref m_strShape2);
    }
}
