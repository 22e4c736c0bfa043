using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The characters in the scene: they carry their real arms, and pose with skeletons of the selection where the content has them.
public sealed partial class CGameProcCharacterSelect
{
    // In the animations of a skeleton of the selection, and in those of the game
    public const int OFFLINE_2622_ANIM_WAIT = 0, OFFLINE_2622_ANIM_CHOSEN = 1, OFFLINE_2622_ANIM_START = 2;
    public const int OFFLINE_2622_ANIM_IDLE_GAME = 0, OFFLINE_2622_ANIM_START_GAME = 104;

    public const uint OFFLINE_2622_SELECT_MAGIC = 0x53353256;

    private const int Ostrel = 6, Amblet = 14;
    private const float OstrelStepBack = 1.8f;

    public readonly bool[] m_bOffline2622SelectSkel = new bool[Slots];

    // Of a block behind the list; the record's own costume lies over them
    public readonly uint[] m_dwOffline2622Hair = new uint[Slots];
    public readonly uint[][] m_dwOffline2622Cos = NewCosArrays();
    public readonly COfflineCosChrs[] m_Offline2622Cos = NewCosChrs();

    /// <summary>What the window describes; null when it has to be told anew.</summary>
    public (int Slot, string Name)? m_szOffline2622InfoShown;

    /// <summary>The skeleton of the selection for a race and class; "" for none.</summary>
    public static string Offline2622SelectSkelName(int race, int job) => (race, job) switch
    {
        (1, _) => "upc_ka_at",
        (2, 102 or 104 or 107 or 108 or 111 or 112) => "upc_ka_tu",
        (3, _) => "upc_ka_wt",
        (4, _) => "upc_ka_pu",
        (Ostrel or Amblet, _) => "choice_upc_ostrel",
        (11, _) => "upc_el_ba",
        (12, >= 201 and <= 212) => "upc_el_rm",
        (13, >= 201 and <= 212) => "upc_el_rf",
        _ => "",
    };

    /// <summary>Puts an item into a hand, if it is one for hands.</summary>
    public static void Offline2622Weapon(CQ7Chr model, int plug, uint item, int joint, __TABLE_PLAYER_LOOKS looks)
    {
        if (BasicItem(item) is not { } basic)
            return;
        var extension = s_pTbl_Items_Exts.ElementAtOrDefault(basic.byExtIndex)?.Find(OfflineItemExtKey(item));
        if (MakeResrcFileNameForUPC(basic, extension, out var file, out _, out _, out _) != ITEM_TYPE_PLUG || file.Length == 0)
            return;
        if (model.PlugSet(plug, file) is { } held)
            held.m_nJointIndex = plug == PLUG_POS_LEFTHAND && basic.byClass == ITEM_CLASS_SHIELD ? looks.iJointLH2 : joint;
    }

    public void Offline2720PlaceChr(int slot)
    {
        if (m_pChrs.ElementAtOrDefault(slot) is not { } model)
            return;
        var (turn, scale) = (m_fOffline2720ChrYaw[slot], OFFLINE_2622_SLOT_SCALE[slot]);
        var back = m_InfoChrs[slot].eRace is Ostrel or Amblet ? OstrelStepBack : 0;
        model.PosSet(m_vOffline2720ChrPos[slot] - new __Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * back);
        model.RotSet(s_up, turn);
        model.ScaleSet(scale, scale, scale);
    }

    /// <summary>Gives a dressed model the skeleton, the arms and the pose of the scene.</summary>
    public void Offline2622ChrLooks(int slot, __CharacterSelectInfo info, __TABLE_PLAYER_LOOKS? looks)
    {
        if (looks == null || looks.szJointFN.Length == 0 || m_pChrs[slot] is not { } model)
            return;
        var position = model.m_vPos;
        var rotation = model.m_qRot;
        var scale = model.m_vScale;
        m_bOffline2622SelectSkel[slot] = !COfflineUI.Mobil25 && LoadSelectSkeleton(model, Offline2622SelectSkelName(info.eRace, info.eClass));
        if (!m_bOffline2622SelectSkel[slot])
        {
            model.JointSet(looks.szJointFN);
            model.AniCtrlSet(looks.szAniFN);
        }
        model.PlugSet(PLUG_POS_RIGHTHAND, "");
        model.PlugSet(PLUG_POS_LEFTHAND, "");
        Offline2622Weapon(model, PLUG_POS_RIGHTHAND, info.dwRightHand, looks.iJointRH, looks);
        Offline2622Weapon(model, PLUG_POS_LEFTHAND, info.dwLeftHand, looks.iJointLH, looks);
        model.PosSet(position);
        model.RotSet(rotation);
        model.ScaleSet(scale);
        WearCostume(model, m_Offline2622Cos[slot], m_dwOffline2622Cos[slot], info.eRace, m_dwOffline2622Hair[slot]);
        Offline2622WaitAnim(slot);
    }

