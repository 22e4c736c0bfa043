/*
 * Lets the players of a shuffle found, fill and leave clans at random, and checks after them that
 * the clients show what the server holds. The attributes mark what is a bond, an action or a rule.
 * Actions may find nothing to do and then simply return.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What clans add to the <see cref="PeopleShuffle"/>. Each is called after its founder, whom the question names so.</summary>
internal static class ClanPeople
{
    /// <summary>
    /// Without the test for null, two players without a clan would count as clan mates.
    /// </summary>
    [PeopleBond]
    public static bool SameClan(GameWorld world, Visitor one, Visitor other) => one.Clan != null && one.Clan == other.Clan;

    [PeopleAction(2)]
    public static void Found(PeopleShuffle shuffle, Visitor player)
    {
        // Bob founds "Bobs". Nothing happens if he has a clan or the name is taken.
        var name = player.Character.Name + "s";
        if (player.Clan == null && shuffle.World.Clans.IsFree(name))
            shuffle.World.Clans.Found(player, name);
    }

    [PeopleAction(6)]
    public static void Admit(Person person)
    {
        // A negative id means that this client does not know the other player, and no invitation
        // is sent.
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id)
            person.Main.MsgSend_KnightsJoin(id);
    }

    [PeopleAction(2)]
    public static void Withdraw(Person person) => person.Main.ParseChattingCommand("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_WITHDRAWCLAN]);

    [PeopleRule]
    public static IEnumerable<string> Names(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var name = player.Character.Name;
            var own = shuffle.See(name, static _ => CGameBase.s_pPlayer!.m_InfoExt.szKnights);
            if (own != (player.Clan?.Name ?? ""))
                yield return $"{name} is in the clan \"{player.Clan?.Name}\" and sees \"{own}\".";
            foreach (var other in shuffle.Players.Where(other => other != player && other.Zone == player.Zone))
            {
                var id = other.Id;
                var shown = shuffle.See(name, _ => CGameBase.s_pOPMgr!.UPCGetByID(id, false)?.m_InfoExt.szKnights);
                // Null means that this client does not have the other player at the moment, which
                // is no mistake. A player without a clan has to be shown with "".
                if (shown != null && shown != (other.Clan?.Name ?? ""))
                    yield return $"{name} sees {other.Character.Name} in the clan \"{shown}\", who is in \"{other.Clan?.Name}\".";
            }
        }
    }
}
