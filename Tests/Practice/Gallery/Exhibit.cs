using System.IO.Enumeration;
using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>One picture of the gallery, and how its window is opened.</summary>
internal sealed record Exhibit(string Layout, string Name, Func<WholeClient, CQ7UIBase> Open, params string[] Optional)
{
    /// <summary>The windows that somebody wants to see alone, by parts of their names with commas between; empty for all. "," is all, too, with their pictures.</summary>
    public static string Wanted { get; } = Environment.GetEnvironmentVariable("WINDOW") ?? "";

    /// <summary>Loads a window of a class from a layout and shows it in the middle.</summary>
    public static T Shown<T>(T window, string layout) where T : CQ7UIBase
    {
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.LoadFromFile($@"UI\{layout}.uif"));
        window.SetPosCenter();
        window.SetVisible(true);
        return window;
    }

    /// <summary>Those that the tests declare, and a plain one for each other layout.</summary>
    public static Exhibit[] All()
    {
        var declared = Declared().ToArray();
        var plain = LayoutBuilder.DesktopWindows(ContentSources.Folder)
            .Where(window => !declared.Any(exhibit => exhibit.Layout.Equals(window.Id, StringComparison.OrdinalIgnoreCase)))
            .Select(window => new Exhibit(window.Id, window.Id, _ => Plain(window.File)));
        return [.. declared.Concat(plain).OrderBy(exhibit => exhibit.Name, StringComparer.Ordinal)];
    }

    /// <summary>Of all those, what is <see cref="Wanted"/>.</summary>
    public static Exhibit[] Chosen()
    {
        var words = Wanted.Split(',');
        return [.. All().Where(exhibit => words.Any(word => exhibit.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))];
    }

    /// <summary>Opens a layout without the class that belongs to it.</summary>
    public static COffline2622Window Plain(string file)
    {
        var window = new COffline2622Window();
        Assert.True(window.Create(file, 0), $"There is no layout {file}.");
        window.Open();
        return window;
    }

    /// <summary>Phones open another window in this way, or have none.</summary>
    public bool IsForDesktops { get; private init; }

    /// <summary>Desktops show nothing of the kind in this window.</summary>
    public bool IsForPhones { get; private init; }

    /// <summary>The layout that phones have for it.</summary>
    public string Phone { get; private init; } = Layout;

    /// <summary>Whether a set of windows has it.</summary>
    public bool IsOn(UiSet set) =>
        set == UiSet.PC ? !IsForPhones : !IsForDesktops && UiSetRoot.HasAddress(UiSets.AddressFor(Phone, set));

    /// <summary>Under which it stands in an alphabetical list: that of "re_help" is H. Tests that take long share the exhibits by it.</summary>
    public char Letter => char.ToUpperInvariant(Layout[Layout.IndexOf('_') + 1]);

    public bool DoesWithout(string id) => Optional.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, id));

    // What an exhibit makes up, no server has filled.
    private static CQ7UIBase OpenAsMade(Func<WholeClient, CQ7UIBase> open, WholeClient client)
    {
        using var pause = FilledInPlay.LeaveOut();
        return open(client);
    }

    private static IEnumerable<Exhibit> Declared() =>
        from type in typeof(Exhibit).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let mark = method.GetCustomAttribute<ExhibitAttribute>()
        where mark != null
        let open = method.CreateDelegate<Func<WholeClient, CQ7UIBase>>()
        select new Exhibit(mark.Layout, $"{mark.Layout}-{method.Name}", client => OpenAsMade(open, client), mark.Optional)
        {
            IsForDesktops = mark.IsForDesktops, IsForPhones = mark.IsForPhones, Phone = mark.Phone ?? mark.Layout,
        };
}
