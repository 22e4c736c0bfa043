/*
 * Tests typed commands by what they send and what they tell the player. The first test compares
 * the bytes of each request with hexadecimal text, the second follows screenshots from key or
 * command to the file, and the third rebuilds the player's look and compares its parts before and
 * after. The steps inside each test build on one another, since the target, the messages told and
 * the saved files carry over.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

public sealed class LaterCommandTests
{
    [Fact]
    public void Each_word_and_request_sends_its_bytes()
    {
        using var talk = new Talk();
        var (client, main, bob) = (talk.Client, talk.Main, talk.See(talk.Bob));
        Check(("/clan_battle", "75 06 00"), ("/Clan_Battle Odo", "75 06 03 4F646F"), ("/leaveally", "3C 1F"));
        // None of these sends anything, but each tells one line, which the next check reads. Perks
        // are numbered 1 to 13, so 0 and 14 are out of range.
        Check(("/clanwar", ""), ("/surrender", ""), ("/banclan", ""), ("/perk 0", ""), ("/perk 14", ""));
        Assert.Equal(["This command", "This command", "/banclan: se", "Perk number ", "Perk number "], client.InfoLines[^5..].Select(line => line[..12]));
        (CGameBase.s_pPlayer!.m_iIDTarget, bob.m_InfoBase.iKnightsID) = (bob.IDNumber(), 7);
        // With a target chosen, a command without a name takes the target's: 426F62 is "Bob".
        // Numbers go low byte first, so clan 7 is 0700; the 00 behind Bob's number holds for
        // numbers below 256.
        Check(("/clan_battle", "75 06 03 426F62"), ("/ally", $"3C 1C {bob.IDNumber():X2}00"), ("/banclan", "3C 20 0700"));
        // Perk 13 is sent as 0C, which is 12, because the request counts from 0. A word that is no
        // number asks for the list of bytes E9 E3 00 instead.
        Check(("/perk 13", "E9 E3 01 0C000000"), ("/Perks abc", "E9 E3 00"), ("/lottery", "E9 C7 01"), ("/piyango katıl", "E9 C7 03"));

        main.m_dwPerkResetCoins25 = 1_500_000;
        Check(("/perk reset", ""));
        Assert.Equal("Reset all perk points for 1,500,000 Crell?", ((CQ7UIString)client.Find("Text_Message")).m_szString);
        // Nothing goes out before the question is answered. The click may send other packets too,
        // so this one is looked for among them.
        Assert.Contains("E9E302", client.SentBy(() => client.Click("Btn_Yes")).Split(' '));
        Assert.All(["  /MACRO ", "/macroset", "/ppcard", "/skillview", "/lootview"], line => Assert.True(main.OfflineChatCommandK25M(line)));
        Assert.All(["/macro 1", "/report Bob", " "], line => Assert.False(main.OfflineChatCommandK25M(line)));

        var rest = new string('A', 16);
        // Refused are a number below 1000, a letter or a sign among the first four characters, and
        // a card without its 16 further ones.
        Assert.All(["0999" + rest, "12a4" + rest, "+999" + rest, "1000"], card => Assert.Equal("", client.SentBy(() => main.MsgSend_PpCard25(card))));
        // 1000 is E8030000, low byte first, and 10 is the length 16.
        Assert.Equal("5904E803000010" + string.Concat(Enumerable.Repeat("41", 16)), client.SentBy(() => main.MsgSend_PpCard25("1000" + rest)));
        Assert.Equal("5B0804" + "00000000" + "E8030000" + "05" + "02003132", client.SentBy(() => main.MsgSend_ItemSeal25(4, 1000, 5, "12")));
        // 3725 is 1 hour, 2 minutes and 5 seconds; from an hour on the seconds are dropped.
        Assert.Equal(("59m 59s", "1h 2m"), (CGameProcMain.FormatSec25(3599), CGameProcMain.FormatSec25(3725)));

        // The blanks are only for reading. An empty text stands for nothing sent.
        void Check(params (string Line, string Bytes)[] cases) =>
            Assert.All(cases, command => Assert.Equal(command.Bytes.Replace(" ", ""), client.SentBy(() => main.ParseChattingCommand(command.Line))));
    }

    [Fact]
    public void A_screenshot_is_told_of_only_when_it_is_saved()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Wait(1);
        var folder = UserFiles.CaptureFolder().Replace('\\', Path.DirectorySeparatorChar);
        client.Strike(Key.F12);
        client.Strike(Key.PrintScreen);
        // Two keys before one drawn frame give one picture and one message.
        client.Draw();
        var file = Assert.Single(Directory.GetFiles(folder, "ZU_*.png"));
        Assert.Equal([$"Screenshot saved: {file}"], Told());
        using (var picture = SKBitmap.Decode(file))
            Assert.Equal(client.Setup.Size, (picture.Width, picture.Height));
        client.Wait(1);
        client.Strike(Key.PrintScreen);
        client.Draw();
        client.Say("/capture");
        client.Picture("commands/screenshot");
        Assert.Equal((3, 3), (Told().Length, Directory.GetFiles(folder).Length));

        // A file now stands where the folder should be, so saving fails, and no fourth message may
        // appear.
        Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "in the way");
        client.Say("/capture");
        Assert.Equal(3, Told().Length);

        string[] Told() => [.. client.InfoLines.Where(line => line.StartsWith("Screenshot", StringComparison.Ordinal))];
    }

    [Fact]
    public void A_rebuilt_look_has_the_new_hair_and_still_wears_everything()
    {
        using var client = new WholeClient().Start();
        var (main, me) = (client.EnterWorld(), CGameBase.s_pPlayer!);
        var before = Parts();
        me.m_InfoExt.iHair++;
        main.OfflineRebuildLook();
        client.Picture("commands/rebuilt");
        // Only the hair may differ by index; an empty part is null before and after.
        Assert.Equal([GameDef.PART_POS_HAIR_HELMET], Parts().Index().Where(part => part.Item != before[part.Index]).Select(part => part.Index));
        Assert.NotEmpty(me.m_Chr.Plug(GameDef.PLUG_POS_RIGHTHAND)!.m_szFileName);

        var carried = main.m_pUIInventory.Bag.First(item => item?.iCount > 1)!;
        // The last three digits are replaced by 999, so the count has to go by the rest of the
        // number.
        Assert.Equal((carried.iCount, 0), (main.MobilCantaSay25((uint)carried.GetItemID() / 1000 * 1000 + 999), main.MobilCantaSay25(1)));

        string?[] Parts() => [.. Enumerable.Range(0, GameDef.PART_POS_COUNT).Select(part => me.Part(part)?.m_szFileName)];
    }
}
