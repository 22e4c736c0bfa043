using System.Numerics;

namespace Velquor.View;

// Pictures: the sprite of a texture's name, and the part of it that shows.
public sealed partial class PortBridge
{
    private const int SubSpriteCap = 1024;
    private const int TexAddrCap = 4096;

    // A picture whose part has changed so often moves all the time: from then on it gets no sprite for each part.
    private const int UvScrollAfter = 8;

    private static readonly string[] s_Families = ["kod", "bolge", "npcportre", "semboller", "kartlar", "ekranlar", "karakterselect"];

    // Parts of sprites, by the whole one and its pixels.
    private readonly Dictionary<(int Whole, RectF Pixels), Sprite> _subSprites = [];

    private readonly Dictionary<string, (string Address, string? Fallback)> _texAddr = new(StringComparer.Ordinal);

    // The whole sprite of each node that shows one.
    private readonly Dictionary<Node, Sprite> _baseSprites = [];

    public void ImageChanged(CQ7UIImage image)
    {
        if (!Find(image, out var node) || !node.Img)
            return;
        node.Img.Color = UiNodeMeta.ToColor(image.m_Color);

        var part = image.m_frcUVRect;
        var uv = new RectF(part.left, part.top, part.right - part.left, part.bottom - part.top);
        var tex = image.m_szTexFN;
        if (tex == node.LastTex && uv == node.LastUv)
            return;
        if (tex.Length > 0 && tex == node.LastTex && node.Img.Sprite && _baseSprites.GetValueOrDefault(node) is { Alive: true } shown)
        {
            node.LastUv = uv;
            if (!node.UvScroll)
                node.UvScroll = ++node.UvMoves >= UvScrollAfter;
            Apply(node, shown, uv);
            return;
        }
        (node.LastTex, node.LastUv) = (tex, uv);
        if (tex.Length > 0)
        {
            ResolveSprite(node, tex, uv);
        }
        else if (node.Dynamic)
        {
            node.Img.Enabled = false;
        }
    }

    /// <summary>Hands over the sprite of a texture's name, null for none; at once when it is loaded.</summary>
    public static void TexSprite(string? tex, Action<Sprite?>? callback)
    {
        if (callback == null)
            return;
        (var address, var fallback) = string.IsNullOrEmpty(tex) ? default : ResolveAddress(tex);
        UiIcons.Get(address, fallback, callback);
    }

    /// <summary>Where the sprite of a texture's name lies, and the one to show while there is none.</summary>
    public static (string Address, string? Fallback) ResolveAddress(string tex)
    {
        (var address, var fallback) = UiTextureAddress.Of(tex);
        if (fallback != null || UiIcons.Exists(address))
            return (address, fallback);
        // It may have been sorted in elsewhere.
        var name = address[(address.LastIndexOf('/') + 1)..];
        return (Array.ConvertAll(s_Families, family => $"ui/doku/{family}/{name}").FirstOrDefault(UiIcons.Exists, address), null);
    }

    private void ResolveSprite(Node node, string tex, RectF uv)
    {
        if (!_texAddr.TryGetValue(tex, out var at))
        {
            if (_texAddr.Count >= TexAddrCap)
                _texAddr.Clear();
            _texAddr[tex] = at = ResolveAddress(tex);
        }
        if (UiIcons.TryGetReady(at.Address, at.Fallback, out var sprite))
        {
            Apply(node, sprite, uv);
            return;
        }
        UiIcons.Get(at.Address, at.Fallback, loaded =>
        {
            // Meanwhile the node may show something else, or be gone.
            if (node.LastTex == tex && node.Go)
                Apply(node, loaded, node.LastUv);
        });
    }

    private void Apply(Node node, Sprite? sprite, RectF uv)
    {
        if (!node.Img || !sprite)
            return;
        _baseSprites[node] = sprite;
        var isWhole = uv.Width <= 0 || Math.Abs(uv.X) < 0.002f && Math.Abs(uv.Y) < 0.002f && Math.Abs(uv.Width - 1) < 0.004f && Math.Abs(uv.Height - 1) < 0.004f;
        node.Img.Sprite = isWhole || node.UvScroll ? sprite : SubSprite(sprite, uv);
        node.Img.Crop = isWhole || !node.UvScroll ? new RectF(0, 0, 1, 1) : SharesFromBelow(uv);
        node.Img.Enabled = true;
    }

    // The game counts from the top.
    private static RectF SharesFromBelow(RectF uv)
    {
        float x = Math.Clamp(uv.X, 0, 1), y = Math.Clamp(1 - uv.Y - uv.Height, 0, 1);
        return new RectF(x, y, Math.Min(uv.Width, 1 - x), Math.Min(uv.Height, 1 - y));
    }

    // The part of a sprite in its pixels, from the bottom left.
    private static RectF SubRect(Sprite sprite, RectF uv)
    {
        var size = sprite.Size;
        var high = Math.Max(1, uv.Height * size.Y);
        return new RectF(uv.X * size.X, size.Y - uv.Y * size.Y - high, Math.Max(1, uv.Width * size.X), high);
    }

    private Sprite SubSprite(Sprite sprite, RectF uv)
    {
        var pixels = SubRect(sprite, uv);
        (int, RectF) key = (sprite.Id, pixels);
        if (_subSprites.GetValueOrDefault(key) is { Alive: true } known)
            return known;
        if (_subSprites.Count >= SubSpriteCap)
            DropSubSprites();
        return _subSprites[key] = sprite.Cut(pixels);
    }

    // Those that no node shows.
    private void DropSubSprites()
    {
        HashSet<Sprite> shown = [.. _nodes.Values.Select(static node => node.Img?.Sprite).OfType<Sprite>()];
        foreach (((int, RectF) key, var sprite) in _subSprites)
        {
            if (shown.Contains(sprite))
                continue;
            sprite.Destroy();
            _subSprites.Remove(key);
        }
    }
}