    /// <summary>Keeps a model in the pose in which it waits.</summary>
    public void Offline2622WaitAnim(int slot)
    {
        if (slot < Slots && m_pChrs[slot] is { } model)
            Pose(model, OFFLINE_2622_ANIM_WAIT, onceAndFreeze: m_bOffline2622SelectSkel[slot]);
    }

    public void Offline2622TickChrs()
    {
        foreach (var model in m_pChrs)
            model?.Tick();
    }

    /// <summary>A frame in which the view rests.</summary>
    public void Offline2622Preselect()
    {
        DescribeSlot();
        for (var slot = 0; slot < Slots; slot++)
        {
            // One that was started keeps its pose while the server decides.
            if (slot == m_iOffline2622LitSlot && !s_pUIMgr!.m_bEnableOperation)
                m_pChrs[slot]?.Tick();
            else
                Offline2622WaitAnim(slot);
        }
    }

    /// <summary>The player has started the selected character.</summary>
    public void Offline2622StartPose()
    {
        var slot = OfflineSlotIndex();
        if (m_pChrs[slot] is { } model)
            Pose(model, m_bOffline2622SelectSkel[slot] ? OFFLINE_2622_ANIM_CHOSEN : OFFLINE_2622_ANIM_IDLE_GAME, onceAndFreeze: false);
        Offline2622LightSlot(slot, full: false);
    }

    /// <summary>The animation with which the accepted character leaves.</summary>
    public int Offline2622SelectedAnim() =>
        !Offline2720Active ? SELECT_ANIM_SELECTED
        : m_bOffline2622SelectSkel[OfflineSlotIndex()] ? OFFLINE_2622_ANIM_START : OFFLINE_2622_ANIM_START_GAME;

    /// <summary>Reads the hair colours and costumes of a marked block, as far as it goes.</summary>
    public void Offline2622ReadSelectTrailer(Packet packet)
    {
        const int slotBytes = sizeof(uint) * (1 + PlayerBaseDef.OFFLINE_COSP_COUNT);
        Array.Clear(m_dwOffline2622Hair);
        Array.ForEach(m_dwOffline2622Cos, Array.Clear);
        Array.ForEach(m_Offline2622Cos, costume => costume.Release());
        if (packet.BytesLeft < sizeof(uint) || packet.read_uint() != OFFLINE_2622_SELECT_MAGIC)
            return;
        for (var slot = 0; slot < Slots && packet.BytesLeft >= slotBytes; slot++)
        {
            m_dwOffline2622Hair[slot] = packet.read_uint();
            foreach (ref var item in m_dwOffline2622Cos[slot].AsSpan())
                item = packet.read_uint();
        }
    }

    private static uint[][] NewCosArrays() => [.. Enumerable.Range(0, Slots).Select(_ => new uint[PlayerBaseDef.OFFLINE_COSP_COUNT])];

    private static bool LoadSelectSkeleton(CQ7Chr model, string name)
    {
        if (name.Length == 0)
            return false;
        model.JointSet($@"ChrSelect\{name}.q7joint");
        model.AniCtrlSet($@"ChrSelect\{name}.q7anim");
        return model.AniCtrl()?.Count > OFFLINE_2622_ANIM_START && model.Joint() != null;
    }

    private static void Pose(CQ7Chr model, int animation, bool onceAndFreeze)
    {
        if (model.AniIndexCur() != animation || model.m_FrmCtrl.bOnceAndFreeze != onceAndFreeze)
        {
            model.m_FrmCtrl.iAni = -1; // the present one would not start again
            model.AniCurSet(animation, onceAndFreeze);
        }
        model.Tick();
    }

    private void DescribeSlot()
    {
        var slot = OfflineSlotIndex();
        if (m_pUICharacterSelect == null || m_szOffline2622InfoShown == (slot, m_InfoChrs[slot].szID))
            return;
        m_szOffline2622InfoShown = (slot, m_InfoChrs[slot].szID);
        m_pUICharacterSelect.DisplayChrInfo(m_InfoChrs[slot]);
    }
}
