using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Aims a skill at a place on the ground: a finger drags out of the skill's slot, and what is dragged on the screen is dragged on the ground.</summary>
/// <remarks>
/// While the window of the skills is open, a drag moves the skill instead. The aim begins where a tap would send the skill. Let go over the circle at the top, the skill is not used. A second aim, a window that opens and a slot that goes
/// end it too. In English: "mobile area aim".
/// </remarks>
public static partial class MobilAlanNisan
{
    private const float RingShare = 1.25f, ThresholdShare = 0.12f, LeastThreshold = 14; // of the slot's width, and pixels
    private const float CancelReach = 1.15f, UsualRadius = 3;
    private const float LeastFlatSquared = 1e-4f, LeastLength = 1e-5f;

    private static bool s_Aktif; // In English: "active".
    private static __Vector3 s_Baslangic; // In English: "start", where a tap would send the skill.

    // On the screen: where the finger pressed, and how far the knob is from the ring's middle, now and at the start. In English: "press" and "knob".
    private static Vector2 s_Bas, s_Topuz, s_Topuz0;

    // In English: "threshold", "has moved" and "cancel".
    private static float s_R, s_Esik;
    private static bool s_Oynadi, s_Iptal;

    // The slot and the finger that aim.
    private static UiSlot? s_slot;
    private static int s_finger;

    // What the finger drags out of its slot before the last skill is over.
    private static (UiSlot Slot, __TABLE_UPC_SKILL Skill)? s_waiting;

    /// <summary>The game's skills, null outside of it.</summary>
    public static CMagicSkillMng? Mng => CGameProcedure.s_pProcMain?.m_pMagicSkillMng;

    /// <summary>Has the slots on the ring aim. In English: "set up".</summary>
    public static void Kur()
    {
        UiSlot.AlanNisanBasla = Basla;
        UiSlot.AlanNisanSurukle = Surukle;
        UiSlot.AlanNisanBirak = Birak;
    }

    /// <summary>A finger begins to drag out of a slot; false when that moves the skill: it needs no place, or the player puts his skills in order. In English: "begin".</summary>
    public static bool Basla(UiSlot slot, PointerEvent e)
    {
        if (CGameProcedure.s_pProcMain is not { m_pMagicSkillMng: { } skills, m_pUIHotKeyDlg: { } bar } main || CGameBase.s_pPlayer is not { } own)
            return false;
        if (SkillIn(bar, slot.Index) is not { } skill || !CMagicSkillMng.MobilAlanBecerisi25(skill) || main.m_pUISkillTreeDlg.m_bVisible)
            return false;
        if (s_Aktif)
        {
            GiveUp();
            return true;
        }
        s_waiting = null;
        if (!skills.MobilAlanBasla25(skill))
        {
            if (!skills.IsFreeFor(skill))
                (s_waiting, s_finger) = ((slot, skill), e.Pointer);
            return true;
        }
        s_Aktif = true;
        s_slot = slot;
        s_finger = e.Pointer;
        s_Baslangic = main.m_vMouseSkillPos;
        s_Bas = e.PressPosition;
        s_Oynadi = s_Iptal = false;
        MobilAlanGosterge.Al();

        var width = TakeSlot(slot.Entity);
        s_R = RingShare * width;
        s_Esik = Math.Max(ThresholdShare * width, LeastThreshold);
        var (right, ahead) = KameraEksen();
        var way = s_Baslangic - own.Position();
        var flat = new Vector2(way.x, way.z);
        var knob = new Vector2(Vector2.Dot(flat, right), Vector2.Dot(flat, ahead)) / Range(skills);
        s_Topuz = s_Topuz0 = Shortened(knob, 1) * s_R;
        ShowControl();
        return true;
    }

    /// <summary>The finger moves. In English: "drag".</summary>
    public static void Surukle(PointerEvent e)
    {
        if (s_waiting is var (slot, skill) && e.Pointer == s_finger && Mng?.IsFreeFor(skill) == true)
            Basla(slot, e);
        if (!s_Aktif || e.Pointer != s_finger || Mng is not { } skills)
            return;
        var moved = e.Position - s_Bas;
        s_Oynadi |= moved.Length() > s_Esik;
        var isOverCancel = IsOverCancel(e.Position);
        if (isOverCancel != s_Iptal)
        {
            s_Iptal = isOverCancel;
            IptalRenk();
        }
        s_Topuz = Shortened(moved + s_Topuz0, s_R);
        ShowKnob();
        if (!s_Iptal)
            Aim(skills);
    }

