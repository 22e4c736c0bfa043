/*
 * Takes the game's calls for names, marks and numbers and hands them on to the text pool, the
 * target decal or the loot boxes. Install puts the component on a host, fills Text and Loot, and
 * registers it in both Instance and CWorldOverlay.s_View, which Enabled compares. OnLateUpdate
 * then closes the frame, and only there do labels get their place. Text and Loot are null before
 * Install, so it has to run before any call that reaches them.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Shows names, marks and rising numbers over the characters, the ring under the target and the boxes beside corpses.</summary>
[Order(late: 50)]
public sealed class WorldOverlay : Component, IWorldOverlayView
{
    public static WorldOverlay? Instance { get; private set; }

    /// <summary>Whether the game draws through this component.</summary>
    public static new bool Enabled => Instance && ReferenceEquals(CWorldOverlay.s_View, Instance);

    public Camera? WorldCamera { get; private set; }

    public WorldTextPool Text { get; private set; } = null!;

    public TargetDecal Decal { get; } = new();

    public LootBoxView Loot { get; private set; } = null!;

    /// <summary>Puts the overlay on the host. A second call only changes the camera.</summary>
    public static WorldOverlay? Install(Entity? host, Camera? worldCamera)
    {
        if (!host)
            return null;
        var overlay = host.GetOrAdd<WorldOverlay>();
        overlay.WorldCamera = worldCamera;
        // Kept on a second call: the pool has already hung its canvas and elements on the host,
        // and a new one would add a second canvas beside it.
        overlay.Text ??= new WorldTextPool(host);
        overlay.Loot ??= new LootBoxView(host);
        overlay.Text.SetVisible(true);
        CWorldOverlay.s_View = Instance = overlay;
        return overlay;
    }

    /// <summary>A line for the log.</summary>
    public static string Describe() =>
        $"overlay={(Enabled ? "ombra" : "yok")} labels={WorldTextPool.ActiveLabels} icons={WorldTextPool.ActiveIcons} floats={WorldTextPool.ActiveFloats}"
        + $" pool(text={WorldTextPool.PoolTexts} icon={WorldTextPool.PoolIcons}) rebuilds={WorldTextPool.TextRebuilds} moves={WorldTextPool.Moves}"
        + $" alloc={WorldTextPool.LastFrameAllocBytes} decal={(TargetDecal.LastDrawn ? 1 : 0)}"
        + $" loot(active={LootBoxView.Active} pool={LootBoxView.Pooled} created={LootBoxView.Created})";

    public void Label(int owner, int line, int centreX, int top, string? text, uint color, int pixelHeight, bool bold, int clanId) =>
        Text.Label(owner, line, centreX, top, text, color, pixelHeight, bold, clanId);

    public void RankMark(int owner, int tier, int left, int top) => Text.RankMark(owner, tier, left, top);

    public void PartyMark(int owner, int left, int top) => Text.PartyMark(owner, left, top);

    public bool ClanMark(int owner, int clanId, int left, int top) => Text.ClanMark(owner, clanId, left, top);

    public void KeepFree(int owner, _RECT sign) => Text.KeepFree(owner, sign);

    public int RiseOf(int owner) => Text.RiseOf(owner);

    public bool HasNameIn(_RECT region, int exceptOwner) => Text.HasNameIn(region, exceptOwner);

    public bool Target(__Vector3 position, float size, float height, CQ7Shape symbol) => Decal.Set(position, symbol);

    public void Float(__Vector3 world, int value, int kind) => Text.Float(new Vector3(world.x, world.y, world.z), value, kind);

    protected override void OnLateUpdate()
    {
        if (!Enabled)
            return;
        // Gives a real null for a camera that tests false, because ?. and ?? in the pool look at
        // the reference and not at that test.
        var camera = WorldCamera ? WorldCamera : null;
        // What was named since the last call counts as this frame; labels and marks that were not
        // named go back to the pool here.
        Text.EndFrame(camera, camera ? UiCamera.Sync(camera) : null);
        Decal.EndFrame(camera);
        Loot.Update();
    }

    protected override void OnDestroy()
    {
        // Lets go only of what is still its own: a component destroyed after another has taken
        // over must not unregister the other.
        if (ReferenceEquals(CWorldOverlay.s_View, this))
            CWorldOverlay.s_View = null;
        if (ReferenceEquals(Instance, this))
            Instance = null;
        Decal.Dispose();
        ClanSymbols.Clear();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Instance = null;
}
