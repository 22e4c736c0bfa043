using static Velquor.Core.PlayerBaseDef;

namespace Velquor.Core;

// Corpses and the loot boxes beside them. A corpse goes when its time after death is up; to end it early, that time is set forward.
public sealed partial class CPlayerOtherMgr
{
    public const float LOOT_BOX_PICK_RADIUS = 0.8f;

    /// <summary>"Side": the least distance of a box from its corpse.</summary>
    public const float LOOT_BOX_YAN = 1.3f;

    private const float LootBoxCentreHeight = 0.5f;

    // Terrain that is farther than this above or below the corpse is not what it lies on.
    private const float LootBoxStep = 0.6f;

    private const float JustDied = 0.1f;
    private const float DiedEarlier = 5;

    public void CorpseAdd(CPlayerNPC? pNPC)
    {
        if (pNPC == null)
            return;
        Put(m_Corpses, pNPC);
        if (pNPC.m_bKutuBos25)
            pNPC.m_fTimeAfterDeath = TIME_CORPSE_REMOVE;
        else if (pNPC.m_fTimeAfterDeath <= 0)
            pNPC.m_fTimeAfterDeath = JustDied; // The time does not run from 0.
    }

    /// <summary>Makes a corpse of another player.</summary>
    public void CorpseAdd(int iID) => MoveToCorpsesForcely(UPCGetByID(iID, false), true);

    /// <summary>Lays a character down dead at once. An NPC becomes a corpse; a player only with <paramref name="bErase"/>.</summary>
    public void MoveToCorpsesForcely(CPlayerNPC? pNPC, bool bErase)
    {
        if (pNPC == null)
            return;
        pNPC.Action(GameDef.PSA_DEATH, false, null, true);
        pNPC.m_fTimeAfterDeath = bErase ? DiedEarlier : JustDied;
        if (!m_UPCs.ContainsKey(pNPC.IDNumber()))
            MoveToCorpses(m_NPCs, pNPC.IDNumber());
        else if (bErase)
            MoveToCorpses(m_UPCs, pNPC.IDNumber());
    }

    /// <summary>Lets a corpse fade or go at once, unless it is already fading.</summary>
    public void CorpseRemove(CPlayerNPC? pCorpse, bool bRemoveImmediately)
    {
        if (pCorpse?.m_fTimeAfterDeath < TIME_CORPSE_FADE)
            pCorpse.m_fTimeAfterDeath = bRemoveImmediately ? TIME_CORPSE_REMOVE : TIME_CORPSE_FADE;
    }

    /// <summary>Whether a box of this number lies about.</summary>
    public bool HasBundle(int bundle) => HolderOf(bundle) != null;

    /// <summary>The one beside whom the box of this number lies; null when none does.</summary>
    public CPlayerNPC? HolderOf(int bundle) =>
        bundle > 0 ? m_Corpses.Values.Concat(m_NPCs.Values).FirstOrDefault(holder => holder.m_iDroppedItemID == bundle) : null;

    /// <summary>The loot was taken: its corpse goes, also when the monster is still falling.</summary>
    public void CorpseRemoveByBundle(int iItemBundleID)
    {
        if (iItemBundleID < 1)
            return;
        foreach (var (_, corpse) in m_Corpses)
        {
            if (corpse.m_iDroppedItemID == iItemBundleID)
                (corpse.m_iDroppedItemID, corpse.m_fTimeAfterDeath) = (0, TIME_CORPSE_REMOVE);
        }
        foreach (var (_, npc) in m_NPCs)
        {
            if (npc.m_iDroppedItemID == iItemBundleID)
                (npc.m_iDroppedItemID, npc.m_bKutuBos25) = (0, true);
        }
    }

    public static __Vector3 LootBoxPos(CPlayerBase pCorpse) =>
        pCorpse.m_bOfflineLootBox ? pCorpse.m_vOfflineLootBox : pCorpse.Position() + RightOf(pCorpse) * LOOT_BOX_YAN;

    public static __Vector3 LootBoxCenter(CPlayerBase pCorpse) => LootBoxPos(pCorpse) + new __Vector3(0, LootBoxCentreHeight, 0);

    /// <summary>"Set up": places the box where neither the corpse nor the player's character hides it from the camera.</summary>
    public static void LootBoxKur(CPlayerBase? pCorpse)
    {
        if (pCorpse == null)
            return;
        var view = s_CameraData.vAt - s_CameraData.vEye;
        var side = new __Vector3(view.z, 0, -view.x);
        side = side.Magnitude() > 0.001f ? side * (1 / side.Magnitude()) : RightOf(pCorpse);
        if (s_pPlayer != null && side.Dot(s_pPlayer.Position() - pCorpse.Position()) > 0)
            side *= -1;

        var place = pCorpse.Position() + side * MathF.Max(LOOT_BOX_YAN, pCorpse.Radius() * 0.9f + 0.6f);
        if (ACT_WORLD?.GetHeightWithTerrain(place.x, place.z) is { } ground && MathF.Abs(ground - place.y) < LootBoxStep)
            place.y = ground;
        pCorpse.m_vOfflineLootBox = place;
        pCorpse.m_bOfflineLootBox = true;
    }

    private static __Vector3 RightOf(CPlayerBase character) => new(MathF.Cos(character.Yaw()), 0, -MathF.Sin(character.Yaw()));

    private void MoveToCorpses<T>(CIdHarita87<T> map, int id) where T : CPlayerNPC
    {
        CorpseAdd(Find(map, id, false));
        map.Remove(id);
    }
}
