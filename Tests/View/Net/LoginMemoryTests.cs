/*
 * Checks what LoginMemory writes to the ini file and the key file beside it, and what it fills
 * back into the log-in form. Each test has its own temporary folder, to which the constructor
 * points the static IniPath. Most tests call Remember, alter or inspect the files, and read the
 * result through Fill. The crash test also starts this same program again, where SaveUntilKilled
 * takes over as the module loads.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Tests.View;

public class LoginMemoryTests : IDisposable
{
    /// <summary>
    /// Names the environment variable that turns a process into the saving one; its value is the
    /// ini path.
    /// </summary>
    private const string SaveLoop = "VELQUOR_TEST_SAVE_LOOP";

    private readonly TempFolder _folder = new();
    private readonly LogLines _log = new();

    public LoginMemoryTests() => LoginMemory.IniPath = () => Ini;

    private string Ini => _folder["Option.ini"];

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void At_first_only_the_account_is_remembered()
    {
        // No ini exists yet, so the switches written here are the defaults: account on, password
        // off.
        LoginMemory.Remember("Kara", "s3cret-pw");
        Assert.Equal(["[Login]", "SaveID=1", "SavePassword=0", "ID=Kara", "PW="], File.ReadAllLines(Ini));
        Assert.Equal(("Kara", null), Fill());
    }

    [Fact]
    public void A_remembered_password_comes_back_and_is_nowhere_in_the_clear()
    {
        // Has to come before Remember, which stores a password only if SavePassword is already 1.
        AllowPassword();
        LoginMemory.Remember("Kara", "s3cret-pwğ");
        Assert.Equal(("Kara", "s3cret-pwğ"), Fill());

        foreach (var file in Directory.GetFiles(_folder.Path))
            Assert.DoesNotContain("s3cret", File.ReadAllText(file));
        Assert.DoesNotContain(_log, line => line.Contains("s3cret") || line.Contains("Kara"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(_folder["Login.key"]));

        // Two runs store different texts, and neither opens without the secret.
        var stored = LoginMemory.Protect("s3cret-pwğ");
        Assert.NotEqual(stored, LoginMemory.Protect("s3cret-pwğ"));
        // Without the key file Unprotect gives null instead of throwing, and Fill still offers the
        // account.
        File.Delete(_folder["Login.key"]);
        Assert.Null(LoginMemory.Unprotect(stored));
        Assert.Equal(("Kara", null), Fill());
    }

    [Fact]
    public void What_the_player_forbids_or_the_server_refuses_is_forgotten()
    {
        AllowPassword();
        LoginMemory.Remember("Kara", "pw");
        LoginMemory.ForgetPassword("Osric");
        Assert.Equal(("Kara", "pw"), Fill());
        // Account names are compared without regard to case, so "kara" clears what "Kara" stored.
        LoginMemory.ForgetPassword("kara");
        Assert.Equal(("Kara", null), Fill());
        var written = File.GetLastWriteTimeUtc(Ini);
        // Nothing is left to forget, so the file must not be written again.
        LoginMemory.ForgetPassword("Kara");
        Assert.Equal(written, File.GetLastWriteTimeUtc(Ini));

        var ini = CIni.Read(Ini);
        ini.SetInt("Login", "SaveID", 0);
        ini.SaveFile(Ini);
        Assert.Equal((null, null), Fill());
        LoginMemory.Remember("Kara", "pw");
        Assert.Equal(["ID=", "PW="], File.ReadAllLines(Ini).Where(line => line.StartsWith("ID=", StringComparison.Ordinal) || line.StartsWith("PW=", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_damaged_password_fills_only_the_account()
    {
        AllowPassword();
        // In turn: nothing after the prefix, text that is not Base64, two lengths of data that
        // Protect never made, and a value without the prefix.
        foreach (var stored in new[] { "a1:", "a1:%%", "a1:AAAA", "a1:" + Convert.ToBase64String(new byte[32]), "AAAA" })
        {
            LoginMemory.Remember("Kara", "pw");
            var ini = CIni.Read(Ini);
            ini.SetString("Login", "PW", stored);
            ini.SaveFile(Ini);
            Assert.Equal(("Kara", null), Fill());
        }
    }

    /// <summary>Another process of this program saves without a pause and is killed at some moment.</summary>
    [Fact]
    public void A_crash_while_it_is_saved_leaves_a_whole_log_in()
    {
        AllowPassword();
        LoginMemory.Remember("player0", "password0");
        for (var i = 0; i < 4; i++)
        {
            using (new SecondRun(SaveLoop, Ini))
            {
                // A changed write time proves the other process is saving; the growing wait of 0,
                // 7, 14 and 21 ms then moves the kill to different moments.
                var before = File.GetLastWriteTimeUtc(Ini);
                Patience.Until(() => File.GetLastWriteTimeUtc(Ini) != before);
                Thread.Sleep(7 * i);
            }

            var (id, pw) = Fill();
            Assert.StartsWith("player", id);
            // Both numbers must come from the same save: player12 with password11 would mean a
            // half-written file.
            Assert.Equal("password" + id!["player".Length..], pw);
        }
    }

    /// <summary>
    /// Runs when the assembly loads, before any test. Without the variable it returns at once; with
    /// it, the process never gets to the tests.
    /// </summary>
    [ModuleInitializer]
    internal static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(SaveLoop) is not { } path)
            return;
        LoginMemory.IniPath = () => path;
        // Ends the loop if the calling process goes away without killing this one.
        var gone = SecondRun.CallerGone();
        for (var i = 1; !gone.IsCompleted; i++)
            LoginMemory.Remember("player" + i, "password" + i);
        Environment.Exit(0);
    }

    private static (string? Id, string? Pw) Fill()
    {
        // A value stays null when Fill does not call its callback, which tells "not filled" from
        // "filled with empty text".
        string? id = null, pw = null;
        LoginMemory.Fill(text => id = text, text => pw = text);
        return (id, pw);
    }

    private void AllowPassword()
    {
        var ini = new CIni();
        ini.SetInt("Login", "SavePassword", 1);
        ini.SaveFile(Ini);
    }
}
