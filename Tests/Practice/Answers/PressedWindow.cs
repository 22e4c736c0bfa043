using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>Presses the buttons of an exhibit one after the other. After each that answers, the window is opened anew.</summary>
internal sealed class PressedWindow(WholeClient client, Exhibit exhibit)
{
    private const float SettlingSeconds = 0.3f;
    private const int FramesToAnswer = 4, FramesToRest = 6, FramesToHold = 3;

    // Windows that no player can open
    private static readonly HashSet<string> s_older = [.. Directory.EnumerateFiles(Path.Combine(ContentSources.Repository, "Code", "Core", "Game"), "*.cs", SearchOption.AllDirectories)
        .Where(file => file.Contains($"{Path.DirectorySeparatorChar}Older{Path.DirectorySeparatorChar}", StringComparison.Ordinal)).Select(file => Path.GetFileName(file).Split('.')[0])];

    private static readonly (string, string)[] s_ways =
        [("next", "previously"), ("next", "previous"), ("next", "prev"), ("next", "pre"), ("next", "down"), ("right", "left"), ("up", "down"), ("sonraki", "onceki"), ("in", "out"), ("_1", "_0")];

    private CQ7UIBase? _window;

    /// <summary>How many were pressed.</summary>
    public int Pressed { get; private set; }

    /// <summary>The paths of the buttons that do nothing that one would notice.</summary>
    public List<string> Silent()
    {
        List<string> silent = [];
        if (Open().GetType() is var type && (type == typeof(COffline2622Window) || s_older.Contains(type.Name)))
            return [];
        foreach (var path in Buttons(_window!, "").ToArray())
        {
            if (_window is not { m_bVisible: true })
                Open();
            if (At(path) is not CQ7UIButton { m_bVisible: true } button || button.m_eState == Q7UIDef.UI_STATE_BUTTON_DISABLE)
                continue;
            var answer = Press(button);
            if (answer == null)
                continue;
            Pressed++;
            if (answer == true || PartnerOf(path) is { } partner && Press(partner) != false && (At(path) is not { m_bVisible: true } || Press(button) != false))
                _window = null;
            else
                silent.Add(path);
        }
        WorldScreen.Clear(client);
        return silent;
    }

    // Null when something else lies over it.
    private bool? Press(CQ7UIButton button)
    {
        client.Point(button);
        client.Step(2);
        var first = ControlLook.Of(CGameProcedure.s_pUIMgr!, button);
        client.Step(FramesToRest);
        var (before, wasOn, told, message) = (ControlLook.Of(CGameProcedure.s_pUIMgr!, button), button.CheckOn25, Told(), client.Message);
        var isReached = false;
        var sent = client.SentBy(() =>
        {
            client.Press();
            isReached = CQ7UIBase.s_pMouseCapture25 == button;
            client.Step(FramesToHold);
            client.Release();
            client.Step(FramesToAnswer);
        });
        if (!isReached)
            return null;
        return sent.Length > 0 || !WorldScreen.IsThere || wasOn != button.CheckOn25 || told != Told() || message != client.Message
            || ControlLook.Differ(before, ControlLook.Of(CGameProcedure.s_pUIMgr!, button), first);
    }

    // The arrow that leads back: on a first page this one is silent until the other was pressed.
    private CQ7UIButton? PartnerOf(string path)
    {
        foreach (var (one, other) in s_ways)
        {
            foreach (var (from, to) in new[] { (one, other), (other, one) })
            {
                var (parent, id) = (path[..path.LastIndexOf('/')], path[(path.LastIndexOf(':') + 1)..]);
                if (id.Contains(from, StringComparison.OrdinalIgnoreCase)
                    && (parent.Length == 0 ? _window : At(parent))?.GetChildByID(id.Replace(from, to, StringComparison.OrdinalIgnoreCase)) is CQ7UIButton { m_bVisible: true } partner)
                    return partner;
            }
        }
        return null;
    }

    private static int Told() => CGameProcedure.s_pProcMain is { } main ? main.m_pUIMsgDlg.m_ChatBuffer.Count + main.m_pUIChatDlg.m_ChatBuffer.Count : 0;

    private CQ7UIBase Open()
    {
        WorldScreen.Clear(client);
        _window = exhibit.Open(client);
        client.Wait(SettlingSeconds);
        return _window;
    }

    private static IEnumerable<string> Buttons(CQ7UIBase control, string path)
    {
        foreach (var (index, child) in control.m_Children.Index())
        {
            var at = string.Create(CultureInfo.InvariantCulture, $"{path}/{index}:{child.m_szID}");
            if (!child.m_bVisible || child is CQ7UIScrollBar or CQ7UIList)
                continue;
            if (child is CQ7UIButton)
                yield return at;
            foreach (var below in child is CQ7UIButton ? [] : Buttons(child, at))
                yield return below;
        }
    }

    private CQ7UIBase? At(string path)
    {
        var control = _window;
        foreach (var step in path.Split('/').Skip(1))
        {
            var parts = step.Split(':', 2);
            control = control?.m_Children.ElementAtOrDefault(int.Parse(parts[0], CultureInfo.InvariantCulture)) is { } child && child.m_szID == parts[1] ? child : null;
        }
        return control;
    }
}
