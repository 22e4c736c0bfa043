namespace Ombra;

/// <summary>What stands here has come to mean something else, as a list whose rows moved up. For a moment no press on it counts: nobody has read it yet.</summary>
/// <remarks>What goes in the same frame leaves its place to what lies behind, and there none counts either.</remarks>
public sealed class GuiRenewal : Component
{
    /// <summary>When, in <see cref="GuiEvents.Seen"/>.</summary>
    internal double At { get; private set; }

    /// <summary>Marks something as renewed now.</summary>
    public static void Mark(Entity entity)
    {
        var renewal = entity.GetOrAdd<GuiRenewal>();
        renewal.At = GuiEvents.Current?.Seen ?? 0;
        GuiEvents.Current?.NoteRenewed(renewal);
    }

    protected override void OnDisable()
    {
        if (GuiEvents.Current is { } events && At == events.Seen)
            events.Vacate(Entity);
    }

    /// <summary>Whether it, or something around it, was renewed at that time or later.</summary>
    internal static bool HappenedTo(Entity? entity, double since)
    {
        while (entity?.Up<GuiRenewal>() is { } renewal)
        {
            if (renewal.At >= since)
                return true;
            entity = renewal.Entity.Parent;
        }
        return false;
    }
}
