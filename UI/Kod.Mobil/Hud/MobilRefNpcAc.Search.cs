using System.Numerics;

namespace Velquor.UI.Mobil;

// For whom and what there is a button.
public sealed partial class MobilRefNpcAc
{
    /// <summary>How far somebody may stand from the player, on the ground. In English: "range".</summary>
    public const float MenzilM = 12;

    /// <summary>How many buttons there are for talk and objects, and how many for loot. In English: "at most".</summary>
    public const int EnCok = 6;

    private const int WithoutTalk = 8110, BindPoint = 0, WarpGate = 5, Lever = CGameProcMain.OBJ25_WOOD_LEVER;
    private const int FirstObject = -2;

    // In sums of the two radii, as the game allows it.
    private const float ObjectReach = 2, TalkReach = 3;

    // A little less than the game allows, and only while the box is not about to go.
    private const float LootReach = 5.5f, LootSeconds = 14;

    private static readonly Vector2 s_topCentre = new(0.5f, 1), s_bottomCentre = new(0.5f, 0);

    // In English: "update".
    private void Guncelle()
    {
        foreach (var button in _pool)
            button.IsWanted = false;
        if (!_gizli && Main is not null && CGameBase.s_pPlayer is { } own && CGameBase.s_pOPMgr is { } others && WorldOverlay.Instance?.WorldCamera is { Alive: true } camera)
        {
            SearchObjects(own, others, camera, SearchTalk(own, others, camera));
            EngelTopla();
            AdVeAyir();
            HudKacin();
            SearchLoot(own, others, camera);
            return;
        }
        foreach (var chest in _sandik)
            chest.Show(false);
    }

    private int SearchTalk(CPlayerMySelf own, CPlayerOtherMgr others, Camera camera)
    {
        var placed = 0;
        foreach (var (id, npc) in others.m_NPCs)
        {
            if (placed == EnCok)
                break;
            if (!IsTalkative(own, npc) || !Want(id, null, camera))
                continue;
            placed++;
        }
        return placed;
    }

    private static bool IsTalkative(CPlayerMySelf own, CPlayerNPC npc)
    {
        if (npc.m_iNpcProto25 == WithoutTalk || own.IsHostileTarget(npc))
            return false;
        var away = npc.Position() - own.Position();
        if (away.x * away.x + away.z * away.z > MenzilM * MenzilM)
            return false;
        if (npc.m_pShapeExtraRef is { } shape)
            return shape.m_iEventType != Lever && IsNear(own, shape);
        return MobilNpcEtkilesim.Acilir(npc.m_iNpcProto25) && own.Distance(npc.Position()) <= TalkReach * (own.Radius() + npc.Radius());
    }

    private void SearchObjects(CPlayerMySelf own, CPlayerOtherMgr others, Camera camera, int placed)
    {
        if (CGameProcMain.MobilNesneler25() is not { } shapes)
            return;
        for (var i = 0; i < shapes.Count && placed < EnCok; i++)
        {
            var shape = shapes[i];
            if (shape.m_iEventID != 0 && shape.m_iEventType is BindPoint or WarpGate && IsNear(own, shape) && !BelongsToNpc(others, shape) && Want(FirstObject - shape.m_iEventID, shape, camera))
                placed++;
        }
    }

    private static bool IsNear(CPlayerMySelf own, CQ7Shape shape) => own.Distance(shape.m_vPos) <= ObjectReach * (own.Radius() + shape.Radius());

    private static bool BelongsToNpc(CPlayerOtherMgr others, CQ7Shape shape)
    {
        foreach (var (_, npc) in others.m_NPCs)
        {
            if (ReferenceEquals(npc.m_pShapeExtraRef, shape))
                return true;
        }
        return false;
    }

