/*
 * Speaks the client's side of the protocol to a server inside the test, from the server list and
 * log-in on one port to the game on the other. Packets are read front to back: each read moves
 * rpos, so the order of the reads in an assertion is the order of the fields. The first test walks
 * the whole road once and checks the layout of the answers. The others check who may use an
 * account, what is kept of its password across restarts, and who may close a running game.
 */
using System.Text.Json.Nodes;

namespace Velquor.Tests.Practice;

public class RoadTests
{
    [Fact]
    public void A_new_player_finds_the_way_from_the_log_in_into_the_world()
    {
        using var server = new ServerHost(clock: new StoppedClock());
        using var player = new Player(server);

        player.Connect(server.Port);
        player.Send(PacketWriter.Of(0xF8).Text16("ticket"));
        var list = player.Ask(PacketWriter.Of(Packets.LS_SERVERLIST).U16(0));
        Assert.Equal((0, 3, ""), (list.read_ushort(), list.read_byte(), Text(list)));
        Assert.Equal(($"127.0.0.1:{server.GamePort}", "Sedgemark"), (Text(list), Text(list)));
        Assert.Equal((0, 1, 1, 100, 100), (list.read_short(), list.read_short(), list.read_short(), list.read_short(), list.read_short()));
        // Steps over two bytes that the test does not look at.
        list.rpos += 2;
        // The inner tuple reads two texts and keeps the second, so the first of them is passed
        // over unchecked.
        Assert.Equal(("Hesk", "Nerys"), (Text(list), (Text(list), Text(list)).Item2));

        var logIn = player.Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16("Ada").Text16("şifre"));
        Assert.Equal((0, Packets.AUTH_OK), (logIn.read_ushort(), logIn.read_byte()));
        var news = player.Ask(PacketWriter.Of(Packets.LS_NEWS));
        Assert.Equal("Login Notice", Text(news));
        // A dot does not match a line break, so the welcome has to end on its own line. Only the
        // middle part, under (?s:), may run over several lines.
        Assert.Matches("^Welcome.*#\0\n(?s:.+)\0\n#\0\n\0\n$", Text(news));

