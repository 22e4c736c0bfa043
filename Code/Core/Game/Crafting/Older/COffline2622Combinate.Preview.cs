/*
 * Tells the rate and the ingredients for the materials placed in the crafting window. `Open` asks
 * for the recipes if none are known, and `Tick` draws again once `_previewed` differs from the
 * number of recipes held, which also covers a list that arrives later. Without a match, the text
 * gives the range of all rates and the first recipe.
 */
using System.Globalization;
using Book = Velquor.Core.COffline2622CombineBook;

namespace Velquor.Core;

// A layout with "txt_oran" (rate) and "txt_tarif" (recipe) tells what the placed materials would make.
public sealed partial class COffline2622Combinate
{
    private CQ7UIString? _rate;

    // How many recipes were known at the last preview; null once a cell has changed
    private int? _previewed;

    public override void Open()
    {
        base.Open();
        _previewed = null;
        if (_rate != null && Book.MobilTarifler25.Count == 0)
            Book.MobilIste25();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || _rate == null || _previewed == Book.MobilTarifler25.Count)
            return;
        _previewed = Book.MobilTarifler25.Count;
        var (rate, recipe) = Preview(Book.MobilTarifler25);
        _rate.SetString(rate);
        Text("txt_tarif", recipe);
    }

    private static string Times(uint item, int count) => string.Create(CultureInfo.InvariantCulture, $"{count}x {ItemName(item)}");

    private static string Ingredients(Book.Recipe recipe) => string.Join(" + ", recipe.Mats.Select(one => Times(one.Item, one.Count)));

    private static string Rate(int least, int most) => Q7Lang.Fill(
        least == most ? Q7Lang.L("Rate: %{0}", "Oran: %{0}") : Q7Lang.L("Rate: %{0} – %{1}", "Oran: %{0} – %{1}"), least, most);

    private (string Rate, string Recipe) Preview(IReadOnlyList<Book.Recipe> recipes)
    {
        if (recipes.Count == 0)
            return ("", "");
        // Adds up the cells by item, so 3 and 4 of one item in two cells count as 7.
        var placed = Materials.GroupBy(item => item.GetItemID()).ToDictionary(kind => kind.Key, kind => kind.Sum(item => item.iCount));
        if (placed.Count == 0 || recipes.FirstOrDefault(IsPlaced) is not { } match)
            return (Rate(recipes.Min(recipe => recipe.Rate), recipes.Max(recipe => recipe.Rate)), Ingredients(recipes[0]));
        var product = match.GiveCount > 1 ? Times(match.Give, match.GiveCount) : ItemName(match.Give);
        return (Rate(match.Rate, match.Rate), $"{Ingredients(match)} → {product}");

        // The number of kinds must be equal, so one foreign item rules a recipe out. Counts may be
        // larger: 5 placed meet a need of 3.
        bool IsPlaced(Book.Recipe recipe) =>
            recipe.Mats.Count == placed.Count && recipe.Mats.All(one => placed.TryGetValue(one.Item, out var count) && count >= one.Count);
    }
}
