/*
 * Lets the native side treat the touch tabs below a node as one group, picked by the prefix of
 * their action. Both interface methods go through TabsOf, so a node that is no living Entity gives
 * no tabs: PlainTabs then returns false and ShowTabs changes nothing.
 */
namespace Velquor.View;

// The tabs of designs for small screens, whose look the game's window decides.
public sealed partial class PortBridge
{
    bool IUiNativeNodes.PlainTabs(object node, string action)
    {
        var tabs = TabsOf(node, action);
        foreach (var button in tabs.Select(tab => tab.Entity.Get<GuiButton>()!))
            (button.OnHighlighted, button.OnSelected) = (null, null);
        return tabs.Count > 0;
    }

    void IUiNativeNodes.ShowTabs(object node, string action, Func<string, string, bool> isSelected)
    {
        foreach (var tab in TabsOf(node, action))
            tab.SekmeGorunum(isSelected(tab.act, tab.Entity.Get<UiNodeMeta>()?.id ?? tab.Entity.Name));
    }

    private static List<MobilRefAction> TabsOf(object node, string action)
    {
        List<MobilRefAction> tabs = [];
        if (node is Entity { Alive: true } root)
            root.All(tabs, inactive: true);
        // The button check is what lets PlainTabs use Get without a null test.
        tabs.RemoveAll(tab => !tab.seciliSprite || !tab.act.StartsWith(action, StringComparison.Ordinal) || !tab.Entity.Get<GuiButton>());
        return tabs;
    }
}
