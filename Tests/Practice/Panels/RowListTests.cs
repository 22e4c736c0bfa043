/*
 * Checks one list of 30 entries with both kinds of input: with touch all rows exist and scroll,
 * with a mouse eight rows make up a page. LongPanel binds its rows when they are created and notes
 * in Tapped the index of each row that OnSlot receives; the tests compare these with the rows they
 * aimed at. Fingers is the platform that makes the client a touch one.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>A list that is longer than its panel, on both sets of windows.</summary>
public sealed class RowListTests
{
    private const int Entries = 30;

    [Fact]
    public void A_long_list_scrolls_under_a_finger_and_a_tap_meets_the_row_that_it_shows()
    {
        using var client = new WholeClient(ClientSetup.Phone with { BeforeStart = () => PlatformUi.Register(new Fingers()) }).Start();
        client.EnterWorld();
        var panel = LongPanel.Opened();
        client.Step();
        Assert.Equal((Entries, Entries), (panel.Rows.Capacity, panel.Rows.Count));
        // The two screen points are measured once, before anything scrolls, and used for all later
        // taps. What lies under them changes, which is what the test is about.
        var ((x, top), (_, bottom)) = (Shown(panel.Name(0)), Shown(panel.Name(6)));
        client.Click(x, top);
        client.Drag(x, bottom, x, top);
        // The list runs on after the finger has left it: the drag spans six rows, yet the tap
        // after two seconds meets row 21.
        client.Wait(2);
        client.Click(x, top);
        client.Picture("panels/long-list");
        // Back at the start of the list, the lower point means row 6 again.
        panel.Rows.Basa();
        client.Click(x, bottom);
        Assert.Equal([0, 21, 6], panel.Tapped);
    }

    [Fact]
    public void With_a_mouse_it_has_pages()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var panel = LongPanel.Opened();
        client.Step();
        Assert.Equal((8, 8), (panel.Rows.Capacity, panel.Rows.Count));
        client.Click(panel.Name(7));
        Assert.Equal([7], panel.Tapped);
        client.Click(COffline2622Window.Str(panel.Rows.Row(5), "txt_npc")!); // which is not bound, but its row is
        Assert.Equal([7, 5], panel.Tapped);
    }

    // Where the player sees the middle of a control.
    private static (int X, int Y) Shown(CQ7UIBase control)
    {
        // The middle comes from two opposite corners of the node as it is drawn, so it includes
        // scrolling, and is turned into the client coordinates that Click and Drag take.
        Assert.True(PortBridge.Current!.TryGetNode(control, out var node));
        var corners = new Vector3[4];
        node.Rect!.Corners(corners);
        var middle = VirtualScreen.ScreenToClient((corners[0].X + corners[2].X) / 2, (corners[0].Y + corners[2].Y) / 2);
        return ((int)middle.X, (int)middle.Y);
    }

    /// <summary>The party's score with more rows than a party has members.</summary>
    private sealed class LongPanel : CUIMobil25
    {
        public override string PcId => "re_party_score";
        public override string MobilId => "mobil_party_score";
        public override string Baslik => "A long list";

        public RowList Rows { get; private set; } = null!;

        public List<int> Tapped { get; } = [];

        public CQ7UIBase Name(int row) => Str(Rows.Row(row), "txt_ad")!;

        public static LongPanel Opened()
        {
            LongPanel? panel = null;
            Get(ref panel)!.Open();
            return panel!;
        }

        public override void OnLoaded()
        {
            base.OnLoaded();
            // Both tests pass bKaydir as true and still get capacities of 30 and 8, so the
            // platform has a say in whether the list scrolls.
            Rows = new RowList(this, "lst_skor", "satir_skor", Entries, bKaydir: true) { Created = Bind };

            void Bind(CQ7UIBase row)
            {
                BindTap(row);
                BindTap(Str(row, "txt_ad"));
            }
        }

        public override bool OnSlot(string szID, CQ7UIBase pNode)
        {
            // The node may be the row or its bound name; IndexOf yields the row's index for
            // either.
            Tapped.Add(Rows.IndexOf(pNode));
            return true;
        }

        public override void OnOpen()
        {
            // Showing is limited by the capacity: 30 rows with touch, min(30, 8) = 8 with a mouse.
            Rows.Show(Math.Min(Entries, Rows.Capacity));
            for (var i = 0; i < Rows.Count; i++)
                Txt(Rows.Row(i), "txt_ad", $"Row {i}");
        }
    }

    private sealed class Fingers : IPlatformUi
    {
        public UiSet Set => UiSet.Mobil;
        public bool TouchFirst => true;
    }
}
