/*
 * Looks a texture up in the index, takes over its prefetched load or starts one, and waits for it
 * on the main thread. Nothing is cached here as packs are: a successful call hands the load's
 * handle on through the texture's Release. Failed lookups and loads end in MissTexture.
 */
using System.Diagnostics;

namespace Velquor.View;

// Textures are assets of their own, which belong to whoever got them.
public sealed partial class PackContentSource
{
    private long _texTicks;

    public long TextureLoads { get; private set; }

    /// <summary>Textures asked for that are not there or failed.</summary>
    public long TextureMisses { get; private set; }

    public bool TryGetTexture(string path, bool wantPixels, out ContentTexture texture)
    {
        texture = default;
        // A call from another thread is logged and refused, but not counted as a miss.
        if (!IsMainThread(path))
            return false;
        if (KeyFor(path) is not { } key || !_index.TryGet(key, out var entry) || !entry.IsTexture || entry.ImportError)
            return MissTexture();

        // Removing the handle takes it out of reach of ReleasePrefetch, which would otherwise
        // release a texture in use.
        if (_texPrefetch.Remove(key, out var handle))
            PrefetchTexHits++;
        else
            handle = ContentLoader.LoadAsync<Texture>(ContentFormat.TextureAddress(key));
        if (!handle.Valid)
            return MissTexture();

        var start = Stopwatch.GetTimestamp();
        var asset = handle.Wait();
        _texTicks += Stopwatch.GetTimestamp() - start;
        if (asset == null)
        {
            // Logs once per key; the error is read before the handle is released.
            if (_warned.Add(key))
                EngineLog.Error($"Velquor: içerik dokusu yüklenemedi {key} ({handle.Error})");
            handle.Release();
            return MissTexture();
        }
        if (wantPixels)
        {
            // Unreadable pixels only warn; the call still succeeds, with Rgba32 null.
            texture.Rgba32 = ContentTexturePixels.Rgba32(asset);
            if (texture.Rgba32 == null && _warned.Add(key))
                EngineLog.Warn($"Velquor: doku okunabilir değil, pikseller verilemedi (okunabilir doku listesi, 22 §2.8): {key}{(entry.Readable ? " (dizin: okunabilir)" : "")}");
        }
        TextureLoads++;
        texture.Host = asset;
        texture.Width = entry.Width;
        texture.Height = entry.Height;
        texture.D3DFormat = entry.D3DFormat;
        // An index entry without a level count falls back to that of the loaded asset.
        texture.Mips = entry.Mips > 0 ? entry.Mips : asset.Mips;
        texture.Release = handle.Release;
        return true;
    }

    private bool MissTexture()
    {
        TextureMisses++;
        return false;
    }
}
