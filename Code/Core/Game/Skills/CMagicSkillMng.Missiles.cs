using static Velquor.Core.GameDef;
using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// Arrows and bolts. A flying effect carries only an index; the skill behind it is kept here for the report of its hit.
public sealed partial class CMagicSkillMng
{
    private const int BowSound = 5500;
    private const float VolleySpread = MathF.PI / 12;

    // An NPC's missile leaves only when the server has answered.
    private const float SecondsOfIdleIndex = 5;

    /// <summary>The skill of each index that is in use, and since when no missile has carried the index.</summary>
    public readonly Dictionary<int, (uint Skill, float IdleSince)> m_MySelf = [];

    /// <summary>Gives the missiles of a skill indices in a row, and returns the first.</summary>
    public int AddIdx(uint skill, int count = 1)
    {
        var first = count <= 1 ? FirstFree(0, 1) : m_MySelf.Keys.DefaultIfEmpty().Max() + 1;

        // Volleys that overlap climb without end, and the report of a hit has 16 bits.
        if (first + count > short.MaxValue)
            first = FirstFree(1, count);
        for (var i = 0; i < Math.Max(1, count); i++)
            m_MySelf[first + i] = (skill, TimeGet());
        return first;
    }

    public void RemoveIdx(int idx) => m_MySelf.Remove(idx);

    /// <summary>0 for an index that is not in use.</summary>
    public uint GetMagicID(int idx) => m_MySelf.GetValueOrDefault(idx).Skill;

    /// <summary>Shoots one arrow at the target, and the others in pairs to its sides.</summary>
    public void FlyingType2(__TABLE_UPC_SKILL skill, int sourceId, int targetId, MagicRecord data)
    {
        if (CharacterGetByID(sourceId, true) is not { } archer || m_pTbl_Type_2.Find(skill.dwID) is not { } volley || Effects is not { } effects)
            return;
        if (archer.ItemClass_LeftHand() / ItemClassesInGroup == ITEM_CLASS_BOW / ItemClassesInGroup)
            s_SndMgr.PlayOnceAndRelease(BowSound, archer.Position());
        var joint = CastJoint(skill);
        var index = data.Data3;
        var move = volley.iSuccessType;
        var target = CharacterGetByID(targetId, false);
        var aim = target?.Center() ?? Ahead(archer);
        if (target != null && move != FX_BUNDLE_MOVE_DIR_FIXEDTARGET)
            effects.TriggerBundle(sourceId, joint, skill.iFlyingFX, targetId, skill.iTargetPart, index, move);
        else
            effects.TriggerBundle(sourceId, joint, skill.iFlyingFX, aim, index, move);

        for (var i = 0; i < (volley.iNumArrow - 1) / 2 * 2; i++)
        {
            var turn = new __Matrix44();
            turn.RotationY((i / 2 + 1) * (i % 2 == 0 ? -VolleySpread : VolleySpread));
            effects.TriggerBundle(sourceId, joint, skill.iFlyingFX, archer.Position() + (aim - archer.Position()) * turn, index + i, move);
        }
    }

    private static __Vector3 Ahead(CPlayerBase character) => character.Position() + character.Direction();

    /// <summary>A bolt follows its target; without one it flies straight to a place.</summary>
    private static void SendBolt(__TABLE_UPC_SKILL skill, int sourceId, int targetId, __Vector3 place, int index)
    {
        if (CharacterGetByID(targetId, false) != null)
            Effects?.TriggerBundle(sourceId, CastJoint(skill), skill.iFlyingFX, targetId, 0, index, FX_BUNDLE_MOVE_DIR_FLEXABLETARGET);
        else
            Effects?.TriggerBundle(sourceId, CastJoint(skill), skill.iFlyingFX, place, index, FX_BUNDLE_MOVE_DIR_FIXEDTARGET);
    }

    private int FirstFree(int first, int count)
    {
        for (var i = first; i < first + count; i++)
        {
            if (m_MySelf.ContainsKey(i))
                first = i + 1;
        }
        return first;
    }

    // Two arrows of a volley share an index: it stays for the later one.
    private void ReleaseIndex(int index)
    {
        if (Effects?.IsInFlight(index) != true)
            RemoveIdx(index);
    }

    // No message ends the index of a missile that hit nothing, or never left.
    private void ReleaseIdleIndices()
    {
        foreach (var (index, (skill, idleSince)) in m_MySelf)
        {
            if (Effects?.IsInFlight(index) == true)
                m_MySelf[index] = (skill, TimeGet());
            else if (TimeGet() - idleSince > SecondsOfIdleIndex)
                RemoveIdx(index);
        }
    }

    private void ForgetMissiles() => m_MySelf.Clear();
}
