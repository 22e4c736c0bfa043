using System.Diagnostics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

// The hand at Borg's mouse and keyboard. It goes by what his program shows, never by the time: a busy machine may let him wait.
public sealed partial class TwoClientsTests
{
    // Longer than the server lets a question stand
    private const double SecondsToAskAgain = 35;

    // Buttons that only light up under the pointer. Each one's tooltip leaves the other free.
    private static readonly string[] s_lamps = ["btn_04", "btn_07"];

    private Sight[] _lamps = [];
    private int _lamp;

    // Both screens have one size, so a control of Tilda's shows where his is.
    private (int X, int Y) PlaceOf(CQ7UIBase control)
    {
        _client.Point(control);
        return _client.PointerInWindow;
    }

    // And how it looks under the pointer.
    private Sight See(CQ7UIBase control)
    {
        const int border = 3;
        var (x, y) = PlaceOf(control);
        _client.Wait(0.5f);
        var scale = (float)TestScreen.Height / (int)CQ7Base.s_CameraData.vp.Height;
        var (width, height) = ((int)(control.GetWidth() * scale), (int)(control.GetHeight() * scale));

        // What lies left of the pointer, for this looks different for each nation.
        var part = new SKRectI(x - width / 2 + border, y - height / 2 + border, x - border, y + height / 2 - border);
        using var picture = _client.Look(Folder + "/seen");
        return new Sight((x, y), part, ScreenPicture.Part(picture, part));
    }

    private void PointAt((int X, int Y) place) => screen.Do("mousemove", $"{place.X}", $"{place.Y}");

    private bool Shows(Sight sight) => _program!.Shows(sight.Part, sight.Look);

    // Waits until the program has taken all input so far. It takes it in order, and shows where the pointer is.
    private void CatchUp()
    {
        if (_lamps.Length == 0)
            _lamps = [.. s_lamps.Select(id => See(COfflineUI.Find(Main.m_pUITaskbar25!, id)!))];
        var lamp = _lamps[_lamp ^= 1];
        PointAt(lamp.Place);
        Until(() => Shows(lamp), "The program plays and hears.");
    }

    private void Strike(string key)
    {
        screen.Do("key", key);
        CatchUp();
    }

    private void Strike(string key, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        CatchUp();
        Until(() => done() || StrikeOnce(), what);

        bool StrikeOnce()
        {
            Strike(key);
            Pause(); // for the server to hear of it
            return false;
        }
    }

    private void Hold(string key, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        CatchUp();
        screen.Do("keydown", key);
        Until(done, what);
        screen.Do("keyup", key);
        CatchUp();
    }

    // Types a line where the keyboard is.
    private void Write(string line)
    {
        screen.Do("type", line);
        CatchUp();
        Strike("Return");
    }

    private void Say(string line)
    {
        CatchUp();
        Strike("Return");
        Write(line);
    }

    // Clicks once it shows, and again if it still does: what came while the program waited for the server was not heard.
    private void Click(Sight sight, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var sinceClick = new Stopwatch();
        PointAt(sight.Place);
        Until(() => done() || ClickIfItShows(), what);

        bool ClickIfItShows()
        {
            if (sinceClick.IsRunning && sinceClick.Elapsed.TotalSeconds < 2 || !Shows(sight))
                return false;
            screen.Do("click", "1");
            sinceClick.Restart();
            return false;
        }
    }

    // Tilda asks, and he says yes. If that takes him too long, she asks again.
    private void Agree(Sight yes, Action ask, Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        var sinceAsked = Stopwatch.StartNew();
        ask();
        Click(yes, () => done() || AskAgain(), what);

        bool AskAgain()
        {
            if (sinceAsked.Elapsed.TotalSeconds < SecondsToAskAgain)
                return false;
            ask();
            sinceAsked.Restart();
            return false;
        }
    }

    // A piece that he does not get hold of, because all happens in one frame of his, stays where it is, and he tries again.
    private void Drag((int X, int Y) from, (int X, int Y) to, Func<bool> done)
    {
        for (var seconds = 1; !done(); seconds *= 2)
        {
            foreach (var (place, action) in new[] { (from, "mousedown"), (to, "mouseup") })
            {
                PointAt(place);
                Pause(seconds);
                screen.Do(action, "1");
                Pause(seconds);
            }
            CatchUp();
        }
    }

    // Gives the other side some time; nothing relies on how much.
    private void Pause(double seconds = 1)
    {
        var watch = Stopwatch.StartNew();
        Until(() => watch.Elapsed.TotalSeconds > seconds);
    }

    private sealed record Sight((int X, int Y) Place, SKRectI Part, SKColor[] Look);
}
