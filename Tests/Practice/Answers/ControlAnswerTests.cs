namespace Velquor.Tests.Practice;

/// <summary>Every button of every window does something that the player notices. WINDOW=re_help ./test ControlAnswer takes one alone.</summary>
public sealed class ControlAnswerTests
{
    [Fact]
    public void Every_button_answers()
    {
        var wanted = Environment.GetEnvironmentVariable("WINDOW") ?? "";
        using var client = new WholeClient().Start();
        var silent = new List<string>();
        var (pressed, watch) = (0, System.Diagnostics.Stopwatch.StartNew());
        foreach (var exhibit in Exhibit.All().Where(exhibit => !exhibit.IsForPhones && wanted.Split(',').Any(word => exhibit.Name.Contains(word, StringComparison.OrdinalIgnoreCase))))
        {
            var press = new PressedWindow(client, exhibit);
            var from = watch.Elapsed;
            try
            {
                silent.AddRange(press.Silent().Select(id => $"{exhibit.Name} {id}"));
            }
            catch (Exception e)
            {
                silent.Add($"{exhibit.Name} !! {e.GetType().Name} {e.Message.Split('\n')[0]} {e.StackTrace?.Split('\n').FirstOrDefault(l => l.Contains("Velquor"))}");
            }
            pressed += press.Pressed;
            Console.Error.WriteLine($"{exhibit.Name} {press.Pressed} {(watch.Elapsed - from).TotalSeconds:0.0}");
        }
        Assert.Fail($"{pressed} pressed in {watch.Elapsed}\n" + string.Join('\n', silent));
    }
}
