/*
 * Keeps effects on characters in step with wanted states, which other code writes into the static
 * tables by character id. OfflineTickFx2622 compares these on each run with the private record of
 * what was started, then starts, restarts, moves or stops effects through s_pFX. A wanted state
 * may name a character that is not there yet or has left, so each pass looks the character up
 * first. The wanted tables are emptied on a character reset.
 */
namespace Velquor.Core;

// Effects that last as long as a state of their character: auto-hunt, being an operator, a rank. Each has its character's id as index.
public partial class CGameProcMain
{
    public const int FXID_GENIE_2622 = 30745, FXID_GM_AURA_2622 = 32160;

    private const int ZoneWithoutTrails = 86;
    private const float TransformedAuraDrop = 2.5f;

    /// <summary>The characters that hunt by themselves.</summary>
    public static readonly HashSet<int> s_OfflineGenieOn = [];

    /// <summary>By character: the kind of its quest mark, and the effect of its rank or 0.</summary>
    public static readonly Dictionary<int, int> s_OfflineQuestMarks = [], s_OfflineRankFx = [];

    /// <summary>By character: whether it has the aura of an operator.</summary>
    public static readonly Dictionary<int, bool> s_OfflineGmFx = [];

    // What has been started
    private readonly HashSet<int> m_OfflineGenieFx = [], m_OfflineGmFxOn = [];
    /// <summary>
    /// The effect started for each character, kept so that a change of rank can stop the old one by
    /// its number.
    /// </summary>
    private readonly Dictionary<int, int> m_OfflineRankFxOn = [];

    /// <summary>
    /// Stores false instead of removing the id, because OfflineTickGmFx walks this table and stops
    /// an aura only for an id it still finds there.
    /// </summary>
    public static void OfflineGmFxState(int id, bool on) => s_OfflineGmFx[id] = on;

    public static void OfflineQuestMark(int id, int type)
    {
        if (type > 0)
            s_OfflineQuestMarks[id] = type;
        else
            s_OfflineQuestMarks.Remove(id);
    }

    /// <summary>
    /// A transformed character's effect sits 2.5 lower on the second axis: a height of 10 becomes
    /// 7.5.
    /// </summary>
    public static __Vector3 OfflineGenieFxPos(CPlayerBase character) =>
        character.Position() - new __Vector3(0, character.m_iOfflineTransformSkill != 0 ? TransformedAuraDrop : 0, 0);

    /// <summary>
    /// Searches the whole bundle list, so its cost grows with the number of effects in the game.
    /// </summary>
    public static bool OfflineFxPlaying(int fx, int index)
    {
        foreach (var bundle in s_pFX!.m_ListBundle)
        {
            if (IsRunning(bundle, fx, index))
                return true;
        }
        return false;
    }

    /// <summary>Starts, moves and stops all effects that follow a state.</summary>
    [EachFrame(120)]
    public void OfflineTickFx2622()
    {
        // The passes below use s_pFX and s_pPlayer without checking them again, so they must run
        // after this test.
        if (s_pFX == null || s_pPlayer == null)
            return;
        var zone = s_pPlayer.m_InfoExt.iZoneCur;
        // Set anew on each run, so leaving the zone brings the traces back.
        CQ7Chr.s_bOfflineNoTrace = zone == ZoneWithoutTrails || zone == ZoneNumber.ToClient(ZoneWithoutTrails);
        OfflineTickGenieFx();
        OfflineTickTargetFx();
        OfflineTickGmFx();
        OfflineTickRankFx();
        OfflineTickQuestMarks();
    }

    private void OfflineTickGenieFx()
    {
        // The player's own id follows m_bGenieOn25 on each run, so a change made to the set
        // elsewhere does not last for it.
        if (m_bGenieOn25)
            s_OfflineGenieOn.Add(s_pPlayer!.IDNumber());
        else
            s_OfflineGenieOn.Remove(s_pPlayer!.IDNumber());
        foreach (var id in s_OfflineGenieOn)
        {
            if (CharacterGetByID(id, false) is not { } character)
                continue;
            var place = OfflineGenieFxPos(character);
            // Add gives true for an id not started before, which triggers the effect. A known id
            // is only moved while its effect plays, and triggered again once it has ended.
            if (!m_OfflineGenieFx.Add(id) && OfflineFxPlaying(FXID_GENIE_2622, id))
                s_pFX!.SetBundlePos(FXID_GENIE_2622, id, place);
            else
                s_pFX!.TriggerBundle(id, 0, FXID_GENIE_2622, place, id, -1);
        }
        // Stops the effect of those who no longer hunt or are gone, and forgets both entries.
        // Removing from a HashSet inside its own foreach is allowed in current .NET, but adding to
        // it would make the loop throw.
        foreach (var id in m_OfflineGenieFx)
        {
            if (s_OfflineGenieOn.Contains(id) && CharacterGetByID(id, false) != null)
                continue;
            s_pFX!.Stop(id, id, FXID_GENIE_2622, id, false);
            m_OfflineGenieFx.Remove(id);
            s_OfflineGenieOn.Remove(id);
        }
    }

    private void OfflineTickGmFx()
    {
        foreach (var (id, on) in s_OfflineGmFx)
        {
            if (!on || CharacterGetByID(id, false) == null)
            {
                if (m_OfflineGmFxOn.Remove(id))
                    StopAura(id, FXID_GM_AURA_2622);
            }
            else if (m_OfflineGmFxOn.Add(id) || !OfflineFxPlaying(FXID_GM_AURA_2622, id))
                StartAura(id, FXID_GM_AURA_2622);
        }
    }

    private void OfflineTickRankFx()
    {
        foreach (var (id, ofRank) in s_OfflineRankFx)
        {
            var isHere = CharacterGetByID(id, false) != null;
            // An absent character wants 0, so a running effect is stopped. If the rank changes
            // from effect 5 to 7, current is 5 and wanted 7: 5 is removed and stopped, then 7 is
            // started and recorded. If both are equal, it is started again only when it no longer
            // plays.
            var (wanted, current) = (isHere ? ofRank : 0, m_OfflineRankFxOn.GetValueOrDefault(id));
            if (current != wanted && m_OfflineRankFxOn.Remove(id))
                StopAura(id, current);
            if (wanted != 0 && (current != wanted || !OfflineFxPlaying(wanted, id)))
            {
                StartAura(id, wanted);
                m_OfflineRankFxOn[id] = wanted;
            }
            // Comes after the stop above, which needs the entry for one last pass. A character
            // that returns has to be given its rank effect again.
            if (!isHere)
                s_OfflineRankFx.Remove(id);
        }
    }

    private static void OfflineTickQuestMarks()
    {
        if (s_pOPMgr != null)
            COffline2622QuestMarks.Tick(s_OfflineQuestMarks);
    }

    /// <summary>
    /// A null bundle fails the first comparison, so the other two are reached only with a real one.
    /// </summary>
    private static bool IsRunning(CQ7FXBundleGame? bundle, int fx, int index) => bundle?.m_iID == fx && bundle.m_iIdx == index && bundle.m_dwState != 0;

    private static void StartAura(int id, int fx) => s_pFX!.TriggerBundle(id, -1, fx, id, -1, id, -1);

    private static void StopAura(int id, int fx) => s_pFX!.Stop(id, id, fx, id, true);

    // Ids are those of one visit to one server.
    [Reset(Lifetime.Character)]
    private static void ForgetWantedAuras()
    {
        s_OfflineGenieOn.Clear();
        s_OfflineQuestMarks.Clear();
        s_OfflineRankFx.Clear();
        s_OfflineGmFx.Clear();
    }
}
