namespace Ombra;

/// <summary>What a pointer has pressed last. Who clicks twice means neither what lies behind its window nor what has come in its place.</summary>
internal sealed class LastPress(GuiEvents events)
{
    // The window, or the world behind them all, and the control there.
    private Entity? window, control;
    private Vector3 place; // where that control was
    private bool dragged; // whether it has become a drag

    /// <summary>When it began or ended, in <see cref="GuiEvents.Seen"/>.</summary>
    internal double At { get; private set; } = double.NegativeInfinity;

    /// <summary>Notes a press.</summary>
    /// <param name="hit">What lay there.</param>
    /// <param name="meant">The same, unless the press only stops something that moves.</param>
    internal void Begin(Entity? hit, Entity? meant)
    {
        (window, control) = (events.WindowOf(hit), meant?.Up<GuiSelectable>()?.Entity);
        place = control?.ToWorld.Translation ?? default;
        End(dragged: false);
    }

    /// <summary>The pointer was let go. A finger may rest a while, and what it does comes only now.</summary>
    internal void End(bool dragged) => (At, this.dragged) = (events.Seen, dragged);

    /// <summary>Whether a second press would meet something else than the first.</summary>
    /// <param name="hit">What lies there now.</param>
    /// <param name="tolerance">How far the control may have moved.</param>
    internal bool IsElsewhere(Entity? hit, float tolerance)
    {
        var there = hit?.Up<GuiSelectable>();
        return !ReferenceEquals(events.WindowOf(hit), window) || HasLeft(there?.Entity, tolerance) || there?.Since >= At;
    }

    // Whether the control is gone, or has moved and left its place to another one. Who drags a list on and on means what has come there.
    private bool HasLeft(Entity? other, float tolerance) => !dragged && (control is { ActiveInTree: false }
        || control != null && other != null && other != control && Vector3.Distance(control.ToWorld.Translation, place) > tolerance);
}