        player.Connect(server.GamePort);
        var version = player.Ask(PacketWriter.Of(Packets.WIZ_VERSION_CHECK));
        Assert.Equal((0, 2523), (version.read_byte(), version.read_ushort()));
        // The account was made as "Ada" and is found as "ada": the case of its name does not
        // matter. Both ports accept the same password, letters outside ASCII included.
        Assert.Equal(0, player.Ask(PacketWriter.Of(Packets.WIZ_LOGIN).Text16("ada").Text16("şifre")).read_byte());
        Assert.Equal(2, player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2)).read_byte());
        Assert.Equal(0, player.Create("Şirin", slot: 1));

        var characters = player.Ask(PacketWriter.Of(Packets.WIZ_ALLCHAR_INFO_REQ).U8(1));
        Assert.Equal((0, 1), (characters.read_byte(), characters.read_byte()));
        Assert.Equal("", Text(characters));
        // The character was made in slot 1, so slot 0 comes first and is empty. It takes 98 bytes,
        // the two of its zero length and these 96.
        characters.rpos += 96;
        Assert.Equal(("Şirin", 12, 201, 1), (Text(characters), characters.read_byte(), characters.read_ushort(), characters.read_short()));
        Assert.Equal((0x112233_02u, 21), (characters.read_uint(), characters.read_short()));
        Assert.Equal((0u, 0, 291001000u, 3000), (characters.read_uint(), characters.read_short(), characters.read_uint(), characters.read_short()));
        characters.rpos += 36 + 36;
        // The byte is read before rpos is, as a tuple is evaluated from left to right. Behind it
        // exactly two more slots of 98 bytes must remain.
        Assert.Equal((3, characters.size), (characters.read_byte(), characters.rpos + 2 * 98));

        var chosen = player.Ask(PacketWriter.Of(Packets.WIZ_SEL_CHAR).Text16("ada").Text16("Şirin").U8(1));
        Assert.Equal((1, 21, 8130, 5900, 0), (chosen.read_byte(), chosen.read_ushort(), chosen.read_ushort(), chosen.read_ushort(), chosen.read_short()));

        player.Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(1).Text8("Şirin"));
        var packet = player.Next(Packets.WIZ_MYINFO);
        var info = MyInfo.Read(packet);
        // The reader has to end on the last byte. A field that only one side knows would leave a
        // rest or shift all that follows it.
        Assert.Equal(packet.size, packet.rpos);
        Assert.Equal((1u, 2, 201, 1), (info.Id, info.Nation, info.Class, info.Authority));
        Assert.Equal((210001000u, 10u), (info.Items[6].Num, info.Items[14].Count));
        Assert.True(info.Hp == info.HpMax && info.Hp > 0 && info.Weight < info.WeightMax && info.Attack > 18);
        Assert.Equal(0, player.Next(Packets.WIZ_HELMET).read_ushort());
        Assert.Equal(1, player.Next(Packets.WIZ_ZONEABILITY).read_byte());
        var time = player.Next(Packets.WIZ_TIME);
        // The date is the one StoppedClock begins with, but 15:20 is not its 17:45: the clock's
        // time of day is not sent as it stands.
        Assert.Equal([2025, 3, 9, 15, 20], Enumerable.Range(0, 5).Select(_ => (int)time.read_short()));
        Assert.Equal(1, player.Next(Packets.WIZ_WEATHER).read_byte());
        player.Next(VelquorMoveBands.Opcode);
        player.Next(Packets.WIZ_GAMESTART);

        player.Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(2).Text8("Şirin"));
        var creature = player.Next(Packets.WIZ_NPC_INOUT);
        Assert.Equal((1, 10001u, 11001, 2, 11), (creature.read_byte(), creature.read_uint(), creature.read_short(), creature.read_byte(), creature.read_ushort()));
        Assert.Equal(1 + 1 + 4 + 43, creature.size);
    }

    /// <summary>
    /// Only "ada" exists beforehand; a log-in under an unknown name makes the account if name and
    /// password are acceptable. "ADA" therefore meets the account of "ada" and fails by its
    /// password, whose case does matter. Eleven characters pass as a password, while twelve, none
    /// or a blank inside are refused, and so are an empty name and one with a path in it.
    /// </summary>
    [Theory]
    [InlineData("ada", ServerHost.Password, Packets.AUTH_OK)]
    [InlineData("ADA", "PASS-WORD", Packets.AUTH_INVALID_PW)]
    [InlineData("bob", "", Packets.AUTH_OFFLINE_ACCOUNT_INVALID)]
    [InlineData("bob", "elevenchars", Packets.AUTH_OK)]
    [InlineData("bob", "twelve-chars", Packets.AUTH_OFFLINE_ACCOUNT_INVALID)]
    [InlineData("bob", "a b", Packets.AUTH_OFFLINE_ACCOUNT_INVALID)]
    [InlineData("../bob", "pw", Packets.AUTH_OFFLINE_ACCOUNT_INVALID)]
    [InlineData("", "pw", Packets.AUTH_OFFLINE_ACCOUNT_INVALID)]
    public void An_account_belongs_to_who_made_it(string account, string password, int expected)
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.LogIn("ada");
        player.Connect(server.Port);
        var answer = player.Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16(account).Text16(password));
        // Steps over the leading two bytes, to the result of the log-in.
        answer.rpos += 2;
        Assert.Equal(expected, answer.read_byte());
        // The game port must judge as the log-in port did. 0 stands for an accepted account that
        // has no nation yet, which is true of "ada" here as well, and 255 for a refusal.
        Assert.Equal(expected == Packets.AUTH_OK ? 0 : 255, player.LogIn(account, password));
        // The password must not stand in any of the kept files as it was typed.
        Assert.All(Directory.GetFiles(server.Data, "*.json"), file => Assert.DoesNotContain(ServerHost.Password, File.ReadAllText(file)));
    }

    /// <summary>
    /// With null the entry is missing altogether. The other two are what somebody may type into the
    /// file by hand, and neither may count as a valid password.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("new")]
    public void A_forgotten_password_is_taken_out_of_the_file_and_chosen_anew(string? typed)
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.Prepare("ada", "Ada");
        // The file is changed while no server runs, so the next one finds the change when it
        // starts.
        server.Stop();
        var file = Assert.Single(Directory.GetFiles(server.Data, "account-*.json"));
        var account = JsonNode.Parse(File.ReadAllText(file))!.AsObject();
        // Remove gives true only if the entry was there, so this also proves under which name the
        // password is kept.
        Assert.True(account.Remove("password"));
        if (typed != null)
            account["password"] = typed;
        File.WriteAllText(file, account.ToJsonString());
        server.Start();
        player.Connect(server.Port);
        // Twelve characters are too many. The refusal must leave the account open, or "another"
        // could not be chosen below.
        var answer = player.Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16("ada").Text16("twelve-chars"));
        answer.rpos += 2;
        Assert.Equal(Packets.AUTH_OFFLINE_ACCOUNT_INVALID, answer.read_byte()); // which tells the rule
        // The first acceptable password becomes the new one. The 2 is the nation chosen before, so
        // the account has kept its contents, and the old password is refused from then on.
        Assert.Equal((2, 255), (player.LogIn("ada", "another"), player.LogIn("ada")));
        // After a restart the answers can only come from the file, which shows that the new
        // password was written.
        server.Stop();
        server.Start();
        Assert.Equal((255, 2), (player.LogIn("ada"), player.LogIn("ada", "another")));
    }

    [Fact]
    public void Who_mistypes_the_name_of_his_account_is_told_why_it_is_empty()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.Prepare("ada", "Ada");
        Assert.Contains("\"adda\" has no characters", NewsFor("adda"), StringComparison.Ordinal);
        Assert.DoesNotContain("has no characters", NewsFor("ada"), StringComparison.Ordinal);

        string NewsFor(string account)
        {
            player.Connect(server.Port).Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16(account).Text16(ServerHost.Password));
            var news = player.Ask(PacketWriter.Of(Packets.LS_NEWS));
            // The first text is the title; it has to be read to reach the body.
            Text(news);
            return Text(news);
        }
    }

    [Fact]
    public void Whoever_logs_in_anew_can_close_the_running_game_and_nobody_else()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        using var first = new Player(server);
        first.Enter("ada", "Ada");

        using var second = new Player(server);
        // Without a log-in of his own he has no right to close the game. That nothing came of it
        // shows in first.End further down.
        KickOut(second);
        second.Connect(server.Port);
        var answer = second.Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16("ada").Text16(ServerHost.Password));
        Assert.Equal((0, Packets.AUTH_IN_GAME), (answer.read_ushort(), answer.read_byte()));
        Assert.Equal(($"127.0.0.1:{server.GamePort}", 15001, "", "Ada"), (Text(answer), answer.read_short(), Text(answer), Text(answer)));
        // The log-in above gave him the right, but two minutes later it has run out.
        clock.Now += TimeSpan.FromMinutes(2);
        KickOut(second);
        second.Until(() => true);
        Assert.Null(first.End);

        // A fresh log-in, used at once this time, gives the right again.
        second.Connect(server.Port).Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16("ada").Text16(ServerHost.Password));
        KickOut(second);
        first.Until(() => first.End != null);
        Assert.Equal("Kicked: another log-in", first.End);
        Assert.Equal(2, second.LogIn("ada"));

        void KickOut(Player player)
        {
            player.Connect(server.GamePort).Send(PacketWriter.Of(Packets.WIZ_KICKOUT).Text16("ada"));
            // The answer to the version check comes behind the kick-out on the same connection.
            // Once it is here, the server has dealt with the kick-out, even if it did nothing.
            player.Ask(PacketWriter.Of(Packets.WIZ_VERSION_CHECK));
        }
    }

    /// <summary>
    /// A text is a 16-bit length in bytes and then that many bytes in the client's code page.
    /// Reading it moves the packet on to the next field.
    /// </summary>
    private static string Text(Packet packet) => ClientCodePage.ToUnicodeString(packet.readString(packet.read_short()));
}