    // Gives somebody a button; false when he is behind the camera.
    private bool Want(int id, CQ7Shape? shape, Camera camera)
    {
        var button = YuvaAl(id);
        var isNew = button.Id != id;
        if (isNew)
        {
            button.Id = id;
            button.Unfolded = 0;
            button.IsBlocked = false;
        }
        button.Shape = shape;
        if (!Place(button, camera))
        {
            if (isNew)
                button.Id = WorldButton.Free;
            return false;
        }
        button.IsWanted = true;
        button.Show(true);
        return true;
    }

    // The button of somebody, else one that is free. In English: "take a slot".
    private WorldButton YuvaAl(int id)
    {
        if ((Holder(_pool, id) ?? Holder(_pool, WorldButton.Free)) is { } known)
            return known;
        var made = NewButton($"npc_ac_{_pool.Count}", s_topCentre, Pressed);
        made.Group.Alpha = 0;
        made.Group.BlocksHits = false;
        made.Rect.Entity.LocalScale = new Vector3(FoldedWidth, 1, 1);
        _pool.Add(made);
        return made;
    }

    private static WorldButton? Holder(List<WorldButton> buttons, int id)
    {
        foreach (var button in buttons)
        {
            if (button.Id == id)
                return button;
        }
        return null;
    }

    // Each box keeps its button, or a finger on its way to the next one would find it moved.
    private void SearchLoot(CPlayerMySelf own, CPlayerOtherMgr others, Camera camera)
    {
        foreach (var chest in _sandik)
        {
            if (HasLoot(own, others.CorpseGetByID(chest.Id)))
                continue;
            chest.Show(false);
            chest.Id = WorldButton.Free;
        }
        var taken = 0;
        foreach (var (id, corpse) in others.m_Corpses)
        {
            if (taken == EnCok)
                break;
            if (!HasLoot(own, corpse))
                continue;
            taken++;
            if ((Holder(_sandik, id) ?? Holder(_sandik, WorldButton.Free)) is not { } chest)
                _sandik.Add(chest = NewButton($"sandik_topla_{_sandik.Count}", s_bottomCentre, OpenLoot));
            chest.Id = id;
            chest.Label?.Text = MobilPencereDuzen.Dil("Loot", "Topla");
        }
        PlaceLoot(camera);
    }

    private static bool HasLoot(CPlayerMySelf own, CPlayerBase? corpse) => corpse is CPlayerNPC { m_iDroppedItemID: >= 1, m_fTimeAfterDeath: < LootSeconds }
        && own.Distance(corpse.Position()) < 2 * corpse.Radius() + LootReach;

    // The next box may lie in the same place. Its button comes to the front: a full bag leaves things in this one, whose button then stays.
    private void OpenLoot(WorldButton chest)
    {
        chest.Rect.Entity.SiblingIndex = 0;
        foreach (var other in _sandik)
        {
            if (other != chest && other.IsShown && Overlap(other.Box, chest.Box))
                GuiRenewal.Mark(other.Rect.Entity); // the second tap was for this one
        }
        Topla(chest.Id);
    }

    private static void Pressed(WorldButton button)
    {
        if (button.Shape is { } shape)
            Main?.MobilNesneAc25(shape);
        else if (button.Id >= 0)
            Ac(button.Id);
    }

    /// <summary>Talks to an NPC. In English: "open".</summary>
    public static void Ac(int npcId)
    {
        if (Main is not { } main || CGameBase.s_pPlayer is not { } own || CGameBase.s_pOPMgr?.NPCGetByID(npcId, false) is not { } npc || own.IsHostileTarget(npc))
            return;
        main.ChooseTarget(npcId);
        if (!CGameProcMain.NpcClick25(npcId))
            main.TalkTo(npc);
    }

    /// <summary>Opens the box that a corpse has left. In English: "gather".</summary>
    public static void Topla(int cesetId)
    {
        if (CGameBase.s_pOPMgr?.CorpseGetByID(cesetId) is { } corpse)
            Main?.MsgSend_RequestItemBundleOpen(corpse);
    }
}
