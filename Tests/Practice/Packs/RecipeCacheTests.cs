/*
 * Checks a cache on disk that keeps what recipes make and runs a recipe's Make only when no
 * fitting entry is there. MakeHeron counts its runs in _made, so a test can tell a kept result
 * from a new one, and Entries shows the files the cache holds. Each test has its own folder, and
 * several caches may work on the same one.
 */
using System.Text;

namespace Velquor.Tests.Practice;

public sealed class RecipeCacheTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly RecipeCache _cache;
    private int _made;

    public RecipeCacheTests()
    {
        _cache = new RecipeCache(_folder["made"]);
        Directory.CreateDirectory(_folder["models"]);
        File.WriteAllText(_folder["models/heron.txt"], "beak");
    }

    /// <summary>
    /// A new recipe on each call, so nothing can be kept in the object itself: the cache has to
    /// know it by its name, sources, code and values.
    /// </summary>
    private Recipe Heron => new("figures/heron", MakeHeron) { Sources = [_folder["models"]], Code = ["Practice/Builder/Sounds"] };

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void A_thing_is_made_again_only_when_its_sources_code_or_values_differ()
    {
        Assert.Equal("beak"u8, _cache.Get(Heron).Single().Content);
        File.WriteAllText(_folder["elsewhere.txt"], "");
        Assert.Equal("beak"u8, new RecipeCache(_folder["made"]).Get(Heron).Single().Content);
        // The second cache found the entry on disk, and the extra file lies outside the recipe's
        // sources, so Make has run just once.
        Assert.Equal(1, _made);

        File.WriteAllText(_folder["models/heron.txt"], "wing");
        Assert.Equal("wing"u8, _cache.Get(Heron).Single().Content);
        File.WriteAllText(_folder["models/new.txt"], "");
        _cache.Get(Heron);
        _cache.Get(Heron with { Values = "larger" });
        _cache.Get(Heron with { Code = ["Practice/Builder/Pictures"] });
        // One run each for the first text, the changed text, the new file in the source folder,
        // the other values and the other code. Only three of the five results stay on disk.
        Assert.Equal(5, _made);
        Assert.Equal(3, Entries().Length);
    }

    [Fact]
    public void A_damaged_entry_is_made_again()
    {
        _cache.Get(Heron);
        var bytes = File.ReadAllBytes(Entries().Single());
        // One bit of the stored content is changed, so the cache has to notice it from the entry
        // alone: the sources are the same.
        bytes[bytes.AsSpan().IndexOf("beak"u8)] ^= 1;
        File.WriteAllBytes(Entries().Single(), bytes);
        Assert.Equal("beak"u8, _cache.Get(Heron).Single().Content);
    }

    [Fact]
    public void What_another_recipe_made_is_kept_once_and_made_again_when_it_is_gone()
    {
        var pair = Heron with { Name = "pair", Make = () => [.. _cache.Get(Heron), new DataFile("nest", "reeds"u8.ToArray())] };
        _cache.Get(pair);
        // Only one entry holds the heron's bytes, so the entry of the pair refers to them and has
        // no copy.
        var heron = Assert.Single(Entries(), entry => File.ReadAllBytes(entry).AsSpan().IndexOf("beak"u8) >= 0);
        Assert.Equal("beak"u8, _cache.Get(pair)[0].Content);
        Assert.Equal(1, _made);

        File.Delete(heron);
        Assert.Equal(["beak", "reeds"], _cache.Get(pair).Select(file => Encoding.UTF8.GetString(file.Content)));
        // With the heron's entry gone, the pair cannot be put together from the folder, and the
        // heron is made a second time.
        Assert.Equal(2, _made);
    }

    [Fact]
    public void Builders_that_share_the_folder_all_get_their_own_version()
    {
        Parallel.For(0, 200, i =>
        {
            var version = (byte)(i % 7); // more than are kept, so that entries go while others are read
            var recipe = Heron with { Values = $"{version}", Make = () => [new DataFile("x", [.. Enumerable.Repeat(version, 100_000)])] };
            var content = new RecipeCache(_folder["made"]).Get(recipe).Single().Content;
            // IndexOfAnyExcept gives -1 only if every byte is this builder's version, so a mixed
            // or half-written entry would show.
            Assert.Equal((100_000, -1), (content.Length, content.AsSpan().IndexOfAnyExcept(version)));
        });
    }

    [Fact]
    public void Files_come_in_the_order_of_the_recipes_and_faults_as_they_were_thrown()
    {
        var names = Enumerable.Range(0, 40).Select(i => $"thing{i}").ToArray();
        Assert.Equal(names, _cache.Get(names.Select(name => Heron with { Name = name, Make = () => [new DataFile(name, [])] })).Select(file => file.Name));
        Assert.Throws<FormatException>(() => _cache.Get([Heron with { Make = () => throw new FormatException() }]));
        // Both recipes have the same name, which is refused within one call.
        Assert.Contains("two recipes", Assert.Throws<InvalidDataException>(() => _cache.Get([Heron, Heron])).Message);
        Assert.Contains("Nowhere", Assert.Throws<InvalidDataException>(() => _cache.Get(Heron with { Code = ["Practice/Nowhere"] })).Message);
    }

    private string[] Entries() => Directory.GetFiles(_folder["made"], "*", SearchOption.AllDirectories);

    private DataFile[] MakeHeron()
    {
        _made++;
        return [new DataFile("heron", File.ReadAllBytes(_folder["models/heron.txt"]))];
    }
}
