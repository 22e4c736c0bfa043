/*
 * Checks how bindings of an action asset are overridden, saved, limited to devices and replaced by
 * a key that the player presses. The constructor publishes a small package with two actions and
 * loads it, and each test changes its own copy. Input goes in as system events, which take effect
 * only when the loop steps.
 */
using Velquor.Tests.Engine.Assets;

namespace Velquor.Tests.Engine.Inputs;

public sealed class BindingTests : AssetsTest
{
    private readonly Keyboard keys;
    private readonly ActionAsset actions;

    public BindingTests()
    {
        keys = Keyboard.Current!;
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("settings/input", AssetKind.Record, Source("input.json", """
            { "type": "ActionAsset", "maps": [ { "name": "Window", "actions": [
              { "name": "Inventory", "bindings": [ { "path": "<Keyboard>/i", "groups": "Keyboard&Mouse" } ] },
              { "name": "Skill", "bindings": [
                { "id": "6f1c1d0e-58a5-4c07-9ad9-0c5f4be1a001", "path": "<Keyboard>/k" }, { "path": "<Mouse>/middleButton" } ] } ] } ] }
            """));
        Publish(writer);
        actions = Ombra.Assets.Load<ActionAsset>("settings/input").Wait()!.Copy();
    }

    [Fact]
    public void Changed_keys_are_saved_cleared_and_loaded_back()
    {
        // Names are found whatever their case, and with or without the name of their map.
        Path("window/inventory").Override = "<Keyboard>/k";
        Path("Window/Skill").Override = "";
        // Skill has two bindings; the override turns off only its first, so the middle button
        // remains.
        Assert.Same(keys[Key.K], Assert.Single(actions.Find("Inventory")!.Controls));
        Assert.Same(Mouse.Current!.Middle, Assert.Single(actions.Find("Skill")!.Controls));

        var saved = actions.OverridesToJson();
        // Cuts the first entry out of the saved list, from behind the opening bracket to the first
        // closing brace.
        Assert.Equal($$"""{"action":"Window/Inventory","id":"{{Path("Inventory").Id}}","path":"<Keyboard>/k","interactions":"null","processors":"null"}""",
            saved["{\"bindings\":[".Length..(saved.IndexOf('}') + 1)]);
        // Has to be taken before the overrides are cleared: it shows that a copy carries them and
        // does not share them.
        var copy = actions.Copy();
        actions.ClearOverrides();
        Assert.Equal(("<Keyboard>/i", "<Keyboard>/k"), (Path("Inventory").EffectivePath, Path("Skill").EffectivePath));
        Assert.Equal(saved, copy.OverridesToJson());

        actions.LoadOverrides(saved);
        Assert.Equal(("<Keyboard>/k", ""), (Path("Inventory").EffectivePath, Path("Skill").EffectivePath));
        Assert.Throws<FormatException>(() => actions.LoadOverrides("""{"bindings":[{"id":"?"}]}"""));
        // The failed load has left the earlier overrides as they were.
        Assert.Equal(saved, actions.OverridesToJson());
    }

    [Fact]
    public void Only_the_devices_of_an_asset_count_for_it()
    {
        var other = Input.Add<Keyboard>("other");
        Assert.Equal([keys[Key.I], other[Key.I]], actions.Find("Inventory")!.Controls);
        actions.Devices = [other];
        // The mouse is not in the list either, so Skill loses its middle button too.
        Assert.Equal([other[Key.K]], actions.Find("Skill")!.Controls);
    }

    [Fact]
    public void A_new_key_is_taken_from_the_player_and_reaches_nobody_else()
    {
        var (done, canceled) = (0, 0);
        using var wait = new Rebind(actions.Find("Inventory")!, 0) { CancelPath = "<Keyboard>/escape" };
        wait.Allow.AddRange(["<Keyboard>", "<Mouse>/backButton"]);
        wait.Exclude.AddRange(["<Keyboard>/shift", "<Keyboard>/leftShift", "<Keyboard>/anyKey"]);
        wait.Done.Add(_ => done++);
        wait.Canceled.Add(_ => canceled++);

        wait.Start();
        Press(Key.Escape);
        // The key that cancels is swallowed as well: it ends the wait, but the keyboard never
        // shows it as pressed.
        Assert.Equal((1, 0, false), (canceled, done, keys[Key.Escape].WentDown));

        wait.Start();
        Press(Key.LeftShift);
        // Left shift is excluded and this button is not on the allowed list, so neither ends the
        // wait, and the click reaches the mouse as usual.
        SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.MouseDown, 0)); // the left button
        Ombra.Loop.Step(10);
        Assert.Equal((0, true), (done, Mouse.Current!.Left.Down));
        Press(Key.J);
        // The key is withheld at once, but the binding changes only in a later step, after some
        // time has passed.
        Assert.Equal((0, false, false), (done, keys[Key.J].WentDown, keys[Key.J].Down));
        Ombra.Loop.Step(10);
        Assert.Equal((1, 1, "<Keyboard>/j"), (canceled, done, Path("Inventory").EffectivePath));
    }

    /// <summary>
    /// The device is left out of the name, words are split at capitals and before a number, but F10
    /// stays in one piece.
    /// </summary>
    [Theory]
    [InlineData("<Keyboard>/leftBracket", "Left Bracket")]
    [InlineData("<Keyboard>/f10", "F10")]
    [InlineData("<Keyboard>/i", "I")]
    [InlineData("<Keyboard>/numpad7", "Numpad 7")]
    [InlineData("<Mouse>/scroll/y", "Scroll Y")]
    public void Without_a_keyboard_layout_keys_have_plain_names(string path, string name) => Assert.Equal(name, Binding.Display(path));

    private static void Press(Key key)
    {
        // No event for the release follows, so a key pressed this way stays held.
        SystemEvents.Queue.Add(new SystemEvent(SystemEventKind.KeyDown, 0) { Key = key });
        Ombra.Loop.Step();
    }

    private Binding Path(string action) => actions.Find(action)!.Bindings[0];
}
