/*
 * Covers the parts that windows on small screens use besides slots: the stepper, touch margins
 * between neighbours, the selection frame, dragging of windows, Escape, tooltips and texts that
 * exist only as engine entities. The first two are tested on bare entities, the others on a window
 * loaded from a template. Window positions are pixels of a 1024 by 768 screen with y growing
 * downwards, while engine rects have y growing upwards, so the same place appears there with a
 * negative y. The private Drag moves a window by such pixels.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>What windows for small screens are made of besides.</summary>
public sealed class SmallScreenTests : TouchTest
{
    [Fact]
    public void A_stepper_counts_by_its_steps_and_stops_or_goes_round()
    {
        var row = new Entity("row", null, rect: true).Rect!;
        var stepper = UiKademeli.Kur(row, null);
        var told = new List<int>();
        stepper.Degisti = told.Add;
        // From 0 to 100 by tens there are 11 places, and 55 falls on place 5. A range with its
        // ends swapped and a step of 0 shrinks to a single place. The bar has one child for each
        // place.
        foreach (var (min, max, step, value, count, place) in ((int, int, int, int, int, int)[])[(0, 100, 10, 55, 11, 5), (5, 3, 0, 9, 1, 0)])
        {
            stepper.Ayarla(min, max, step, value, false);
            Assert.Equal((count, place, count), (stepper.Sayi, stepper.Sira, Child("iz").Child("cubuk")!.ChildCount));
        }
        // Steps of 2 from 0 cannot reach 3, so the stepper already stands on its last place, and a
        // step up tells nothing.
        stepper.Ayarla(0, 3, 2, 3, false);
        stepper.Adimla(1);
        // With true as the last argument it goes round: up from 3 to 0, then down from 0 to 3.
        // These are the two values told.
        stepper.Ayarla(0, 3, 1, 3, true);
        stepper.Adimla(1);
        stepper.Adimla(-1);
        Assert.Equal([0, 3], told);

        stepper.Ayarla(0, 4, 1, 2, false);
        stepper.Yerlestir(296, 8, 308, 58);
        // "arti" is 58 wide and ends at 308, so it begins at 250. The middle starts at 58 + 8 = 66
        // and stops 8 before the button, at 242, which makes it 176 wide.
        Assert.Equal([(250f, 58f), (66f, 176f), (66f, 176f)], new[] { "arti", "iz", "deger" }.Select(name => (Child(name).Rect!.Pos.X, Child(name).Rect!.Size.X)));
        Assert.Equal((-38f, 18f, 36f), (Child("iz").Child("cubuk")!.Rect!.Pos.Y, Child("iz").Child("cubuk")!.Rect!.Size.Y, Child("deger").Rect!.Size.Y));

        Entity Child(string name) => stepper.Entity.Child(name)!;
    }

    /// <summary>
    /// Each box first reaches 12 pixels beyond its edges. A gap of 10 leaves 5 to each, 11 also 5,
    /// and 30 has room for both in full. A negative gap is an overlap: the reach drops to 0 on the
    /// axis where the boxes overlap less. With equal overlaps, or one box inside the other, nothing
    /// is cut.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 5, 12)]
    [InlineData(11, 0, 5, 12)]
    [InlineData(0, 0, 0, 12)]
    [InlineData(30, 0, 12, 12)]
    [InlineData(-10, -40, 0, 12)]
    [InlineData(-40, -10, 12, 0)]
    [InlineData(-20, -20, 12, 12)]
    [InlineData(-35, -35, 12, 12)]
    public void Neighbours_reach_half_the_way_to_each_other(float gapX, float gapY, float reachX, float reachY)
    {
        var parent = new Entity("parent", null, rect: true);
        var first = Box(0, 0, 40);
        var second = gapX == -35 ? Box(5, 5, 20) : Box(40 + gapX, gapY < 0 ? 40 + gapY : 0, 40); // the last one lies inside
        UiDokunmaCakisma.CozAgac(parent);
        // A negative inset widens the hit area, hence the signs. Compared are the sides that face
        // each other: right and upper of the first box, left and lower of the second.
        Assert.Equal((reachX, reachY), (-first.HitInset.Z, -first.HitInset.W));
        Assert.Equal((reachX, reachY), (-second.HitInset.X, -second.HitInset.Y));

        GuiImage Box(float x, float y, float size)
        {
            var rect = new Entity("box", parent, rect: true).Rect!;
            rect.AnchorMin = default;
            rect.AnchorMax = default;
            rect.Pivot = default;
            rect.Pos = new Vector2(x, y);
            rect.Size = new Vector2(size);
            var image = rect.Entity.Add<GuiImage>();
            image.HitInset = new Vector4(-12);
            return image;
        }
    }

    [Fact]
    public void One_frame_shows_which_of_the_siblings_is_selected()
    {
        Template("ferry", kids: Node(UiNodeType.Image, "a", 0, 0, 40, 20) + "," + Node(UiNodeType.Image, "b", 50, 10, 40, 20));
        var window = Load(new CQ7UIBase());
        var (a, b) = (COfflineUI.Find(window, "a"), COfflineUI.Find(window, "b"));
        CMobilSecim25.Cerceve(a, true);
        CMobilSecim25.Cerceve(b, true);
        // The frame has gone over to b by now, so switching a off must not hide it.
        CMobilSecim25.Cerceve(a, false);
        var frame = Go(window).Child("mobil_secim")!;
        // The frame stands out 3 pixels on each side of the 40 by 20 picture.
        Assert.Equal((true, new Vector2(46, 26)), (frame.Active, frame.Rect!.Size));
        // The frame is centred on b: half of 40 to the right and half of 20 down, scaled from game
        // pixels to world units.
        Assert.Equal(0, Vector3.Distance(frame.Position, Go(b!).Position + new Vector3(20, -10, 0) * (1080 / 768f)), 0.01f);
        CMobilSecim25.Cerceve(b, false);
        Assert.False(frame.Active);
    }

    [Fact]
    public void A_window_is_dragged_inside_the_screen_and_comes_back_there()
    {
        TestPlayer.Name = "Merel";
        Template("ferry");
        var window = Load(new NotingWindow());
        var shown = Set.Find("ferry")!;
        var drag = shown.Entity.Get<UiWindowDrag>()!;
        // Ends where the drag began, so the window has not moved and no place is stored.
        Drag(shown.Entity, 0, 0);
        Assert.Equal(0, WindowLayoutStore.Instance.Count("Merel"));
        Drag(shown.Entity, 20, -10);
        // An up of -10 moves the window down, from 50 to 60.
        Assert.Equal((new _POINT(120, 60), 1), (window.GetPos(), WindowLayoutStore.Instance.Count("Merel") > 0 ? 1 : 0));
        Drag(shown.Entity, -500, 500);
        // Far beyond the upper left corner the window stops at (0, 0).
        Assert.Equal(default, window.GetPos());
        drag.YalnizYatay = true;
        Drag(shown.Entity, 2000, -300);
        // Only sideways moves count now, so y stays 0 in spite of the -300. The window is 200 wide
        // and stops when its right edge meets the screen's.
        Assert.Equal(new _POINT(1024 - 200, 0), window.GetPos());
        shown.SetKind(WindowKind.Hud);
        Drag(shown.Entity, -50, 0);
        // A window of kind Hud is not dragged, so it stays at 1024 - 200.
        Assert.Equal(824, window.GetPos().x);
    }

    [Fact]
    public void Escape_closes_a_window_but_not_the_log_in()
    {
        Template("ferry");
        var window = Load(new NotingWindow());
        CGameProcedure.s_pProcActive = new CGameProcedure();
        Assert.Equal((false, true), (Set.Escape(), window.m_bVisible));
        CGameProcedure.s_pProcActive = null;
        Assert.Equal((true, false), (Set.Escape(), window.m_bVisible));
    }

    [Fact]
    public void A_tooltip_stays_on_the_screen()
    {
        Template("ferry", kids: Node(UiNodeType.Image, "lamp", 0, 0, 40, 40, """{ "type": "GuiImage" }""", meta: """, "tooltip": "A lantern. It was lit once." """));
        var window = Load(new CQ7UIBase());
        var shown = Set.Find("ferry");
        // The first call puts a trigger on the one control with a tooltip; the second finds it
        // there and adds none.
        Assert.Equal((1, 0), (UiTooltipTrigger.Install(shown), UiTooltipTrigger.Install(shown)));
        var box = UiTooltip.For(Set);
        var rect = box.Entity.Rect!;
        Loop.Step();
        Point(Go(window.m_Children[0]));
        // The pointer is in the middle of the lamp, at (120, 70), and the box opens 12 to the
        // right of it and 16 below.
        Assert.Equal((true, new Vector2(132, -86)), (box.Visible, new Vector2(MathF.Round(rect.Pos.X), MathF.Round(rect.Pos.Y))));
        window.SetPos(980, 740);
        Loop.Step();
        Point(Go(window.m_Children[0]), 0.6f);
        // Near the corner the box is pushed back until its right and lower edges meet those of the
        // screen.
        Assert.Equal((1024 - rect.Size.X, rect.Size.Y - 768), (rect.Pos.X, rect.Pos.Y));
        Point(Go(window), 0.01f, 0.01f);
        Assert.False(box.Visible);
        box.Show(string.Join(' ', Enumerable.Repeat("reed", 60)), default);
        // A long text is wrapped at about this width instead of running on in one line.
        Assert.InRange(rect.Size.X, 290, 320);
    }

    [Fact]
    public void The_games_windows_reach_what_only_the_engine_has()
    {
        // The title has a control in the game; price and zemin:price are no nodes and exist only
        // as entities of the engine.
        Template("ferry", more: """, "set": "Mobil", "generatorVersion": 200 """, kids: string.Join(',',
            Node(UiNodeType.String, "title", 0, 0, 90, 20, """{ "type": "GuiText" }"""),
            """{ "name": "zemin:price", "rect": {} }, { "name": "price", "rect": { "size": [20, 10] }, "components": [ { "type": "GuiText", "size": 20 } ] }"""));
        var window = Load(new CQ7UIBase());
        CMobilVeri25.DizgiYaz(window, "title", Q7Lang.ToGame("Şişko"));
        CMobilVeri25.DizgiYaz(window, "price", "two coins");
        Assert.Equal(("Şişko", "two coins"), (Text("title").Text, Text("price").Text));
        // The control keeps the text in the game's own encoding, while the entity shows it
        // decoded.
        Assert.Equal(Q7Lang.ToGame("Şişko"), COfflineUI.Find<CQ7UIString>(window, "title")!.m_szString);
        CMobilVeri25.YerliGoster(window, "price", false);
        // Hiding price also hides the entity with the same name after "zemin:".
        Assert.Equal((false, false), (Text("price").Entity.Active, Go(window).Child("zemin:price")!.Active));
        CMobilVeri25.YerliSecili(window, "title", true);
        Assert.Equal(new Color32(255, 246, 192), (Color32)Text("title").Color);
        CMobilVeri25.YerliYaziAra(window, "pri", "three");
        Assert.Equal("three", Text("price").Text);

        object? known = null;
        // The first call fills known, so the second, for the same window, sees no need to search
        // again.
        Assert.Equal((true, false, true), (CMobilVeri25.AramaGerek(window, ref known), CMobilVeri25.AramaGerek(window, ref known), CMobilVeri25.MobilPrefab(window)));
        Assert.Null(CMobilVeri25.YerliBul(new CQ7UIBase(), "price"));

        var (title, shown) = (COfflineUI.Find<CQ7UIString>(window, "title")!, Text("title"));
        var size = shown.Size;
        title.SetString(new string('w', 60));
        // 0.7 is the smallest share of the original size. Sixty letters do not fit even then, so
        // the size stops there; the short text afterwards gets the full size back.
        CMobilVeri25.YerliSigdir(title, 0.7f);
        Assert.Equal(0.7f * size, shown.Size, 0.01f);
        title.SetString("w");
        CMobilVeri25.YerliSigdir(title, 0.7f);
        Assert.Equal(size, shown.Size);
        Go(title).Rect!.Size = new Vector2(90, 4);
        // The rect hangs from its upper edge, so its middle lies half of its height of 4 below
        // Pos.Y. The rect must grow evenly around this point.
        var middle = Go(title).Rect!.Pos.Y - 2;
        CMobilVeri25.YerliKisalt(title);
        Assert.True(Go(title).Rect!.Size.Y > size);
        Assert.Equal(middle, Go(title).Rect!.Pos.Y - Go(title).Rect!.Size.Y / 2, 0.01f);

        GuiText Text(string name) => Go(window).Child(name)!.Get<GuiText>()!;
    }

    // By so many pixels of the game's screen.
    private void Drag(Entity window, float right, float up)
    {
        var size = window.Rect!.Rect.Size;
        Point(window, 0.5f, 0.5f);
        Hold(true);
        Point(window, 0.5f + 40 / size.X); // far enough to be a drag, which begins here
        // The way is measured from where the drag began, 40 pixels right of the middle, so 40 is
        // added again. Point takes fractions of the window, hence the division by its size.
        Point(window, 0.5f + (right + 40) / size.X, 0.5f + up / size.Y);
        Hold(false);
    }
}
