/*
 * Turns a point of the screen into a ray, gathers characters from the chosen maps into one list
 * sorted by distance from the camera, and returns the first that passes a hit test. The public
 * methods differ in the maps they gather and the test they hand over. FirstHit reads whatever the
 * last Gather left in the shared list, so Gather has to run before it. A player whom RenderUPCs
 * last left hidden is not gathered, so drawing also decides who can be picked.
 */
namespace Velquor.Core;

// The character under a point of the screen. Of several, the one nearest to the camera wins; the id is -1 for none.
public sealed partial class CPlayerOtherMgr
{
    /// <summary>
    /// Ranks by the character's own distance from the eye, not by where the ray meets it.
    /// </summary>
    private static readonly Comparison<CPlayerNPC> s_nearestFirst = SortByCameraDistance;

    /// <summary>
    /// Refilled by Gather and cut down in PickAllPrecisely, so a hit test must not start another
    /// pick while the list is walked.
    /// </summary>
    private readonly List<CPlayerNPC> _candidates = [];

    private delegate bool PickTest(CPlayerNPC character, in PickRay ray, out __Vector3 point);

    /// <summary>
    /// Single bits, since Gather tests them one by one: Npcs | Players is 3. Another kind would
    /// need 8.
    /// </summary>
    [Flags]
    private enum Among
    {
        Npcs = 1,
        Players = 2,
        Corpses = 4,
    }

