namespace Velquor.Core;

/// <summary>A camera: its position is the eye.</summary>
public sealed class CQ7Camera : CQ7Transform
{
    // "CAM1": tells this client's tail from whatever else may follow the tracks.
    private const uint TailMarker = 0x314D4143;

    public readonly __CameraData m_Data = new();

    /// <summary>The point that the camera looks at.</summary>
    public __Vector3 m_vAt;

    public bool m_bFogUse = true;

    /// <summary>The colour of the fog, 0xAARRGGBB.</summary>
    public uint m_FogColor = 0xFFFFFFFF;

    public CQ7Camera()
    {
        m_dwType |= My3D.OBJ_CAMERA;
        m_vPos = m_Data.vEye;
        m_vAt = m_Data.vAt;
        ReCalcMatrix();
    }

    /// <summary>Looks from the eye at a point.</summary>
    public void LookAt(__Vector3 eye, __Vector3 at, __Vector3 up)
    {
        m_vPos = eye;
        m_vAt = at;
        m_Data.vUp = up;
        ReCalcMatrix();
    }

    public void UpVectorSet(float x, float y, float z) => m_Data.vUp = new __Vector3(x, y, z);

    /// <summary>Reads the transform and, when the file is one of this client, the lens, the fog and where the camera looks.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        if (!reader.Read(out uint marker) || marker != TailMarker)
            return true;
        reader.Read(out m_vAt);
        reader.Read(out m_Data.vUp);
        reader.Read(out m_Data.fFOV);
        reader.Read(out m_Data.fNP);
        reader.Read(out m_Data.fFP);
        reader.Read(out m_bFogUse);
        if (!reader.Read(out m_FogColor))
            throw new Q7RuntimeError("CQ7Camera: the camera is cut short");
        if (!(m_Data.fFOV is > 0 and < MathF.PI && m_Data.fNP > 0 && m_Data.fFP > m_Data.fNP))
            throw new Q7RuntimeError("CQ7Camera: invalid lens");
        return true;
    }

    public override void WriteTo(BinaryWriter file)
    {
        base.WriteTo(file);
        file.Write(TailMarker);
        file.WriteRecord(m_vAt);
        file.WriteRecord(m_Data.vUp);
        file.Write(m_Data.fFOV);
        file.Write(m_Data.fNP);
        file.Write(m_Data.fFP);
        file.Write(m_bFogUse);
        file.Write(m_FogColor);
    }

    /// <summary>Goes to a frame and works out what the camera sees on the device's part of the screen.</summary>
    public override void Tick(float frame)
    {
        base.Tick(frame);
        if (s_lpD3DDev != null)
        {
            s_lpD3DDev.GetViewport(out m_Data.vp);
            if (m_Data.vp is { Width: > 0, Height: > 0 })
                m_Data.fAspect = (float)m_Data.vp.Width / m_Data.vp.Height;
        }
        m_Data.vEye = m_vPos;
        m_Data.vAt = m_vAt;
        m_Data.Update();
    }

    /// <summary>In a camera the tracks hold three points: the eye, the target and the way up.</summary>
    public override bool TickAnimationKey(float frame)
    {
        var sampled = false;
        if (m_KeyPos.DataGet(frame, out __Vector3 eye))
        {
            m_vPos = eye;
            sampled = true;
        }
        if (m_KeyRot.DataGet(frame, out __Vector3 at))
        {
            m_vAt = at;
            sampled = true;
        }
        if (m_KeyScale.DataGet(frame, out __Vector3 up) && up.Magnitude() >= 0.001f)
        {
            m_Data.vUp = up;
            sampled = true;
        }
        return sampled;
    }

    /// <summary>Makes this the camera of the game: its view, and fog that thickens towards the far plane.</summary>
    public void Apply()
    {
        s_CameraData.CopyFrom(m_Data);
        if (s_lpD3DDev is not { } device)
            return;
        device.SetTransform(D3D9.D3DTS_VIEW, m_Data.mtxView);
        device.SetTransform(D3D9.D3DTS_PROJECTION, m_Data.mtxProjection);
        device.SetRenderState(D3D9.D3DRS_FOGENABLE, m_bFogUse);
        device.SetRenderState(D3D9.D3DRS_FOGCOLOR, m_FogColor);
        device.SetRenderState(D3D9.D3DRS_FOGVERTEXMODE, D3D9.D3DFOG_EXP2);
        device.SetRenderState(D3D9.D3DRS_FOGTABLEMODE, D3D9.D3DFOG_EXP2);
        device.SetRenderState(D3D9.D3DRS_RANGEFOGENABLE, true);
        device.SetRenderState(D3D9.D3DRS_FOGSTART, BitConverter.SingleToUInt32Bits(m_Data.fFP * 0.75f));
        device.SetRenderState(D3D9.D3DRS_FOGEND, BitConverter.SingleToUInt32Bits(m_Data.fFP));
        device.SetRenderState(D3D9.D3DRS_FOGDENSITY, BitConverter.SingleToUInt32Bits(1 / (m_Data.fFP * 0.37f)));
    }
}
