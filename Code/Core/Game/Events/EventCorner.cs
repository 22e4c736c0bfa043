namespace Velquor.Core;

/// <summary>Where the windows stand that tell how an event goes.</summary>
internal static class EventCorner
{
    // On phones the buttons have the right edge, so the windows stand left of them and below the target's health.
    private const int ButtonsOfPhones = 410, TopOnPhones = 145;

    /// <summary>Puts a window to the right edge of the screen.</summary>
    public static void AtRight(CQ7UIBase window, int fromRight, int top)
    {
        if (UiSets.Current == UiSet.Mobil)
            (fromRight, top) = (ButtonsOfPhones, TopOnPhones);
        window.SetPos(WindowSetUp.Screen.Width - window.GetWidth() - fromRight, top);
    }
}
