/*
 * Types slash commands into the client's parser and compares the bytes that leave it, written as
 * hex. An expected empty string means that a line sent nothing. The first test catches packets by
 * replacing CAPISocket.HostSendN, the second through SentBy, and both run tables of line and bytes
 * through a local Check. Rows build on the state set before them, such as the target, the clan
 * duty and open questions, so their order matters. The last test runs the words of the command
 * table in two languages and looks whether the player is still in the world.
 */
namespace Velquor.Tests.Practice;

public sealed class ChatCommandTests
{
    [Fact]
    public void Each_command_sends_its_request_under_its_conditions()
    {
        using var talk = new Talk();
        var main = talk.Main;
        var me = CGameBase.s_pPlayer!;
        var bob = talk.VisitorNamed(Talk.OtherName).Id;
        // Bob has to be known to the client before the send hook is replaced below, because from
        // then on packets land in the list.
        talk.Client.Until(() => CGameBase.s_pOPMgr!.UPCGetByID(bob, true) != null);
        CGameBase.s_pOPMgr!.UPCGetByID(bob, true)!.PositionSet(me.Position().x + 1, me.Position().y, me.Position().z, true);
        var sent = new List<string>();
        CAPISocket.HostSendN = (bytes, size) => sent.Add(Convert.ToHexString(bytes, 0, size));

        // Coordinates go out as tenths, cut to whole numbers in two bytes, low byte first: 1.55
        // becomes 15 (0F00) and 2 becomes 20 (1400). Without arguments both are zero.
        Check(("/", ""), ("/   ", ""), ("town", ""), ("/marketplace", ""), ("/GOTO 1 2", ""), ("/goto 1.55 2", "1E 0F00 1400"), ("/goto", "1E 0000 0000"));
        Check(("/w Odo", "35 01 0300 4F646F"), ("/w", ""), ("/Town", "48 00"), ("/wave", "29 04 03000000"), ("/taunt", "29 04 0B000000"));
        Check(("/visible", "29 05 00000000"), ("/invisible", "29 05 FF000000"), ("/snowing 40", "14 03 2800"), ("/raining 101", ""), ("/count", "36"));
        Check(("/time 7 30", "13 0000 0000 0000 0700 1E00"), ("/notice a b", "10 07 0300 612062"), ("/notice", ""), ("/unmute Odo", "40 04 0300 4F646F"));
        Check(("/trade", ""), ("/party", ""), ("/joinclan", ""), ("/fire Odo", ""), ("/leaveclan", "3C 03"), ("/drop", ""));
        Check(("/Çark", "E9 DA 01"), ("/günlük", "E9 D3 00"), ("/attend", "E9 E8 00"));
        // With these three values set, lines that sent nothing above now send, while /town, which
        // sent 48 00, falls silent.
        me.m_iIDTarget = bob;
        me.m_InfoExt.eKnightsDuty = 1;
        me.m_InfoBase.iHP = 1;
        // X2 writes two hex digits, so the expected bytes hold only while Bob's number is below
        // 256.
        Check(("/town", ""), ("/joinclan", $"3C 02 {bob:X2}000000"), ("/fire Odo", "3C 04 0300 4F646F"), ("/second Odo", "3C 0A 0300 4F646F"));
        Check(("/party", "2F 01 0300 426F62 00"), ("/drop", "E9 AE 01 00000000"), ("/trade", $"30 01 {bob:X2}00"));
        talk.Client.Click("Btn_Cancel");
        Check(("/party Cleo", "2F 01 0400 436C656F 00"), ("/trade Cleo", "")); // whom the line names, not the target
        // A tag without a colour gets FFFF00. In "1 x 3" the unreadable middle part counts as 0,
        // which gives 010003.
        Check(("/tag", ""), ("/tag Hi", "E9 D1 02 0200 4869 FFFF00"), ("/etiket Hi 1 x 3", "E9 D1 02 0200 4869 010003"));

        Check(("/resetstat", ""));
        // The request leaves only after the question is answered. Contains is used because the
        // frames of the click may send other packets too.
        talk.Client.Click("Btn_Yes");
        Assert.Contains("E9AD02", sent);

        // The same line was sent with duty 1; with duty 5 it ends in a message to the player.
        me.m_InfoExt.eKnightsDuty = 5;
        Check(("/fire Odo", ""));
        Assert.Equal("Your role does not allow that.", talk.Client.InfoLines[^1]);

        var opened = 0;
        ChatCommandWords.Register(() => opened++, "sealcode", "muhur", "mühür");
        Check((Q7Lang.ToGame("/MÜHÜR"), ""), ("/stalltc ON", ""));
        // The count of 1 shows that the registered action ran once for the upper-case Turkish
        // word, and the flag that "/stalltc ON" took effect without a packet.
        Assert.Equal((1, true), (opened, CUIMerchant.s_bTC25));

        void Check(params (string Line, string Bytes)[] cases) => Assert.All(cases, command =>
        {
            // Clearing first keeps packets of the preceding row, or of a click between tables, out
            // of this comparison.
            sent.Clear();
            main.ParseChattingCommand(command.Line);
            Assert.Equal(command.Bytes.Replace(" ", ""), string.Concat(sent));
        });
    }

