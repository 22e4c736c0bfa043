namespace Velquor.Core;

/// <summary>The button that stands in for the siege's clock while that is closed.</summary>
public sealed class COffline2622SiegeSituation : COffline2622Window
{
    public override bool OnKeyPress(int key) => false;

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id != "btn_siegewarfare_situation")
            return base.OnButton(id, sender);
        COffline2622Siege.OpenWindow();
        return true;
    }
}
