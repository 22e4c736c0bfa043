using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>
/// Plays the client's program and a <see cref="WholeClient"/>, its twin, alike. After each step the program has to show what the twin
/// shows, and only then the next one comes: so no step waits by the clock, and none is tried twice.
/// </summary>
internal sealed class TwinRun : IDisposable
{
    // In which every fade has ended and every tooltip has come
    private const float SettlingSeconds = 2;

    // On a touch device the program leaves its window as it opened it; else it fills the screen.
    private static readonly (int, int) s_firstWindow = (1280, 800);

    private readonly TestScreen _screen;
    private readonly string _name;
    private readonly ServerHost _server = new(asProgram: true);

    /// <param name="screen">Where the program opens.</param>
    /// <param name="name">The folder below artifacts/pictures/runs for pictures, settings and logs.</param>
    /// <param name="setup">How both start.</param>
    public TwinRun(TestScreen screen, string name, ClientSetup setup)
    {
        (_screen, _name) = (screen, "runs/" + name);
        screen.Do("mousemove", "0", "0");
        Program = new ClientProgram(screen, _name, setup, _server.Port);
        Twin = new WholeClient(setup with { Size = setup.Touch ? s_firstWindow : (TestScreen.Width, TestScreen.Height) });
        try
        {
            Twin.Start().Point(0, 0);
            Program.Until("first frame");
            if (setup.Touch)
                PutPointerAside();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public ClientProgram Program { get; }

    public WholeClient Twin { get; }

    /// <summary>Waits until the program shows what the twin shows.</summary>
    public void Agree(string picture)
    {
        Twin.Wait(SettlingSeconds);
        Twin.Until(() => !Assets.AnyLoading);
        Twin.Step(2);
        using var expected = Twin.Look($"{_name}/{picture}-twin");
        Program.Until(expected, picture);
    }

    /// <param name="key">A key that has no letter.</param>
    /// <param name="picture">The name of what shows then; null where that never stands still.</param>
    /// <param name="until">What the twin has to wait for.</param>
    public void Strike(Key key, string? picture = null, Func<bool>? until = null)
    {
        _screen.Do("key", key switch { Key.Enter => "Return", Key.Space => "space", _ => key.ToString() });
        Twin.Strike(key);
        if (until != null)
            Twin.Until(until);
        if (picture != null)
            Agree(picture);
    }

    public void Type(string text, string picture)
    {
        _screen.Do("type", text);
        Twin.Type(text);
        Agree(picture);
    }

    public void Press(string id, string picture)
    {
        Point(id);
        Agree(picture + "-pointed");
        _screen.Do("mousedown", "1");
        Twin.Press();
        Agree(picture);
    }

    public void Click(string id, string picture)
    {
        Press(id, picture + "-down");
        _screen.Do("mouseup", "1");
        Twin.Release();
        Agree(picture);
    }

    /// <summary>A short touch. One that waited for a picture, or for a slow frame, would be a long one.</summary>
    public void Tap(string id, string picture)
    {
        Point(id);
        Program.InOneFrame(() => _screen.Do("click", "1"));
        PutPointerAside();
        Twin.ClickAtOnce();
        Agree(picture);
    }

    /// <summary>Closes the program's window; it has to end well.</summary>
    public void Close()
    {
        Assert.Equal(0, Program.Close());
        Assert.DoesNotContain("Error:", Program.Output);
    }

    public void Dispose()
    {
        Program.Dispose();
        _server.Dispose();
        Twin.Dispose();
    }

    // The system's pointer would be in the picture.
    private void PutPointerAside() => _screen.Do("mousemove", $"{TestScreen.Width - 1}", $"{TestScreen.Height - 1}");

    private void Point(string id)
    {
        Twin.Point(Twin.Find(id));
        _screen.Do("mousemove", $"{Twin.PointerInWindow.X}", $"{Twin.PointerInWindow.Y}");
    }
}
