/*
 * Lights the scene each frame through Offline2720TickLights: the two sky lights first, then the
 * lamps around the selected slot, then the spot on the lit slot. LoadSceneLights has to run
 * before, as it makes the sky lights, the lamps and the spot entries in m_lgt.
 * Offline2622LightSlot and CloseSpot only set which slot is lit and how far its cone is open; the
 * next tick brings that to the device.
 */
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The lights of the scene: two of the sky, lamps that follow the selected place, and a spot on the character that was started.
public sealed partial class CGameProcCharacterSelect
{
    /// <summary>
    /// The device numbers must not overlap: 0 and 1 belong to the sky, 4 to the spot, and the lamps
    /// count up from 5.
    /// </summary>
    public const int OFFLINE_2622_LGT_SLOT = 4, OFFLINE_2622_LGT_FILE0 = 5;
    /// <summary>
    /// The step counts per tick and not per second, so the cone needs about 25 ticks from 0 to 0.5.
    /// </summary>
    public const float OFFLINE_2622_THETA_STEP = 0.02f, OFFLINE_2622_THETA_MAX = 0.5f;

    private const int LampFiles = 4, NoSlot = -1;
    private const float SceneOuterCone = 1.5f;

    // What the spots aim at, and from where
    public static readonly __Vector3[] OFFLINE_2622_LGT_BASE =
        [new(141.868f, -4.179f, 160.23f), new(147.429f, -4.179f, 143.89f), new(153.405f, -4.279f, 128.01f), new(161.53f, -3.999f, 112.14f)];

    /// <summary>
    /// Indexed by place, as OFFLINE_2622_LGT_BASE is, and not by slot; PlaceOf translates between
    /// them.
    /// </summary>
    public static readonly __Vector3[] OFFLINE_2622_LGT_OFF_KA = [new(5.5f, 2, 0), new(4, 1.5f, -4), new(4, 1.5f, -4), new(-4, 1.5f, -4)];
    public static readonly __Vector3[] OFFLINE_2622_LGT_OFF_EL = [new(5.5f, 2, 0), new(4, 1.5f, 4), new(4, 1.5f, -4), new(-4, 1.5f, -4)];

    public CQ7Light? m_pOffline2720Sun, m_pOffline2720Support;
    public readonly List<CQ7Light> m_Offline2720Lights = [];

    /// <summary>Where each lamp hangs, seen from the place.</summary>
    public readonly List<__Vector3> m_vOffline2720LightLocal = [];

    public int m_iOffline2622LitSlot = NoSlot;
    public float m_fOffline2622Theta;

    /// <summary>Applies a directional light.</summary>
    public static void Offline2720DirLight(CQ7Light light, int number, __Vector3 direction, uint diffuse, uint ambient)
    {
        direction.Normalize();
        // The whole data block is replaced on each call, so number and switch have to be set again
        // with it.
        light.m_Data = new CQ7Light.__Light { nNumber = number, bOn = true };
        light.m_Data.D3D =
            new __D3DLight9 { Type = D3D9.D3DLIGHT_DIRECTIONAL, Direction = direction, Diffuse = new(diffuse), Ambient = new(ambient) };
        light.Apply();
    }

    public void Offline2720TickLights()
    {
        if (m_pOffline2720Sky is { } sky)
        {
            sky.Tick();
            var day = default(__Matrix44);
            // The first light swings with the sky's sun angle; the second keeps its fixed
            // direction and takes only its colours from the sky.
            day.RotationZ(sky.GetSunAngleByRadin());
            Offline2720DirLight(m_pOffline2720Sun!, 0, new __Vector3(-1, 0, 1) * day, sky.GetLightDiffuseColor(0), sky.GetLightAmbientColor(0));
            Offline2720DirLight(m_pOffline2720Support!, 1, new __Vector3(2, -3, 2), sky.GetLightDiffuseColor(1), sky.GetLightAmbientColor(1));
        }
        CarryLamps(SlotNear(s_iChrSelectIndex));

        // Set on each tick, so closing the spot needs no device call of its own.
        s_lpD3DDev?.LightEnable(OFFLINE_2622_LGT_SLOT, m_iOffline2622LitSlot != NoSlot);
        if (m_iOffline2622LitSlot == NoSlot)
            return;
        // The cone has to be written into m_lgt before SetLight below hands that entry to the
        // device.
        m_lgt[m_iOffline2622LitSlot].Theta = m_fOffline2622Theta = Math.Min(m_fOffline2622Theta + OFFLINE_2622_THETA_STEP, OFFLINE_2622_THETA_MAX);
        s_lpD3DDev?.SetLight(OFFLINE_2622_LGT_SLOT, m_lgt[m_iOffline2622LitSlot]);
    }

