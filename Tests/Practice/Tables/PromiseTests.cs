/*
 * Compares what the game promises its players with what its content holds: chat words with the
 * help, page names in the code with the site's files, events and card codes with the pages that
 * tell of them, and items with the ways to come by them. Apart from the first test, which also
 * enters the world with a client, the checks read the source files directly. The regular
 * expressions at the end pick words and item numbers out of plain text, so the wording and form of
 * those files matter.
 */
using System.Text.RegularExpressions;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the game offers is there: no word, page or thing that only its makers know of.</summary>
public sealed partial class PromiseTests
{
    // What quests give, in these columns.
    private static readonly string[] s_exchanges = ["Item_Exchange.csv", "Item_Exchange_exp.csv"], s_given = ["dwGive", "iItem"];

    // Things that a player cannot come by, and why.
    private static readonly Dictionary<uint, string> s_withoutSource = new()
    {
        [CGameBase.UNKNOWN_ITEM_TEMPLATE25] = "stands for what the tables do not know",
        [SealedExperience.EmptyJar] = "takes a hundred times what the road to the highest level brings",
        [810_355_000] = "is filled from such a jar",
        [810_356_000] = "is filled from such a jar",
        [810_357_000] = "is filled from such a jar",
    };

    [Fact]
    public void Each_chat_word_stands_in_the_help()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var help = Path.Combine(ContentSources.Tables, "help", "Help_Small_Class.csv");
        var topics = TableFile.Read(help);
        foreach (var column in (string[])["szText", "szText.tr"])
        {
            // The words without their slash, gathered from the topics of one language. The English
            // and the Turkish column are checked apart, so a word told in one does not excuse the
            // other.
            var told = ChatWord().Matches(string.Join('\n', topics.Select(topic => topic.Text(column)))).Select(word => word.Groups[1].Value).ToHashSet();
            // A command may have several words. It counts as told if one of them is in the help;
            // otherwise the message names them together.
            var untold = ChatCommandWords.All.Where(words => !words.Any(told.Contains)).Select(words => string.Join(" or ", words.Select(word => "/" + word)));
            Assert.True(!untold.Any(), $"{column} of {help} does not name {string.Join(", ", untold)}.");
        }
    }

    [Fact]
    public void Each_page_that_players_are_sent_to_is_on_the_realms_site()
    {
        var site = Path.Combine(ContentSources.Folder, "server", "site");
        // The constants are put straight behind the folder's path, so a page has to begin with a
        // slash. The cast requires that the public constants of GameSite are strings.
        var pages = typeof(GameSite).GetFields().Where(field => field.IsLiteral).Select(field => (string)field.GetRawConstantValue()!);
        Assert.All(pages, page => Assert.True(File.Exists(site + page + ".html"), page));
    }

    [Fact]
    public void The_sites_pages_have_the_hours_of_the_events_and_the_codes_of_the_cards()
    {
        var site = Path.Combine(ContentSources.Folder, "server", "site");
        var (events, news) = (File.ReadAllText(Path.Combine(site, "Events.html")), File.ReadAllText(Path.Combine(site, "News.html")));
        var plan = JsonFile.Read<NoticePlan>(Path.Combine(ContentSources.Folder, "server", "notices.json"));
        Assert.All(plan.Events, happening => Assert.Contains($"{happening.Name}</td><td>", events));
        // The hours must stand in the order of the plan and in one piece, as "18:00, 21:30". The
        // colon is escaped so that no culture replaces it.
        Assert.All(plan.Events, happening => Assert.Contains(string.Join(", ", happening.Times.Select(time => $"{time:HH\\:mm}")), events));
        var store = JsonFile.Read<StorePlan>(Path.Combine(ContentSources.Folder, "server", "store.json"));
        // The page shows codes in groups of four: ABCDEFGHIJKL is looked for as "ABCD EFGH IJKL".
        Assert.All(store.Cards, card => Assert.Contains(string.Join(' ', card.Code.Chunk(4).Select(part => new string(part))), news));
    }

    [Fact]
    public void Each_item_is_sold_dropped_made_or_given()
    {
        // What something needs is cut out before the search, since an item that is merely asked
        // for would otherwise count as given.
        var plans = Directory.GetFiles(Path.Combine(ContentSources.Folder, "server"), "*.json").Select(file => Needs().Replace(File.ReadAllText(file), ""));
        var shelves = ContentSources.FilesBelow(ContentSources.Tables, "itemsell_table.csv").Select(File.ReadAllText);
        // The last three digits are dropped, as 210001003 / 1000 * 1000 = 210001000, so that a
        // variant counts for its basic item.
        var found = plans.Concat(shelves).SelectMany(text => ItemNumber().Matches(text)).Select(number => uint.Parse(number.Value) / 1000 * 1000).ToHashSet();
        foreach (var row in s_exchanges.SelectMany(table => TableFile.Read(Path.Combine(ContentSources.Tables, table))))
            found.UnionWith(s_given.SelectMany(column => Enumerable.Range(0, 5).Select(place => (uint)row[column + place] / 1000 * 1000)));
        found.UnionWith([Rebirth.Scroll, CharacterSeals.Ring]);

        found.UnionWith(TableFile.Read(Path.Combine(ContentSources.Tables, "selftest", "Item_Org.csv")).Select(item => (uint)item["dwID"]));

        // An item passes if its basic number was found or if it is listed, with a reason, in
        // s_withoutSource. A new item without a source needs one or the other.
        var missing = TableFile.Read(Path.Combine(ContentSources.Tables, "Item_Org.csv"))
            .Where(item => !found.Contains((uint)item["dwID"] / 1000 * 1000) && !s_withoutSource.ContainsKey((uint)item["dwID"]));
        Assert.Empty(missing.Select(item => $"{item["dwID"]} {item.Text("szName")}"));
    }

    [GeneratedRegex(@"/(\w+)")]
    private static partial Regex ChatWord();

    [GeneratedRegex(@"\b\d{9}\b")]
    private static partial Regex ItemNumber();

    /// <summary>
    /// Matches a comment up to the end of its line, or "needs" with its object or list up to the
    /// first closing bracket. "needs": [210001000] vanishes whole.
    /// </summary>
    [GeneratedRegex(@"//.*|""needs"":\s*(\{[^}]*\}|\[[^\]]*\])")]
    private static partial Regex Needs();
}
