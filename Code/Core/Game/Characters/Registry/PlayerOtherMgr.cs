/*
 * Keeps other players, NPCs and corpses in three maps keyed by id, and disposes a character when
 * it is replaced, deleted or released. The public methods only choose a map; the generic helpers
 * Put, Find, Delete, Holds and Empty carry the rules, so a change there reaches the maps alike.
 * Release empties the maps first and then the static lists used for ticking and sorting.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>All characters of the zone but the player's, by the ids of the server. It owns them: what leaves it is disposed.</summary>
public sealed partial class CPlayerOtherMgr : CGameBase
{
    public readonly CIdHarita87<CPlayerNPC> m_NPCs = new();

    /// <summary>The other players.</summary>
    public readonly CIdHarita87<CPlayerOther> m_UPCs = new();

    public readonly CIdHarita87<CPlayerNPC> m_Corpses = new();

    public void UPCAdd(CPlayerOther pUPC) => Put(m_UPCs, pUPC);

    public void NPCAdd(CPlayerNPC pNPC) => Put(m_NPCs, pNPC);

    public bool UPCDelete(int iID) => Delete(m_UPCs, iID);

    public bool NPCDelete(int iID) => Delete(m_NPCs, iID);

    /// <summary>
    /// NPCs are tried only when no player had the id, so one call removes at most one character.
    /// </summary>
    public bool CharacterDelete(int iID) => UPCDelete(iID) || NPCDelete(iID);

    /// <summary>As in the other look-ups, a character counts as alive until it has finished dying.</summary>
    public CPlayerOther? UPCGetByID(int iID, bool bFromAliveOnly) => Find(m_UPCs, iID, bFromAliveOnly);

    public CPlayerNPC? NPCGetByID(int iID, bool bFromAliveOnly) => Find(m_NPCs, iID, bFromAliveOnly);

    /// <summary>
    /// Passes false, since a filter on the living would turn away a body in the state PSA_DEATH.
    /// </summary>
    public CPlayerBase? CorpseGetByID(int iID) => Find(m_Corpses, iID, false);

    /// <summary>
    /// A negative id gives null without a look-up. A dead NPC that the filter rejects still lets a
    /// player with the same id be found.
    /// </summary>
    public new CPlayerNPC? CharacterGetByID(int iID, bool bFromAliveOnly) =>
        iID < 0 ? null : NPCGetByID(iID, bFromAliveOnly) ?? UPCGetByID(iID, bFromAliveOnly);

    /// <summary>Whether that very object is still here.</summary>
    public new bool IsValidCharacter(CPlayerBase? pCharacter) =>
        Holds(m_UPCs, pCharacter) || Holds(m_NPCs, pCharacter) || Holds(m_Corpses, pCharacter);

    public void ReleaseUPCs() => Empty(m_UPCs);

    public void ReleaseNPCs() => Empty(m_NPCs);

    public void ReleaseCorpses() => Empty(m_Corpses);

    public override void Release()
    {
        ReleaseUPCs();
        ReleaseNPCs();
        ReleaseCorpses();
        s_TickUPCs.Clear();
        s_TickNPCs.Clear();
        // Resets the slots but keeps the array and its length for the next use.
        Array.Clear(s_SortItems);
        _candidates.Clear();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void ResetSettings() => s_iMinLODDelta25 = s_iVisiblePlayers25 = s_iHidePlayers25 = s_iNameMax25 = 0;

    /// <summary>
    /// Putting the same object again must not dispose it, hence the comparison. A different holder
    /// of the id is disposed before the map forgets it.
    /// </summary>
    private static void Put<T>(CIdHarita87<T> map, T character) where T : CPlayerBase
    {
        if (map.TryGetValue(character.IDNumber(), out var earlier) && earlier != character)
            earlier.Dispose();
        map[character.IDNumber()] = character;
    }

    private static bool Delete<T>(CIdHarita87<T> map, int id) where T : CPlayerBase
    {
        Find(map, id, false)?.Dispose();
        return map.Remove(id);
    }

    private static T? Find<T>(CIdHarita87<T> map, int id, bool aliveOnly) where T : CPlayerBase =>
        map.TryGetValue(id, out var character) && !(aliveOnly && character.State() == PSA_DEATH) ? character : null;

    /// <summary>
    /// Compares objects, not ids, because an id may since have passed to another character. This
    /// walks the map, so its cost grows with the number held.
    /// </summary>
    private static bool Holds<T>(CIdHarita87<T> map, CPlayerBase? character) where T : CPlayerBase
    {
        foreach (var (_, held) in map)
        {
            if (held == character)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Clears only after the loop, so the map is not changed here while it is being walked.
    /// </summary>
    private static void Empty<T>(CIdHarita87<T> map) where T : CPlayerBase
    {
        foreach (var (_, character) in map)
            character.Dispose();
        map.Clear();
    }
}
