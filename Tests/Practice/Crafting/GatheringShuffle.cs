/*
 * Adds mining and fishing to the shuffle of the bag. The action puts the right tool in the
 * player's hand, sends him to the rock or the jetty, starts, and waits for a find while the bag is
 * being disturbed. The client's last mining effect tells whether anything was found.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.AnvilShuffle;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

/// <summary>What mining and fishing add to the <see cref="ItemShuffle"/>: finds that come into the bag at their own time.</summary>
internal static class GatheringShuffle
{
    /// <summary>What was found is among the fates.</summary>
    public static readonly string[] Finds = ["ore", "fish"];

    private const byte StartMining = 1, StopMining = 3, StartFishing = 6, StopFishing = 8;
    private const ushort NothingFound = 2;
    private const int SecondsOfThreeAttempts = 12;

    private static readonly Spot s_byTheRock = new(798.6f, 594.2f), s_jetty = new(816.5f, 608);

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Refuses a start by saying that nothing was found; stopping gets no refusal.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_MINING)]
    public static PacketWriter? Refuse(byte[] request) => request[1] is StopMining or StopFishing ? null
        : PacketWriter.Of(Packets.WIZ_MINING).U8(request[1]).U16(NothingFound);

    [ShuffleAction(5)]
    public static void Gather(ItemShuffle shuffle)
    {
        var (play, player) = (shuffle.Play, shuffle.Play.OnServer);
        // Both places are coordinates of the first zone and would mean nothing elsewhere.
        if (player.Zone != play.World.Zones[0])
            return;
        var (find, tool, place, start, stop) = shuffle.Pick(
            (Finds[0], Pickaxe, s_byTheRock, StartMining, StopMining), (Finds[1], Rod, s_jetty, StartFishing, StopFishing));
        Supply(shuffle); // which makes room
        // The tool is made in the hand and does not come from the bag, and one already held is
        // kept.
        if (player.Character.Items.GetValueOrDefault(WornSlot.RightHand)?.Number != tool)
            BagShuffle.PutOn(shuffle, WornSlot.RightHand, play.World.Bags.Make(tool));
        Main.CommandMove(GameDef.MD_STOP, true);
        play.World.Travel.Send(player, player.Zone, place);
        shuffle.RoundTrip();
        // Cleared before the start, or the effect of an earlier find would end the wait at once
        // and count as a new one.
        Main.m_iMiningLastEffect25 = 0;
        Main.MsgSend_Mining25(start);
        Disturb(shuffle);
        // Waits a second at a time, twelve at most, and ends early on a find. No find is no error;
        // the fate is just not noted.
        for (var waited = 0; waited < SecondsOfThreeAttempts && Main.m_iMiningLastEffect25 <= 0; waited++)
            shuffle.Client.Wait(1);
        Disturb(shuffle);
        Main.MsgSend_Mining25(stop);
        if (Main.m_iMiningLastEffect25 > 0)
            shuffle.Fates[find] = 1;
    }
}
