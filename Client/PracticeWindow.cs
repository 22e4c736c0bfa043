/*
 * Show creates a screen entity with this component, and OnStart spawns the window's template under
 * it, centres it and joins its buttons. Controls are found by their names in the template, and a
 * missing one is passed over without an error. The OK button counts its presses and shows the
 * count as a sentence; the list is filled once, in the language of that moment.
 */
using System.Numerics;

namespace Velquor.Client;

/// <summary>A window with every kind of control, for trying them out.</summary>
internal sealed class PracticeWindow : Component
{
    /// <summary>
    /// The English name also names the row's entity, whichever language is shown.
    /// </summary>
    private static readonly (string En, string Tr)[] s_places =
    [
        ("Heron Flats", "Balıkçıl Düzü"), ("The weir", "Bent"), ("Peat stacks", "Turba yığınları"), ("Una's nets", "Una'nın ağları"),
        ("Lower landing", "Aşağı iskele"), ("Upper landing", "Yukarı iskele"), ("Old bridge, most of it", "Eski köprü, çoğu"),
        ("The dry side", "Kuru yaka"), ("The other dry side", "Öbür kuru yaka"), ("Harl's forge", "Harl'ın demirhanesi"),
        ("Where the path was", "Eskiden yol olan yer"), ("Pim's house", "Pim'in evi"),
    ];

    private Entity? _window;
    private int _rings;

    /// <summary>Shows it in the middle of the program's window.</summary>
    public static void Show()
    {
        var screen = new Entity("Practice", null, rect: true, layer: 5);
        screen.Add<GuiCanvas>();
        screen.Add<GuiHits>();
        screen.Add<GuiEvents>();
        screen.Add<PracticeWindow>();
    }

    protected override void OnStart()
    {
        // Asks for the PC template whatever set of windows is in use.
        var address = UiSets.AddressFor("practice", UiSet.PC);
        if (!Assets.Has<Template>(address))
            return;
        _window = Assets.Load<Template>(address).Wait()?.Spawn(Entity);
        // Ends here both when nothing was spawned and when the window has no rect. Past this point
        // _window is set, which Find relies on.
        if (_window?.Rect is not { } rect)
            return;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.Pos) = (new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f), default);

        On("btn_close", () => _window.Destroy());
        On("btn_cancel", () => _window.Destroy());
        // Counts before it answers: the first press gives 1 and the singular sentence, the second
        // "Una waves 2 times."
        On("btn_ok", () => Answer(++_rings));
        FillPlaces();
    }

    private void Answer(int rings)
    {
        if (Find("text_answer")?.Get<GuiText>() is { } text)
            text.Text = rings == 1 ? Q7Lang.L("Una waves.", "Una el sallıyor.") : Q7Lang.L($"Una waves {rings} times.", $"Una {rings} kez el sallıyor.");
    }

    private void FillPlaces()
    {
        // Rows need the list's content as their parent and its style for size and colour, so
        // without either the list stays empty.
        if (Find("list_places")?.Get<UiListStyle>() is not { content: { } content } style)
            return;
        foreach (var (en, tr) in s_places)
        {
            var row = new Entity(en, content.Entity, rect: true).Add<GuiText>();
            (row.Size, row.Color, row.Hits) = (style.fontSize, style.color, false);
            row.Text = Q7Lang.IsTurkish ? tr : en;
        }
    }

    private void On(string button, Action action) => Find(button)?.Get<GuiButton>()?.Clicked.Add(action);

    /// <summary>
    /// Collects the whole tree anew at each call and takes the first entity of exactly this name,
    /// null if there is none.
    /// </summary>
    private Entity? Find(string name)
    {
        var all = new List<Entity>();
        _window!.Tree(all);
        return all.Find(entity => entity.Name == name);
    }
}
