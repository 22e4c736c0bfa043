/*
 * Blocks, damages or ages the files that a realm keeps, makes clocks leap and event handlers
 * throw, and checks that players, money and clans come through. Some tests use KeptFiles,
 * AccountStore and JsonFile directly on a temporary folder, the others run a ServerHost. A new
 * store on the same folder stands for a restart, as it starts from what is on disk. Log.Sink is
 * shared by the whole process, so a test that replaces it puts the former one back.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json.Nodes;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Files that cannot be written or are another version's, and clocks that leap: nobody loses anything by them.</summary>
public sealed class KeepingTests
{
    private const string AccountFile = "account-merel.json", ClanFile = "clans.json";

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // with the close of the realm
    public void What_could_not_be_written_while_the_player_left_is_written_later(bool atTheEnd)
    {
        using var play = new BagPlay();
        var client = play.Client.AllowError("could not be written");
        string[] held = [AccountFile, ClanFile, "journal.json"];
        // A directory with the name of the temporary file keeps that file from being created, so
        // writing any of the three fails until the directories are deleted.
        Array.ForEach(held, file => Directory.CreateDirectory(HeldBy(file)));
        play.World.Bags.GiveMoney(play.OnServer, 777);
        client.Server.World.Clans.Found(play.OnServer, "Eelers");
        client.Until(() => client.ChatLines.Any(line => line.Contains("The realm cannot keep what you do", StringComparison.Ordinal)));
        var money = play.OnServer.Character.Money;

        client.Stop();
        // The player has to be gone while writing still fails. If the obstacles went first, the
        // ordinary save on leaving would do and nothing would be tested.
        while (client.Server.World.Players.Count > 0)
            client.Server.Poll();
        Array.ForEach(held, file => Directory.Delete(HeldBy(file)));
        if (!atTheEnd)
        {
            // A minute later the server must try again by itself. In the other case the clock
            // stays where it is and only Stop is left to write.
            client.ServerTime += TimeSpan.FromMinutes(1);
            client.Server.Poll();
            Assert.Equal(money, client.Server.KeptAccounts.Find("Merel")!.Characters[0]!.Money);
        }
        client.Server.Stop();
        Assert.Equal(money, client.Server.KeptAccounts.Find("Merel")!.Characters[0]!.Money);
        Assert.Equal("Eelers", Assert.Single(client.Server.KeptClans.All).Name);

        string HeldBy(string file) => Path.Combine(client.Server.Data, file + ".tmp"); // what a write begins with
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // by itself
    public void Nobody_is_told_what_a_slow_disk_has_not_taken_yet(bool asAnswer)
    {
        using var server = new ServerHost(hasThread: true);
        using var player = new Player(server);
        player.Enter("ada", "Ada");
        player.Until(() => server.World.Players.Named("Ada")?.Zone.Players.Count > 0);
        var ada = server.World.Players.Named("Ada")!;
        var files = server.World.Players.Accounts.Files;
        // Holds each write back for 0.2 seconds but goes on polling the player's link, so that a
        // packet sent too early arrives while the disk still has the old sum.
        files.Writing = () =>
        {
            var start = Stopwatch.GetTimestamp();
            Patience.Until(() => Stopwatch.GetElapsedTime(start).TotalSeconds > 0.2, player.Link.Poll);
        };
        uint? kept = null;
        player.Link.PacketReceived += packet =>
        {
            // The first byte tells the kind of packet. The kept account is read at the very moment
            // the news arrives, since a later look could find a save that came after it.
            if (packet[0] == Packets.WIZ_GOLD_CHANGE)
                kept = server.KeptAccounts.Find("ada")!.Characters[0]!.Money;
        };

        var wanted = ada.Character.Money + 777;
        // The money changes either while a packet of the player is handled or in a tick of the
        // world; neither way may tell her before the write is done.
        if (asAnswer)
        {
            server.Door = (_, answer) => Pay();
            player.Send(PacketWriter.Of(Packets.WIZ_DATASAVE));
        }
        else
            server.World.Ticked += Pay;
        player.Until(() => kept != null);
        Assert.Equal(wanted, kept);

        void Pay()
        {
            // Door and Ticked can call this again and again, but only the first call may pay, or
            // the sum would pass the wanted one.
            if (ada.Character.Money != wanted)
                server.World.Bags.GiveMoney(ada, 777);
        }
    }

    [Fact]
    public void A_file_that_changes_twice_while_another_cannot_be_written_keeps_the_newer_content()
    {
        using var folder = new TempFolder();
        var files = new KeptFiles(folder.Path);
        var obstacle = Directory.CreateDirectory(folder[ClanFile + ".tmp"]);
        // Only clans.json is blocked. The first round leaves it waiting together with Ada as king,
        // and the second round makes Bob king.
        foreach (var king in (string[])["Ada", "Bob"])
        {
            files.Change(ClanFile, Array.Empty<int>());
            files.Change("kings.json", new[] { king });
            // Keep must succeed although clans.json itself cannot be written yet.
            Assert.True(files.Keep());
        }
        obstacle.Delete();
        // Opening the folder again has to complete clans.json without bringing back Ada, who was
        // kept along with it in the first round.
        Assert.Equal(["Bob"], JsonFile.Read<string[]>(new KeptFiles(folder.Path).PathOf("kings.json"))); // as after a kill
        Assert.True(File.Exists(folder[ClanFile]));
    }

    [Theory]
    [InlineData("[\n  1,\n  x\n]", 3)]
    [InlineData("[\n  1,\n  2", 3)]
    [InlineData("[\n  { \"one\": 1 }\n]", 2)]
    public void A_mistake_in_a_file_of_the_realm_is_told_with_its_source_and_line(string text, int line)
    {
        using var folder = new TempFolder();
        File.WriteAllText(folder["perks.json"], text);
        var fault = Assert.Throws<InvalidDataException>(() => JsonFile.Read<int[]>(folder["perks.json"]));
        Assert.StartsWith($"Practice/Content/server/perks.json is damaged: line {line}: ", fault.Message);
        // System.Text.Json adds a LineNumber that counts from zero to its own messages. Beside the
        // line told here, which counts from one, it would contradict it.
        Assert.DoesNotContain("LineNumber", fault.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void An_account_of_another_version_opens_and_stays_whole_in_a_copy()
    {
        using var folder = new TempFolder();
        var (file, kept) = (folder[AccountFile], File.ReadAllText(Path.Combine(ContentSources.Repository, "Tests/Practice/Server", AccountFile)));
        File.WriteAllText(file, kept);
        var store = new AccountStore(new KeptFiles(folder.Path));
        Assert.True(store.SaveNow(store.Find("Merel")!));
        // Holds lets the saved file have more properties than the old one, but each old one must
        // be there with its value, and arrays must keep their length and order.
        Assert.True(Holds(JsonNode.Parse(File.ReadAllText(file)), JsonNode.Parse(kept)), File.ReadAllText(file));
        // Nothing was lost by this save, so no copy is made.
        Assert.False(File.Exists(file + ".before"));

        var later = JsonNode.Parse(kept)!.AsObject();
        // The store does not know this property and drops it when it saves, so the file as it was
        // must stay beside it as a copy.
        later["castles"] = 3;
        File.WriteAllText(file, later.ToJsonString());
        store = new AccountStore(new KeptFiles(folder.Path));
        store.SaveNow(store.Find("Merel")!);
        Assert.DoesNotContain("castles", File.ReadAllText(file), StringComparison.Ordinal);
        Assert.Contains("castles", File.ReadAllText(file + ".before"), StringComparison.Ordinal);

        // Without its last nine characters the text is no longer valid JSON. The store must refuse
        // to open, since an account passed over in silence would look like one that never was.
        File.WriteAllText(file, kept[..^9]);
        Assert.Contains("is damaged", Assert.Throws<InvalidDataException>(() => new AccountStore(new KeptFiles(folder.Path))).Message, StringComparison.Ordinal);

        // Newer accounts have more.
        static bool Holds(JsonNode? now, JsonNode? kept) => (now, kept) switch
        {
            (JsonObject all, JsonObject part) => part.All(one => all.ContainsKey(one.Key) && Holds(all[one.Key], one.Value)),
            (JsonArray all, JsonArray part) => all.Count == part.Count && all.Zip(part).All(pair => Holds(pair.First, pair.Second)),
            _ => JsonNode.DeepEquals(now, kept),
        };
    }

    /// <summary>
    /// The names sort before and after account-merel.json, so the order in which the files are read
    /// cannot decide which one counts.
    /// </summary>
    [Theory]
    [InlineData("account-0.json")]
    [InlineData("account-merel (copy).json")]
    [InlineData("account-z.json")]
    public void A_copy_beside_an_account_counts_only_when_the_account_is_gone(string copy)
    {
        using var folder = new TempFolder();
        File.Copy(Path.Combine(ContentSources.Repository, "Tests/Practice/Server", AccountFile), folder[AccountFile]);
        File.Copy(folder[AccountFile], folder[copy]);
        var store = new AccountStore(new KeptFiles(folder.Path));
        // From here the account and its copy differ: only the account has 777, so the sum shows
        // which of them was read.
        store.Find("Merel")!.Characters[0]!.Money = 777;
        store.SaveNow(store.Find("Merel")!);
        Assert.Equal(777u, Money());
        File.Delete(folder[AccountFile]);
        Assert.NotEqual(777u, Money());

        uint Money() => new AccountStore(new KeptFiles(folder.Path)).Find("Merel")!.Characters[0]!.Money;
    }

    [Fact]
    public void An_editor_may_have_saved_an_account_in_its_own_way()
    {
        using var folder = new TempFolder();
        var text = File.ReadAllText(Path.Combine(ContentSources.Repository, "Tests/Practice/Server", AccountFile));
        foreach (var encoding in (Encoding[])[Encoding.UTF8, Encoding.Unicode])
        {
            // Encoding.Unicode is UTF-16, so the mark cannot merely be skipped: it also tells how
            // the bytes after it are to be read.
            File.WriteAllText(folder[AccountFile], text, encoding); // with a mark in front
            Assert.NotNull(new AccountStore(new KeptFiles(folder.Path)).Find("Merel"));
        }
    }

    [Fact]
    public void What_an_older_server_was_writing_when_it_was_killed_is_completed()
    {
        using var folder = new TempFolder();
        // Here the journal is an array with the whole account in it, and the account has no file
        // of its own yet.
        File.WriteAllText(folder["journal.json"], $"[{File.ReadAllText(Path.Combine(ContentSources.Repository, "Tests/Practice/Server", AccountFile))}]");
        Assert.NotNull(new AccountStore(new KeptFiles(folder.Path)).Find("Merel"));
        // The account must now have its own file and the journal must be gone, or it would be
        // applied again at the next start.
        Assert.Equal([folder[AccountFile]], Directory.GetFiles(folder.Path));
    }

    [Fact]
    public void Who_left_in_a_zone_that_this_version_lacks_comes_back_at_home()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.Prepare("ada", "Ada");
        // Prepare leaves an account to change before Ada enters, so the world meets the unknown
        // zone 99 only when it has to place her.
        server.World.Players.Accounts.Find("ada")!.Characters[0]!.Zone = 99;
        player.Enter("ada", "Ada");
        player.Until(() => server.World.Players.Named("Ada")?.Zone == server.World.Zones[0]);
    }

    [Fact]
    public void What_fails_at_every_moment_does_not_end_the_realm()
    {
        var (clock, faults, moments) = (new StoppedClock(), 0, 0);
        using var server = new ServerHost(clock: clock);
        // Added first on purpose: a plain call of the event would end at this exception and not
        // reach the counter behind it.
        server.World.Ticked += static () => throw new InvalidOperationException("of the tests");
        server.World.Ticked += () => moments++;
        var sink = Log.Sink;
        Log.Sink = (_, line) => faults += line.Contains("of the tests", StringComparison.Ordinal) ? 1 : 0;
        for (var i = 0; i < 3; i++)
        {
            clock.Now += TimeSpan.FromSeconds(1);
            server.Poll();
        }
        Log.Sink = sink;
        // The counter ran in each of the three ticks, while the same fault was logged only once
        // and does not flood the log.
        Assert.Equal((3, 1), (moments, faults));
    }

    [Fact]
    public void Who_leaves_is_gone_for_all_though_one_of_them_fails_to_hear_it()
    {
        using var server = new ServerHost();
        using Player ada = new(server), bob = new(server);
        ada.Enter("ada", "Ada");
        bob.Enter("bob", "Bob");
        List<string> gone = [];
        server.World.Players.Left += static _ => throw new InvalidOperationException("of the tests");
        server.World.Players.Left += visitor => gone.Add(visitor.Character.Name);
        var sink = Log.Sink;
        Log.Sink = static (_, _) => { };
        // Stopping makes both players leave. The handler that throws comes first, and the one
        // after it must still hear of each of them.
        server.Stop();
        Log.Sink = sink;
        Assert.Equal(["Ada", "Bob"], gone.Order());
    }

    [Fact]
    public void A_realm_that_is_given_no_clock_leaves_out_the_sleep_of_its_machine() => Assert.IsType<RunningClock>(new ServerSettings().Clock);

    [Fact]
    public void A_clock_that_is_set_back_and_a_machine_that_sleeps_leave_the_player_as_he_was()
    {
        var machine = new StoppedClock();
        // The server sees the machine's clock only through RunningClock, which must not pass the
        // leaps on.
        using var server = new ServerHost(clock: new RunningClock(machine));
        using var player = new Player(server);
        player.Enter("Ada", "Ada");
        var ada = server.World.Players.Named("Ada")!;
        var crab = server.World.Zones[0].Creatures.First(creature => creature.Origin.Prototype == 101);
        ada.Character.HuntSeconds = AutoHunts.Hour;
        player.Send(PacketWriter.Of(Packets.WIZ_GENIE).U8(1).U8(4));
        player.SkipTo(Packets.WIZ_GENIE);
        // An hour back and eight hours on, each with two seconds of ordinary time before and
        // after.
        foreach (var hours in (int[])[-1, 8])
        {
            Pass(2);
            machine.Now += TimeSpan.FromHours(hours);
            Pass(2);
            var (x, z) = ((ushort)(ada.Place.X * 10 + 10), (ushort)(ada.Place.Z * 10));
            player.Send(PacketWriter.Of(Packets.WIZ_MOVE).U16(x).U16(z).U16(0).I16(45).U8(3).U16(x).U16(z).U16(0));
            // A step of 10 tenths, a blow and the crab's answer must still work after the leap. A
            // server that waited for the old time to return would refuse them for an hour.
            player.Until(() => Math.Abs(ada.Place.X * 10 - x) < 1);
            server.World.Travel.Put(ada, crab.Place);
            crab.Health = 10_000;
            player.Send(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).U32(crab.Id).I16(110).I16(5).U16(0));
            player.Until(() => crab.Enemy == ada);
            // Cleared so that the next round has to wait for a new blow.
            crab.Enemy = null;
        }
        // The two rounds pass 8 seconds, and the limit of 20 leaves some room. Eight hours counted
        // as hunting would have used up the whole hour.
        Assert.InRange(ada.Character.HuntSeconds, AutoHunts.Hour - 20, AutoHunts.Hour);

        void Pass(int seconds)
        {
            for (var i = 0; i < 10 * seconds; i++)
            {
                machine.Now += TimeSpan.FromSeconds(0.1);
                server.Poll();
            }
        }
    }
}
