using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>Every window of the main procedure, and every one that keeps itself in a static field.</summary>
internal static class AllWindows
{
    // Entry points of the latter
    private static readonly string[] s_openers = ["Open", "Open25", "Open2622", "OpenList", "OpenWindow", "Toggle", "Toggle25", "Toggle2622", "ToggleList"];

    private static readonly Action[] s_selfMade =
    [
        .. from type in typeof(CGameProcMain).Assembly.GetTypes()
           where type.IsAssignableTo(typeof(CQ7UIBase))
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
           where s_openers.Contains(method.Name) && method.GetParameters().Length == 0 && method.ReturnType == typeof(void)
           select method.CreateDelegate<Action>(),
    ];

    private static IEnumerable<CQ7UIBase> Visible => CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible);

    extension(WholeClient client)
    {
        /// <summary>Opens one after the other, and closes it again.</summary>
        public void OpenAllWindows()
        {
            foreach (var field in CGameProcMain.WindowFields)
            {
                if (field.GetValue(CGameProcedure.s_pProcMain) is CQ7UIBase { m_bVisible: false } window)
                    client.OpenAndClose(() => Show(window));
            }
            Array.ForEach(s_selfMade, client.OpenAndClose);
        }

        private void OpenAndClose(Action open)
        {
            var before = Visible.ToHashSet();
            open();
            client.Wait(0.3f);
            foreach (var window in Visible.Where(window => !before.Contains(window)).ToArray())
                window.SetVisible(false);
            CGameProcedure.MessageBoxClose(-1);
            client.Step(2);
        }
    }

    private static void Show(CQ7UIBase window)
    {
        if (window is CUIClanSub25 small)
            small.Open25();
        else
            window.SetVisible(true);
    }
}
