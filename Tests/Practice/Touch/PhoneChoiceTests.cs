/*
 * Asks through static entries of CMobilSecim83 and answers by tapping named buttons, while
 * callbacks gather the answers in two lists. The questions share one box, so their order matters:
 * the second count stays unanswered until the ticks replace it. At the end the lists prove that
 * neither the replaced nor the cancelled question has called back.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Questions for a quantity and for ticks, answered by finger.</summary>
public sealed class PhoneChoiceTests
{
    [Fact]
    public void A_quantity_is_chosen_and_ticks_are_set_or_nothing_is_answered()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        var (counts, ticks) = (new List<int>(), new List<bool[]>());

        CMobilSecim83.AdetSor!("Store", "How many baskets?", 25, count => $"{7 * count} TC", counts.Add);
        client.Step(2);
        client.Tap("btn_adet");
        client.Step(2);
        client.Picture("touch/choice-count");
        Assert.True(client.Shows("adet_10"));
        Assert.False(client.Shows("adet_11"));
        client.Tap("adet_3");
        client.Step(2);
        // Three baskets at 7 each make 21, so the total follows the count just tapped.
        Assert.Equal(("3  ▼", "21 TC"), (client.Shown("btn_adet").Down<GuiText>()!.Text, client.Shown("toplam").Get<GuiText>()!.Text));
        client.Tap("btn_tamam");
        Assert.Equal([3], counts);

        // A new question takes the place of one that nobody has answered.
        CMobilSecim83.AdetSor("Store", "How many baskets?", 1, _ => "", counts.Add);
        // One starting tick for three options leaves the other two unset; tapping the third gives
        // true, false, true.
        CMobilSecim83.TikSor!("Title", "What of it?", ["Effect", "Name", "Both"], [true], ticks.Add);
        client.Step(2);
        client.Tap("tik_2");
        client.Tap("btn_tamam");
        Assert.Equal([true, false, true], Assert.Single(ticks));

        CMobilSecim83.AdetSor("Store", "How many baskets?", 0, _ => "", counts.Add);
        client.Step(2);
        client.Tap("btn_iptal");
        client.Step(2);
        Assert.False(MobilSecimKutu.IsOpen);
        Assert.Equal([3], counts);
    }
}
