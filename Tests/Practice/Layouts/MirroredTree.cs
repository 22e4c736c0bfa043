/*
 * Walks a spawned window from the top down and makes a control for each entity with a UiNodeMeta,
 * filled from that data, so that tests can compare it with the controls loaded from the game's
 * file.
 */
namespace Velquor.Tests.Practice;

/// <summary>Builds the game's controls out of the engine's copy of a window, as the bridge between the two does.</summary>
internal static class MirroredTree
{
    public static CQ7UIBase Build(Entity window)
    {
        var root = new CQ7UIBase();
        Take(root, window.Get<UiNodeMeta>()!, true);
        AddChildren(root, window);
        return root;
    }

    private static void AddChildren(CQ7UIBase parent, Entity entity)
    {
        foreach (var child in entity)
        {
            // An entity without such data, or of a type without a control, is left out with
            // everything below it.
            if (child.Get<UiNodeMeta>() is not { } meta || UiControls.Create(meta.type) is not { } control)
                continue;
            control.Init(parent);
            Take(control, meta, child.Active && meta.visibleInUif);
            AddChildren(control, child);
        }
    }

    private static void Take(CQ7UIBase control, UiNodeMeta meta, bool visible) =>
        control.InitFromNative25(meta.id, meta.tooltip, new _RECT(meta.region.X, meta.region.Y, meta.region.X + meta.region.Width, meta.region.Y + meta.region.Height), meta.style, meta.reserved, visible);
}
