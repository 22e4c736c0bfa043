namespace Velquor.Core;

/// <summary>Marks what the player has selected on a small screen. In English: "mobile choice".</summary>
public static class CMobilSecim25
{
    /// <summary>Puts the frame around a control, or takes it away. In English: "frame".</summary>
    public static void Cerceve(CQ7UIBase? ui, bool on)
    {
        if (ui != null)
            UiNative25.Nodes?.Frame(ui, on);
    }
}
