/*
 * Measures controls in windows opened one after another on a phone client of 2400 × 1080. The
 * first test takes the height that a touch reaches, margin included, and the second the size of
 * the object as it is drawn. Both gather whatever falls short and fail once at the end, so that
 * one run names each control that is too small.
 */
namespace Velquor.Tests.Practice;

/// <summary>What is pressed in a hurry, or costs something when missed, is as high as a fingertip.</summary>
public sealed class FingerSizeTests
{
    // 6 mm on a phone of 6 inches, in units of its stage.
    private const float Fingertip = 110;

    [Fact]
    public void Buttons_that_were_too_low_reach_as_far_as_a_fingertip()
    {
        (string Window, string[] Names)[] cases =
        [
            ("re_cash_warehouse-Vip", ["btn_close", "btn_unlock"]),
            ("re_nation_select-Nations", ["btn_dorvask_selection", "btn_vant_selection", "btn_back"]),
            ("co_pet_hotkey-Skills", ["btn_attack", "btn_change"]),
            ("co_pet_hotkey-UprightSkills", ["btn_attack", "btn_change"]),
            ("mobil_seek-Board", ["btn_katil", "btn_pm"]),
        ];
        using var client = new WholeClient(ClientSetup.Phone with { Size = (2400, 1080) }).Start();
        var exhibits = Exhibit.All();
        var low = new List<string>();
        foreach (var (window, names) in cases)
        {
            // The last window goes before the next one opens, because names such as btn_close or
            // btn_ok are looked up among what is shown.
            Gallery.Clear(client);
            // Single throws if the name fits no exhibit or several, so a renamed window fails here
            // and is not passed over.
            exhibits.Single(exhibit => exhibit.Name == window).Open(client);
            client.Wait(0.5f);
            low.AddRange(names.Select(name => (name, High: TouchFaults.Reach(client.Shown(name)).Height)).Where(static found => found.High < Fingertip)
                .Select(found => $"{window}: {found.name} is {found.High:0} high"));
        }
        if (low.Count > 0)
            Assert.Fail(string.Join('\n', low));
    }

    /// <summary>What stands close together is large enough itself: no touch margin can help it.</summary>
    [Fact]
    public void Colours_and_rows_are_as_large_as_the_screen_allows()
    {
        // By how many the object is shared, each way
        (string Window, string Name, int Parts, float Least)[] cases =
        [
            ("re_charactercreate-Chosen", "img_palette", 8, 90),
            ("co_palette_us-Palette", "img_palette", 8, 70),
            ("re_chatroom_channellist-Rooms", "img_select", 1, 70),
            ("re_chatroom_room-Inside", "str_00", 1, 70),
            ("re_map1024-Empty", "satir_13", 1, 60),
            ("re_itemcombine-Combining", "btn_ok", 1, 100),
            ("re_itemdivide-Dividing", "btn_start", 1, 100),
            ("re_itemseal-Sealing", "btn_ok", 1, 100),
        ];
        using var client = new WholeClient(ClientSetup.Phone with { Size = (2400, 1080) }).Start();
        var exhibits = Exhibit.All();
        var small = new List<string>();
        foreach (var (window, name, parts, least) in cases)
        {
            Gallery.Clear(client);
            exhibits.Single(exhibit => exhibit.Name == window).Open(client);
            client.Wait(0.5f);
            var node = client.Shown(name);
            // Placed in the units of the window's own set, which are also those of the least sizes
            // above.
            var box = TouchFaults.Place(node, node.Up<UiWindow>()!.Set!);
            // The shorter side counts, divided by the parts that share it. A palette of 720 × 800
            // with 8 parts gives 90, which just passes where 90 is the least.
            if (Math.Min(box.Width, box.Height) / parts < least)
                small.Add($"{window}: {name} is {box.Width / parts:0} × {box.Height / parts:0}");
        }
        if (small.Count > 0)
            Assert.Fail(string.Join('\n', small));
    }
}
