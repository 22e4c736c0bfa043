/*
 * Fits the rows of a settings panel to their kind of option, and the number box and the
 * description to the room around them. A row with a range gets a stepper beside a narrowed label,
 * and a row without one hides its stepper and widens the label. The number box goes one row below
 * the rows given, and the description fills what is left between the lowest visible row and the
 * frame. So the description has to be fitted after rows were shown, hidden or moved. The tick's
 * pictures are shared by all instances, while the last fit is kept for each.
 */
using System.Globalization;
using static Velquor.Core.CUIMobilAyar25;

namespace Velquor.UI.Mobil;

/// <summary>Arranges the rows of the settings by what their options can be set to.</summary>
internal sealed class SettingsArrangement : ISettingsArrangement
{
    /// <summary>
    /// Frame is only the beginning of a sprite's name, and Ticks is the atlas that holds both
    /// pictures of the tick.
    /// </summary>
    private const string Frame = "box_629d5ae750", Ticks = "ui_ayarlar";
    private const float Right = KADEME_X + KADEME_W, Gap = 12;

    // The tick's pictures: "empty" and "full".
    private static Sprite? s_OnayBos, s_OnayDolu;

    // The description as it was fitted last: its text and size, and the room that it had.
    private (string Text, float Size, float Room) _fitted;
    /// <summary>
    /// Kept between calls so that the window is not searched each time; found again once it is gone
    /// or belongs to another window.
    /// </summary>
    private GuiImage? _frame;

    public void Arrange(CQ7UIBase row, SettingsChoice? choice)
    {
        const float above = 8, switchWidth = 512, choiceWidth = 254;
        if (PortBridge.ObjectOf(row) is not { } node)
            return;
        // What rows have in other designs for a tick alone.
        node.Child("kutu")?.Get<GuiImage>()?.Enabled = false;
        var label = MobilPencereDuzen.Bul(node, "txt_onay_ad");
        if (label != null && MobilPencereDuzen.Yer(label, node) is var box)
            MobilPencereDuzen.Kutu(label, node, SATIR_YAZI_X, box.Y, choice == null ? switchWidth : choiceWidth, box.Height);
        MobilRefYerlesim.SyncPort(node.Up<UiWindow>()); // else the label has its old width again as soon as the game moves the panel

        // Hidden steppers are searched too, so a row that changes back to a range reuses its
        // stepper instead of getting a second one.
        var stepper = node.Down<UiKademeli>(inactive: true);
        if (choice is not var (min, max, value, step, names, changed))
        {
            stepper?.Entity.Active = false;
            return;
        }
        stepper ??= NewStepper(node, label?.Get<GuiText>());
        stepper.Entity.Active = true;
        // A number without a name is shown as itself: with three names, 0 to 2 give names and 3
        // gives "3".
        stepper.Metin = names == null ? null : number => names.ElementAtOrDefault(number) ?? number.ToString(CultureInfo.InvariantCulture);
        stepper.Degisti = changed;
        // Comes after the text and the callback, so that a reused stepper does not take the new
        // value with those of its former option.
        stepper.Ayarla(min, max, step, value, secici: names != null);
        stepper.Yerlestir(KADEME_X, above, KADEME_W, KADEME_H);
    }

    public void Tick(CQ7UIBase tick, bool on)
    {
        // As long as one picture is missing, each call asks for both again, and the tick keeps the
        // picture that it has.
        if (!s_OnayBos || !s_OnayDolu)
        {
            UiAtlasBinder.AtlasSprite(Ticks, "btn_water__normal", static sprite => s_OnayBos = sprite);
            UiAtlasBinder.AtlasSprite(Ticks, "btn_water__basili", static sprite => s_OnayDolu = sprite);
        }
        if ((on ? s_OnayDolu : s_OnayBos) is { Alive: true } shown && PortBridge.ObjectOf(tick)?.Get<GuiImage>() is { } image && image.Sprite != shown)
            image.Sprite = shown;
    }

