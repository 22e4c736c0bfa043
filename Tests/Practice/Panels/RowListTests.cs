namespace Velquor.Tests.Practice;

/// <summary>A list that is longer than its panel, on both sets of windows.</summary>
public sealed class RowListTests
{
    private const int Entries = 30;

    [Fact]
    public void A_long_list_scrolls_under_a_finger()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true, Size = (1920, 1080) }).Start();
        client.EnterWorld();
        var list = LongPanel.Opened();
        client.Step(3);
        client.Picture("panels/long-list");
        Assert.Equal((true, Entries, Entries), (list.Mobil, list.Rows.Capacity, list.Rows.Count));
        client.Drag(list.Rows.Row(6)!, list.Rows.Row(0)!);
        client.Wait(2);
        client.Picture("panels/long-list-dragged");
    }

    /// <summary>The party's score with more rows than a party has members.</summary>
    private sealed class LongPanel : CUIMobil25
    {
        public override string PcId => "re_party_score";
        public override string MobilId => "mobil_party_score";
        public override string Baslik => "A long list";

        public RowList Rows { get; private set; } = null!;

        public static LongPanel Opened()
        {
            LongPanel? panel = null;
            Get(ref panel)!.Open();
            return panel!;
        }

        public override void OnLoaded()
        {
            base.OnLoaded();
            Rows = new RowList(this, "lst_skor", "satir_skor", Entries, bKaydir: true);
        }

        public override void OnOpen()
        {
            Rows.Show(Math.Min(Entries, Rows.Capacity));
            for (var i = 0; i < Rows.Count; i++)
                Txt(Rows.Row(i), "txt_ad", $"Row {i}");
        }
    }
}
