namespace Velquor.UI.Mobil;

/// <summary>What makes the client playable by finger, as a whole. In English: "mobile layer".</summary>
public static class MobilKatman
{
    /// <summary>Joins the layer to the client, before the first scene.</summary>
    public static void Install()
    {
        ComponentTypes.Register(typeof(MobilKatman).Assembly);
        MobilPlatformUi.Register();
    }
}
