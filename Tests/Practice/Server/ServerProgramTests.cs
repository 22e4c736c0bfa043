/*
 * Runs the server as a process of its own, to test what only a real program can show: sudden
 * death, exit codes and the messages of a failed start. ServerHost starts and ends it for the
 * first tests, while Run starts one that is expected to give up by itself. AccountLock is tested
 * directly, as it decides whether a second server may open the same folder.
 */
using System.Diagnostics;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public class ServerProgramTests
{
    [Fact]
    public void What_the_server_has_confirmed_survives_its_death()
    {
        using var server = new ServerHost(asProgram: true);
        for (var i = 0; i < 4; i++)
        {
            using (var player = new Player(server))
            {
                // At first the account has no nation and the answer is 0. From the second round on
                // it is 2, which has outlived the kill.
                Assert.Equal(i == 0 ? 0 : 2, player.LogIn("ada"));
                player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
                Assert.Equal(0, player.Create("Ada" + i, slot: i));
                // Comes right behind the confirmation, so nothing is left for an orderly end to
                // save.
                server.Kill();
            }
            server.Start();
        }
        using var back = new Player(server);
        Assert.Equal(10u, back.Enter("ada", "Ada3").Items[14].Count);
        Assert.Equal(0, server.Stop("HUP"));
        back.Until(() => back.End != null);
        Assert.Equal("Shutdown: the server closes", back.End);
    }

    [Fact]
    public void The_server_does_not_outlive_who_started_it()
    {
        using var server = new ServerHost(asProgram: true);
        Assert.Equal(0, server.Abandon());
    }

    [Fact]
    public void A_realm_that_is_just_closing_is_waited_for()
    {
        using var data = new TempFolder();
        var last = AccountLock.Take(data.Path);
        // Fires once, after half a second. The second Take finds the folder locked until then and
        // has to wait instead of failing.
        using var closing = new Timer(_ => last.Dispose(), null, 500, Timeout.Infinite);
        AccountLock.Take(data.Path).Dispose();
    }

    [Fact]
    public void A_start_that_cannot_succeed_says_why()
    {
        using var server = new ServerHost();
        using var other = new TempFolder();
        // Each run has just one cause to fail: here the port is taken but the folder is free, and
        // below it is the other way round.
        Assert.Equal((1, $"Port {server.Port} is taken. Another server may be running: end it first."),
            Run("--port", server.Port.ToString(), "--game-port", "0", "--data", other.Path));
        Assert.Equal((1, $"The realm is open already. End the other game or server first; both would use the accounts in {server.Data}."),
            Run("--port", "0", "--game-port", "0", "--data", server.Data));
        var (refused, usage) = Run("--port", "http");
        Assert.Equal(2, refused);
        Assert.StartsWith("Usage: PracticeServer", usage);

        var damaged = Path.Combine(other.Path, "account-ada.json");
        // JSON that breaks off after its first character.
        File.WriteAllText(damaged, "{");
        var (code, text) = Run("--port", "0", "--game-port", "0", "--data", other.Path);
        Assert.Equal(1, code);
        Assert.StartsWith(damaged + " is damaged: ", text);
    }

    private static (int Code, string Text) Run(params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(ServerHost.Program, arguments) { RedirectStandardError = true })!;
        // Read to the end before waiting for the exit, since a program that fills the pipe would
        // otherwise block and never end.
        var text = process.StandardError.ReadToEnd().Trim();
        process.WaitForExit();
        return (process.ExitCode, text);
    }
}
