/*
 * Shows boxes as dialogs in the quest viewer: a paged choice of one reward, and a preview of the
 * contents. TakeChoices and TakePreview receive the entries and open the dialog that fits, or a
 * message when there is nothing to show. Accepting a reward or a preview leads to AskToOpen.
 * Accepting a page option only notes the page in s_iChooserNextPage25, and TickChooser25 shows it
 * later.
 */
using Data = Velquor.Core.COffline2622QuestView.Data;
using Line = Velquor.Core.COffline2622QuestView.Line;

namespace Velquor.Core;

// In the quest viewer: the choice of one reward, and any box when the window has no layout.
public sealed partial class COffline2622RightExchange
{
    public const int CHOOSER_CELLS25 = 6, PREVIEW_CELLS25 = 6;

    private const int NoPage = -1;

    /// <summary>How many previews were shown.</summary>
    public static int PreviewShown25;

    private static Box s_chooser;
    private static bool s_bChooserPending25;
    private static List<Entry> s_ChooserEntries25 = [];
    private static int s_iChooserNextPage25 = NoPage;

    // The box whose preview waits for its contents
    private static Box? s_preview;

    /// <summary>Turns the page. The viewer closes after its button has acted, so that cannot.</summary>
    [EachFrame(355)]
    public static void TickChooser25()
    {
        // The wish is cleared before it is carried out, so a page is turned once and a wish
        // without entries is dropped.
        var page = s_iChooserNextPage25;
        s_iChooserNextPage25 = NoPage;
        if (page != NoPage && s_ChooserEntries25.Count > 0)
            ShowChooser25(page);
    }

    /// <summary>Shows a page of the rewards. When they need several, the options that turn it take the place of some.</summary>
    public static void ShowChooser25(int page)
    {
        // The number of rewards on a page that has both page options; the first page needs only
        // one option and holds one reward more.
        const int Between = CHOOSER_CELLS25 - 2;
        // The actions below capture this local, so an option opens the box it was shown for even
        // if s_chooser has changed since.
        var box = s_chooser;
        var entries = s_ChooserEntries25;
        var actions = new List<Action>();
        // Twelve entries give 0 to 4 on page 0, 5 to 8 on page 1 and 9 to 11 on page 2. Six or
        // fewer fit on one page without options.
        var (first, end) = entries.Count <= CHOOSER_CELLS25
            ? (0, entries.Count)
            : (page == 0 ? 0 : page * Between + 1, Math.Min(entries.Count, (page + 1) * Between + 1));
        var data = Dialog(box.Item, Q7Lang.Ui("Select the item you want."), "Open");
        if (first > 0)
            Add(new Line { First = Q7Lang.Ui("Previous page") }, () => s_iChooserNextPage25 = page - 1);
        foreach (var entry in entries.Take(first..end))
            Add(LineOf(entry, Benefit(entry)), () => AskToOpen(box, entry.Item));
        if (end < entries.Count)
            Add(new Line { First = Q7Lang.Ui("Next page"), Second = $"({Num(entries.Count - end)})" }, () => s_iChooserNextPage25 = page + 1);
        // Add puts each option and its action at the same index, so the choice finds its action. A
        // negative choice counts as the first option, which on later pages is the previous page.
        data.AcceptAction = choice => actions[Math.Max(0, choice)]();
        COffline2622QuestView.Show(data);

        void Add(Line option, Action accept)
        {
            data.Options.Add(option);
            actions.Add(accept);
        }
    }

    public static void ShowPreview25(byte type, uint box, byte slot, List<Entry> entries)
    {
        var lines = entries.ConvertAll(entry => LineOf(entry, type == RandomOne ? Chance(entry, entries) : Amount(entry)));
        var head = type == RandomOne
            ? Q7Lang.L("Random result - one of these:", "Rastgele sonuç - bunlardan biri:")
            : Q7Lang.L("All of these will be given:", "Bunların hepsi verilir:");
        var data = Dialog(box, head + string.Concat(lines.Select(line => $"\n- {line.First} {line.Second}".TrimEnd())), Q7Lang.L("Open", "Aç"));
        var shown = lines.Count <= PREVIEW_CELLS25 ? lines.Count : PREVIEW_CELLS25 - 1;
        data.Rewards.AddRange(lines.Take(shown));
        if (shown < lines.Count)
            data.Rewards.Add(new Line { First = "+" + Num(lines.Count - shown), Second = Q7Lang.L("more (see the list)", "daha (listede)") });
        data.AcceptAction = _ => AskToOpen(new Box(type, box, slot));
        COffline2622QuestView.Show(data);
        PreviewShown25++;
    }

    private static void TakeChoices(List<Entry> entries)
    {
        (s_bChooserPending25, s_ChooserEntries25) = (false, entries);
        if (entries.Count > 0)
            ShowChooser25(0);
        else
            SystemMsg(Q7Lang.L("This box has nothing to choose.", "Bu kutuda seçilecek bir şey yok."));
    }

    /// <summary>
    /// A type for which EsyaVermez25 holds is previewed even without entries; for other types an
    /// empty list means an empty box.
    /// </summary>
    private static void TakePreview(Box box, List<Entry> entries)
    {
        s_preview = null;
        if (entries.Count > 0 || EsyaVermez25(box.Type))
            ShowPreview25(box.Type, box.Item, box.Slot, entries);
        else
            SystemMsg(Q7Lang.L("This box is empty.", "Bu kutu boş."));
    }

    /// <summary>
    /// The box itself stands under Needs with a count of 1, as what the exchange uses up.
    /// </summary>
    private static Data Dialog(uint box, string text, string accept) => new()
    {
        Title = ItemName(box),
        State = "Exchange",
        Text = text,
        CanAccept = true,
        AcceptLabel = accept,
        Needs = { new Line { ItemId = box, First = ItemName(box), Count = "1" } },
    };

    private static Line LineOf(Entry entry, string second) => new() { ItemId = entry.Item, First = ItemName(entry.Item), Second = second };

    private static string Amount(Entry entry) => entry.Count > 1 ? FormattableString.Invariant($"x{entry.Count}") : "";

    // Costumes that look alike are told apart by their first bonus, and by whom they are good against.
    private static string Benefit(Entry entry)
    {
        const string Against = " against ", Colon = " : ";
        // Without a list, or with an empty one, there is no first bonus to show, so the amount
        // takes its place.
        if (CUIImageTooltipDlg.CospreBonusLines25(entry.Item) is not [var bonus, ..] lines)
            return Amount(entry);
        // From "Defence against Rogue : 5" this takes "Rogue", the part between the two
        // separators. No such line leaves null, and the bonus then stands alone.
        var target = lines.Find(line => line.Contains(Against, StringComparison.Ordinal))?.Split(Against)[1].Split(Colon)[0];
        // "Strength Bonus : 5" becomes "Strength +5". The longer pattern must go first, because
        // replacing the colon would destroy it.
        var shortened = bonus.Replace(" Bonus : ", " +", StringComparison.Ordinal).Replace(Colon, " ", StringComparison.Ordinal);
        return target == null ? shortened : $"{target} {shortened}";
    }
}
