namespace Velquor.Tests.Engine.Platforms;

public sealed class PrefsTests : EngineTest
{
    private const string FolderName = "PREFS_TEST_FOLDER";

    private readonly string before = Files.Data;
    private readonly TempFolder folder = new();

    public PrefsTests() => Files.Data = folder.Path;

    public override void Dispose()
    {
        Restart();
        Files.Data = before;
        folder.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void What_is_set_outlives_the_program()
    {
        Prefs.Set("a/b:ç", "Şövalye \"x\"\n");
        Prefs.Set("number", -7);
        Prefs.Set("bytes", [0, 255, 7]);
        Prefs.Set("gone", 1);
        Prefs.Delete("gone");
        var id = Platform.DeviceId;
        Restart();
        Assert.Equal(("Şövalye \"x\"\n", -7, id), (Prefs.Text("a/b:ç"), Prefs.Int("number"), Platform.DeviceId));
        Assert.Equal([0, 255, 7], Prefs.Bytes("bytes"));
        Assert.Equal((false, 5, 5), (Prefs.Has("gone"), Prefs.Int("gone", 5), Prefs.Int("bytes", 5)));
    }

    [Fact]
    public void What_is_deleted_later_stays_away()
    {
        Prefs.Set("gone", 1);
        Prefs.Set("kept", 2);
        Restart();
        Prefs.Delete("gone");
        Restart();
        Assert.Equal((false, 2), (Prefs.Has("gone"), Prefs.Int("kept")));
    }

    [Fact]
    public void Two_programs_keep_each_others_changes()
    {
        Prefs.Set("mine", 1);
        File.WriteAllText(folder["prefs.json"], """{"other": 2, "mine": 0}""");
        Prefs.Save();
        Restart();
        Assert.Equal((1, 2), (Prefs.Int("mine"), Prefs.Int("other")));
    }

    [Fact]
    public void A_damaged_file_is_put_aside_and_told()
    {
        File.WriteAllText(folder["prefs.json"], """{"name": "Öm""");
        Restart();
        Assert.Null(Prefs.Text("name"));
        Prefs.Set("name", "Ayşe");
        Restart();
        Assert.Equal(("Ayşe", """{"name": "Öm"""), (Prefs.Text("name"), File.ReadAllText(folder["prefs.json.damaged"])));
        Assert.Contains("prefs.json.damaged", Assert.Single(Log), StringComparison.Ordinal);
    }

    [Fact]
    public void A_program_killed_while_it_saves_leaves_whole_preferences()
    {
        using (new SecondRun(FolderName, folder.Path, "-explicit", "only", "-method", $"*.{nameof(Saves_until_it_is_killed)}"))
        {
            Patience.Until(() => File.Exists(folder["prefs.json"]));
            for (var i = 0; i < 200; i++)
                AssertWhole();
        }
        AssertWhole();
    }

    [Fact(Explicit = true)]
    public void Saves_until_it_is_killed()
    {
        Files.Data = Environment.GetEnvironmentVariable(FolderName)!;
        var gone = SecondRun.CallerGone();
        for (var i = 1; !gone.IsCompleted; i++)
        {
            Prefs.Set("first", i);
            Prefs.Set("long", new string((char)('a' + i % 26), 100_000));
            Prefs.Set("last", i);
            Prefs.Save();
        }
    }

    private static void AssertWhole()
    {
        Assert.True(PrefsFile.TryRead(out var values));
        Assert.Equal((3, values["first"]), (values.Count, values["last"]));
    }

    private static void Restart() => Ombra.Loop.Init(new LoopOptions { Headless = true });
}