    /// <summary>The finger lets go, which uses the skill. In English: "release".</summary>
    public static void Birak(PointerEvent e)
    {
        s_waiting = null;
        if (!s_Aktif || e.Pointer != s_finger)
            return;
        if (Mng is not { } skills || IsOverCancel(e.Position) || e.Canceled)
        {
            GiveUp();
            return;
        }
        End();
        if (!s_Oynadi)
            skills.MobilAlanKonum25(s_Baslangic.x, s_Baslangic.y, s_Baslangic.z);
        skills.MobilAlanBitir25(true);
    }

    /// <summary>Ends the aim without using the skill.</summary>
    public static void GiveUp()
    {
        if (!s_Aktif)
            return;
        End();
        Mng?.MobilAlanBitir25(false);
    }

    /// <summary>What is being aimed: the place with its radius, the player's own with the reach, and whether letting go cancels; false for nothing.</summary>
    /// <remarks>In English: "state of the indicator".</remarks>
    public static bool GostergeDurum(out __Vector3 centre, out float radius, out __Vector3 own, out float range, out bool cancel)
    {
        centre = own = default;
        radius = range = 0;
        cancel = s_Iptal;
        if (!s_Aktif || CGameProcedure.s_pProcMain is not { m_pMagicSkillMng: { m_dwRegionMagicState: CMagicSkillMng.Aiming } skills } main || CGameBase.s_pPlayer is not { } player)
            return false;
        centre = main.m_vMouseSkillPos;
        own = player.Position();
        radius = skills.MobilAlanYaricap25() is > 0 and var known ? known : UsualRadius;
        range = Range(skills);
        return true;
    }

    // The slot may go, the game may end the aim, and the player may walk meanwhile. In English: "watch".
    internal static void Izle()
    {
        if (!s_Aktif)
            return;
        if (s_slot is not { Running: true } || Mng is not { m_dwRegionMagicState: CMagicSkillMng.Aiming } skills || CGameBase.s_pPlayer?.IsAlive() != true)
            GiveUp();
        else if (s_Oynadi && !s_Iptal)
            Aim(skills);
    }

    private static void End()
    {
        s_Aktif = s_Iptal = false;
        s_slot = null;
        HideControl();
    }

    private static __TABLE_UPC_SKILL? SkillIn(CUIHotKeyDlg bar, int slot) =>
        (uint)slot < (uint)bar.m_pMyHotkey.GetLength(1) ? bar.m_pMyHotkey[bar.m_iCurPage, slot]?.pSkill : null;

    private static float Range(CMagicSkillMng skills) => Math.Max(skills.m_dwRegionSkill.iValidDist, 1);

    // The edge of the ring stands for the skill's whole reach.
    private static void Aim(CMagicSkillMng skills)
    {
        if (CGameBase.s_pPlayer is not { } player)
            return;
        var (right, ahead) = KameraEksen();
        var away = (right * s_Topuz.X + ahead * s_Topuz.Y) * (Range(skills) / s_R);
        var own = player.Position();
        skills.MobilAlanKonum25(own.x + away.X, own.y, own.z + away.Y);
    }

    // What is right and ahead on the screen, on the ground. In English: "camera's axes".
    private static (Vector2 Right, Vector2 Ahead) KameraEksen()
    {
        if (WorldOverlay.Instance?.WorldCamera is not { Alive: true } camera)
            return (Vector2.UnitX, Vector2.UnitY);
        var ahead = OnGround(camera.Entity.Forward);
        if (ahead.LengthSquared() < LeastFlatSquared)
            ahead = OnGround(camera.Entity.Upward); // it looks straight down
        return (Unit(OnGround(camera.Entity.Right)), Unit(ahead));

        static Vector2 OnGround(Vector3 direction) => new(direction.X, direction.Z);
        static Vector2 Unit(Vector2 way) => way.Length() > LeastLength ? Vector2.Normalize(way) : default;
    }

    private static Vector2 Shortened(Vector2 way, float longest) => way.Length() > longest ? way * (longest / way.Length()) : way;

    private static bool IsOverCancel(Vector2 at) => Vector2.Distance(at, IptalEkran) <= CancelReach * s_IptalCap;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Aktif = s_Oynadi = s_Iptal = false;
        s_slot = null;
        s_waiting = null;
        ForgetControl();
    }
}
