using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>Every window of the main procedure, every one that keeps itself in a static field and, on phones, what their keys open.</summary>
/// <remarks>They open one after the other, again and again.</remarks>
internal sealed class AllWindows(WholeClient client)
{
    // Entry points of those in static fields
    private static readonly string[] s_openers = ["Open", "Open25", "Open2622", "OpenList", "OpenWindow", "Toggle", "Toggle25", "Toggle2622", "ToggleList"];

    private static readonly Action[] s_selfMade =
    [
        .. from type in typeof(CGameProcMain).Assembly.GetTypes()
           where type.IsAssignableTo(typeof(CQ7UIBase))
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
           where s_openers.Contains(method.Name) && method.GetParameters().Length == 0 && method.ReturnType == typeof(void)
           select method.CreateDelegate<Action>(),
    ];

    private readonly Action[] _all =
    [
        .. from field in CGameProcMain.WindowFields select (Action)(() => Show(field.GetValue(CGameProcedure.s_pProcMain) as CQ7UIBase)),
        .. s_selfMade,
        .. from key in AutoFlow25.MobilAnahtarlar ?? [] select (Action)(() => AutoFlow25.MobilPencereAc!(key)),
    ];

    private HashSet<CQ7UIBase> _others = [];
    private int _next;

    private static IEnumerable<CQ7UIBase> Visible => CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible);

    /// <summary>Opens and closes each.</summary>
    public void Tour()
    {
        foreach (var _ in _all)
        {
            OpenNext();
            client.Wait(0.3f);
            Close();
            client.Step(2);
        }
    }

    /// <summary>Opens each and closes it at once; gives those that an answer opens again.</summary>
    public IEnumerable<CQ7UIBase> ComingBack()
    {
        foreach (var _ in _all)
        {
            OpenNext();
            client.Step();
            var closed = Visible.ToHashSet();
            Close();
            client.Wait(0.8f);
            foreach (var window in Visible.Where(window => !_others.Contains(window) && closed.Contains(window) && !UiLayerRules.IsWorldAnchored(window)).ToArray())
                yield return window;
            Close();
        }
    }

    public void OpenNext()
    {
        _others = [.. Visible];
        _all[_next++ % _all.Length]();
    }

    /// <summary>Closes what has come since the last one was opened.</summary>
    public void Close()
    {
        foreach (var window in Visible.Where(window => !_others.Contains(window)).ToArray())
            window.SetVisible(false);
        AutoFlow25.MobilHepsiniKapat?.Invoke();
        CGameProcedure.MessageBoxClose(-1);
    }

    private static void Show(CQ7UIBase? window)
    {
        if (window is CUIClanSub25 { m_bVisible: false } small)
            small.Open25();
        else if (window is { m_bVisible: false })
            window.SetVisible(true);
    }
}
