/*
 * Lets the shuffled players offer and leave alliances, and checks that each client shows the
 * alliance the server has for its player. The bond holds between two chiefs whose clans share an
 * alliance.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What alliances add to the <see cref="PeopleShuffle"/>. Their question names the clan, which is called after its founder.</summary>
internal static class AlliancePeople
{
    [PeopleBond]
    public static bool Alliance(GameWorld world, Visitor one, Visitor other) =>
        one is { Fame: ClanMember.Chief, Clan.Alliance: > 0 and var alliance } && other is { Fame: ClanMember.Chief, Clan: { } clan } && clan.Alliance == alliance;

    [PeopleAction(6)]
    public static void OfferAlliance(Person person)
    {
        // A negative id means that nobody was found by that name, and no offer is sent.
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id)
            person.Main.MsgSend_AllyInsert(id);
    }

    [PeopleAction(1)]
    public static void LeaveAlliance(Person person) => person.Main.MsgSend_AllyRemove();

    [PeopleRule]
    public static IEnumerable<string> Allies(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var shown = shuffle.See(player.Character.Name, static _ => CGameBase.s_pPlayer!.m_iOfflineAllianceID);
            // A player without a clan counts as alliance 0, the same as a clan without one.
            if (shown != (player.Clan?.Alliance ?? 0))
                yield return $"{player.Character.Name} sees alliance {shown}, and is in {player.Clan?.Alliance}.";
        }
    }
}
