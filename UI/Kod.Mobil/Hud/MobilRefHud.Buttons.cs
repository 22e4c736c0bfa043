namespace Velquor.UI.Mobil;

// How marked nodes become buttons, and what a press does to their looks.
public sealed partial class MobilRefHud
{
    // Commands that switch something on and off.
    private static readonly HashSet<string> s_switches = new(StringComparer.Ordinal) { "chk", "itog", "oflip", "nvflip", "nvchk", "pmblock", "mapmob", "mapnpc", "gnt" };

    // Those that have their listener. An action that ends takes it along.
    private readonly HashSet<MobilRefAction> _wired = [];

    public void Wire(UiWindow w) => WireTree(w.Entity);

    /// <summary>Has the marked buttons of an object and of all below it do what their marks say.</summary>
    public void WireTree(Entity root)
    {
        _wired.RemoveWhere(static action => !action.Alive);
        var actions = new List<MobilRefAction>();
        root.All(actions, inactive: true);
        foreach (var action in actions)
        {
            if ((action.sentetik || action.HasToggle) && action.Entity.Get<GuiButton>() is { } button && _wired.Add(action))
                button.Clicked.Add(() => Dispatch(action));
        }
    }

    /// <summary>Does the same for an object that was added later. In English: "wire a part".</summary>
    public void WireSub(Entity? sub)
    {
        if (sub && _ready)
            Guard(() => WireTree(sub), "alt pencere bağlama");
    }

    /// <summary>Whether a press switches something on or off.</summary>
    public static bool IsToggleAct(MobilRefAction action) =>
        s_switches.Contains(action.Prefix) || action.Prefix == "nvauto" && !action.Arg.Contains('=');

    /// <summary>Whether the action is one of several beside each other, of which always one is selected.</summary>
    public static bool IsRadio(MobilRefAction action)
    {
        var (choices, anySelected) = (0, false);
        foreach (var choice in Choices(action))
        {
            choices++;
            anySelected |= choice.seciliBasla;
        }
        return choices > 1 && anySelected;
    }

    /// <summary>Selects an action among those beside it. In English: "select the tab".</summary>
    public static void SekmeSec(MobilRefAction action)
    {
        foreach (var choice in Choices(action))
            choice.SekmeGorunum(choice == action);
    }

    /// <summary>Shows a switch the other way round. In English: "switch's look".</summary>
    public static void AnahtarDeri(MobilRefAction action)
    {
        if (action.Entity.Get<GuiButton>()?.Target is not GuiImage { Enabled: true } image)
        {
            action.SekmeGorunum(true);
            return;
        }
        var isSelected = image.Sprite == action.seciliSprite || image.Override == action.seciliSprite;
        action.SekmeGorunum(!isSelected);
    }

    /// <summary>Hides and shows the nodes that an action names. In English: "show, hide".</summary>
    public static void GosterGizle(MobilRefAction action)
    {
        if (action.Entity.Up<UiWindow>() is not { } window)
            return;
        foreach (var id in action.gizle)
            SetActive(window.Node(id), false);
        foreach (var id in action.goster)
            SetActive(window.Node(id), true);
    }

    /// <summary>Offers a press to the game's window behind the button; true when that took it. In English: "window's class".</summary>
    public static bool PencereSinifi(MobilRefAction action)
    {
        if (action.Entity.Up<PortBridgeWindow>() is not { Port: { } port })
            return false;
        var id = IdOf(action);
        CQ7UIBase.s_MobilSonDugme25 = action.Entity;
        try
        {
            return port.MobilButton25(id, action.act);
        }
        catch (Exception e)
        {
            Log.warn("MobilButton25 {}: {}", id, e.Message);
            Log.Fault(e);
            return true;
        }
    }

    private static IEnumerable<MobilRefAction> Choices(MobilRefAction action)
    {
        if (action.Entity.Parent is not { } parent)
            yield break;
        foreach (var sibling in parent)
        {
            if (sibling.Get<MobilRefAction>() is { seciliSprite: not null } choice)
                yield return choice;
        }
    }

    private static string IdOf(MobilRefAction action) => action.Entity.Get<UiNodeMeta>()?.id is { Length: > 0 } id ? id : action.Entity.Name;

    private static void SetActive(Entity? node, bool on)
    {
        if (node && node.Active != on)
            node.Active = on;
    }
}
