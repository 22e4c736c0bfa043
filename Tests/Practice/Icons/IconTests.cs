/*
 * Compares the icons that are made from recipes with what the client's tables ask for. One test
 * follows the names from the item and skill tables to textures and sprites, one matches portraits
 * with the people in the NPC table, and one makes the icons again to see that the result is
 * repeatable and that items differ. The last two take their icons from the shared RecipeCache, so
 * icons are not made anew for each test.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The icons of the practice realm, as the client finds them by its tables.</summary>
public sealed class IconTests
{
    private static readonly string s_sources = Path.Combine(ContentSources.Folder, "icons");

    [Fact]
    public void Every_item_and_every_skill_of_a_class_has_a_texture_and_a_sprite()
    {
        using var client = new WholeClient().Start();
        var items = CGameBase.s_pTbl_Items_Basic.Select(row => CGameBase.ItemIconFN(row.Value.dwIDIcon));
        // Rows with an iNeedSkill of 0 are left out as belonging to no class.
        var skills = CGameBase.s_pTbl_Skill.Where(row => row.Value.iNeedSkill != 0).Select(row => CGameBase.OfflineSkillIconFN(row.Value.dwID));

        Assert.All(items.Concat(skills).Append(@"UI\skillicon_enigma.dxt"), name =>
        {
            using var texture = new CQ7Texture();
            // One texture name leads to two sprite names, and both must exist.
            var (sprite, fallback) = UiTextureAddress.Of(name);
            Assert.True(FileIO.Exists(name) && texture.LoadFromFile(name), name);
            Assert.True(UiIcons.Exists(sprite) && UiIcons.Exists(fallback!), sprite);
        });
    }

    [Fact]
    public void Each_portrait_is_named_after_somebody_who_lives_in_the_realm()
    {
        // Names of both language columns count, so a portrait may follow either.
        var people = TableFile.Read(Path.Combine(ContentSources.Folder, "tables", "NPC.csv"))
            .SelectMany(row => new[] { row.Text("szName"), row.Text("szName.tr") }).Select(COffline2622QuestMap.PortraitOf).ToHashSet();
        var portraits = new IconMaker(s_sources).Recipes().SelectMany(recipe => RecipeCache.Shared.Get(recipe))
            .Select(icon => icon.Name).Where(name => name.StartsWith("npcimg", StringComparison.Ordinal)).ToList();
        // Assert.All passes on an empty list, so this keeps the test from succeeding without
        // portraits.
        Assert.NotEmpty(portraits);
        Assert.All(portraits, name => Assert.Contains(name, people));
    }

    [Fact]
    public void Icons_are_the_same_every_time_and_no_two_items_look_alike()
    {
        var recipes = new IconMaker(s_sources).Recipes().ToList();
        var kept = RecipeCache.Shared.Get(recipes);
        // The sheet is for looking at; no assertion reads it.
        var sheet = Path.Combine(ContentSources.Repository, "artifacts", "pictures", "icons", "all.png");
        Directory.CreateDirectory(Path.GetDirectoryName(sheet)!);
        File.WriteAllBytes(sheet, ContactSheet.Of([.. kept.Select(icon => ("", Pixmap.Read(icon)))], columns: 18).ToPng());

        // Make is called directly, past the cache. AsOrdered keeps the recipes' order, without
        // which the pairwise comparison would fail at random.
        var again = recipes.AsParallel().AsOrdered().SelectMany(recipe => recipe.Make());

        Assert.Equal(kept.Select(icon => icon.Content), again.Select(icon => icon.Content));
        // The pixels are compared rather than the files, as hex strings because arrays would
        // compare by reference.
        Assert.Distinct(kept.Where(icon => icon.Name.Contains("ItemIcon") && !icon.Name.Contains("noimage"))
            .Select(icon => Convert.ToHexString(Pixmap.Read(icon).Rgba)));
    }
}