    /// <summary>Turns the spot on a slot: it opens slowly, or with <paramref name="full"/> at once.</summary>
    public void Offline2622LightSlot(int slot, bool full)
    {
        // A repeated call for the same slot keeps the cone as it is; resetting it each time would
        // stop it from ever opening.
        if (slot != m_iOffline2622LitSlot)
            (m_iOffline2622LitSlot, m_fOffline2622Theta) = (slot, 0);
        if (full)
            m_fOffline2622Theta = OFFLINE_2622_THETA_MAX;
    }

    private void CloseSpot() => (m_iOffline2622LitSlot, m_fOffline2622Theta) = (NoSlot, 0);

    private void LoadSceneLights(bool isDorvask)
    {
        (m_pOffline2720Sun, m_pOffline2720Support) = (new CQ7Light(), new CQ7Light());
        for (var i = 0; i < LampFiles; i++)
        {
            var (lamp, file) = (new CQ7Light(), $@"ChrSelect\{m_szOffline2720Nation}_light_{i}.q7light");
            // A missing lamp is left out of both lists, so lamp i and offset i still belong
            // together. The lists only grow here, so ReleaseSceneLights must come before another
            // load.
            if (!FileIO.Exists(file) || !lamp.LoadFromFile(file))
            {
                lamp.Dispose();
                continue;
            }
            m_Offline2720Lights.Add(lamp);
            m_vOffline2720LightLocal.Add(lamp.m_vPos);
        }
        var offsets = isDorvask ? OFFLINE_2622_LGT_OFF_KA : OFFLINE_2622_LGT_OFF_EL;
        for (var slot = 0; slot < Slots; slot++)
        {
            var place = PlaceOf(slot);
            var aim = OFFLINE_2622_LGT_BASE[place];
            // Place 0 aims one unit further along negative z: its offset (5.5, 2, 0) gives the
            // direction (-5.5, -2, -1). At the other places the direction is just the negated
            // offset.
            m_lgt[slot] = Spot(D3D9.D3DLIGHT_DIRECTIONAL, aim + offsets[place], place == 0 ? aim + new __Vector3(0, 0, -1) : aim, SceneOuterCone);
        }
    }

    private void CarryLamps(int slot)
    {
        var turn = default(__Matrix44);
        turn.RotationY(m_fOffline2720ChrYaw[slot]);
        // The count is capped so that the highest number used stays below D3D9.MaxLights; further
        // lamps are loaded but not applied.
        for (var i = 0; i < Math.Min(m_Offline2720Lights.Count, D3D9.MaxLights - OFFLINE_2622_LGT_FILE0); i++)
        {
            var lamp = m_Offline2720Lights[i];
            // The offset turns with the character's yaw, so the lamps keep their arrangement
            // around each character. They hang from a point one s_up above the place.
            lamp.PosSet(m_vOffline2720ChrPos[slot] + s_up + m_vOffline2720LightLocal[i] * turn);
            lamp.m_Data.nNumber = OFFLINE_2622_LGT_FILE0 + i;
            lamp.Apply();
        }
    }

    private void ReleaseSceneLights()
    {
        m_Offline2720Lights.ForEach(lamp => lamp.Dispose());
        m_Offline2720Lights.Clear();
        m_vOffline2720LightLocal.Clear();
        Free(ref m_pOffline2720Sun);
        Free(ref m_pOffline2720Support);
    }
}
