/*
 * Checks the loading screen: its choice of picture and tip, and how long a drawn frame of it
 * counts. The constructor starts a client with one tip, sends drawing to a list and lets the game
 * read its frame count from a field that the tests move by hand. Load writes a layout with the
 * pictures asked for and loads a screen from it.
 */
namespace Velquor.Tests.Core;

public sealed class LoadingScreenTests : IDisposable
{
    private readonly TestClient _client = new();
    private readonly UiDrawList _drawn = new(16, 4);
    private int _frame = 1000;

    public LoadingScreenTests()
    {
        // With a single row the random tip is known beforehand.
        _client.Tables.Add("RamdomTip", new __TABLE_TEXTS { dwID = 7, szText = "Mud dries." });
        _client.Start();
        UiDraw.Sink = _drawn;
        Utilities.HostFrameCount = () => _frame;
    }

    public void Dispose() => _client.Dispose();

    private CUILoading Load(params string[] pictures)
    {
        _client.Layout("loading.uif", new UifNode
        {
            Region = new _RECT(0, 0, 1024, 768),
            Children =
            [
                .. pictures.Select(id => new UifNode { Type = UiNodeType.Image, Id = id, Region = new _RECT(0, 0, 1024, 768) }),
                new UifNode { Type = UiNodeType.String, Id = "Text_Info", Region = new _RECT(0, 700, 500, 720) },
                new UifNode { Type = UiNodeType.String, Id = "text_ramdomtip", Region = new _RECT(0, 600, 500, 620) },
            ],
        });
        var screen = new CUILoading();
        Assert.True(screen.LoadFromFile("loading.uif"));
        return screen;
    }

    [Fact]
    public void One_of_the_pictures_shows_with_a_tip()
    {
        using var screen = Load("img_0", "img_1", "img_3");
        // Numbering ends at the first gap, so img_3 does not count without img_2.
        Assert.Equal((2, "Mud dries."), (screen.ImageCount25, screen.Tip25));
        Assert.InRange(screen.ShownImage25(), 0, 1);
        Assert.Single(screen.m_Children, child => child is CQ7UIImage { m_bVisible: true } && child.m_szID != "img_3");
        using var bare = Load();
        Assert.Equal((0, -1), (bare.ImageCount25, bare.ShownImage25()));
    }

    [Fact]
    public void A_frame_of_it_hides_all_others_and_counts_for_three()
    {
        using var screen = Load("img_0");
        Assert.False(CUILoading.Ciziliyor25);
        // Drawn at frame 1000, so it counts for 1000, 1001 and 1002, and at 1003 it is over.
        screen.Render("Loading zone 21", 40);
        UiDraw.EndFrame();
        // The first operation carries the clear, which takes away what was drawn before it.
        Assert.True((_drawn.Front[0].State & UiOpState.ScreenClear) != 0);
        Assert.Equal("Loading zone 21", screen.GetChildByID<CQ7UIString>("Text_Info")!.m_szString);
        _frame += 2;
        Assert.True(CUILoading.Ciziliyor25);
        _frame++;
        Assert.False(CUILoading.Ciziliyor25);
    }
}
