/*
 * Checks loading from the caller's side: keys, handles, callbacks, waiting, dependencies, scenes,
 * objects put in at run time and loose files. Most tests fill a PackageWriter, publish it and load
 * by key. A load ends through Ombra.Loop.Step, through Wait or inside a routine. Each handle is a
 * claim on its asset, and assets from packages die when the last claim is released.
 */
namespace Velquor.Tests.Engine.Assets;

public class LoadTests : AssetsTest
{
    /// <summary>
    /// The name in "type" selects this class, and the JSON names match the fields with a small
    /// first letter.
    /// </summary>
    public sealed class Song : Ombra.Record
    {
        public string Title = "";
        public List<float> Beats = [];
        public Texture? Cover;
    }

    private static readonly Color32 Red = new(255, 0, 0), Blue = new(0, 0, 255);

    /// <summary>
    /// Songs and Greeters are named as text in files and templates, so their assembly has to be
    /// registered before the first load.
    /// </summary>
    static LoadTests() => ComponentTypes.Register(typeof(Song).Assembly);

    private static PackageWriter Writer() => new(Ombra.Assets.PlatformFolder);

    [Fact]
    public void An_unknown_key_throws_and_starts_nothing()
    {
        var writer = Writer();
        writer.Add("a", AssetKind.Bytes, [1]);
        Publish(writer);
        // The key exists, but only as DataAsset; the type asked for is part of the question. Case
        // counts too, as "A" shows below.
        Assert.False(Ombra.Assets.Has<Texture>("a"));
        Assert.Equal("a", Assert.Throws<KeyMissing>(() => Ombra.Assets.Load<Texture>("a")).Key);
        Assert.Throws<KeyMissing>(() => Ombra.Assets.Load<DataAsset>("A"));
        Assert.True(Ombra.Assets.Has<DataAsset>("a"));
        // An unknown key adds nothing here and does not throw, unlike in Load.
        Assert.Equal(0, Ombra.Assets.BytesMissing(["a", "nowhere"]));
    }

    [Fact]
    public void Two_loads_of_one_key_are_one_and_both_callbacks_come_in_the_order_of_the_calls()
    {
        var writer = Writer();
        writer.Add("window", AssetKind.Template, new TemplateWriter("window").Save());
        Publish(writer);
        var calls = new List<string>();
        var first = Ombra.Assets.Load<Template>("window");
        first.Completed(_ => calls.Add("first"));
        var second = Ombra.Assets.Load<Template>("window");
        second.Completed(h => calls.Add($"second {h.Ok}"));
        // Callbacks wait for a step of the loop and are not called from within Load or Completed.
        Assert.Empty(calls);
        Patience.Until(() => first.Done, static () => Ombra.Loop.Step());
        Assert.Equal(["first", "second True"], calls);
        Assert.Same(first.Result, second.Result);
        // On a load that has ended, the callback runs inside Completed itself, so no further step
        // is needed.
        second.Completed(_ => calls.Add("at once"));
        Assert.Equal(3, calls.Count);
    }

    /// <summary>
    /// The largest picture is asked for first, so the work would tend to finish in the opposite
    /// order. One step has to end all three and still call back in the order of the calls.
    /// </summary>
    [Fact]
    public void Loads_that_end_in_one_frame_end_in_the_order_of_the_calls_whichever_thread_was_faster()
    {
        (string Key, int Side)[] pictures = [("large", 2000), ("middle", 500), ("small", 1)];
        var writer = Writer();
        foreach (var (key, side) in pictures)
            writer.Add(key, AssetKind.Texture, Picture(key + ".png", side, side, Red, Blue));
        Publish(writer);
        var ended = new List<string>();
        foreach (var (key, _) in pictures)
            Ombra.Assets.Load<Texture>(key).Completed(_ => ended.Add(key));
        Ombra.Loop.Step();
        Assert.Equal(["large", "middle", "small"], ended);
    }

    [Fact]
    public void Loads_arrive_while_a_routine_runs_without_frames()
    {
        var writer = Writer();
        writer.Add("a", AssetKind.Bytes, [1]);
        Publish(writer);
        var load = Ombra.Assets.Load<DataAsset>("a");
        // RunNow carries the routine to its end without a step of the loop, so the wait itself has
        // to let the load finish.
        Routine.RunNow(Waits());
        Assert.True(load.Ok);

        System.Collections.IEnumerator Waits()
        {
            yield return Wait.For(load);
        }
    }

