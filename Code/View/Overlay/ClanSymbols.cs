namespace Velquor.View;

/// <summary>The symbols of clans, as far as the game has got them from the server. Nothing is loaded here.</summary>
public static class ClanSymbols
{
    private const int FramesBetweenTries = 60;

    private static readonly Dictionary<int, Slot> s_Slots = [];

    public static Texture? Get(int clanId)
    {
        if (clanId < 1 || CGameProcedure.s_pProcMain?.m_OfflineMarkVersions.ContainsKey(clanId) != true) // Textures outlive their clans
            return null;
        var slot = s_Slots.GetValueOrDefault(clanId);

        // A symbol that the game has dropped, as for a newer one, is looked for again.
        if (EngineTextureOf(slot.Tex) == null && Clock.Frame >= slot.RetryFrame)
        {
            var name = slot.Name ?? CGameProcMain.OfflineMarkTexName(clanId).ToLowerInvariant();
            var found = CQ7Base.s_MngTex.IsExist(name) ? CQ7Base.s_MngTex.Get(name, false) : null;
            s_Slots[clanId] = slot = new Slot(name, found, Clock.Frame + FramesBetweenTries);
        }
        return EngineTextureOf(slot.Tex);
    }

    [Reset(Lifetime.Host)]
    public static void Clear() => s_Slots.Clear();

    internal static Texture? EngineTextureOf(CQ7Texture? texture) => texture?.m_lpTexture?.HostTexture is Texture { Alive: true } shown ? shown : null;

    private readonly record struct Slot(string? Name, CQ7Texture? Tex, int RetryFrame);
}
