/*
 * Gives a plug its two effects and draws them around its glow mesh. InitFX starts or drops the
 * effects by file name; RenderFX, called from Render, advances the main effect, draws the tail
 * copies at random points and adds three shells to s_AlphaMgr. The shells use the mesh of
 * m_PMeshInstFX and take blending and pictures from m_pFXPart, so nothing is drawn without both.
 * All draw steps of a call share s_mtxFX, which is why their order counts. The glow mesh has to be
 * loaded before InitFX, since the tail copies take their size from it.
 */
namespace Velquor.Core;

// The glow of a weapon: three shells of its glow mesh with the pictures of the main effect, and sparks of the tail effect.
public sealed partial class CQ7CPlug
{
    private const float ShellTurn = 0.08726647f;

    public static bool s_bRenderFX25 = true;

    /// <summary>Is told of every effect file that a plug loads ("öğren": learn).</summary>
    public static Action<string>? s_fnFxOgren88;

    private static __Matrix44 s_mtxFX;

    public readonly CQ7PMeshInstance m_PMeshInstFX = new();
    public CQ7FXBundle? m_pFXMainBundle;

    /// <summary>The tail effect as it was loaded, and the two copies that are drawn.</summary>
    public readonly CQ7FXBundle?[] m_pFXTailBundle = new CQ7FXBundle?[Q7ChrDef.MAX_FXTAIL];

    /// <summary>The first part of the main effect, when it is a billboard.</summary>
    public CQ7FXPartBillBoard? m_pFXPart;

    public string m_strFXMainName = "";
    public string m_strFXTailName = "";

    /// <summary>Gives the plug its effects; an empty name takes one away, the same name again changes nothing.</summary>
    public void InitFX(string? mainFile, string? tailFile, uint traceColor = White)
    {
        InitMainFX(mainFile ?? "", traceColor);
        InitTailFX(tailFile ?? "");
    }

    public void RenderFX(in __Matrix44 parent, in __Matrix44 joint)
    {
        if (m_pFXMainBundle == null || m_pFXPart is not { } board || !s_bRenderFX25)
            return;
        if (m_PMeshInstFX.GetMesh() is not { } mesh || mesh.GetVertices() is not { Length: > 0 } vertices)
            return;
        // The effect ages and the tails are drawn even if the board has no alpha blending; only
        // the shells need that.
        m_pFXMainBundle.Tick();
        var world = m_Matrix * joint * parent;
        s_mtxFX = world;
        if (m_pFXTailBundle[0] != null)
            RenderTails(mesh.Min(), mesh.Max() - mesh.Min());
        if ((board.m_dwRenderFlag & My3D.RF_ALPHABLENDING) == 0 || board.m_iNumTex < 1)
            return;

        // The level has to be set before the shells are added, as they take their indices and
        // counts from the instance.
        m_PMeshInstFX.SetLOD((world.Pos() - s_CameraData.vEye).Magnitude() * s_CameraData.fFOV);
        AddShell(mesh, board, 0);

        // The outer shells move against each other in a saw-tooth.
        var phase = m_pFXMainBundle.m_fLife * 1.2f;
        // A life of 2 gives a phase of 2.4, of which 0.4 remains: 0.4 * 0.07 - 0.035 = -0.007
        // along the first vertex's normal. The shift climbs from -0.035 to almost 0.035 and falls
        // back.
        var shift = new __Vector3(vertices[0].nx, vertices[0].ny, vertices[0].nz) * ((phase - MathF.Truncate(phase)) * 0.07f - 0.035f);
        TurnShell(-ShellTurn, shift, world);
        AddShell(mesh, board, 1);
        TurnShell(ShellTurn, shift * -1, world);
        AddShell(mesh, board, 2);
    }

    private static void TurnShell(float radians, __Vector3 shift, in __Matrix44 world)
    {
        // The turn and the shift apply in the plug's own space, because world is multiplied in
        // last.
        s_mtxFX.RotationY(radians);
        s_mtxFX.PosSet(shift);
        s_mtxFX *= world;
    }

    private static CQ7FXBundle? StartEffect(string file)
    {
        var bundle = new CQ7FXBundle();
        if (!bundle.LoadFromFile(file))
        {
            bundle.Dispose();
            return null;
        }
        s_fnFxOgren88?.Invoke(file);
        bundle.Trigger(0, -1, -1, -1);
        return bundle;
    }