    [Fact]
    public void Waiting_for_a_texture_ends_while_96_others_load()
    {
        var writer = Writer();
        var picture = Picture("p.png", 64, 64, Red, Blue);
        for (var i = 0; i < 97; i++)
            writer.Add($"src/{i}", AssetKind.Texture, picture);
        Publish(writer);
        var others = Enumerable.Range(0, 96).Select(i => Ombra.Assets.Load<Texture>($"src/{i}")).ToArray();
        // The last of 97 loads is waited for first, with no step in between. It must not depend on
        // the others being collected by a frame.
        var texture = Ombra.Assets.Load<Texture>("src/96").Wait()!;
        Assert.Equal((64, 64), (texture.Width, texture.Height));
        // Red is the colour of the top row, so Pixels starts at the top.
        Assert.Equal([255, 0, 0, 255], texture.Pixels()![..4]);
        foreach (var other in others)
            Assert.NotNull(other.Wait());
    }

    [Fact]
    public void Data_are_a_view_of_the_package_until_they_are_released()
    {
        byte[] bytes = [.. Enumerable.Range(0, 100_000).Select(i => (byte)(i * 7))];
        var writer = Writer();
        writer.Add("content/index", AssetKind.Bytes, bytes, "boot");
        Publish(writer);
        var handle = Ombra.Assets.Load<DataAsset>("content/index");
        // Copying the handle makes no second claim, unlike the second Load further down.
        var copy = handle;
        var data = handle.Wait()!;
        Assert.True(data.Bytes.Span.SequenceEqual(bytes));
        var view = data.Bytes;

        var other = Ombra.Assets.Load<DataAsset>("content/index");
        handle.Release();
        copy.Release(); // the same handle: nothing more is given back
        // The object converts to true while it lives. The claim of the other handle keeps it alive
        // here.
        Assert.True(data);
        Assert.False(copy.Valid);
        other.Release();
        Assert.False(data);
        Assert.True(data.Bytes.IsEmpty);
        // A view taken earlier throws after the release; otherwise it would reach into memory that
        // no longer belongs to the package.
        Assert.Throws<ObjectDisposedException>(() => view.Span[0]);
    }

    [Fact]
    public void What_a_window_needs_comes_first_and_stays_with_it()
    {
        Picture("hud/btn.png", 20, 10, Red, Blue);
        Picture("hud/frame.png", 30, 30, Red, Blue);
        Source("hud/frame.png.json", """{ "border": [1, 2, 3, 4], "pivot": [0, 1] }""");
        var window = new TemplateWriter("window");
        // The part after # names a sprite inside the atlas, so the window depends on the whole
        // atlas. The button's sprite stands alone under its own key.
        window.Component(0, "GuiImage", ("sprite", new AssetRef("ui/hud#btn", AssetKind.Sprite)));
        window.Component(0, "GuiButton", ("onPressed", new AssetRef("ui/icon", AssetKind.Sprite)));
        var writer = Writer();
        writer.Add("ui/hud", AssetKind.Atlas, Place("hud"));
        writer.Add("ui/icon", AssetKind.Sprite, Picture("icon.png", 5, 5, Blue, Red));
        writer.Add("ui/pc/window", AssetKind.Template, window.Save());
        // No call here adds "ui#main.0". The writer makes this texture itself when it lays single
        // sprites on a page.
        writer.Add("material", AssetKind.Material, Source("m.json", """{ "shader": "Gui", "queue": 3100, "values": [ { "name": "_BaseMap", "texture": "ui#main.0" } ] }"""));
        Publish(writer);

        var handle = Ombra.Assets.Load<Template>("ui/pc/window");
        var spawned = handle.Wait()!.Spawn();
        var atlas = Ombra.Assets.Load<Atlas>("ui/hud");
        var button = spawned.Get<GuiImage>()!.Sprite!;
        // The window and the separately loaded atlas share one sprite object, not two equal ones.
        Assert.Same(atlas.Wait()!.Get("btn"), button);
        Assert.Equal(("btn", 20f, 10f), (button.Name, button.Pixels.Width, button.Pixels.Height));
        Assert.Equal((new Vector4(1, 2, 3, 4), new Vector2(0, 1)), (atlas.Result!.Get("frame")!.Border, atlas.Result.Get("frame")!.Pivot));
        // The page holds the bottom row first.
        Assert.Equal([0, 0, 255, 255], button.Texture.Sample(new RectF(button.Pixels.X, button.Pixels.Y, 1, 1), 1, 1));
        // The picture is 10 high, so its red top row lies 9 above the lowest one.
        Assert.Equal([255, 0, 0, 255], button.Texture.Sample(new RectF(button.Pixels.X, button.Pixels.Y + 9, 1, 1), 1, 1));
        Assert.Equal("icon", spawned.Get<GuiButton>()!.OnPressed!.Name);

        atlas.Release();
        // The test's own claim on the atlas is gone, but the window still holds it. Releasing the
        // window below then takes the sprite and its texture along.
        Assert.True(button && button.Texture);
        handle.Release();
        Assert.False(button);
        Assert.False(button.Texture);

        var material = Ombra.Assets.Load<Material>("material").Wait()!;
        Assert.Equal(3100, material.Queue);
        Assert.Same(Ombra.Assets.Load<Texture>("ui#main.0").Wait(), material.Main);
    }