    public void PlaceNumber(CUIMobilAyar25 panel, IReadOnlyList<CQ7UIBase> rows, string caption)
    {
        const float leastInput = 160, besideLabel = 20, besideText = 8;
        if (PortBridge.ObjectOf(panel) is not { } window || rows.Count == 0 || PortBridge.ObjectOf(rows[0]) is not { } first
            || MobilPencereDuzen.Bul(window, "kutu_deger") is not { } around || MobilPencereDuzen.Bul(around, "edt_deger") is not { } input)
            return;
        var row = MobilPencereDuzen.Yer(first, window);
        // The distance of the first two rows counts for all of them: rows at 100 and 156 give 56,
        // so below five rows the box starts at 100 + 5 * 56 = 380. A single row has no such
        // distance, hence its height plus 6.
        var pitch = rows.Count > 1 && PortBridge.ObjectOf(rows[1]) is { } second ? MobilPencereDuzen.Yer(second, window).Y - row.Y : row.Height + 6;
        var top = row.Y + pitch * rows.Count;
        MobilPencereDuzen.KutuCocuklu(around, window, row.X, top, row.Width, row.Height);

        var label = MobilPencereDuzen.Bul(around, "txt_deger_ad");
        if (MobilPencereDuzen.Yazi(label) is { } text)
            text.Text = caption;
        // The input begins where steppers do, or 20 after a longer caption, and ends at their
        // right edge. It keeps at least 160, at the cost of the caption's box. The caption must be
        // set before this, since its width is measured here.
        var width = Math.Max(leastInput, Right - Math.Max(KADEME_X, MobilPencereDuzen.En(MobilPencereDuzen.Yazi(label)) + SATIR_YAZI_X + besideLabel));
        MobilPencereDuzen.Kutu(label, window, row.X + SATIR_YAZI_X, top, Right - width - Gap - SATIR_YAZI_X, row.Height);
        var (left, above) = (row.X + Right - width, top + (row.Height - KADEME_H) / 2);
        MobilPencereDuzen.KutuCocuklu(input, window, left, above, width, KADEME_H);
        // What is typed keeps off the edges, so it does not count as covering the box.
        MobilPencereDuzen.Kutu(input.Get<GuiInput>()?.TextPart?.Entity, window, left + besideText, above, width - 2 * besideText, KADEME_H);
        MobilRefYerlesim.SyncPort(window.Get<UiWindow>());
    }

    public void FitDescription(CUIMobilAyar25 panel)
    {
        const float leastInset = 4, usualInset = 27, leastRoom = 40, least = 100;
        if (PortBridge.ObjectOf(panel) is not { } window || MobilPencereDuzen.Bul(window, "txt_aciklama") is not { } node || node.Get<GuiText>() is not { } text
            || MobilPencereDuzen.Bul(window, "satir_onay") is not { Parent: { } rows })
            return;
        if (!_frame || !_frame.Entity.IsUnder(window))
            (_frame, _fitted) = (FrameOf(window), default); // the panel of another character
        if (!_frame)
            return;
        RectF frame = MobilPencereDuzen.Yer(_frame.Entity, window), box = MobilPencereDuzen.Yer(node, window);
        var inset = box.X - frame.X;
        // The description keeps the same distance from the frame's bottom as from its left side. A
        // distance below 4 is not taken as a margin, and 27 is used.
        var floor = frame.Max.Y - (inset < leastInset ? usualInset : inset);
        // Without a visible row the room is endless, and the height then comes from the text
        // alone.
        var above = float.NegativeInfinity;
        foreach (var child in rows)
        {
            if (child.Active && (child.Name.StartsWith("satir_", StringComparison.Ordinal) || child.Name == "kutu_deger"))
                above = Math.Max(above, MobilPencereDuzen.Yer(child, window).Max.Y);
        }
        var room = floor - above - Gap;
        var now = (text.Text, MobilPencereDuzen.TabanBoy(text), room);
        // Ends the call before anything is moved if text, size and room are the same as last time.
        if (now == _fitted)
            return;
        _fitted = now;
        node.Active = room > leastRoom;
        if (!node.Active)
        {
            MobilMetinKaydir.Coz(text); // else the finger would still scroll it there, and not reach the rows
            return;
        }
        // The bottom edge stays and the box grows upwards. With a room of 180, a text that needs
        // 60 gets 100 and one that needs 250 gets 180; with a room of 70 the first one gets 70.
        var height = Math.Min(room, Math.Max(least, AciklamaBoy25(text, box.Width)));
        MobilPencereDuzen.Kutu(node, window, box.X, floor - height, box.Width, height);
    }

    /// <summary>The height that the description needs. In English: "description height".</summary>
    private static float AciklamaBoy25(GuiText text, float width)
    {
        const float sides = 40, ends = 30;
        return MobilPencereDuzen.YaziBoyu(text, width - sides, ends);
    }

    // Its buttons are smaller than a finger needs.
    private static UiKademeli NewStepper(Entity row, GuiText? model)
    {
        // Touch areas grow by 16 away from the value but by just 4 towards it, which keeps the two
        // buttons apart.
        const float outside = 16, inside = 4, ends = 10;
        var stepper = UiKademeli.Kur(row.Rect!, model);
        MobilPencereDuzen.TakeTouches(stepper.Entity.Child("eksi"), outside, ends, inside, ends);
        MobilPencereDuzen.TakeTouches(stepper.Entity.Child("arti"), inside, ends, outside, ends);
        return stepper;
    }

    /// <summary>
    /// Gives null if no image has such a sprite yet; the description is then left alone, and the
    /// next call searches again.
    /// </summary>
    private static GuiImage? FrameOf(Entity window)
    {
        var images = new List<GuiImage>();
        window.All(images);
        return images.Find(static image => image.Sprite?.Name.StartsWith(Frame, StringComparison.Ordinal) == true);
    }

    /// <summary>
    /// Forgets both pictures, so the next tick asks the atlas for them again.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetStatics() => (s_OnayBos, s_OnayDolu) = (null, null);
}
