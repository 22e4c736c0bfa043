/*
 * Sets the name and second line of each skill beside its slot, and lays a touch area over the rest
 * of the row that selects the slot. Rows and slots are matched by position, not by name, so both
 * must already be in place when this runs.
 */
using System.Globalization;

namespace Velquor.UI.Mobil;

// The rows of the skill window.
public static partial class MobilPencereDuzen
{
    private const int SkillRows = 6;

    /// <summary>Puts the names of the skills beside their slots, and has a tap on a name choose its skill. In English: "skill rows".</summary>
    public static void BeceriSatirlari(Entity around)
    {
        List<Entity> nodes = [];
        around.Tree(nodes, inactive: false);
        var rows = nodes.Where(static node => node.Name == "button.sk").Select(node => Yer(node, around)).ToArray();
        for (var i = 0; i < SkillRows; i++)
        {
            // A slot is an entity named by its bare index, "0" to "5"; one that is hidden or has
            // no UiSlot is passed over.
            if (Bul(around, i.ToString(CultureInfo.InvariantCulture)) is not { ActiveInTree: true } node || node.Get<UiSlot>() is not { } slot)
                continue;
            var icon = Yer(node, around);
            var row = Array.Find(rows, row => row.Contains(icon.Center));
            // Array.Find gives a default box when no row contains the middle of the icon.
            if (row == default)
                continue;
            var right = icon.X + icon.Width;
            // Name and second line take 74 + 34 = 108 together, so half of that centres them on
            // the icon: a middle at 200 puts the name at 146 and the second line at 220.
            var top = MathF.Round(icon.Center.Y - 54);
            var left = right + 16;
            var width = row.Max.X - 10 - left;
            var name = Bul(around, "string_list_" + i);
            Kutu(name, around, left, top, width, 66);
            FreeText(name, TextAlign.Left | TextAlign.Bottom);
            var second = Bul(around, "txt_alt_" + i);
            Kutu(second, around, left, top + 74, width, 34);
            if (FreeText(second, TextAlign.Left | TextAlign.Top) is { } line)
            {
                // Undoes the wrapping and fitting that FreeText has just set, so this must come
                // after it.
                line.Wrap = false;
                line.Overflow = TextOverflow.Overflow;
                line.AutoSize = false;
                line.Size = 26;
            }
            var area = "mobil_satir_dokun_" + i;
            DokunAlan(around, around, area, right + 4, row.Y, row.Max.X - right - 4, row.Height, slot.DokunSec);
            // The handle ties the area to its slot's entity, since the area itself is a child of
            // the window.
            around.Child(area)?.GetOrAdd<SlotHandle>().Yuva = node;
        }
        FreeText(Bul(around, "txt_secili_aciklama"), TextAlign.Left | TextAlign.Top);
    }

    // A text that fits itself into its box, in several lines.
    private static GuiText? FreeText(Entity? node, TextAlign align)
    {
        if (node?.Get<GuiText>() is not { } text)
            return null;
        text.Wrap = true;
        text.Overflow = TextOverflow.Truncate;
        text.Align = align;
        FitBetween(text, 22, 30);
        return text;
    }
}
