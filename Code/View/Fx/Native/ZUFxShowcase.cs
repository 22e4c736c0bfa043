/*
 * Lets a developer step through effect players by keyboard, with a label that tells which one is
 * current. Each update first obeys the keys, then refreshes the label, so a step shows in the same
 * frame. Both work from the index that Focus sets.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>For a scene in which developers look at effects: steps from one player to the next, and takes the test character along.</summary>
public sealed class ZUFxShowcase : Component
{
    private const int TextSize = 13;

    private static readonly Vector2 s_corner = new(12, 12), s_room = new(600, 22);

    public List<ZUFxPlayer> players = [];
    public ZUTestCharacter? character;

    /// <summary>-1 before the first step.</summary>
    public int current = -1;

    /// <summary>How far before the effect the character is put.</summary>
    public float viewDistance = 6;

    private GuiLabel? _label;
    private (int Count, int Current, ZUFxBundleAsset? Bundle) _shown;

    /// <summary>
    /// Null while the index is -1 or past the end, so R does nothing then and the label shows "-".
    /// </summary>
    private ZUFxPlayer? CurrentPlayer => players.ElementAtOrDefault(current);

    /// <summary>Brings an effect into view and starts it.</summary>
    public void Focus(int index)
    {
        // The index must lie within the list. Other players are not stopped.
        current = index;
        var player = players[index];
        if (character)
            character.Entity.Position = player.Entity.Position + new Vector3(0, 1, -viewDistance);
        player.Trigger();
    }

    protected override void OnUpdate()
    {
        // An empty list must not reach Obey, whose remainders would divide by zero.
        if (Keyboard.Current is { } keys && players.Count > 0)
            Obey(keys);
        ShowLabel();
    }

    protected override void OnDisable() => _label?.Entity.Parent?.Destroy();

    private void Obey(Keyboard keys)
    {
        // With 5 players, -1 gives 5 % 5 = 0, and 4 gives 10 % 5 = 0.
        if (keys[Key.RightBracket].WentDown)
            Focus((players.Count + current + 1) % players.Count);
        if (keys[Key.LeftBracket].WentDown)
            Focus((current + players.Count - 1) % players.Count);
        if (keys[Key.R].WentDown)
            CurrentPlayer?.Trigger();
        // Flips each player by itself, so mixed settings stay mixed.
        if (keys[Key.P].WentDown)
            players.ForEach(static player => player.loop = !player.loop);
    }

    private void ShowLabel()
    {
        var now = (players.Count, current, CurrentPlayer?.bundle);
        // Text is only built again when the count, index or bundle changes, not every frame.
        if (_label && now == _shown)
            return;
        if (!_label)
            _label = Build();
        _shown = now;
        var name = CurrentPlayer is { } player ? player.bundle?.bundleName : "-";
        _label.Text = $"ZU FX showcase  {players.Count} effects   [ / ] next/prev   R restart   P loop   F fly   current: {name}";
    }

    private static GuiLabel Build()
    {
        var screen = new Entity("effect showcase", null, rect: true, Layers.Gui);
        screen.Add<GuiCanvas>();
        var label = HostPanel.Label(screen, Vector2.UnitY, Vector2.UnitY, "", TextSize);
        (label.Align, label.Entity.Rect!.Pivot) = (GuiAlign.TopLeft, Vector2.UnitY);
        (label.Entity.Rect.Pos, label.Entity.Rect.Size) = (s_corner * new Vector2(1, -1), s_room);
        return label;
    }
}
