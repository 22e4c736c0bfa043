using System.Numerics;

namespace Velquor.View;

// Loading the windows, and taking in those that were built elsewhere.
public sealed partial class UiSetRoot
{
    private const string EntryFamily = "Giris"; // "entry"

    // The template of each window that was asked for, held until the set ends.
    private readonly Dictionary<string, AssetHandle<Template>> _loading = new(StringComparer.Ordinal);

    // Who waits for each window that loads right now.
    private readonly Dictionary<string, List<Action<UiWindow?>>> _waiters = new(StringComparer.Ordinal);

    /// <summary>Loads a window, unless it is there, and hands it over; null when there is none.</summary>
    public void Load(string? id, Action<UiWindow?>? callback = null)
    {
        var key = Key(id);
        if (Find(key) is { } window)
        {
            callback?.Invoke(window);
            return;
        }
        var loads = _waiters.TryGetValue(key, out var waiting);
        if (!loads)
            _waiters[key] = waiting = [];
        if (callback != null)
            waiting!.Add(callback);
        if (loads)
            return;

        var address = UiSets.AddressFor(key, Set);
        try
        {
            Hold(address).Completed(load => Finish(key, Taken(load, "UiSetRoot: pencere yüklenemedi", address)));
        }
        catch (KeyMissing e)
        {
            Log.warn("UiSetRoot: {} — {}", address, e.Message);
            Finish(key, null);
        }
    }

    /// <summary>Loads windows before anybody opens them.</summary>
    public void Preload(params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
            Load(id);
    }

    /// <summary>A new copy of a window, switched off, for <see cref="Adopt"/>; null when there is none. Waits for its template.</summary>
    public Entity? LoadSync(string? id)
    {
        var address = UiSets.AddressFor(Key(id), Set);
        if (!HasAddress(address))
        {
            Log.warn("UiSetRoot: prefab kaydı yok {}", address);
            return null;
        }
        if (s_Sicak.TryGetValue(address, out var warming) && !warming.Done)
            Log.warn("UiSetRoot: ısıtma bitmeden eşzamanlı istek {}", address);
        try
        {
            var load = Hold(address);
            load.Wait();
            return Taken(load, "UiSetRoot: prefab yok", address) is { } template ? CopyOf(template) : null;
        }
        catch (Exception e)
        {
            Log.warn("UiSetRoot: {} — {}", address, e.Message);
            Log.Fault(e);
            return null;
        }
    }

    /// <summary>Whether there is a window at an address.</summary>
    public static bool HasAddress(string address) => Assets.Has<Template>(address);

    /// <summary>Takes a window into the set. A second one of an id is kept as "id#2", and so on.</summary>
    /// <param name="id">The window's id.</param>
    /// <param name="instance">Its root.</param>
    /// <param name="type">Its class; null for the one that is registered for the id.</param>
    public UiWindow Adopt(string? id, Entity instance, Type? type = null)
    {
        string key = Key(id), free = key;
        for (var n = 2; IsLoaded(free); n++)
            free = $"{key}#{n}";
        var window = TakeIn(free, instance, type ?? UiWindowTypes.For(key));
        Platform?.OnWindowAdopted(window);
        return window;
    }

    /// <summary>Puts a window's root where its template wants it: at its place, or over the whole layer.</summary>
    public static void PlaceRoot(RectNode rect, UiWindowRoot? root, UiWindow window)
    {
        var topLeft = new Vector2(0, 1);
        rect.Pivot = topLeft;
        if (window.FillsLayer)
        {
            rect.Fill();
        }
        else
        {
            rect.AnchorMin = rect.AnchorMax = topLeft;
            if (root)
                rect.Pos = root.designPos with { Y = -root.designPos.Y };
        }
        rect.Entity.LocalScale = Vector3.One;
    }

    /// <summary>Gives back the screens before the game that have closed, with their pictures; who goes back to one waits for it.</summary>
    public void ReleaseEntry()
    {
        var living = new List<UiWindowRoot>();
        foreach (var layer in Layers)
            layer.Entity.All(living, inactive: true);
        ReleaseEntry(_loading, living);
        ReleaseEntry(s_Sicak, living);
    }

    private static void ReleaseEntry(Dictionary<string, AssetHandle<Template>> loads, List<UiWindowRoot> living)
    {
        foreach (var (address, load) in loads)
        {
            if (load.Result is not { } template || !IsEntry(template) || living.Exists(root => root.windowId == template.Name))
                continue;
            load.Release();
            loads.Remove(address);
        }
    }

    private void Finish(string key, Template? template)
    {
        // Somebody who could not wait may have brought the window meanwhile.
        var window = Find(key) ?? (template ? TakeIn(key, CopyOf(template), UiWindowTypes.For(key)) : null);
        if (!_waiters.Remove(key, out var waiting))
            return;
        foreach (var told in waiting)
            told(window);
    }

    private UiWindow TakeIn(string key, Entity instance, Type type)
    {
        instance.Name = key;
        var root = instance.Get<UiWindowRoot>();
        var window = instance.Get<UiWindow>() is { } own && type.IsInstanceOfType(own) ? own : (UiWindow)instance.Add(type);
        window.Key = key;
        window.Attach(this, root);
        instance.SetParent(LayerFor(window).Entity);
        PlaceRoot(window.Rect, root, window);
        instance.Active = false;
        UiSubCanvas.Ensure(instance);
        UiLocalizeOnce.Attach(instance);
        return _windows[key] = window;
    }

    // Most windows are made once; of the screens before the game the template is kept, which tells what they are, until they go with it.
    private static Entity CopyOf(Template template) =>
        template.Read<UiWindowRoot>() is { family: EntryFamily } ? template.Spawn(active: false) : template.Take();

    private static bool IsEntry(Template template) => !template.Rests && template.Read<UiWindowRoot>() is { family: EntryFamily };

    private AssetHandle<Template> Hold(string address)
    {
        if (_loading.TryGetValue(address, out var held) && held.Valid)
            return held;
        return _loading[address] = Assets.Load<Template>(address);
    }

    // A load that failed is given back, so that the next one tries again.
    private static Template? Taken(AssetHandle<Template> load, string fault, string address)
    {
        if (load.Result is { } template)
            return template;
        Log.warn(load.Error.Length > 0 ? "{} {} — {}" : "{} {}", fault, address, load.Error);
        load.Release();
        return null;
    }

    private void ReleaseTemplates()
    {
        foreach (var load in _loading.Values)
            load.Release();
        _loading.Clear();
    }
}