    [Fact]
    public void A_scene_stands_complete_before_anybody_hears_of_it()
    {
        var tree = new TemplateWriter();
        tree.Node("ground", -1, NodePlace.Start);
        // The component on the second node points to node 0. Its OnCreate reads that node's name
        // and scene, so both have to be in place before it runs.
        tree.Component(tree.Node("sky", -1, NodePlace.Start), "Greeter", ("other", new NodeRef(0)));
        var writer = Writer();
        writer.Add("zone/pellisar", AssetKind.Scene, tree.Save());
        Publish(writer);
        var heard = new List<string>();
        // Kept in a variable because the same delegate has to be removed again from the static
        // event.
        Action<Scene> listener = s => heard.Add($"loaded {s.Name} {s.Roots.Count}");
        World.SceneLoaded.Add(listener);
        var handle = Ombra.Assets.LoadScene("zone/pellisar");
        handle.Completed(h => heard.Add($"completed {h.Scene.Loaded}"));
        Patience.Until(() => handle.Done, static () => Ombra.Loop.Step());
        World.SceneLoaded.Remove(listener);
        // The world's event comes before the handle's own callback. The scene is named after the
        // last part of its key.
        Assert.Equal(["loaded pellisar 2", "completed True"], heard);
        var scene = handle.Scene;
        Assert.Equal("ground in pellisar", scene.Roots[1].Get<Greeter>()!.Seen);
        handle.Unload();
        Assert.False(scene.Loaded);
        Assert.False(handle.Valid);
    }

    public sealed class Greeter : Component
    {
        public Entity? Other;
        public string Seen = "";

        /// <summary>
        /// Other must be set from the template before this runs, or reading its name throws.
        /// </summary>
        protected override void OnCreate() => Seen = $"{Other!.Name} in {Other.Scene.Name}";
    }

    [Fact]
    public void An_object_made_at_run_time_gets_an_address_and_lives_on()
    {
        var (first, second) = (new Texture(1, 1), new Texture(2, 2));
        Ombra.Assets.Put("ui/crest", first);
        // An object that was put in is ready at once: Result is there without a wait or a step.
        Assert.Same(first, Ombra.Assets.Load<Texture>("ui/crest").Result);
        Ombra.Assets.Put("ui/crest", second);
        var handle = Ombra.Assets.Load<Texture>("ui/crest");
        Assert.Same(second, handle.Wait());
        // Releasing does not end an object that was put in. Only Destroy does, and the key goes
        // with it.
        handle.Release();
        Assert.True(second);
        second.Destroy();
        Assert.False(Ombra.Assets.Has<Texture>("ui/crest"));
    }

    [Fact]
    public void Records_of_the_game_come_from_loose_files_as_from_packages()
    {
        Picture("loose/covers/a.png", 4, 4, Red, Blue);
        var source = Source("loose/songs/one.json", """{ "type": "Song", "title": "Kamış", "beats": [1, 2.5], "cover": "covers/a" }""");
        Ombra.Assets.AddFolder(Place("loose"), "loose");
        var loose = Ombra.Assets.Load<Song>("songs/one");
        Check(loose.Wait()!);
        // Keys in a loose folder are the paths below it without their endings.
        Assert.Equal(["covers/a", "songs/one"], Ombra.Assets.Keys(""));
        Assert.False(Ombra.Assets.Has<Template>("songs/one"));
        // Without this release the next load could get the song already in memory and not the
        // changed file.
        loose.Release();

        // The wrong field stands on the second line, so that the line number in the message can be
        // checked.
        Source("loose/songs/one.json", "{ \"type\": \"Song\",\n\"titel\": \"x\" }");
        var bad = Ombra.Assets.Load<Song>("songs/one");
        Assert.Null(bad.Wait());
        Assert.EndsWith("one.json(2): Song has no field \"titel\".", bad.Error);
        bad.Release();

        Source("loose/songs/one.json", """{ "type": "Song", "title": "Kamış", "beats": [1, 2.5], "cover": "covers/a" }""");
        var writer = Writer();
        writer.Add("songs/one", AssetKind.Record, source);
        writer.Add("covers/a", AssetKind.Texture, Place("loose/covers/a.png"));
        Publish(writer);
        // With the loose catalog removed, the song below can come only from the package.
        Ombra.Assets.RemoveCatalog("loose");
        Check(Ombra.Assets.Load<Song>("songs/one").Wait()!);
        // The bad file was reported through the handle's Error alone and left nothing in the log.
        Assert.Empty(Log);

        static void Check(Song song)
        {
            // The file has no name; "one" is the last part of the key. The cover's width shows
            // that its reference was followed.
            Assert.Equal(("Kamış", "one", 4), (song.Title, song.Name, song.Cover!.Width));
            Assert.Equal([1, 2.5f], song.Beats);
        }
    }
}
