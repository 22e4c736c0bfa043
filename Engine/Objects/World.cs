namespace Ombra;

/// <summary>Everything that lives: the loaded scenes and the entities that outlive them.</summary>
public static class World
{
    private static readonly List<SceneData> Loaded = [];
    private static readonly List<Scene> Listed = [];
    private static readonly List<Component> Scratch = [];
    private static int lastScene;

    // What KeepAcrossScenes moves out of its scene; searched like a scene, but not listed as one.
    internal static readonly SceneData KeptData = new(++lastScene, "kept");

    internal static readonly SceneData MainData = Add("main");

    /// <summary>The scene of everything that is made without a parent. It is always loaded.</summary>
    public static Scene Main => MainData.Scene;

    public static IReadOnlyList<Scene> Scenes => Listed;

    /// <summary>Raised on the main thread when a scene stands, before its handle completes.</summary>
    public static Signal<Scene> SceneLoaded { get; } = new();

    /// <summary>Replaces the list's content by all components of this type in the world, oldest first; those of hidden entities are left out.</summary>
    public static void Find<T>(List<T> into, bool inactive = true) where T : class
    {
        into.Clear();
        var classes = 0;
        foreach (var type in TypeSearch<T>.Matching)
        {
            var living = type.Living;
            if (living.Filled == 0)
                continue;
            classes++;
            living.Close();
            for (var i = 0; i < living.Count; i++)
                if (Shown(living.Items[i]!, inactive))
                    into.Add((T)(object)living.Items[i]!);
        }
        if (classes > 1)
            into.Sort(static (a, b) => ((EngineObject)(object)a).Id.CompareTo(((EngineObject)(object)b).Id));
    }

    /// <summary>The oldest component of this type in the world.</summary>
    public static T? First<T>(bool inactive = true) where T : class
    {
        Component? first = null;
        foreach (var type in TypeSearch<T>.Matching)
        {
            var living = type.Living;
            for (var i = 0; i < living.Count; i++)
            {
                if (living.Items[i] is not { } c || !Shown(c, inactive))
                    continue;
                if (first is null || c.Id < first.Id)
                    first = c;
                break;
            }
        }
        return first as T;
    }

    /// <summary>Calls the action for every living engine object, assets and hidden ones included.</summary>
    public static void Each(Action<EngineObject> action)
    {
        var all = new List<EngineObject>();
        foreach (var scene in Loaded)
            Gather(scene, all);
        Gather(KeptData, all);
        LooseObjects.CopyTo(all);
        foreach (var o in all)
            if (o)
                action(o);
    }

    /// <summary>The loaded sprite of exactly this name; sprites without a name are never found.</summary>
    public static Sprite? SpriteNamed(string name) => Sprite.Named(name);

    internal static SceneData? Data(Scene scene)
    {
        foreach (var data in Loaded)
            if (data.Scene == scene)
                return data;
        return scene == KeptData.Scene ? KeptData : null;
    }

    /// <summary>An empty scene beside the others; <see cref="Entity.RootOf"/> fills it.</summary>
    internal static Scene OpenScene(string name) => Add(name).Scene;

    /// <summary>Destroys what a scene holds and forgets it. The main scene stays, empty.</summary>
    internal static void CloseScene(Scene scene)
    {
        if (Data(scene) is not { } data)
            return;
        // A hook may make new entities while the old ones go, but not for ever.
        for (var left = data.Roots.Count * 2 + 100; left > 0 && data.Roots.Count > 0; left--)
            data.Roots[^1].Destroy();
        if (data.Roots.Count > 0)
            EngineLog.Error($"{data.Roots[^1]} comes again each time it is destroyed; it stays in the closed scene \"{data.Name}\".");
        if (ReferenceEquals(data, MainData) || ReferenceEquals(data, KeptData))
            return;
        Loaded.Remove(data);
        Listed.Remove(scene);
    }

    /// <summary>Destroys everything, the youngest scene first.</summary>
    internal static void Clear()
    {
        while (Listed.Count > 1)
            CloseScene(Listed[^1]);
        CloseScene(Main);
        CloseScene(KeptData.Scene);
    }

    /// <summary>Calls a hook of all running components that override it, oldest first.</summary>
    internal static void Tell(Hooks hook, bool on = false)
    {
        var from = Scratch.Count;
        foreach (var type in ComponentType.All)
        {
            if (!type.Has(hook))
                continue;
            for (var i = 0; i < type.Living.Count; i++)
                if (type.Living.Items[i] is { } c)
                    Scratch.Add(c);
        }
        var to = Scratch.Count;
        Scratch.Sort(from, to - from, Comparer<Component>.Create(static (a, b) => a.Id.CompareTo(b.Id)));
        for (var i = from; i < to; i++)
            if (Scratch[i].Running)
                Scratch[i].Call(hook, on);
        Scratch.RemoveRange(from, to - from);
    }

    private static SceneData Add(string name)
    {
        var data = new SceneData(++lastScene, name);
        Loaded.Add(data);
        Listed.Add(data.Scene);
        return data;
    }

    private static bool Shown(Component c, bool inactive) => !c.Entity.Hidden && (inactive || c.Entity.ActiveInTree);

    private static void Gather(SceneData scene, List<EngineObject> into)
    {
        var entities = new List<Entity>();
        foreach (var root in scene.Roots)
        {
            root.Tree(entities);
            foreach (var entity in entities)
            {
                into.Add(entity);
                if (entity.Rect is { } rect)
                    into.Add(rect);
                foreach (var component in entity.Components)
                    into.Add(component);
            }
        }
    }
}
