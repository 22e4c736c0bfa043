/*
 * Tests the lookups of the content catalogs. Zones and effects are read from JSON files in a
 * temporary folder that is added to Assets as "test"; the other catalogs and rules are built in
 * code and asked directly. The cases settle which entry wins when a key is there twice, where case
 * matters, and what null, unknown or incomplete entries give.
 */
namespace Velquor.Tests.View;

public sealed class CatalogTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public CatalogTests() => Loop.Init(new LoopOptions { Headless = true });

    public void Dispose()
    {
        Assets.RemoveCatalog("test");
        _folder.Dispose();
    }

    [Fact]
    public void Zones_and_effects_of_the_content_reach_the_game()
    {
        ComponentTypes.Register(typeof(ZoneCatalogRecord).Assembly);
        Assert.Null(ZoneCatalogRecord.Load());
        Directory.CreateDirectory(_folder["catalog"]);
        File.WriteAllText(_folder["catalog/zones.json"], """{ "type": "ZoneCatalogRecord", "entries": [{ "zoneId": 7, "name": "marsh" }, { "name": "Hill", "mapSize": 257 }] }""");
        File.WriteAllText(_folder["catalog/fx.json"], """{ "type": "FxCatalogRecord", "entries": [{ "fxId": 9, "name": "Fire_Ball", "loop": true }] }""");
        Assets.AddFolder(_folder.Path, "test");

        var zones = ZoneCatalogRecord.Load()!;
        Assert.Equal((7, 513, 257, null), (zones.Find("MARSH")!.zoneId, zones.Find("marsh")!.mapSize, zones.Find("hill")!.mapSize, zones.Find("none")));
        Assert.Equal(@"zones\Marsh.gtd", ZoneCatalog.TerrainFileName("Marsh"));
        var fire = FxCatalogRecord.Load()!.Find("fire_ball")!;
        // The JSON leaves out scale and kind, so these are the defaults; the bundle key has the
        // name in lower case.
        Assert.Equal((@"fx\fire_ball.fxb", 1f, FxCatalogAsset.Kind.Particle, true), (fire.BundleKey, fire.scale, fire.kind, fire.loop));
    }

    [Fact]
    public void Sounds_are_found_by_file_and_by_number()
    {
        var catalog = new AudioCatalog
        {
            clips = [new() { file = "sound/hit.wav", address = "old" }, null, new() { file = "sound/hit.wav", address = "new" }],
            sounds = [new() { id = 1, clip = 2 }, new() { id = 2 }, new() { id = 3, clip = 7 }, null],
            bgm = [new() { key = "intro", address = "audio/bgm/intro" }],
            footsteps = [new() { moveSoundId = 10, surface = -1, soundId = 11 }],
        };
        Assert.Equal("new", catalog.FindByFile(@" \Sound\HIT.WAV")!.address);
        Assert.Null(catalog.FindByFile(null));
        // A sound's clip is an index into clips: 2 is the "new" entry, with the null counted.
        // Sound 2 names no clip and 7 is past the end; neither falls back to the first clip.
        Assert.Equal(["new", null, null, null], new[] { 1, 2, 3, 4 }.Select(id => catalog.FindBySoundId(id)?.address));
        Assert.Equal(("audio/bgm/intro", null, null), (catalog.BgmAddress("intro"), catalog.BgmAddress("Intro"), catalog.BgmAddress(null)));
        // Surface -1 has an entry; for surface 0 there is none, and the move sound's own number 10
        // comes back.
        Assert.Equal((11, 10), (catalog.FootstepSound(10, -1), catalog.FootstepSound(10, 0)));

        // A change to the list is sure to reach the lookups only after Invalidate. Before it the
        // test asks just for some entry, after it for the one that is left.
        catalog.clips.RemoveAt(2);
        Assert.NotNull(catalog.FindByFile("sound/hit.wav"));
        catalog.Invalidate();
        Assert.Equal("old", catalog.FindByFile("sound/hit.wav")!.address);
    }

    /// <summary>
    /// The Sound and Effect folders are dropped here, while the others stay and are joined by
    /// underscores.
    /// </summary>
    [Theory]
    [InlineData(@"Sound\Narration\Quest\Intro.wav", "narration_quest_intro")]
    [InlineData(@"Sound\Effect\Hit_01.wav", "hit_01")]
    [InlineData("PLAIN", "plain")]
    [InlineData(null, "")]
    public void A_clip_is_named_after_its_file(string? file, string key) => Assert.Equal(key, AudioCatalog.ClipKey(file));

    [Fact]
    public void Models_and_items_are_found_by_key_and_without_their_assets_they_are_not_there()
    {
        var (mesh, texture) = (new Mesh(), new Texture(1, 1));
        var characters = new CharacterCatalog
        {
            skins = [new() { key = "a", mesh = mesh }, new() { key = "b" }, null],
            textures = [new() { key = "t", texture = texture }],
            models = [new() { key = "m", lookId = 1 }, new() { key = "m", lookId = 2 }, new()],
        };
        Assert.Equal((mesh, null, null), (characters.SkinMesh("a"), characters.SkinMesh("b"), characters.SkinMesh(null)));
        // Of two models with one key the later counts, and case matters.
        Assert.Equal((texture, 2, null), (characters.Texture("t"), characters.FindModel("m")!.lookId, characters.FindModel("M")));

        var items = new ItemVisualCatalog
        {
            plugMeshes = [new() { key = "p", mesh = mesh }, new() { key = "q" }],
            items = [new() { itemIds = [9] }, new() { key = "i", itemIds = [1, 2], plugType = 1 }, new() { key = "i", itemIds = [2, 3], plugType = 2 }],
        };
        Assert.Equal((mesh, null), (items.PlugMeshOf("p"), items.PlugMeshOf("q")));
        // By key the later item wins, by id the earlier: id 2 is in both and gives plugType 1. The
        // item with id 9 has no key and is not found by its id either.
        Assert.Equal((2, 1, 2, null), (items.FindItem("i")!.plugType, items.FindItemById(2)!.plugType, items.FindItemById(3)!.plugType, items.FindItemById(9)));
    }

    [Fact]
    public void The_pieces_of_a_costume_lead_to_one_another()
    {
        var rules = new CostumeRules();
        Assert.Equal([126000u, 123000u, 0u], new[] { 108, 105, 107 }.Select(place => rules.FamilyItemId(123456, place)));
        // The digits split into 12, 3456, 78 and 9, and the second argument is added to the 3456;
        // a negative one adds nothing.
        Assert.Equal((@"Item\12_3458_78_9", @"Item\12_3456_78_9"), (CostumeRules.PartFileBase(123456789, 2), CostumeRules.PartFileBase(123456789, -5)));
        Assert.Equal(@"Chr\12_3456_78_9_1.q7fxplug", rules.GloveFxFile(123456789, 1, race: 1));
        Assert.Equal(@"Chr\12_3456_78_9_1_1.q7fxplug", rules.GloveFxFile(123456789, 1, race: 14));
        // Blue, green and red are the bytes from the top down, here 00, FF and 80; the lowest byte
        // is not part of the colour. When those three are all zero there is no colour.
        Assert.Equal((new Color32(128, 255, 0), null), (rules.HairColor(0x00FF80AA), rules.HairColor(0xAA)));
    }

    [Fact]
    public void A_frame_of_an_animation_lies_on_its_own_clip_or_on_the_timeline()
    {
        var (own, timeline) = (new Clip(), new Clip());
        var set = new AnimSet { Name = "set", timeline = timeline, states = [new() { clip = own, frameStart = 40 }, new() { frameStart = 40, sourceName = "", name = "x", strike1 = 7 }, null] };
        // On a state's own clip, time starts at frameStart: (55 - 40) / 30 = 0.5. Without one, the
        // frame counts from the start of the timeline: 55 / 30.
        Assert.True(set.TryResolve(0, 55, out var clip, out var time));
        Assert.Equal((own, 0.5f), (clip, time));
        Assert.True(set.TryResolve(1, 55, out clip, out time));
        Assert.Equal((timeline, 55 / 30f), (clip, time));
        foreach (var state in new[] { -1, 2, 3 })
            Assert.False(set.TryResolve(state, 0, out _, out _));

        var data = new __AnimData();
        set.ToAnimData(1, data);
        Assert.Equal(("", 40f, 30f, 7f), (data.szName, data.fFrmStart, data.fFrmPerSec, data.fFrmStrike1));
        Assert.Equal(["WalkBackward", "Anim20_Jump", "Anim-1"], new[] { (3, "x"), (20, "Jump"), (-1, "") }.Select(s => AnimSet.StateName(s.Item1, s.Item2)));

        set.timeline = null;
        set.states = [new() { name = "a", clip = own, framesPerSec = 0 }, new() { name = "b", frameStart = 1 }, new() { name = "c" }, null, new() { name = "d", clip = own, frameEnd = 9 }];
        var problems = new List<string>();
        Assert.Equal(5, set.Validate(problems));
        // State b has a start but no end, and no timeline to stand in for its clip. State c has
        // neither clip nor frames and brings no message, while the null state is named by its
        // index.
        Assert.Equal(["set: zaman çizgisi yok, b klipsiz", "set: a hız 0", "set: b kare sonu < başı", "set: durum 3 boş", "set: d saldırı vuruş karesi yok"], problems);
    }
}
