using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What hangs on the joints: weapons, shield, cape and armband.
public partial class CPlayerBase
{
    // Weapons are modelled for a character of this height.
    private const float WeaponBearerHeight = 1.8f;

    /// <summary>The rows of what is held, by PLUG_POS_ of <see cref="GameDef"/>.</summary>
    public readonly __TABLE_ITEM_BASIC?[] m_pItemPlugBasics = new __TABLE_ITEM_BASIC?[PLUG_POS_COUNT];

    public readonly __TABLE_ITEM_EXT?[] m_pItemPlugExts = new __TABLE_ITEM_EXT?[PLUG_POS_COUNT];

    protected __TABLE_ITEM_BASIC? RightHandItem => m_pItemPlugBasics[PLUG_POS_RIGHTHAND];

    protected __TABLE_ITEM_BASIC? LeftHandItem => m_pItemPlugBasics[PLUG_POS_LEFTHAND];

    public CQ7CPlug? Plug(int slot) => m_Chr.Plug(slot);

    /// <summary>Hangs an item on the character; an empty name takes it off.</summary>
    public virtual CQ7CPlug? PlugSet(int slot, string? file, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        if (slot is < 0 or >= PLUG_POS_COUNT)
        {
            DebugUtils.__ASSERT(false, "Invalid Plug Position");
            return null;
        }
        var inHand = IsHand(slot);
        if (OfflineTransformKeepsLook(inHand))
            return null;
        file ??= "";
        var joint = HandJoint(slot, basic);
        if (inHand && !CanHoldAt(joint, file))
        {
            (m_pItemPlugBasics[slot], m_pItemPlugExts[slot]) = (null, null);
            return null;
        }
        if (slot != PLUG_POS_BACK)
            (m_pItemPlugBasics[slot], m_pItemPlugExts[slot]) = (basic, ext);

        if (LoadPlug(m_Chr, slot, file, joint) is not { } plug)
            return null;
        if (basic == null && ext == null)
            plug.TexOverlapSet("");
        else if (ext != null && inHand)
            GlowApply25(plug, basic, ext);
        else if (ext != null)
            ElementTrailSet(plug, ext);
        return plug;
    }

    /// <summary>The joint that carries a shield. The second left joint of a monster counts only when it lies on the same arm.</summary>
    public int ShieldJoint25()
    {
        if (m_pLooksRef is not { iJointLH: var hand, iJointLH2: var forearm })
            return 0;
        var joints = m_Chr.m_JointRefs;
        if (!IsNpcRace || hand <= 0 || hand == forearm || hand >= joints.Count)
            return forearm;
        if (forearm < 1 || forearm >= joints.Count)
            return hand;
        for (var joint = joints[hand].Parent(); joint != null; joint = joint.Parent())
        {
            if (joint == joints[forearm])
                return forearm;
        }
        return hand;
    }

    protected static bool IsHand(int slot) => slot is PLUG_POS_RIGHTHAND or PLUG_POS_LEFTHAND;

    protected int HandJoint(int slot, __TABLE_ITEM_BASIC? item) => (slot, item) switch
    {
        (PLUG_POS_RIGHTHAND, _) => m_pLooksRef?.iJointRH ?? 0,
        (PLUG_POS_LEFTHAND, { byClass: ITEM_CLASS_SHIELD }) => ShieldJoint25(),
        (PLUG_POS_LEFTHAND, not null) => m_pLooksRef?.iJointLH ?? 0,
        _ => 0,
    };

    /// <summary>Loads a plug into one of the character's models, and fits what a hand holds to the character's size.</summary>
    protected CQ7CPlug? LoadPlug(CQ7Chr model, int slot, string file, int joint)
    {
        if (!IsHand(slot))
            return model.PlugSet(slot, file);

        // The model would keep a plug of the same file, already scaled and with the glow of the last item.
        if (model.Plug(slot)?.m_szFileName.Length > 0)
            model.PlugSet(slot, "");
        if (model.PlugSet(slot, file) is not { } plug)
            return null;
        var scale = m_Chr.Height() / WeaponBearerHeight * (plug.m_vScale.y / Scale().y);
        plug.ScaleSet(new __Vector3(scale, scale, scale));
        plug.m_nJointIndex = joint;
        return plug;
    }

    private bool CanHoldAt(int joint, string file) =>
        (JointMatrixGet(0) == null || JointMatrixGet(joint) != null) && !(joint == 0 && IsNpcRace && file.Length > 0);

    private static void ElementTrailSet(CQ7CPlug plug, __TABLE_ITEM_EXT ext)
    {
        var (effect, color) = ItemElements.Visible(ext, ext.byMagicOrRare == ITEM_ATTRIB_UNIQUE) switch
        {
            ItemElement.Fire => (FXID_SWORD_FIRE_MAIN, 0xFFFFFF00),
            ItemElement.Ice => (FXID_SWORD_ICE_MAIN, 0xFF0000FF),
            ItemElement.Lightning => (FXID_SWORD_LIGHTNING_MAIN, 0xFFFFFFFF),
            ItemElement.Poison => (FXID_SWORD_POISON_MAIN, 0xFFFF00FF),
            _ => (0, 0u),
        };
        if (effect != 0)
            plug.InitFX(GlowFxFile25(effect), GlowFxFile25(effect + 1), color);
    }
}
