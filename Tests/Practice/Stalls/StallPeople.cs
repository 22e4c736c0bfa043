/*
 * Lets simulated people keep, close, visit and buy from stalls, and checks that clients and server
 * agree on who keeps one. The actions work through a person's own client; Keepers then compares
 * the server's view with what the clients hold. Whoever is run through As or See finds his own
 * client behind the static CGameProcedure, which SetOut and the rule rely on.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What stalls add to the <see cref="PeopleShuffle"/>.</summary>
internal static class StallPeople
{
    private const int Price = 3;

    /// <summary>
    /// Whether the stall came about is read from the server afterwards, since SetOut may give up
    /// early without saying so.
    /// </summary>
    [PeopleAction(6)]
    public static void KeepStall(PeopleShuffle shuffle, Visitor player)
    {
        shuffle.As(player.Character.Name, static his => SetOut(his));
        if (shuffle.World.Stalls.Keeps(player))
            shuffle.Deeds["Stall"] = 1;
    }

    /// <summary>
    /// The command is given only while a stall is kept.
    /// </summary>
    [PeopleAction(6)]
    public static void CloseStall(Person person)
    {
        if (person.Main.m_bOfflineMerchant)
            person.Main.OfflineMerchantCommand();
    }

    /// <summary>
    /// A negative id means that the name is not known to this client.
    /// </summary>
    [PeopleAction(8)]
    public static void VisitStall(Person person)
    {
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id && person.Main.m_OfflineStalls.ContainsKey(id))
            person.Main.MsgSend_MerchantItemList(id);
    }

    [PeopleAction(6)]
    public static void Buy(Person person)
    {
        if (person.Main.m_pUIMerchantBuy is { m_bVisible: true } window)
            window.MsgSend_Buy(0, 1);
    }

    /// <summary>
    /// The inner loop includes the player himself, so his own client must list his stall too.
    /// </summary>
    [PeopleRule]
    public static IEnumerable<string> Keepers(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var (id, keeps) = ((int)player.Id, shuffle.World.Stalls.Keeps(player));
            if (shuffle.See(player.Character.Name, static _ => CGameProcedure.s_pProcMain!.m_bOfflineMerchant) != keeps)
                yield return $"{player.Character.Name} {(keeps ? "keeps a stall, and does not know" : "believes that he keeps a stall")}.";
            foreach (var other in shuffle.Players.Where(other => other.Zone == player.Zone))
            {
                if (shuffle.See(other.Character.Name, _ => CGameProcedure.s_pProcMain!.m_OfflineStalls.ContainsKey(id)) != keeps)
                    yield return $"{other.Character.Name} sees {(keeps ? "no" : "a")} stall of {player.Character.Name}.";
            }
        }
    }

    // Whoever does that does nothing else meanwhile.
    private static void SetOut(WholeClient client)
    {
        const int framesToAnswer = 20; // on the slowest line
        var main = CGameProcedure.s_pProcMain!;
        if (main.MerchantNoMove25(false) || main.m_pUIOfflineMerchant is not { } window)
            return;
        BuyStore25.Send(Packets.MERCHANT_OPEN);
        client.Step(framesToAnswer);
        // FindIndex gives -1 for an empty bag, which ends the attempt here.
        if (!window.m_bVisible || Array.FindIndex(window.m_Inv, item => item != null) is not (>= 0 and var slot))
            return;
        window.AddToSlot(slot, 1, Price);
        client.Step(framesToAnswer);
        window.MsgSend_Insert();
        client.Step(framesToAnswer);
    }
}
