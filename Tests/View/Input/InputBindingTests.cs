/*
 * Checks how a player's key choices are made, compared, saved and undone through InputBindings.
 * StartRebind listens for the next key and reports through a callback, here _done.Add, while the
 * other calls change the adapter at once. The tests then read the effective path of the first
 * binding, or the list of conflicts, to see what is in force.
 */
namespace Velquor.Tests.View;

public class InputBindingTests : InputTest
{
    private readonly InputAdapter _adapter;
    private readonly List<InputBindings.Result> _done = [];

    public InputBindingTests() => _adapter = InputAdapter.Create(false)!;

    public override void Dispose()
    {
        _adapter.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Letter case does not matter, but a trailing space makes the name unknown.
    /// </summary>
    [Theory]
    [InlineData("move/forward", true)]
    [InlineData("Chat/Open", false)]
    [InlineData("Pointer/Primary", false)]
    [InlineData("Camera/Zoom", false)]
    [InlineData("Move/Forward ", false)]
    public void Some_keys_are_the_player_s_to_choose(string action, bool free)
    {
        Assert.Equal(free, InputBindings.CanRebind(action));
        // A refused action gives null and reports an error through the callback at once. An
        // accepted one gives an object and reports nothing yet.
        Assert.Equal(free, InputBindings.StartRebind(_adapter, action, _done.Add) != null);
        Assert.Equal(free ? 0 : 1, _done.Count(result => result.Error != null && !result.Completed));
    }

    [Fact]
    public void The_next_key_becomes_the_action_s()
    {
        InputBindings.StartRebind(_adapter, "Target/Gather", _done.Add);
        Hold(Key.LeftShift);
        MoveMouse(5, 5, left: true, wheel: 120);
        // Shift, mouse movement, a mouse button and the wheel do not end the listening.
        Assert.Empty(_done);
        Hold(Key.Z);
        Loop.Step(10);
        var result = Assert.Single(_done);
        Assert.Equal((true, "<Keyboard>/space", "<Keyboard>/z"), (result.Completed, result.OldPath, result.NewPath));
        // Z already belonged to Target/NearestEnemy. The new binding is made all the same, and the
        // clash is reported with the result.
        Assert.Equal("Z: Target/NearestEnemy, Target/Gather", Assert.Single(result.Conflicts).ToString());
        Assert.Empty(InputBindings.FindConflicts(_adapter.Asset, "Window/Inventory"));

        // Gives Gather's old key, space, to NearestEnemy, so the two have changed places and no
        // key is shared.
        InputBindings.SwapWith(_adapter, result.OldPath, "Target/NearestEnemy");
        Assert.Empty(InputBindings.FindConflicts(_adapter.Asset));
        // Gather returns to space, which NearestEnemy now holds, so the conflict moves from Z to
        // space.
        InputBindings.Revert(_adapter, "Target/Gather");
        Assert.Equal(["Target/NearestEnemy", "Target/Gather"], Assert.Single(InputBindings.FindConflicts(_adapter.Asset)).Actions);
        InputBindings.ResetAll(_adapter);
        Assert.Empty(InputBindings.FindConflicts(_adapter.Asset));
    }

    [Fact]
    public void Escape_keeps_the_old_key()
    {
        InputBindings.StartRebind(_adapter, "Target/Gather", _done.Add);
        Hold(Key.Escape);
        // Escape is not taken as the new key: the callback gets a result that is not completed,
        // and the binding stays.
        Assert.False(Assert.Single(_done).Completed);
        Assert.Equal("<Keyboard>/space", _adapter.Asset.Find("Gather")!.Bindings[0].EffectivePath);
    }

    [Fact]
    public void The_player_s_keys_outlive_a_restart()
    {
        InputBindings.SetBinding(_adapter, "Move/Forward", "<Keyboard>/upArrow");
        // A cleared binding must survive as an empty path; if it were saved like an untouched one,
        // the usual key would return after the restart.
        InputBindings.ClearBinding(_adapter, "Window/Mail");
        InputBindings.SaveToSettings(_adapter);
        Restart();
        using var next = InputAdapter.Create(true)!;
        Assert.Equal(("<Keyboard>/upArrow", ""), (Path(next, "Move/Forward"), Path(next, "Window/Mail")));
        // The up arrow already belongs to Move/ForwardArrow, so loading the saved keys logs the
        // clash but keeps the choice.
        Assert.Contains(Log, line => line.EndsWith("çakışma: Up Arrow: Move/Forward, Move/ForwardArrow"));
        Assert.Contains("Window/Mail | (yok)* | DIK 0x26 | eşlenebilir | ToggleMailBox25 (UIMail25)\n", InputBindings.Table(next.Asset));
    }

    [Fact]
    public void Keys_that_cannot_be_read_are_the_usual_ones()
    {
        InputBindings.ClearBinding(_adapter, "Window/Mail");
        // The JSON breaks off in the middle. The binding cleared just before returns to its usual
        // key, so a failed read resets the bindings and does not leave them as they were.
        InputBindings.FromJson(_adapter, "{\"bindings\":");
        Assert.Equal("<Keyboard>/l", Path(_adapter, "Window/Mail"));
        Assert.Contains(Log, line => line.StartsWith("Velquor: girdi eşlemesi okunamadı"));
    }

    private static string Path(InputAdapter adapter, string action) => adapter.Asset.Find(action)!.Bindings[0].EffectivePath;
}
