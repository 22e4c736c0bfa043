/*
 * Drives the card window of achievements and the paged window of titles inside a running client,
 * with no server answers for their data. A test hangs recorders on the windows' static host hooks,
 * hands in made-up rows, clicks controls by name, then compares the shown texts and the recorded
 * requests. Sample supplies the rows for both tests and for an exhibit elsewhere, so the numbers
 * expected here follow from its formulas.
 */
using Row = Velquor.Core.COffline2622Achieve.Row;

namespace Velquor.Tests.Practice;

/// <summary>The newer windows of achievements and titles, which nothing in the game opens yet.</summary>
public sealed class AchievementCardTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();

    /// <summary>
    /// xUnit makes a new instance per test, so each one starts with a fresh client that has entered
    /// the world.
    /// </summary>
    public AchievementCardTests() => _client.EnterWorld();

    public void Dispose() => _client.Dispose();

    /// <summary>Achievements of all sections, in two categories.</summary>
    public static List<Row> Sample() =>
    [
        .. Enumerable.Range(1, 24).Select(id => new Row
        {
            Id = id, Tab = id % 5, Group = id % 2, Points = 5 * id, Name = $"Deed {id}", Target = 10, Progress = id % 10,
            State = id % 6 == 0 ? 4 : id % 7 == 0 ? 5 : 1, Seconds = id % 5 == 4 ? 60 : 0, TitleName = id == 1 ? "Reed Warden" : "",
            RewardItem = id % 3 == 0 ? BagPlay.Broth : 0, RewardCount = 5,
        }),
    ];

    [Fact]
    public void Cards_open_take_rewards_and_start_challenges()
    {
        // The hooks are static and write into one list, so the final comparison checks the order
        // of the requests as well as their content.
        var asked = new List<string>();
        (COffline2622Achieve.HostRequest, COffline2622Achieve.HostClaim) = (() => asked.Add("list"), id => asked.Add($"claim {id}"));
        COffline2622Achieve.HostChallenge = (starts, id) => asked.Add($"{(starts ? "start" : "stop")} {id}");
        COffline2622Achieve.Open(true);
        COffline2622Achieve.Rows(Sample());
        var window = COffline2622Achieve.s_pInstance!;
        // States 4 and 5 both count as done: ids 6, 12, 18, 24 and 7, 14, 21 make 7 of 24. Section
        // 0 holds 5, 10, 15 and 20, none of them done.
        Assert.Equal(("7/24", "0/4"), (window.TextOf("str_GraphValue_5"), window.Control("Base_Summary").TextOf("str_GraphValue_0")));

        _client.Click(window.Control("btn_Section_1"));
        // Section 1 holds 1, 6, 11, 16 and 21. Category 0 keeps the even ones, 6 and 16, of which
        // 6 is done.
        Assert.Equal(("1/1", "> All", "  Category 0 (1/2)"), (window.TextOf("str_page"), window.TextOf("str_Category_0"), window.TextOf("str_Category_1")));
        _client.Click(window.Control("card_0").Control("btn_open"));
        // An open card pushes the next one down by its full open height.
        Assert.Equal((0, COffline2622Achieve.CARD_OPEN_H), (window.m_iOpenCard, window.Control("card_1").m_rcRegion.top - window.Control("card_0").m_rcRegion.top));
        _client.Picture("achievements/later-cards");
        _client.Click(window.Control("str_Category_1"));
        Assert.Equal([6, 16], window.Filtered().Select(row => row.Id));
        _client.Click(window.Control("card_0").Control("btn_Complete"));

        _client.Click(window.Control("btn_Section_4"));
        // The same button claims or starts, depending on the row: id 6 had state 4, while id 4 has
        // state 1 and 60 seconds.
        _client.Click(window.Control("card_0").Control("btn_Complete"));
        COffline2622Achieve.ChallengeStarted(4, 3);
        Assert.Equal("Running: 4 / 10", window.Control("card_0").TextOf("str_Content"));
        // The challenge was started with 3 seconds, so 3.2 pass its end and the window itself asks
        // for the stop.
        _client.Wait(3.2f);
        Assert.Equal(["list", "claim 6", "start 4", "stop 4"], asked);
        // Tab is id % 5, so no row falls into section 5 and the first card has to vanish.
        _client.Click(window.Control("btn_Section_5"));
        Assert.False(window.Control("card_0").m_bVisible);
    }

    [Fact]
    public void Titles_are_paged_and_only_earned_ones_can_be_worn()
    {
        var worn = new List<int>();
        (COffline2622Title.HostSelectTitle, COffline2622Title.HostSelectSkillTitle) = (worn.Add, worn.Add);
        COffline2622Achieve.Rows(Sample());
        COffline2622Title.Open(false);
        COffline2622Title.Titles([.. Enumerable.Range(0, 20).Select(id => new COffline2622Title.TitleRow
        {
            Id = id + 1, AchievementId = id, Name = $"Title {id}", Effects = id == 0 ? "HP +5\nMP +5" : "", Condition = $"Deed {id}",
        })], 1);
        COffline2622Title.CurrentSkill(1);
        var window = COffline2622Title.s_pInstance!;
        Assert.Equal(("1/4", "Title 0 (in use)", "Select a title."),
            (window.TextOf("str_page"), window.Control("group_title_0").TextOf("str_title"), window.TextOf("str_title_explain")));
        // The star marks the skill title in use. Line breaks in the effects become commas, and a
        // title without effects shows a dash.
        Assert.Equal(["* Title 0: HP +5, MP +5", "Title 6: -"], COffline2622AchieveMini.s_Lines.Take(2));
        _client.Step(2);
        _client.Click(window.Control("group_title_0"));
        _client.Click(window.Control("btn_apply"));
        _client.Click(window.Control("group_title_1"));
        Assert.Equal("Condition: Deed 1", window.TextOf("str_title_condition"));
        // One press of apply calls both hooks with the title's Id, 1, not its place, 0. Selecting
        // the next title adds nothing.
        Assert.Equal([1, 1], worn);
        _client.Picture("achievements/later-titles");
        _client.Click(window.Control("btn_right"));
        // Turning the page drops the selection.
        Assert.Equal("Select a title.", window.TextOf("str_title_explain"));
        window.Close();
        Assert.False(COffline2622AchieveMini.s_pInstance!.m_bVisible);
    }
}
