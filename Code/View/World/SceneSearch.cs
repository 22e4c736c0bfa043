namespace Velquor.View;

/// <summary>Looks through a scene.</summary>
internal static class SceneSearch
{
    /// <summary>All components of a kind, those of inactive things too.</summary>
    public static IEnumerable<T> All<T>(this Scene scene) where T : class => scene.Roots.SelectMany(Below<T>);

    /// <summary>All components of a kind in a thing and below it, those of inactive things too.</summary>
    public static List<T> Below<T>(this Entity root) where T : class
    {
        var found = new List<T>();
        root.All(found, inactive: true);
        return found;
    }
}
