/*
 * Finds the thing in a scene that belongs to a shape, either by the number in its EventObject or
 * by its name, and within MatchDistance in both cases. Each index is built on first use and is not
 * refreshed afterwards. A thing that is taken leaves the index it was found in, so the same search
 * cannot give it to a second shape. OmbraSceneShapeSync tries the number first and starts a new
 * index when the scene changes.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>The things of a zone's scene that no shape has taken yet, by their event objects and by their names.</summary>
internal sealed class SceneShapeIndex(Scene scene)
{
    /// <summary>How far a thing may stand from its shape.</summary>
    public const float MatchDistance = 1;

    private Dictionary<int, EventObject> EventObjects => field ??= BuildEventObjectIndex();

    private Dictionary<string, List<Entity>> Named => field ??= BuildSceneIndex();

    /// <summary>"oak" for "Object\Oak.q7shape".</summary>
    public static string ShapeKey(string? fileName) => CQ7TerrainManager.SplitPathFName(fileName).ToLowerInvariant();

    /// <summary>"oak" for "Oak_12".</summary>
    public static string InstanceKey(string name)
    {
        // Only digits after the last underscore are cut off: "Oak_12" becomes "oak", while "Oak_",
        // "Oak_1a" and "_12" are merely lowered.
        var cut = name.LastIndexOf('_');
        var numbered = cut > 0 && cut < name.Length - 1 && !name.AsSpan(cut + 1).ContainsAnyExceptInRange('0', '9');
        return (numbered ? name[..cut] : name).ToLowerInvariant();
    }

    public EventObject? TakeByIndex(CQ7Shape shape, int index)
    {
        // The negated comparison also turns away a distance that is not a number. A thing too far
        // off stays in the index.
        if (!EventObjects.TryGetValue(index, out var found) || !found || !(Distance(found.Entity, shape) <= MatchDistance))
            return null;
        EventObjects.Remove(index);
        return found;
    }

    public Entity? TakeByName(CQ7Shape shape)
    {
        // The shape's own name goes first; its file name serves only when that is empty.
        if (!Named.TryGetValue(ShapeKey(shape.m_szName.Length > 0 ? shape.m_szName : shape.m_szFileName), out var things))
            return null;
        // MinBy keeps the first of equals, so after Reverse the thing listed last wins among
        // equally near ones. Things destroyed since the index was built are passed over.
        var nearest = things.Where(thing => thing && Distance(thing, shape) <= MatchDistance).Reverse().MinBy(thing => Distance(thing, shape));
        if (nearest)
            things.Remove(nearest);
        return nearest;
    }

    private static float Distance(Entity thing, CQ7Shape shape) => Vector3.Distance(thing.Position, shape.m_vPos.ToEngine());

    private Dictionary<int, EventObject> BuildEventObjectIndex()
    {
        var index = new Dictionary<int, EventObject>();
        // Negative numbers are left out; of two objects with the same number the later one stays.
        foreach (var eventObject in scene.All<EventObject>().Where(static found => found.shapeIndex >= 0))
            index[eventObject.shapeIndex] = eventObject;
        return index;
    }

    /// <summary>
    /// Walks down from the roots and lists the direct children of nodes named "Objects", without
    /// looking below these children.
    /// </summary>
    private Dictionary<string, List<Entity>> BuildSceneIndex()
    {
        var index = new Dictionary<string, List<Entity>>(StringComparer.Ordinal);
        var waiting = new Stack<Entity>(scene.Roots);
        while (waiting.TryPop(out var node))
        {
            var holdsThings = node.Name == "Objects";
            // Elsewhere a node with a renderer ends the search of its branch.
            if (!holdsThings && node.Get<Renderer>())
                continue;
            foreach (var child in node)
            {
                if (!holdsThings)
                    waiting.Push(child);
                else if (InstanceKey(child.Name) is { Length: > 0 } key)
                    (index.TryGetValue(key, out var things) ? things : index[key] = []).Add(child);
            }
        }
        return index;
    }
}
