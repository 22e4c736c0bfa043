/*
 * Draws a minimap with a red dot for the player and the zone's name, kept up to date by OnUpdate.
 * Each update either takes the whole screen down, when the map is switched off or lacks its
 * texture or zone data, or builds it if there is none. Build sets the map, dot and name that the
 * rest of OnUpdate writes to, so it has to run first.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>A map in the corner of the screen, for a zone's scene that is opened without the game. The game switches it off.</summary>
public sealed class ZUMinimapOverlay : Component
{
    private const float Margin = 12, DotSize = 6, NameGap = 2, NameHeight = 20;
    private const int NameSize = 14;

    public ZUZone? zone;
    public Texture? minimap;
    public Entity? player;
    public int size = 220;
    public bool show = true;

    private Entity? _screen;
    private GuiPicture _map = null!;
    private Entity _dot = null!;
    private GuiLabel _name = null!;

    protected override void OnUpdate()
    {
        if (!show || !minimap || !zone || !zone.data)
        {
            Hide();
            return;
        }
        // A destroyed entity counts as none, so the screen is built anew after Hide.
        if (!_screen)
            Build();
        _map.Texture = minimap;
        _map.Entity.Rect!.Size = new Vector2(size);
        if (!player)
            player = World.First<ZUTestCharacter>()?.Entity;
        _dot.Active = _name.Entity.Active = player;
        if (!player)
            return;
        var local = Vector3.Transform(player.Position, zone.Entity.ToLocal);
        // The place in the zone becomes a share of its side: with a side of 1024, local x 256 and
        // z 768 give the anchor (0.25, 0.75). Beyond the edge the dot stays on the border.
        _dot.Rect!.AnchorMin = _dot.Rect.AnchorMax = Vector2.Clamp(new Vector2(local.X, local.Z) / zone.WorldSize, Vector2.Zero, Vector2.One);
        _name.Text = zone.Name;
    }

    protected override void OnDisable() => Hide();

    private void Hide()
    {
        if (_screen)
            _screen.Destroy();
    }

    private void Build()
    {
        _screen = new Entity("minimap overlay", null, rect: true, Layers.Gui);
        _screen.Add<GuiCanvas>();
        var map = HostPanel.Place(_screen, "map", Vector2.One, Vector2.One);
        (map.Rect!.Pivot, map.Rect.Pos) = (Vector2.One, new Vector2(-Margin));
        _map = map.Add<GuiPicture>();
        // The game's pictures begin with their top row.
        (_map.Color, _map.Uv) = (new Color(1, 1, 1, 0.9f), new RectF(0, 1, 1, -1));
        _dot = HostPanel.Panel(map, "player", default, default, new Color(1, 0, 0));
        _dot.Rect!.Size = new Vector2(DotSize);
        _name = HostPanel.Label(map, default, Vector2.UnitX, "", NameSize);
        (_name.Entity.Rect!.Size, _name.Entity.Rect.Pos) = (new Vector2(0, NameHeight), new Vector2(0, -NameGap - NameHeight / 2));
    }
}
