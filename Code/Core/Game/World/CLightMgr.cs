using static Velquor.Core.LightMgrDef;

namespace Velquor.Core;

/// <summary>Owns the lights of the device, and gives the free slots to the zone's lamps near the eye.</summary>
public sealed class CLightMgr : CQ7Base
{
    private const int LeastLightBytes = 112;

    /// <summary>The zone's lamps that have no slot.</summary>
    public readonly List<CQ7Light> m_Lights = [];

    public readonly CQ7Light?[] m_pActiveLight = new CQ7Light?[LGT_MAX];

    public CQ7Light? Light(int index) => m_pActiveLight[index];

    public void AddLight(CQ7Light? light)
    {
        if (light != null)
            m_Lights.Add(light);
    }

    /// <summary>Adds the lamps of a light file. A zone may have no such file; a damaged one is named in the log and adds none.</summary>
    public void LoadZoneLight(string? fileName)
    {
        using var file = new FileReader();
        if (string.IsNullOrEmpty(fileName) || !file.OpenExisting(fileName))
            return;
        try
        {
            m_Lights.AddRange(ReadLights(file));
        }
        catch (Q7RuntimeError e)
        {
            Log.warn("{} - Failed to read file ({})", fileName, e.Message);
        }
    }

    public void Tick()
    {
        ReturnFarLamps();
        TakeNearLamps();
        foreach (var light in m_pActiveLight)
        {
            light?.Tick(My3D.FRAME_SELFPLAY);
            light?.Apply();
        }
    }

    /// <summary>Drops all lights and makes the three of the sky anew.</summary>
    public override void Release()
    {
        DropLights();
        NewLight(LGT_DEFAULT0).InitDirection(LGT_DEFAULT0, new __Vector3(0, -1, 0), 0.8f, 0.8f, 0.8f, 0);
        NewLight(LGT_DEFAULT1).InitDirection(LGT_DEFAULT1, new __Vector3(0, 1, 0), 0.5f, 0.5f, 0.5f, 0);
        NewLight(LGT_DEFAULT2).InitPoint(LGT_DEFAULT2, default, new __ColorValue(0.3f, 0.3f, 0.3f, 0), range: 32, attenuation: 0.5f);
    }

    public override void Dispose()
    {
        DropLights();
        base.Dispose();
    }

    private static List<CQ7Light> ReadLights(FileReader file)
    {
        file.Skip(sizeof(int), "version");
        var lights = new List<CQ7Light>();
        for (var left = file.ReadCount(LeastLightBytes, "lights"); left > 0; left--)
        {
            var light = new CQ7Light();
            if (!light.LoadSupportedVersions(file))
                throw new Q7RuntimeError("a light is cut short");
            light.m_Data.bOn = false;
            lights.Add(light);
        }
        return lights;
    }

    /// <summary>The larger of the distances from the eye along x and along z.</summary>
    private static float Reach(CQ7Light light) =>
        Math.Max(Math.Abs(light.m_vPos.x - s_CameraData.vEye.x), Math.Abs(light.m_vPos.z - s_CameraData.vEye.z));

    private ref CQ7Light.__Light NewLight(int slot) => ref (m_pActiveLight[slot] = new CQ7Light()).m_Data;

    private void ReturnFarLamps()
    {
        for (int slot = LGT_ADDITIONAL0; slot < LGT_MAX; slot++)
            if (m_pActiveLight[slot] is { } lamp && Reach(lamp) > LIGHT_VALIDRANGE)
                ReturnLamp(slot);
    }

    private void ReturnLamp(int slot)
    {
        if (m_pActiveLight[slot] is not { } lamp)
            return;
        lamp.m_Data.bOn = false;
        lamp.Apply();
        m_Lights.Add(lamp);
        m_pActiveLight[slot] = null;
    }

    private void TakeNearLamps()
    {
        var next = 0;
        for (int slot = LGT_ADDITIONAL0; slot < LGT_MAX; slot++)
        {
            if (m_pActiveLight[slot] != null)
                continue;
            while (next < m_Lights.Count && !(Reach(m_Lights[next]) < LIGHT_VALIDRANGE))
                next++;
            if (next == m_Lights.Count)
                return;
            var lamp = m_pActiveLight[slot] = m_Lights[next];
            m_Lights.RemoveAt(next);
            (lamp.m_Data.bOn, lamp.m_Data.nNumber) = (true, slot);
        }
    }

    // The lamps are switched off first: the device would let them shine on in the next zone.
    private void DropLights()
    {
        for (int slot = LGT_ADDITIONAL0; slot < LGT_MAX; slot++)
            ReturnLamp(slot);
        foreach (var light in m_Lights.Concat(m_pActiveLight))
            light?.Dispose();
        m_Lights.Clear();
        Array.Clear(m_pActiveLight);
    }
}
