/*
 * Tests COfflineUI, which builds controls from copies of others: clones, templates read from
 * layout files, frames, and scaled or widened groups. A copy has to refer to its own parts, keep
 * their order and take its place at the front of the new parent. Parts of the work are seen only
 * through static hooks, so the tests install a sink in UiNative25 or set TouchArea to watch it.
 */
namespace Velquor.Tests.Core;

public sealed class CopyTests : IDisposable
{
    private readonly UiStage _stage = new();

    public void Dispose()
    {
        // The table is static and one test fills it, so it is emptied for the tests that follow.
        CGameBase.s_pTbl_UI.Release();
        _stage.Dispose();
    }

    [Fact]
    public void A_copy_points_at_its_own_parts_and_keeps_their_order()
    {
        var window = _stage.Add(new TestWindow(0, 0, 300, 300));
        var source = window.Add(new CQ7UIScrollBar(), 0, 0, 20, 100, "bar");
        source.AddChild(new CQ7UIButton { m_dwReserved = 1 });
        source.AddChild(new CQ7UIButton());
        source.AddChild(new CQ7UITrackBar());
        source.LinkChildren25();
        source.SetRange(0, 50);

        var copy = Assert.IsType<CQ7UIScrollBar>(COfflineUI.CloneAt(source, window, 100, 50, "copy"));
        // Only the copy may move; the source stays at 0.
        copy.SetCurrentPos(7);
        Assert.Equal((0, 7, 50), (source.GetCurrentPos(), copy.GetCurrentPos(), copy.GetMaxPos()));
        // The track was added last and so is the first child. The copy's reference has to lead to
        // this one, not to the track of the source.
        Assert.Same(copy.m_Children[0], copy.m_pTrackBarRef);
        // The size of 20 by 100 is kept and the corner set to 100, 50.
        Assert.Equal((new _RECT(100, 50, 120, 150), "copy"), (copy.m_rcRegion, copy.m_szID));
        Assert.Same(copy, window.m_Children[0]);
        Assert.Null(COfflineUI.Clone(null, window));
    }

    [Fact]
    public void The_engines_side_finds_the_parts_of_a_copy_from_the_other_end()
    {
        var window = _stage.Add(new TestWindow(0, 0, 300, 300));
        var source = window.Add(new CQ7UIButton(), 0, 0, 50, 20);
        source.AddChild(new CQ7UIImage { m_szID = "picture" });
        source.AddChild(new CQ7UIString { m_szID = "caption" });
        var sink = new RecordingSink();
        string? seen = null;
        // The names are taken during the callback, because the order differs there: the sink sees
        // the oldest child first, while the finished copy has the newest first.
        sink.OnCloned = (_, clone) => seen = string.Join(' ', clone.m_Children.Select(child => child.m_szID));
        UiNative25.Install(sink);
        var copy = COfflineUI.Clone(source, window)!;
        Assert.Equal("picture caption", seen);
        Assert.Equal("caption", copy.m_Children[0].m_szID);
    }

    [Fact]
    public void Templates_follow_the_language()
    {
        CGameBase.s_pTbl_UI.m_Datas[1] = new __TABLE_UI_RESRC { dwID = 1, szHelp = "help.uif" };
        _stage.Layout("help.uif", new UifNode
        {
            Children = [new UifNode { Type = UiNodeType.Base, Children = [new UifNode { Type = UiNodeType.String, Payload = Text("Page 1") }] }],
        });
        Q7Lang.HostLoadTable = _ => "U\t\tPage 1\tSayfa 1";
        // The text lies one level down, and its beginning is enough to find it.
        Assert.Equal("Page 1", COfflineUI.FindString(COfflineUI.HelpTemplate(), "Page")!.m_szString);
        Q7Lang.SetLanguage(1);
        // The file name is found in any case. The search still goes by "Page" although the text
        // now reads "Sayfa 1", so callers need not know the language.
        var template = COfflineUI.FindString(COfflineUI.Template("HELP.uif"), "Page")!;
        Assert.Equal("Sayfa 1", template.m_szString);

        var window = _stage.Add(new TestWindow(0, 0, 300, 300));
        // The label takes the font height of 9 from the template, while text, colour and region
        // are its own.
        var label = COfflineUI.Label(window, template, "Own text", new _RECT(1, 2, 30, 40), Q7UIDef.UISTYLE_STRING_SINGLELINE, 0xFF112233, "label")!;
        Assert.Equal(("Own text", 0xFF112233, 9), (label.m_szString, label.m_Color, label.GetFontHeight()));
        // The text given by the caller is not tied to the template's, so a change of language
        // leaves it alone.
        window.ReapplyLanguage(0);
        Assert.Equal("Own text", label.m_szString);

        using var log = new LogLines();
        Assert.Null(COfflineUI.Template("missing.uif"));
        // The second request fails without a second warning.
        Assert.Null(COfflineUI.Template("missing.uif"));
        Assert.Single(log, line => line == "warn COfflineUI: cannot load missing.uif");
    }

