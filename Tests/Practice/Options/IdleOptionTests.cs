/*
 * Finds options that a player can change although nothing in the client goes by them. Offered
 * starts a client for each window set and gathers the option names that its settings windows show;
 * CodeFlow reads the compiled code and adds the fields that those windows write. Each name or
 * field is then followed to a use outside the windows and keepers, and one without such a use
 * fails the test by name.
 */
using System.Reflection;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

public sealed class IdleOptionTests
{
    // Windows that change settings, the records in which they stand, and what only shows or tries them.
    private static readonly Type[] s_windows =
    [
        typeof(CUIOptionPanel25), typeof(FloaterOptionWindow), typeof(CUIMobilAyar25), typeof(VelquorSettingsPanel), typeof(GraphicsPage), typeof(VelquorSettings),
        typeof(VelquorGraphicsSettings), typeof(VelquorGraphicsProbe), typeof(SettingsPanelTour), typeof(VelquorTelemetry),
    ];

    private static readonly Type[] s_keepers = [typeof(COption25), typeof(VelquorGraphics)];

    [Fact]
    public void Every_option_is_read_by_something_else_than_what_changes_and_keeps_it()
    {
        var flow = new CodeFlow(IsWindow, s_keepers.Contains);
        foreach (var type in (Type[])[typeof(CGameProcMain), typeof(TessunGame), typeof(MobilPencereDuzen)])
            flow.Add(type.Assembly);
        var options = Offered(UiSet.PC).Union(Offered(UiSet.Mobil)).ToArray();
        // SetByWindows is filled by Add, so it can be read only after the loop. Static fields
        // count if they belong to no window, instance fields if they belong to one of the two
        // settings records.
        var fields = flow.SetByWindows.Where(static field => field.IsStatic
            ? !IsWindow(field.DeclaringType!) && !field.Name.Contains('<')
            : field.DeclaringType == typeof(VelquorSettings) || field.DeclaringType == typeof(VelquorGraphicsSettings)).ToArray();
        // Without this, a gathering that finds nothing would leave idle empty and pass.
        Assert.True(options.Length > 50 && fields.Length > 50);
        object[] idle = [.. options.Concat<object>(fields).Where(setting => !flow.IsUsed(setting))];
        Assert.True(idle.Length == 0, "Nothing goes by " + string.Join(", ", idle));

        static bool IsWindow(Type type) => Array.Exists(s_windows, window => window.IsAssignableFrom(type));
    }

    // What the windows of a set let the player change.
    private static string[] Offered(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        var main = client.EnterWorld();
        if (set == UiSet.PC)
        {
            return [.. main.m_pUIQuenbyHelper25!.m_Binds.Concat(CUIQuenbyHelper25.s_pDxOption25!.m_Binds)
                .Where(static bind => ((CQ7UIBase?)bind.Btn ?? (CQ7UIBase?)bind.Scroll ?? bind.Down)!.m_bVisible).Select(static bind => bind.Opt)];
        }
        CUIMobilAyar25.Open25();
        var panel = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilAyar25>().Single();
        var controls = new List<string>();
        List(panel);
        // The query runs lazily, one tab at a time: OnSlot selects a tab, and its rows are read
        // from Secili before the next is selected. Gathering the tabs into a list first would read
        // the last tab's rows again and again.
        return [.. controls.Where(id => id.StartsWith("btn_kat_", StringComparison.Ordinal) && panel.OnSlot(id, panel))
            .SelectMany(_ => panel.Secili.Satir).Where(static row => row.Group < 0).Select(static row => row.Id)];

        void List(CQ7UIBase control)
        {
            controls.Add(control.m_szID);
            foreach (var child in control.m_Children)
                List(child);
        }
    }
}
