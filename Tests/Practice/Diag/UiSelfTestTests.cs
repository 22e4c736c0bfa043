using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>The self-test of the windows, which judges nothing itself: what its log has to say.</summary>
public sealed partial class UiSelfTestTests
{
    private static readonly int[] s_scales = [60, 70, 80, 90, 100];

    // What lies in the bag of a new character and what the test was given, as the tooltips name it
    private static readonly string[] s_items =
    [
        "Nettle Broth", "Upgrade Scroll", "Cooper's Dirk", "Tide Table", "Harbour Watch Sword (+7)", "The Thatcher's Last Knife", "Pickled Samphire",
    ];

    [Fact]
    public void Bag_tooltips_chat_and_skills_are_right_at_every_size()
    {
        var folder = Path.Combine(ContentSources.Repository, "artifacts", "pictures", "uitest");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        var setup = new ClientSetup { IsLively = true, FrameTime = 0.1f, Options = [TessunK25GSelfTest.Switch, folder] };
        using var client = new WholeClient(setup).Start();
        client.EnterWorld();
        string[] lines = [];
        for (var played = 0f; lines is not [.., "done"]; played += setup.FrameTime)
        {
            Assert.True(played < 240, string.Join('\n', lines));
            client.Step();
            lines = [.. client.Logged.Where(line => line.Contains("[uitest] ")).Select(line => line[(line.IndexOf(']') + 2)..])];
        }
        Assert.Equal(lines, File.ReadAllLines(Path.Combine(folder, TessunK25GSelfTest.LogName)));

        Assert.DoesNotContain(lines, line => Trouble().IsMatch(line));
        foreach (var scale in s_scales)
        {
            var part = lines.SkipWhile(line => !line.StartsWith($"scale {scale} ")).Skip(1).TakeWhile(line => !line.StartsWith("scale ")).ToArray();
            var slots = part.Zip(part.Skip(1)).Where(pair => pair.First.StartsWith("  slot ")).ToList();
            Assert.Equal(s_items, slots.Select(slot => ShownTooltip().Match(slot.First).Groups[1].Value));
            Assert.All(slots.Where(slot => Stack().IsMatch(slot.First)), slot => Assert.Contains($"count '{Stack().Match(slot.First).Groups[1]}' prim ", slot.Second));
            Assert.Contains(part, line => line.StartsWith($"  chat typing: focus True vis True chatvis True text 'chat test {scale} abc ğüşıöç'"));
            Assert.Contains(part, line => line.StartsWith("  chat sent: ") && line.Contains("text ''"));
            Assert.Contains(client.ChatLines, line => line.EndsWith($"chat test {scale} abc ğüşıöç"));
            Assert.True(File.Exists(Path.Combine(folder, $"s{scale}_bag.png")));
        }
        Assert.Contains(lines, line => line.StartsWith("  skill window: vis True points '"));
    }

    // A missing control, an error, or a size at which letters have no width
    [GeneratedRegex("no (string|font|edit|chat|tooltip|inventory|main)|err |=-?\\d+!")]
    private static partial Regex Trouble();

    // The tooltip is there, and has a name and a first line
    [GeneratedRegex(@"-> vis=True n=[1-9]\d* rc=\S+ \[([^{]+) \{ *[^ @{]")]
    private static partial Regex ShownTooltip();

    [GeneratedRegex(@"^  slot \d+ item \d+ x([2-9]|1\d) ")]
    private static partial Regex Stack();
}
