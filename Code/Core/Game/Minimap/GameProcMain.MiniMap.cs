namespace Velquor.Core;

// The dots on the minimap.
public partial class CGameProcMain
{
    private const int MapShowsParty = 1, MapShowsNoPlayers = 2;
    private const uint MarkedNpcDot = 0xFFFFFFFF, MonsterDot = 0xFF800000, NpcDot = 0xFF00A0FF;
    private const uint EnemyDot = 0xFFFF4040, PartyDot = 0xFFFFFF00, PlayerDot = 0xFF0040FF;

    // In that time nobody walks much farther than a pixel of the map, and whenever a dot moves all are drawn anew.
    private const float SecondsBetweenDots = 0.25f;

    private float _nextDots;

    /// <summary>Gives the minimap a dot for everybody whom the player may see on it.</summary>
    public void UpdateUI_MiniMap()
    {
        if (TimeGet() < _nextDots)
            return;
        _nextDots = TimeGet() + SecondsBetweenDots;
        m_pUIStateBarAndMiniMap.PositionInfoClear();
        foreach (var (id, npc) in s_pOPMgr!.m_NPCs)
        {
            var isMarked = id == CUIStateBar.Offline2622MarkedNpc;
            AddDot(npc, isMarked ? MarkedNpcDot : s_pPlayer!.IsHostileTarget(npc) ? MonsterDot : NpcDot, isMarked);
        }
        var showsEnemies = CQ7TerrainManager.CurrentZone() is not { bIndicateEnemyPlayer: 0 };
        foreach (var (_, player) in s_pOPMgr.m_UPCs)
        {
            // An enemy who sits hides: he has no dot, and no name over his head.
            var isEnemy = s_pPlayer!.IsHostileTarget(player);
            player.m_InfoBase.bRenderID = !isEnemy || player.State() != GameDef.PSA_SITDOWN;
            if (PlayerDotOf(player, isEnemy, showsEnemies) is { } color && player.m_InfoBase.iAuthority != GameDef.AUTHORITY_MANAGER)
                AddDot(player, color, color == PartyDot);
        }
    }

    // Null for no dot.
    private uint? PlayerDotOf(CPlayerOther player, bool isEnemy, bool showsEnemies)
    {
        if (CUIStateBar.Offline2622PlayerFilter == MapShowsNoPlayers)
            return null;
        var partyOnly = CUIStateBar.Offline2622PlayerFilter == MapShowsParty;
        if (isEnemy)
            return player.m_InfoBase.bRenderID && showsEnemies && !partyOnly ? EnemyDot : null;
        if (m_pUIPartyOrForce.MemberInfoGetByID(player.IDNumber(), out _) != null)
            return PartyDot;
        return partyOnly ? null : PlayerDot;
    }

    private void AddDot(CPlayerBase character, uint color, bool onTop)
    {
        var place = character.Position();
        m_pUIStateBarAndMiniMap.PositionInfoAdd(character.IDNumber(), place.x, place.y, place.z, color, onTop);
    }
}
