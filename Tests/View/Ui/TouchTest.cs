/*
 * Turns finger gestures into mouse states for tests of touch windows. Point, Hold, Tap and Drag
 * build on the last state, kept in _finger, so the position survives a press and the buttons
 * survive a move. Play stores each new state, queues it and runs one step of the loop, which puts
 * a press and its release in different steps.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>Windows that a finger operates.</summary>
public abstract class TouchTest : BridgeTest
{
    private MouseState _finger;

    protected TouchTest() : base(UiSet.Mobil, touch: true) => CGameProcedure.s_pLocalInput = new CLocalInput();

    public override void Dispose()
    {
        base.Dispose();
        CGameProcedure.s_pLocalInput = null;
        UiSlotGrid.HepsiniBirak();
        GC.SuppressFinalize(this);
    }

    /// <summary>Moves the finger to a share of an object, from its lower left corner.</summary>
    private protected void Point(Entity on, float x = 0.5f, float y = 0.5f)
    {
        // The shares 0.5 and 0.5 give the middle. The sum is made in the object's own space, so
        // ToWorld comes last.
        var area = on.Rect!.Rect;
        var at = Vector3.Transform(new Vector3(area.Min + new Vector2(x, y) * area.Size, 0), on.ToWorld);
        Play(_finger with { Position = new Vector2(at.X, at.Y) });
    }

    private protected void Hold(bool left, bool right = false) => Play(_finger with { Left = left, Right = right });

    private protected void Tap(Entity on, float x = 0.5f, float y = 0.5f)
    {
        Point(on, x, y);
        Hold(true);
        Hold(false);
    }

    private protected void Drag(Entity from, Entity to)
    {
        Point(from);
        Hold(true);
        Point(to);
        Hold(false);
    }

    private void Play(MouseState state)
    {
        _finger = state;
        Input.Queue(Mouse.Current!, state);
        Loop.Step();
    }
}

/// <summary>A window that notes what its controls report.</summary>
internal class NotingWindow : CQ7UIBase
{
    public List<(string Id, uint Message)> News { get; } = [];

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        News.Add((sender.m_szID, message));
        return true;
    }
}