    [Fact]
    public void A_frame_keeps_its_corners_and_stretches_the_rest()
    {
        var template = new CQ7UIBase();
        int[] edges = [0, 10, 90, 100];
        for (var i = 0; i < 9; i++)
        {
            var piece = new CQ7UIImage { m_szID = $"piece{i}" };
            // i % 3 is the column and i / 3 the row: piece 5 lies in column 2 and row 1, at 90,
            // 10, 100, 90.
            piece.SetRegion(new _RECT(edges[i % 3], edges[i / 3], edges[i % 3 + 1], edges[i / 3 + 1]));
            template.AddChild(piece);
        }
        var ornament = new CQ7UIImage { m_szID = "ornament" };
        ornament.SetRegion(new _RECT(40, 40, 60, 60));
        template.AddChild(ornament);

        var window = _stage.Add(new TestWindow(0, 0, 300, 300));
        // The frame is 50 wide and 200 high. The corners keep 10 by 10, so the middle piece gets
        // 30 by 180. The ornament is no part of the frame and is left out.
        COfflineUI.BuildFrame(window, template, 100, 100, 50, 200);
        Assert.Equal(9, window.m_Children.Count);
        Assert.Equal(new _RECT(100, 100, 110, 110), window.GetChildByID("piece0")!.m_rcRegion);
        Assert.Equal(new _RECT(110, 110, 140, 290), window.GetChildByID("piece4")!.m_rcRegion);
        Assert.Equal(new _RECT(140, 290, 150, 300), window.GetChildByID("piece8")!.m_rcRegion);

        template.RemoveChild(template.GetChildByID("piece4")!);
        template.RemoveChild(ornament);
        // With the middle piece gone the template no longer has its nine pieces, and nothing is
        // added to the window.
        COfflineUI.BuildFrame(window, template, 0, 0, 50, 50);
        Assert.Equal(9, window.m_Children.Count);
    }

    [Fact]
    public void Controls_are_scaled_with_all_their_parts()
    {
        var control = new TestWindow(10, 20, 310, 221);
        var part = control.Add(new CQ7UIImage(), 10, 20, 13, 25);
        // The point 10, 20 goes to 415, 209 and the rest is scaled around it. The height of 201
        // becomes 301.5 and is rounded to the even 302.
        COfflineUI.MobilOlcekle25(control, 1.5f, 10, 20, 415, 209);
        Assert.Equal((450, 302), (control.GetWidth(), control.GetHeight()));
        Assert.Equal(new _RECT(415, 209, 419, 217), part.m_rcRegion); // 4.5 and 7.5 go to the even number
        // A factor of 0 is ignored and leaves the size as it was.
        COfflineUI.MobilOlcekle25(control, 0, 0, 0, 0, 0);
        Assert.Equal(450, control.GetWidth());

        var group = new TestWindow(100, 0, 300, 50);
        var button = group.Add(new CQ7UIButton(), 180, 0, 220, 20, "btn_class_1");
        var caption = new CQ7UIBase();
        caption.SetRegion(new _RECT(190, 5, 210, 15));
        button.AddChild(caption);
        // The group is widened from its left edge at 100, so its right edge goes from 300 to 400.
        // A chosen child keeps its width and moves by its centre: 200 goes to 250, which puts the
        // left edge at 230. The caption moves along by the same 50.
        COfflineUI.MobilGenislet25(group, 1.5f, 100, child => child.m_szID.StartsWith("btn_class_", StringComparison.Ordinal));
        Assert.Equal((400, 40), (group.m_rcRegion.right, button.GetWidth()));
        Assert.Equal((230, 240), (button.m_rcRegion.left, caption.m_rcRegion.left));
    }

    [Fact]
    public void A_finger_gets_a_larger_area_than_the_eye()
    {
        var control = new TestWindow(100, 100, 140, 121);
        List<_RECT> areas = [];
        UiNative25.TouchArea = (_, area) => areas.Add(area);
        // 40 by 21 grows to 50 by 40. Of the 19 extra rows 9 go above and 10 below. The 10 extra
        // columns are shared for side 0, go to the right for 1 and to the left for -1.
        foreach (var side in (int[])[0, 1, -1])
            COfflineUI.MobilDokunma25(control, 50, 40, side);
        UiNative25.TouchArea = null;
        Assert.Equal([new _RECT(95, 91, 145, 131), new _RECT(100, 91, 150, 131), new _RECT(90, 91, 140, 131)], areas);
    }

    private static UifText Text(string text) => new(text, new UifFont("Arial", 9, 0, 0xFFFFFFFF));
}