    private static void Drop(ref CQ7FXBundle? bundle)
    {
        bundle?.Dispose();
        bundle = null;
    }

    private void InitMainFX(string file, uint traceColor)
    {
        // The test asks the loaded bundle, so a file that failed is tried again next time. With
        // the same name the old trail colour stays as well.
        if (file.Length > 0 && file == m_pFXMainBundle?.m_szFileName)
            return;
        Drop(ref m_pFXMainBundle);
        m_pFXPart = null;
        m_strFXMainName = "";
        if (file.Length == 0)
            return;

        m_pFXMainBundle = StartEffect(file);
        m_crTrace = m_pFXMainBundle != null ? traceColor : White;
        if (m_pFXMainBundle == null)
            return;
        m_strFXMainName = file;
        m_pFXPart = m_pFXMainBundle.GetPart(0) as CQ7FXPartBillBoard;
        m_pFXPart?.m_fCurrLife = Q7ChrDef.CrtRand() % 1000 / 100f; // so that equal weapons do not flicker in step
    }

    private void InitTailFX(string file)
    {
        if (file.Length > 0 && file == m_pFXTailBundle[0]?.m_szFileName)
            return;
        foreach (ref var tail in m_pFXTailBundle.AsSpan())
            Drop(ref tail);
        m_strFXTailName = "";
        if (file.Length == 0 || StartEffect(file) is not { } original)
            return;

        m_strFXTailName = file;
        // Slot 0 is not drawn: it is copied, and it tells that a tail is loaded and under which
        // name.
        m_pFXTailBundle[0] = original;
        var size = m_PMeshInstFX.GetMesh() is { } mesh ? mesh.Max() - mesh.Min() : new __Vector3(1, 1, 1);
        for (var i = 1; i < m_pFXTailBundle.Length; i++)
        {
            var copy = m_pFXTailBundle[i] = new CQ7FXBundle();
            original.Duplicate(copy);
            copy.Trigger(0, -1, -1, -1);
            // A box 1 high and 0.4 deep gives 0.98; without a glow mesh the box of ones gives 1.4.
            copy.m_fTargetScale = (size.y + size.z) * 0.7f;
        }
    }

    // Each copy jumps to a point in the middle half of the glow mesh's box.
    private void RenderTails(__Vector3 min, __Vector3 size)
    {
        foreach (var tail in m_pFXTailBundle.AsSpan(1))
        {
            if (tail == null)
                continue;
            float z = Share(), y = Share(), x = Share();
            tail.m_vPos = (min + size * new __Vector3(x, y, z)) * s_mtxFX;
            tail.Tick();
            tail.Render();
        }

        // A random 130 gives 30 / 100 + 0.25 = 0.55 of the box.
        static float Share() => 0.25f + Q7ChrDef.CrtRand() % 50 / 100f;
    }

    private void AddShell(CQ7PMesh mesh, CQ7FXPartBillBoard board, int picturesAhead)
    {
        const uint vertexBytes = 32;
        if (s_AlphaMgr.Add() is not { } shell)
            return;
        shell.bFx = true;
        shell.dwBlendSrc = board.m_dwSrcBlend;
        shell.dwBlendDest = board.m_dwDestBlend;
        shell.nRenderFlags = (int)board.m_dwRenderFlag;
        // With five pictures, index 4 and two ahead, 6 % 5 takes picture 1. RenderFX has made sure
        // of at least one picture, without which the remainder would divide by zero.
        shell.lpTex = board.m_ppRefTex?[(Math.Max(0, board.m_iTexIdx) + picturesAhead) % board.m_iNumTex]?.m_lpTexture;
        shell.dwFVF = D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX1;
        shell.dwPrimitiveSize = vertexBytes;
        shell.fCameraDistance = mesh.Max().y - mesh.Min().y + (s_mtxFX.Pos() - s_CameraData.vEye).Magnitude();
        shell.ePrimitiveType = D3D9.D3DPT_TRIANGLELIST;
        shell.nPrimitiveCount = m_PMeshInstFX.GetNumIndices() / 3;
        shell.nVertexCount = m_PMeshInstFX.GetNumVertices();
        shell.MtxWorld = s_mtxFX;
        shell.pVertices = mesh.GetVertices();
        shell.pwIndices = m_PMeshInstFX.GetIndices();
    }

    [Reset(Lifetime.Host)]
    private static void ResetGlow() => (s_bRenderFX25, s_fnFxOgren88) = (true, null);
}
