using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>What a character does that does a bit of everything.</summary>
internal static class FullLife
{
    private const uint Scroll = 389205000;
    private const short Boar = 103;
    private const int Stranger = 7777;

    // Behind these the client is elsewhere.
    private static readonly byte[] s_waysOut = [Packets.WIZ_SEL_CHAR, Packets.WIZ_ZONE_CHANGE, Packets.WIZ_SERVER_CHANGE];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    // The client asks the server about them as long as the player is in the world.
    private static void MeetStrangers()
    {
        if (CGameProcedure.s_pProcActive != Main)
            return;
        Main.MsgSend_UserInRequest(Stranger);
        Main.MsgSend_NPCInRequest(Stranger);
    }

    extension(WholeClient client)
    {
        /// <summary>Has company, talks, takes a quest, deals, dies, rises by a scroll, and is near strangers until the end.</summary>
        public void LiveFully()
        {
            using var bob = new Player(client.Server);
            bob.Enter("bob", "Bob");
            client.FoundPartyWith(bob);
            client.BeWhispered(bob);
            client.TakeQuest(QuestSteps.Nan, QuestSteps.Errand);
            client.VisitStall(client.OpenStallNearby("Wim", buys: false, new StallPlan.Ware(BagPlay.Sword, 1, 100)), Main.m_pUIMerchantBuy!);
            client.Die();
            client.Until(() => Main.m_pUIResurrection!.m_bVisible);
            Main.m_pUIResurrection!.OnKeyPress(DInput.DIK_RETURN);
            client.Until(() => s_pPlayer!.IsAlive() && client.Message == null);
            client.Hear(PacketWriter.Of(Packets.WIZ_REGIONCHANGE).U8(1).U16(1).I32(Stranger));
            client.Stepping += MeetStrangers;
        }

        /// <summary>Hears one message of each kind that servers have sent to others, and answers none.</summary>
        public void HearEverything()
        {
            var openUrl = HostOpenUrl;
            HostOpenUrl = static _ => true;
            foreach (var message in MessageRecording.ByFeature().SelectMany(group => group).Where(message => !s_waysOut.Contains(message[0])))
            {
                CGameProcedure.s_pSocket!.ReceiveBody(message, 0, message.Length);
                client.SentBy(() => client.Step());
                CGameProcedure.MessageBoxClose(-1);
            }
            HostOpenUrl = openUrl;
        }

        private void FoundPartyWith(Player bob)
        {
            client.Until(() => s_pOPMgr!.m_UPCs.Count > 0);
            Main.TargetSelect(s_pOPMgr!.m_UPCs.First().Value);
            client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_PARTY]);
            bob.NextOf(Packets.WIZ_PARTY);
            bob.Send(Party.Message(Packets.PARTY_PERMIT).U8(1));
            client.Until(() => Main.m_pUIPartyOrForce.m_Members.Count == 2);
        }

        private void BeWhispered(Player bob)
        {
            bob.Send(PacketWriter.Of(Packets.WIZ_CHAT_TARGET).U8(1).Text16("Tilda"));
            bob.Send(PacketWriter.Of(Packets.WIZ_CHAT).U8(Chat.Whisper).Text16("Hello"));
            client.Until(() => client.ChatLines.Contains("Bob : Hello"));
        }

        // Without its own window the scrolls that help stand in a plain list.
        private void Die()
        {
            Main.m_pOffline2622Resurrection = null;
            Main.InitResurrectionList(COfflineUI.UITable()!, 1024, 768);
            var (world, hero) = (client.Server.World, client.OnServer);
            world.Bags.Give(hero, Scroll);
            var boar = world.Monsters.Spawn(hero.Zone, new CreaturePlace(Boar, hero.Place.X + 2, hero.Place.Z + 3));
            world.Fights.Damage(boar, hero, hero.Health);
        }
    }
}
