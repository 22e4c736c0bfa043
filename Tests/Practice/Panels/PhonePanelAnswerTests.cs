/*
 * Sends answers for the phone's own panels through the client, whole and cut at each length from 2
 * bytes up, while the panels are missing, open or hidden. An exception is what makes the test
 * fail, apart from one check after the world has been entered anew.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What servers say to the player's own panels on phones, cut short, late and unasked.</summary>
public sealed class PhonePanelAnswerTests
{
    [Fact]
    public void No_answer_does_harm_to_an_open_closed_or_missing_panel()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        // The query adds ten answers, two kinds with five results each, which makes 17 in all. The
        // result 200 lies far from 2 to 5, so a value beyond the usual run is heard too.
        PacketWriter[] answers =
        [
            Extension.Of(Extension.Lottery).U8(1).U32(Bags.Money).U32(300).Skip(32).U32(BagPlay.Hat).Skip(12).U32(50).U32(3000).U32(2).U32(1).U16(2).Text16("Osk").U32(1).Text16("Wenna").U32(3),
            Extension.Of(Extension.Lottery).U8(3).U8(1).U32(4),
            Extension.Of(Extension.Lottery).U8(3).U8(0).Text16("No"),
            Extension.Of(Extension.Drops).U8(1).I16(101).U8(3).U32(BagPlay.Claw).U16(6000).U32(1).U16(1).U32(BagPlay.Hat).U16(50),
            .. from kind in (byte[])[1, 2]
               from result in (byte[])[2, 3, 4, 5, 200]
               select Forge.Answer(ItemSeals.Request).U8(kind).U8(result).U32(BagPlay.Earring).U8(0),
            PacketWriter.Of(Packets.WIZ_KELVARET).U8(5).U16(300),
            PacketWriter.Of(Packets.WIZ_KELVARET).U8(5).U16(0),
            Extension.Of(Extension.LootFilter).Bytes([1, 0, 1, 0, 1, 0, 1, 0, 1, 0]).U32(5000),
        ];
        // Comes before the openings, so the answers also meet panels that nobody has asked for.
        // Panels opened in the loop stay open, and each new one hears the answers beside the
        // earlier ones.
        HearAll();
        Action[] open = [CUIMobilAyar25.Open25, CUIMobilCekilis25.Open25, CUIMobilGanimet25.Open25, () => CUIMobilEsyaKilit25.Ac25(false), () => CUIMobilEkstra25.Gecis25()];
        foreach (var panel in open)
        {
            panel();
            HearAll();
        }
        CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
        HearAll();
        client.Wait(1);

        client.ReenterWorld();
        client.Wait(1);
        // The window may exist after the return, but must not be visible: none of the answers
        // heard before may bring it up in the new world.
        Assert.DoesNotContain(CGameProcedure.s_pUIMgr!.m_Children, window => window is CUIMobilYalniz25 { m_bVisible: true });

        void HearAll()
        {
            foreach (var answer in answers.Select(answer => answer.ToArray()))
            {
                for (var length = 2; length <= answer.Length; length++)
                    client.Hear(new PacketWriter().Bytes(answer[..length]));
            }
            CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        }
    }
}