    /// <summary>By the boxes of the characters, NPCs before players.</summary>
    public CPlayerNPC? Pick(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        PickNPC(ixScreen, iyScreen, out iIDResult, out pvPick) ?? PickUPC(ixScreen, iyScreen, out iIDResult, out pvPick);

    public CPlayerNPC? PickNPC(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        PickFirst(Among.Npcs, new PickRay(ixScreen, iyScreen), HitsSelectableBox, out iIDResult, out pvPick);

    /// <summary>
    /// The cast holds because Among.Players gathers from m_UPCs alone, whose values are
    /// CPlayerOther.
    /// </summary>
    public CPlayerOther? PickUPC(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        (CPlayerOther?)PickFirst(Among.Players, new PickRay(ixScreen, iyScreen), HitsBox, out iIDResult, out pvPick);

    /// <summary>By the skins of the characters.</summary>
    public CPlayerNPC? PickNPCPrecisely(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        PickFirst(Among.Npcs, new PickRay(ixScreen, iyScreen), HitsSkin, out iIDResult, out pvPick);

    public CPlayerOther? PickUPCPrecisely(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        (CPlayerOther?)PickFirst(Among.Players, new PickRay(ixScreen, iyScreen), HitsSkin, out iIDResult, out pvPick);

    public CPlayerNPC? PickPrecisely(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick) =>
        PickAllPrecisely(ixScreen, iyScreen, out iIDResult, out pvPick);

    /// <summary>For clicks: a character that is alone under the point is picked by its box, one of several by its skin.</summary>
    public CPlayerNPC? PickAllPrecisely(int ixScreen, int iyScreen, out int iIDResult, out __Vector3 pvPick)
    {
        var ray = new PickRay(ixScreen, iyScreen);
        // Both kinds share one sorted list, so here a nearer player wins over an NPC behind,
        // unlike in Pick.
        Gather(Among.Npcs | Among.Players);
        var boxesHit = 0;
        // Moves the hits to the front without disturbing their order. If A and C of A, B, C are
        // hit, C overwrites B, boxesHit is 2 and RemoveRange(2, 1) drops the tail.
        for (var i = 0; i < _candidates.Count; i++)
        {
            if (HitsBox(_candidates[i], ray, out _))
                _candidates[boxesHit++] = _candidates[i];
        }
        _candidates.RemoveRange(boxesHit, _candidates.Count - boxesHit);
        // A lone candidate is tested again because the loop discarded its point. With several, the
        // result is null when the ray passes all their skins.
        return FirstHit(ray, boxesHit == 1 ? (PickTest)HitsBox : HitsSkin, out iIDResult, out pvPick);
    }

    /// <summary>A corpse that has left something, by its body or else by its loot box.</summary>
    public CPlayerNPC? PickCorpse(int ixScreen, int iyScreen, out int iIDResult)
    {
        var ray = new PickRay(ixScreen, iyScreen);
        // The second search reuses the corpses that PickFirst gathered. A body farther away
        // therefore wins over a nearer loot box.
        return PickFirst(Among.Corpses, ray, HitsBody, out iIDResult, out _) ?? FirstHit(ray, HitsLootBox, out iIDResult, out _);
    }

    /// <summary>Whether a ray passes through a sphere whose centre lies ahead of it.</summary>
    public static bool RayHitsSphere(__Vector3 vPos, __Vector3 vDir, __Vector3 vCenter, float fRadius)
    {
        var length = vDir.Magnitude();
        if (length <= 0)
            return false;
        var toCentre = vCenter - vPos;
        // Dividing by the length lets vDir have any length. With vDir (0, 0, 2) and toCentre (0.5,
        // 0, 4), along is 4 and the squared distance from the ray 16.25 - 16 = 0.25, a hit for
        // radius 0.8. A negative along is a miss, even when the ray starts inside the sphere.
        var along = vDir.Dot(toCentre) / length;
        return along >= 0 && toCentre.Dot(toCentre) - along * along <= fRadius * fRadius;
    }

    private static bool HitsBox(CPlayerNPC character, in PickRay ray, out __Vector3 point)
    {
        point = default;
        // A visible shape stands in for the model only if it has a collision mesh; otherwise the
        // model is tested.
        CQ7TransformCollision body =
            character.m_pShapeExtraRef is { m_bVisible: true } shape && shape.CollisionMesh() != null ? shape : character.m_Chr;
        return IsDrawable(character) && HitTests.Ray(body, ray.Origin, ray.Direction, out point);
    }

    // The pointer does not change over the shapes of these two kinds of event; a click still finds them.
    private static bool HitsSelectableBox(CPlayerNPC npc, in PickRay ray, out __Vector3 point)
    {
        point = default;
        return npc.m_pShapeExtraRef is not { m_iEventType: 4 or 13 } && HitsBox(npc, ray, out point);
    }

    private static bool HitsBody(CPlayerNPC corpse, in PickRay ray, out __Vector3 point)
    {
        point = default;
        // Once the loot is taken, CorpseRemoveByBundle sets the number to 0 and the body stops
        // being found.
        return corpse.m_iDroppedItemID >= 1 && IsDrawable(corpse) && HitTests.Ray(corpse.m_Chr, ray.Origin, ray.Direction, out point);
    }

    private static bool HitsSkin(CPlayerNPC character, in PickRay ray, out __Vector3 point)
    {
        // A character shown as a shape is tested by box, even in the precise picks.
        if (character.m_pShapeExtraRef is { m_bVisible: true })
            return HitsBox(character, ray, out point);
        point = default;
        return IsDrawable(character) && HitTests.Skin(character.m_Chr, ray.X, ray.Y, out point);
    }

    private static bool HitsLootBox(CPlayerNPC corpse, in PickRay ray, out __Vector3 point)
    {
        // Reports the centre of the box, not the spot where the ray enters the sphere.
        point = LootBoxCenter(corpse);
        return corpse is { m_iDroppedItemID: >= 1, m_fTimeAfterDeath: < PlayerBaseDef.TIME_CORPSE_FADE }
            && RayHitsSphere(ray.Origin, ray.Direction, point, LOOT_BOX_PICK_RADIUS);
    }

    private CPlayerNPC? PickFirst(Among among, in PickRay ray, PickTest test, out int id, out __Vector3 point)
    {
        Gather(among);
        return FirstHit(ray, test, out id, out point);
    }

    private void Gather(Among among)
    {
        _candidates.Clear();
        if ((among & Among.Npcs) != 0)
            AddCandidates(m_NPCs, withDoomed: false);
        if ((among & Among.Players) != 0)
            AddCandidates(m_UPCs, withDoomed: true);
        if ((among & Among.Corpses) != 0)
            AddCandidates(m_Corpses, withDoomed: true);
        // Sorted after all maps are added, so that the kinds mix by distance.
        _candidates.Sort(s_nearestFirst);
    }

    private void AddCandidates<T>(CIdHarita87<T> map, bool withDoomed) where T : CPlayerNPC
    {
        foreach (var (_, character) in map)
        {
            if (character.IsShown && (withDoomed || !character.EtkilesimKapali81()))
                _candidates.Add(character);
        }
    }

    private CPlayerNPC? FirstHit(in PickRay ray, PickTest test, out int id, out __Vector3 point)
    {
        foreach (var character in _candidates)
        {
            // A failed test may leave a point behind, as HitsLootBox does, so the end resets it.
            if (!test(character, ray, out point))
                continue;
            id = character.IDNumber();
            return character;
        }
        (id, point) = (-1, default);
        return null;
    }

    private readonly struct PickRay
    {
        /// <summary>
        /// Kept beside the ray because the skin test takes screen coordinates.
        /// </summary>
        public readonly int X, Y;
        public readonly __Vector3 Origin, Direction;

        public PickRay(int x, int y)
        {
            (X, Y) = (x, y);
            s_CameraData.RayThrough(x, y, out Origin, out Direction);
        }
    }
}
