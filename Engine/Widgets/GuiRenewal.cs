namespace Ombra;

/// <summary>What stands here has come to mean something else, as a list whose rows moved up. For a moment no press on it counts: nobody has read it yet.</summary>
public sealed class GuiRenewal : Component
{
    private double since;

    /// <summary>Marks something as renewed now.</summary>
    public static void Mark(Entity entity) => entity.GetOrAdd<GuiRenewal>().since = GuiEvents.Current?.Seen ?? 0;

    /// <summary>Whether it, or something around it, was renewed within these seconds.</summary>
    internal static bool IsFresh(Entity? entity, double now, double seconds)
    {
        while (entity?.Up<GuiRenewal>() is { } renewal)
        {
            if (now - renewal.since < seconds)
                return true;
            entity = renewal.Entity.Parent;
        }
        return false;
    }
}
