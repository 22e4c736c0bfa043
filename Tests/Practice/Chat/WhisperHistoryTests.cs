/*
 * Checks the whisper history and the block list that are kept on disk under the character's name.
 * The tests write both files by hand, call the static history methods and compare their results
 * with what the files hold. Those methods also keep state in memory, so a test switches to another
 * character and back before it relies on what was stored.
 */
using static Velquor.Core.CPmGecmis25;

namespace Velquor.Tests.Practice;

public sealed class WhisperHistoryTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();

    public WhisperHistoryTests() => Play("Ali.Çelik");

    private static string History => Path.Combine(Klasor, "Ali_Çelik.txt");

    private static string BlockList => Path.ChangeExtension(History, "engel");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void It_keeps_the_newest_lines_of_each_partner_and_of_all()
    {
        Write(History, string.Concat(Enumerable.Range(0, 3500).Select(i => $"{i}\t{(i >= 3300 ? "Odo" : $"p{i % 50}")}\t1\t{i}\r\n")));
        Assert.Equal(["3498", "3499"], Satirlar("ODO", 2).Select(line => line.Metin));
        Assert.Equal((3000, "500"), (File.ReadAllLines(History).Length, Satirlar("p0", 99)[0].Metin));
        Ekle("odo", false, "a\tb\nc");
        Ekle("New", true, "x");
        Reload();
        Assert.Equal(("3301", "a b c", "550"), (Satirlar("Odo", 999)[0].Metin, Satirlar("Odo", 1)[0].Metin, Satirlar("p0", 99)[0].Metin));
        Assert.Equal(["New", "odo"], Ortaklar()[..2]);
        Sil("NEW");
        Reload();
        Assert.Equal("odo", SonOrtak());
    }

    [Fact]
    public void What_a_kill_leaves_behind_costs_no_other_line()
    {
        // One line has no number as its time, one lacks its text, and the last has no line break,
        // so the line added next must not run into it.
        Write(History, "abc\tOdo\t1\tno time\n1\tOdo\t1\n2\tOdo\t0\twhole\n3\tOd");
        Write(BlockList, " Pest \n");
        Write(BlockList + ".tmp", "Pe");
        Ekle("Odo", true, "next");
        Engelle("Two\nLines", true);
        Reload();
        Assert.Equal(["whole", "next"], Satirlar("Odo", 9).Select(line => line.Metin));
        Assert.Equal((true, true, false), (Engelli("pest"), Engelli("Two\nLines"), Engelli("Lines")));
    }

    [Fact]
    public void A_file_that_could_not_be_read_is_not_written_over()
    {
        Write(History, "1\tOdo\t1\told\n");
        Write(BlockList, "Pest\n");
        using (File.Open(History, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.True(Engelli("Pest"));
        Sil("Other");
        Ekle("Odo", true, "new");
        Play("Other");
        Play("Ali.Çelik");
        using (File.Open(BlockList, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(["old", "new"], Satirlar("Odo", 9).Select(line => line.Metin));
        // The list was locked when the history was loaded, so this name is blocked in memory while
        // the file keeps Pest.
        Engelle("Second", true);
        Assert.Equal(("Pest\n", true), (File.ReadAllText(BlockList), Engelli("Second")));
    }

    private static void Play(string name)
    {
        CGameBase.s_pPlayer!.m_InfoBase.szID = name;
        StaticState.End(Lifetime.Character);
    }

    private static void Reload()
    {
        CGameBase.s_pPlayer!.m_InfoBase.szID = "Other";
        Assert.Empty(Ortaklar());
        CGameBase.s_pPlayer.m_InfoBase.szID = "Ali.Çelik";
    }

    private static void Write(string file, string text)
    {
        Directory.CreateDirectory(Klasor);
        File.WriteAllText(file, text);
    }
}
