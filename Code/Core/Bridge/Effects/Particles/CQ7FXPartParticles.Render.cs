/*
 * Brings the living particles to the screen from the corners that their last Tick wrote into
 * m_pVB. With m_bAlpha set, each quad goes to the frame's collector with its distance from the
 * camera; otherwise all are drawn at once, oldest first, under the part's own render states.
 */
using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// Every particle is a fan of two triangles in the shared vertices.
public sealed partial class CQ7FXPartParticles
{
    private const int Triangles = 2;

    /// <summary>The signed distance of the camera from the plane through three vertices.</summary>
    public static float CameraDist(in __VertexXyzColorT1 a, in __VertexXyzColorT1 b, in __VertexXyzColorT1 c) =>
        FxMath.EyeDistance(a.Position(), a.Position() - c.Position(), b.Position() - c.Position());

    public override void Render()
    {
        if (m_pVBList_Alive.Count == 0 || m_pVB is not { } vertices)
            return;
        if (m_bAlpha != 0)
            Collect(vertices);
        else if (s_lpD3DDev is { } device)
            Draw(device, vertices);
    }

    private void Collect(__VertexXyzColorT1[] vertices)
    {
        for (var node = m_pVBList_Alive.First; node != null; node = node.Next)
        {
            int first = node.Value.m_iID, texture = node.Value.m_iTexIdx;
            // With no textures even index 0 is out of range, so nothing is shown.
            if (texture >= m_iNumTex)
                continue;
            // Three corners are enough, since the quad is flat.
            var distance = CameraDist(vertices[first], vertices[first + 1], vertices[first + 2]);
            CollectFan(vertices, first, NUM_VERTEX_PARTICLE, Triangles, Tex(texture), distance);
        }
    }

    private void Draw(IDirect3DDevice9 device, __VertexXyzColorT1[] vertices)
    {
        var states = SetStates(device);
        DisableSecondStage(device);
        foreach (var particle in m_pVBList_Alive)
        {
            if (particle.m_iTexIdx >= m_iNumTex)
                continue;
            // Set for each particle, because the texture depends on its age.
            device.SetTexture(0, Tex(particle.m_iTexIdx)?.m_lpTexture);
            CQ7FXView.DrawPrimitiveUP(device, D3D9.D3DPT_TRIANGLEFAN, Triangles, vertices, particle.m_iID);
        }
        // Reached on every pass, as the loop only skips particles and never returns.
        states.Restore();
    }
}
