/*
 * Keeps the recipes that the server sent and shows them as a book with five rows to a page.
 * `MobilIste25` asks for them, `Recv` replaces the whole list, and `Fill` draws one page of it.
 * The list is static and does not depend on the book's window, so the crafting window can ask for
 * it and read it while the book is closed.
 */
using System.Globalization;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>The recipes of the older window of crafting; players use <see cref="CUIItemCreator25"/>.</summary>
public sealed class COffline2622CombineBook : COffline2622Window
{
    private const string Layout = @"ui\co_combinationmethod_us.uif";
    /// <summary>
    /// A recipe has 9 bytes before its materials: product, count, rate and number of materials.
    /// Each material adds 6, for item and count. These sizes must follow the reads in `Recv`.
    /// </summary>
    private const int MoveBar = 40, Rows = 5, ShortestRecipe = 9, MaterialBytes = 6;
    private const byte AskForRecipes = 48;

    private static readonly List<Recipe> s_Recipes = [];

    public static COffline2622CombineBook? s_pInstance;

    private readonly __IconItemSkill?[] m_pIcons = new __IconItemSkill?[Rows];
    private CQ7UIBase? m_pList;
    private int m_iPage;

    /// <summary>The recipes (tarifler) that came last.</summary>
    public static IReadOnlyList<Recipe> MobilTarifler25 => s_Recipes;

    /// <summary>
    /// Rounds up, so 11 recipes make (11 + 4) / 5 = 3 pages. An empty list still has one page,
    /// which keeps the clamp in `Fill` valid.
    /// </summary>
    public static int Pages => Math.Max(1, (s_Recipes.Count + Rows - 1) / Rows);

    public static void Open2622()
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { m_pList: not null } book)
            return;
        // Shows the recipes already held at once; `Recv` draws the page again when the new list
        // comes.
        book.Fill(0);
        book.Open();
        MobilIste25();
    }

    public static void Hide() => s_pInstance?.Close();

    /// <summary>Asks (iste) for the recipes.</summary>
    public static void MobilIste25() => COffline2622Seal.Raw(new COffline2622Seal.Buf().B(AskForRecipes));

    /// <summary>Takes the list. Of one that is cut, the whole recipes count.</summary>
    public static void Recv(byte[]? body)
    {
        var list = new COffline2622Seal.Rd(body);
        s_Recipes.Clear();
        // The announced count may be larger than what arrived, so the loop also stops when the
        // rest is too short for another recipe.
        for (int count = list.W(); s_Recipes.Count < count && list.Left >= ShortestRecipe;)
        {
            var give = list.D();
            var giveCount = list.W();
            var rate = list.W();
            var materials = list.B();
            // Checked before the materials are read: 3 of them need 18 more bytes, and with fewer
            // the recipe is left out.
            if (list.Left < materials * MaterialBytes)
                break;
            // The list is built at once, which matters because each element moves the reader on. A
            // delayed read would take bytes of the next recipe.
            s_Recipes.Add(new Recipe(give, giveCount, rate, [.. Enumerable.Range(0, materials).Select(_ => (list.D(), (int)list.W()))]));
        }
        // Stays on the current page; `Fill` moves it back if the new list is shorter.
        if (s_pInstance is { m_bVisible: true } book)
            book.Fill(book.m_iPage);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        ShowAll(false, "base_main", "base_intro", "base_extra");
        m_pList = Find("base_list");
        m_pList?.SetVisible(true);
        Show(m_pList, "scroll", false);
        Show(m_pList, "base_line", false);
        COfflineUI.SetTextUif(Str(m_pList, "text_title"), "◆ Combinations ◆");
        for (var row = 0; row < Rows; row++)
        {
            Show(m_pList, Numbered("text_uimsg", row), false);
            // `Describe` puts the ingredients on a second line, which needs the single-line style
            // taken off.
            if (Str(m_pList, Numbered("text_name", row)) is { } text)
                text.SetStyle(text.m_dwStyle & ~Q7UIDef.UISTYLE_STRING_SINGLELINE);
        }
        return true;
    }

    public override void Close()
    {
        m_pIcons.DropIcons();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("btn_next" or "btn_prev"))
            return base.OnButton(id, sender);
        // May ask for a page before the first or after the last, which `Fill` limits.
        Fill(m_iPage + (id == "btn_next" ? 1 : -1));
        return true;
    }

    private static string Counted(uint item, int count) => count > 1 ? Numbered(ItemName(item) + " x", count) : ItemName(item);

    private static string Describe(Recipe recipe) => string.Create(CultureInfo.InvariantCulture,
        $"{Counted(recipe.Give, recipe.GiveCount)} ({recipe.Rate}%)\n{string.Join(", ", recipe.Mats.Select(one => Counted(one.Item, one.Count)))}");

    private void Fill(int page)
    {
        m_iPage = Math.Clamp(page, 0, Pages - 1);
        // Drops the icons of the former page first, since rows without a recipe get no new one.
        m_pIcons.DropIcons();
        for (var row = 0; row < Rows; row++)
        {
            // Page index 1 and row 2 give recipe index 7. Past the end the result is null and the
            // row's text is emptied.
            var recipe = s_Recipes.ElementAtOrDefault(m_iPage * Rows + row);
            Text(m_pList, Numbered("text_name", row), recipe == null ? "" : Describe(recipe));
            if (recipe != null)
                m_pIcons[row] = COfflineUI.Find(m_pList, Numbered("area_icon", row)).ShowItem(recipe.Give, recipe.GiveCount);
        }
        Text(m_pList, "text_page", string.Create(CultureInfo.InvariantCulture, $"{m_iPage + 1}/{Pages}"));
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_Recipes.Clear();
    }

    /// <param name="Give">The product.</param>
    /// <param name="GiveCount">How many of it.</param>
    /// <param name="Rate">How often it succeeds, in percent.</param>
    /// <param name="Mats">What it takes.</param>
    public sealed record Recipe(uint Give, int GiveCount, int Rate, List<(uint Item, int Count)> Mats);
}
