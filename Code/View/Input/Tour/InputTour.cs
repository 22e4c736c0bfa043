using System.Collections;

namespace Velquor.View;

/// <summary>Presses each key and button of the game's actions on devices of its own, and checks what the game would get of it.</summary>
/// <remarks>The game itself gets no input meanwhile.</remarks>
internal sealed partial class InputTour : CheckingTour<InputTour>
{
    private static readonly Func<bool> s_True = static () => true;
    private static readonly Func<_POINT> s_Pos = static () => new _POINT(1, 1);

    public static string LogPath => Path.Combine(Files.Logs, "input_tour.txt");

    protected override string Title => "tuş turu"; // of keys

    /// <summary>Starts a tour, and tells whether it did.</summary>
    public static string Begin()
    {
        if (TessunGame.Instance is not { Running: true })
            return "Play kipi gerekli"; // the game has to run
        if (Running)
            return "zaten sürüyor"; // one goes on already
        return Begin(LogPath);
    }

    protected override IEnumerator Steps()
    {
        if (!SetUp())
            yield break;
        yield return Wait.Frames(2);
        yield return PressAll();
        yield return TurnWheel();
        yield return ChangeKeys();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Forget();
}
