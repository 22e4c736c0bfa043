using System.Numerics;

namespace Velquor.Tests.Practice;

// Fingers as people have them: they tremble, rest or hurry, and in the world the other thumb lies on the joystick.
internal sealed partial class WholeClient
{
    private const float TrembleDp = 8, DpPerInch = 160;
    private const float RestSeconds = 1 / 3f;
    private const int Thumb = Fingers - 1;

    private readonly Random _hand = new(ServerHost.Luck);

    private bool _isThumbDown;

    /// <summary>Lifts the thumb that rests on the joystick, which takes one finger at a time.</summary>
    public void LiftThumb()
    {
        if (!_isThumbDown)
            return;
        _isThumbDown = false;
        Release(finger: Thumb);
    }

    /// <summary>Pushes the joystick with the resting thumb: up and to the right are positive, at most 1. Until the next call it stays there.</summary>
    public void Steer(float right, float up)
    {
        RestThumb();
        if (!_isThumbDown)
            return;
        var joystick = TouchJoystick.Instance!;
        var place = joystick.BaseCenterScreen + new Vector2(right, up) * joystick.BaseScreenRect.Width / 2;
        Send(Event(SystemEventKind.TouchMove) with { Number = _touches[Thumb], Position = place, Delta = place - _pointers[Thumb] });
        _pointers[Thumb] = place;
        Step();
    }

    // Presses and lifts as a hand does: each time a little beside, and at another pace.
    private void Tap(bool mayRest = true)
    {
        var pace = Setup.HasSteadyFinger ? Pace.Usual : (Pace)_hand.Next(mayRest ? 3 : 2);
        var way = Setup.HasSteadyFinger ? default : Tremble();
        var wasHurried = _isHurried;
        _isHurried |= pace == Pace.Hurried;
        SendPress(LeftButton, finger: 0);
        Step();
        Slip(way / 2);
        if (pace == Pace.Resting)
            Wait(RestSeconds);
        Slip(way / 2);
        _isHurried = wasHurried;
        Release();
    }

    private void DoubleTap(CQ7UIBase control)
    {
        RestThumb();
        Point(control);
        LookFirst(control);
        Tap(mayRest: false);
        Point(control);
        Tap(mayRest: false);
    }

    private Vector2 Tremble()
    {
        var (across, up) = MathF.SinCos(_hand.NextSingle() * MathF.Tau);
        return new Vector2(across, up) * (TrembleDp * Setup.Dpi / DpPerInch);
    }

    private void Slip(Vector2 way)
    {
        _pointers[0] += way;
        if (way != default)
            Send(Event(SystemEventKind.TouchMove) with { Number = _touches[0], Position = _pointers[0], Delta = way });
        Step();
    }

    // The thumb comes later in the list of touches than the finger that taps: that one's place is kept free by a touch that nobody sees.
    private void RestThumb()
    {
        if (!TouchInput.InGameplay)
            LiftThumb();
        if (_isThumbDown || !Setup.Touch || Setup.HasSteadyFinger || !TouchInput.InGameplay || TouchJoystick.Instance is not { } joystick)
            return;
        var place = joystick.BaseCenterScreen;
        if (GuiEvents.Current!.Top(place) != null || !joystick.Hit(place, out _))
            return;
        _isThumbDown = true;
        _pointers[Thumb] = place;
        var unseen = Event(SystemEventKind.TouchDown) with { Number = ++_lastTouch, Position = place };
        Send(unseen);
        SendPress(LeftButton, Thumb);
        Send(unseen with { Kind = SystemEventKind.TouchCanceled });
        Step();
    }

    private enum Pace { Usual, Hurried, Resting }
}