    [Fact]
    public void Commands_of_clans_perks_and_cards_send_their_bytes()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var main = talk.Main;
        var bob = talk.See(talk.Bob);
        // These packets carry the length of a name in one byte (03), unlike the two bytes (0300)
        // of /w.
        Check(("/clan_battle", "75 06 00"), ("/Clan_Battle Odo", "75 06 03 4F646F"));
        Check(("/duel Odo", "75 01 03 4F646F"), ("/duel", ""), ("/recommend", ""));
        Assert.Equal("\"/recommend\" does nothing here.", client.InfoLines[^1]);
        Check(("/clanwar", ""), ("/surrender", ""), ("/banclan", ""), ("/perk 0", ""), ("/perk 14", ""));
        // The five refused lines above leave one message each, in the same order. Twelve
        // characters are enough to tell them apart, and a shorter message would make the slice
        // throw.
        Assert.Equal(["This command", "This command", "/banclan: se", "Perk number ", "Perk number "], client.InfoLines[^5..].Select(line => line[..12]));
        (CGameBase.s_pPlayer!.m_iIDTarget, bob.m_InfoBase.iKnightsID) = (bob.IDNumber(), 7);
        // Without a name /clan_battle now takes the target's, 426F62 for Bob. /banclan waits for
        // Btn_Yes and then sends his clan's number 7 as 0700.
        Check(("/clan_battle", "75 06 03 426F62"), ("/ally", $"3C 1C {bob.IDNumber():X2}00"), ("/banclan", ""));
        Assert.Equal("3C200700", client.SentBy(() => client.Click("Btn_Yes")));
        // Perks are counted from 1 in the chat and from 0 in the packet, so 13 goes out as 0C; 0
        // and 14 were refused above.
        Check(("/perk 13", "E9 E3 01 0C000000"), ("/Perks abc", "E9 E3 00"), ("/lottery", "E9 C7 01"), ("/piyango katıl", "E9 C7 03"));

        main.m_dwPerkResetCoins25 = 1_500_000;
        Check(("/perk reset", ""));
        Assert.Equal("Reset all perk points for 1,500,000 Crell?", ((CQ7UIString)client.Find("Text_Message")).m_szString);
        Assert.Contains("E9E302", client.SentBy(() => client.Click("Btn_Yes")).Split(' '));
        // True means that the line was dealt with here. Case and outer spaces do not matter, but
        // an argument, as in "/macro 1", makes it false.
        Assert.All(["  /MACRO ", "/macroset", "/ppcard", "/skillview", "/lootview"], line => Assert.True(main.OfflineChatCommandK25M(line)));
        Assert.All(["/macro 1", "/report Bob", " "], line => Assert.False(main.OfflineChatCommandK25M(line)));

        var rest = new string('A', 16);
        // A card needs four leading digits of at least 1000 and 16 characters behind them. A
        // letter or a sign among the digits, or a missing rest, sends nothing.
        Assert.All(["0999" + rest, "12a4" + rest, "+999" + rest, "1000"], card => Assert.Equal("", client.SentBy(() => main.MsgSend_PpCard25(card))));
        // 1000 is E8030000 with the low byte first, followed by the length 16 (10) and sixteen
        // times the letter A (41).
        Assert.Equal("5904E803000010" + string.Concat(Enumerable.Repeat("41", 16)), client.SentBy(() => main.MsgSend_PpCard25("1000" + rest)));
        Assert.Equal("5B0804" + "00000000" + "E8030000" + "05" + "02003132", client.SentBy(() => main.MsgSend_ItemSeal25(4, 1000, 5, "12")));
        // From an hour on the seconds are dropped: 3725 is 1 h 2 min 5 s and reads "1h 2m".
        Assert.Equal(("59m 59s", "1h 2m"), (CGameProcMain.FormatSec25(3599), CGameProcMain.FormatSec25(3725)));

        void Check(params (string Line, string Bytes)[] cases) =>
            Assert.All(cases, command => Assert.Equal(command.Bytes.Replace(" ", ""), client.SentBy(() => main.ParseChattingCommand(command.Line))));
    }

    [Theory, InlineData("EN"), InlineData("TR")]
    public void Every_word_of_the_table_is_its_own_and_can_be_run(string language)
    {
        using var client = new WholeClient(new ClientSetup { Language = language }).Start();
        var main = client.EnterWorld();
        var words = GameProcMainDef.g_szCmdMsg;
        // Empty entries are left out; the rest must be CMD_COUNT different words, since two equal
        // ones could not be told apart when typed.
        Assert.Equal(UICmdListDef.CMD_COUNT, words.Where(word => word.Length > 0).Distinct().Count());
        foreach (var word in words)
            main.ParseChattingCommand($"/{word} 1 2");
        // Gives answers of the server time to arrive, so that a command which ends the game or
        // changes the screen shows in the checks below.
        client.Wait(1);
        Assert.Same(main, CGameProcedure.s_pProcActive);
        Assert.Single(client.Server.World.Players.InWorld);
    }
}
