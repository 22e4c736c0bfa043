namespace Velquor.View;

/// <summary>Lets the things of a zone's scene follow the game's shapes: those of events come and go, gates and lifts move.</summary>
public static class OmbraSceneShapeSync
{
    /// <summary>The zone's shapes, each with its place in the object file.</summary>
    private static readonly Dictionary<CQ7Shape, int> s_ShapeIndex = [];

    private static readonly List<CQ7Shape> s_EventShapes = [];
    private static readonly List<CQ7ShapeExtra> s_ExtraShapes = [];

    /// <summary>Null for a shape that was looked for in vain.</summary>
    private static readonly Dictionary<CQ7Shape, ShapeLink?> s_Links = [];

    private static (CQ7ShapeMgr? Manager, int Count, CQ7Shape? First) s_listed;
    private static Scene s_Scene;
    private static SceneShapeIndex? s_unlinked;
    private static int s_Frame = -1;

    /// <summary>How many shapes found their thing by its event object, and how many by its name.</summary>
    public static int LinkedByIndex { get; private set; }

    public static int LinkedByName { get; private set; }

    /// <summary>Refreshes too: a manager that leaves its shapes to the scene may ask nothing else in a frame.</summary>
    public static bool AreZoneShapes(CQ7ShapeMgr shapes)
    {
        Refresh();
        return shapes == s_listed.Manager;
    }

    public static bool IsZoneShape(CQ7Shape shape)
    {
        Refresh();
        return s_ShapeIndex.ContainsKey(shape);
    }

    public static void Sync(CQ7Shape shape)
    {
        Refresh();
        if (shape is CQ7ShapeExtra moving)
            GetLink(shape)?.ApplyParts(moving);
    }

    /// <summary>Brings the scene up to date, once a frame.</summary>
    public static void Refresh()
    {
        if (s_Frame == Clock.Frame)
            return;
        s_Frame = Clock.Frame;
        FollowZone();
        foreach (var shape in s_EventShapes)
            GetLink(shape)?.Root.Active = shape.m_bVisible;
        foreach (var shape in s_ExtraShapes)
            GetLink(shape)?.ApplyParts(shape);
    }

    public static void Clear()
    {
        ListShapes(null);
        s_listed = default;
        s_Scene = default;
        s_Frame = -1;
    }

    internal static ShapeLink? GetLink(CQ7Shape shape)
    {
        if (!s_Scene.Loaded)
            return null;
        if (!s_Links.TryGetValue(shape, out var link))
            s_Links[shape] = link = FindLink(shape);
        return link is { Root.Alive: true } ? link : null;
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => LinkedByIndex = LinkedByName = 0;

    private static void FollowZone()
    {
        var shapes = (CGameBase.ACT_WORLD as CQ7TerrainManager)?.m_pShapes;
        var listed = (shapes, shapes?.ShapeCount() ?? 0, shapes?.m_Shapes is [var first, ..] ? first : null);
        if (listed != s_listed)
            ListShapes((s_listed = listed).Manager);
        var scene = new Scene(TessunGame.Instance is { ZoneSceneActive: true } host ? host.LoadedZoneScene : 0);
        if (scene == s_Scene)
            return;
        s_Scene = scene;
        Unlink();
    }

    private static void ListShapes(CQ7ShapeMgr? shapes)
    {
        s_ShapeIndex.Clear();
        s_EventShapes.Clear();
        s_ExtraShapes.Clear();
        Unlink();
        if (shapes == null)
            return;
        foreach (var (index, shape) in shapes.m_Shapes.Index())
            s_ShapeIndex[shape] = index;
        s_EventShapes.AddRange(shapes.m_Shapes.Where(static shape => shape.m_iEventID != 0));
        s_ExtraShapes.AddRange(shapes.m_Shapes.OfType<CQ7ShapeExtra>());
    }

    private static void Unlink()
    {
        s_Links.Clear();
        s_unlinked = null;
    }

    private static ShapeLink? FindLink(CQ7Shape shape)
    {
        s_unlinked ??= new SceneShapeIndex(s_Scene);
        if (s_ShapeIndex.TryGetValue(shape, out var index) && s_unlinked.TakeByIndex(shape, index) is { } eventObject)
        {
            LinkedByIndex++;
            return ShapeLink.Of(eventObject, shape.PartCount());
        }
        if (s_unlinked.TakeByName(shape) is not { } thing)
            return null;
        LinkedByName++;
        return ShapeLink.Of(thing, shape.PartCount());
    }
}
