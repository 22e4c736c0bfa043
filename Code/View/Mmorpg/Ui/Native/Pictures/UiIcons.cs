using System.Numerics;

namespace Velquor.View;

/// <summary>Gives out pictures by their address. Each is loaded once, and a failure is remembered.</summary>
public static class UiIcons
{
    private static readonly Dictionary<string, Icon> s_icons = new(StringComparer.Ordinal);
    private static bool s_started;

    /// <summary>Whether there is a picture at an address. The first question starts the content, and waits for it.</summary>
    public static bool Exists(string? address)
    {
        if (string.IsNullOrEmpty(address))
            return false;
        Start();
        return Assets.Has<Sprite>(address);
    }

    /// <summary>The picture at an address; null while it loads, for no address, and when there is none.</summary>
    /// <param name="address">The address.</param>
    /// <param name="fallback">The address to take when the first has no picture.</param>
    /// <param name="callback">Gets the picture, or null, once that is known: at once when it is.</param>
    public static Sprite? Get(string? address, string? fallback = null, Action<Sprite?>? callback = null)
    {
        if (string.IsNullOrEmpty(address))
        {
            callback?.Invoke(null);
            return null;
        }
        var icon = Known(address) ?? Load(address);
        if (!icon.Done)
        {
            if (callback != null)
                icon.Waiting.Add(() => Get(address, fallback, callback));
            return null;
        }
        if (!icon.Sprite && !string.IsNullOrEmpty(fallback) && fallback != address)
            return Get(fallback, null, callback);
        callback?.Invoke(icon.Sprite);
        return icon.Sprite;
    }

    /// <summary>Whether it is known what shows at an address, and the picture if there is one. Loads nothing.</summary>
    public static bool TryGetReady(string? address, string? fallback, out Sprite? sprite)
    {
        sprite = null;
        if (string.IsNullOrEmpty(address))
            return true;
        if (Known(address) is not { Done: true } icon)
            return false;
        sprite = icon.Sprite;
        return sprite || string.IsNullOrEmpty(fallback) || fallback == address || TryGetReady(fallback, null, out sprite);
    }

    /// <summary>Waits for all pictures that were asked for and are not there yet.</summary>
    public static void Finish()
    {
        foreach (var icon in s_icons.Values.Where(static icon => !icon.Done).ToArray())
            icon.Load.Wait();
    }

    /// <summary>Puts a picture that the game registered under the address of its name. It may show already, or be asked for in vain.</summary>
    public static void Register(string name, CQ7Texture texture)
    {
        if (texture.m_lpTexture?.HostTexture is not Texture picture)
            return;
        var address = UiTextureAddress.Of(name).Address;
        // The same picture with new pixels: whoever shows it sees them.
        var icon = Known(address);
        if (icon?.Sprite?.Texture == picture)
            return;
        var sprite = new Sprite(picture, new RectF(0, 0, picture.Width, picture.Height), new Vector2(0.5f)) { Name = address };
        s_icons[address] = new Icon { Sprite = sprite, Done = true };
        icon?.Finish(sprite);
    }

    // A picture that somebody has destroyed is as good as never asked for.
    private static Icon? Known(string address) =>
        s_icons.TryGetValue(address, out var icon) && icon.Sprite is not { Alive: false } ? icon : null;

    private static Icon Load(string address)
    {
        Start();
        var icon = s_icons[address] = new Icon();
        if (!Assets.Has<Sprite>(address))
        {
            icon.Finish(null);
            return icon;
        }
        icon.Load = Assets.Load<Sprite>(address);
        icon.Load.Completed(load =>
        {
            if (!load.Ok)
                Log.warn("The picture {} could not be loaded: {}", address, load.Error);
            icon.Finish(load.Result);
        });
        return icon;
    }

    private static void Start()
    {
        if (s_started || Assets.Ready)
            return;
        s_started = true;
        try
        {
            Assets.Init();
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.warn("There are no pictures: {}", e.Message);
        }
    }

    private sealed class Icon
    {
        public readonly List<Action> Waiting = [];
        public AssetHandle<Sprite> Load;
        public Sprite? Sprite;
        public bool Done;

        public void Finish(Sprite? sprite)
        {
            if (Done)
                return;
            (Sprite, Done) = (sprite, true);
            foreach (var told in Waiting)
                told();
            Waiting.Clear();
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_started = false;
        s_icons.Clear();
    }
}
