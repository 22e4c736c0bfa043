/*
 * Turns messages about a player's state into what is shown on his character. Take reads an id, a
 * kind and a value, finds the player and either sets a field or passes the value to one of the
 * methods below. PlayersInView.Read calls ApplyInvisibility, ApplySize and ApplyPartyWish too,
 * when a player's record arrives, so a state looks the same whether it came with the player or
 * later. The player's own character often takes another branch than the others: it fades where
 * they are hidden.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>What can be seen of a player's state: posture, size, gestures, stealth, team.</summary>
internal static class PlayerStates
{
    public const int PostureStanding = 1, PostureSitting = 2, PostureDead = 3;

    private const float StealthAlpha = 0.35f;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>A player greets.</summary>
    [GameMessage(Packets.WIZ_KISS)]
    public static void TakeGreeting(Packet pkt)
    {
        var id = pkt.read<int>();
        // The player's own character is not kept among the others, so its id is compared first.
        CPlayerBase? player = id == s_pPlayer!.IDNumber() ? s_pPlayer : s_pOPMgr!.UPCGetByID(id, true);
        player?.AnimationAdd(GameDef.ANI_GREETING0, true);
    }

    [GameMessage(Packets.WIZ_STATE_CHANGE)]
    public static void Take(Packet pkt)
    {
        var (id, kind) = (pkt.read_int(), pkt.read_byte());
        // The bytes that are left decide the width: four or more give an int, one to three give
        // just the first byte, and none gives 0.
        var state = pkt.BytesLeft switch
        {
            >= sizeof(int) => pkt.read_int(), // Of eight bytes, too, the first four count.
            > 0 => pkt.read_byte(),
            _ => 0,
        };
        if (PlayersInView.Find(id) is not { } player)
            return;
        var isOwn = player == s_pPlayer;
        switch (kind)
        {
            // For the player's own character this matches no case, so his posture is not changed
            // from here.
            case Q7_SP_STATE_CHANGE_SITDOWN when !isOwn:
                ChangePosture(player, state);
                break;
            case Q7_SP_STATE_CHANGE_RECRUIT_PARTY:
                ApplyPartyWish(player, state);
                break;
            case Q7_SP_STATE_CHANGE_SIZE:
                // The plain change of size is made only when OfflineStateTransform has not taken
                // the value for itself.
                if (!Main.OfflineStateTransform(player, state))
                    ApplySize(player, state);
                break;
            case Q7_SP_STATE_CHANGE_ACTION:
                PlayGesture(player, state);
                break;
            case Q7_SP_STATE_CHANGE_VISIBLE when isOwn:
                // Here 0 means hidden, the reverse of ApplyInvisibility, where 0 means visible.
                player.m_fOfflineStealthAlpha = state != 0 ? 1 : StealthAlpha;
                break;
            case Q7_SP_STATE_CHANGE_VISIBLE:
                // A manager goes on seeing players whose state is 0.
                player.m_bVisible = state != 0 || s_pPlayer!.m_InfoBase.iAuthority == AUTHORITY_MANAGER;
                break;
            case STATE_CHANGE_PARTY_LEADER25:
                player.m_bPartyLeader25 = state != 0;
                break;
            case STATE_CHANGE_INVISIBILITY25:
                ApplyInvisibility(player, (byte)state);
                break;
            case STATE_CHANGE_TEAM_COLOUR25:
                player.m_byTeamColour25 = (byte)state;
                // The own name needs no new colour, since ColorOf tests for the own character
                // before it looks at teams.
                if (!isOwn)
                    PlayersInView.RecolorName(player);
                break;
        }
    }

    /// <param name="type">0 for visible.</param>
    public static void ApplyInvisibility(CPlayerBase? p, byte type)
    {
        if (p == null)
            return;
        p.m_byInvisibility25 = type;
        if (p == s_pPlayer)
            p.m_fOfflineStealthAlpha = type != 0 ? StealthAlpha : 1;
        else
            HiddenPlayers.Update(p);
    }

    public static void ApplyPartyWish(CPlayerBase player, int state)
    {
        const int Content = 1, Seeking = 2, LevelRange = 8, HighestLevel = 80;
        var level = player.m_InfoBase.iLevel;
        // Level 5 gives 0 to 13, and level 78 gives 70 to 80.
        var (lowest, highest) = (Math.Max(level - LevelRange, 0), Math.Min(level + LevelRange, HighestLevel));
        if (state == Seeking)
            player.InfoStringSet(() => fmt.format_text_resource(TextResources.IDS_WANT_PARTY_MEMBER, lowest, highest), LineColor.Green);
        else if (state == Content)
            player.InfoStringSet("", 0);
    }

    public static void ApplySize(CPlayerBase player, int state)
    {
        const int Natural = 1, Giant = 2, Dwarf = 3, Blinking = 4;
        // Giant and Dwarf leave the flicker alone and Blinking leaves the scale alone; only
        // Natural sets both back to 1.
        if (state is Natural or Giant or Dwarf)
            player.ScaleSetGradually(state switch { Giant => 2, Dwarf => 0.5f, _ => 1 });
        if (state is Natural or Blinking)
            player.FlickerFactorSet(state == Blinking ? 0.7f : 1);
    }

    private static void ChangePosture(CPlayerBase player, int posture)
    {
        if (posture == PostureDead)
            player.Action(PSA_DYING, false, null, true);
        else if (posture is PostureStanding or PostureSitting)
            player.ChangePosture(posture == PostureSitting);
    }

    private static void PlayGesture(CPlayerBase player, int gesture)
    {
        const int FirstGreeting = 1, FirstWarCry = 11, OfEach = 3;
        // Counts on the animations of each kind having consecutive numbers: 2 plays ANI_GREETING0
        // + 1 and 12 plays ANI_WAR_CRY1 + 1, while 4 to 10 play nothing.
        if (gesture is >= FirstGreeting and < FirstGreeting + OfEach)
            player.AnimationAdd(ANI_GREETING0 + gesture - FirstGreeting, true);
        else if (gesture is >= FirstWarCry and < FirstWarCry + OfEach)
            player.AnimationAdd(ANI_WAR_CRY1 + gesture - FirstWarCry, true);
    }
}
