namespace Ombra;

/// <summary>Finds and calls the components that take part in gestures.</summary>
internal static class Handlers
{
    // The components that are being called; handlers may start further calls.
    private static readonly List<Component> Called = [];

    /// <summary>The nearest entity with a running component of this kind, from the given one up; none when that one is off or destroyed.</summary>
    internal static Entity? Nearest<T>(Entity? from) where T : class
    {
        if (from is not { ActiveInTree: true })
            return null;
        for (var entity = from; entity is not null; entity = entity.Parent)
        {
            if (entity.Get<T>() is null)
                continue;
            foreach (var component in entity.Components)
                if (component is T && component.Running)
                    return entity;
        }
        return null;
    }

    /// <summary>Calls all running components of this kind on an entity.</summary>
    internal static void Tell<T, TNews>(Entity? entity, TNews news, Action<T, TNews> call) where T : class
    {
        if (entity is not { ActiveInTree: true } || entity.Get<T>() is null)
            return;
        var first = Called.Count;
        foreach (var component in entity.Components)
            if (component is T)
                Called.Add(component);
        var end = Called.Count;
        for (var i = first; i < end; i++)
        {
            if (!Called[i].Running)
                continue;
            try
            {
                call((T)(object)Called[i], news);
            }
            catch (Exception e)
            {
                Faults.Report(e, Called[i], typeof(T).Name);
            }
        }
        Called.RemoveRange(first, Called.Count - first);
    }
}
