namespace Velquor.UI.Mobil;

/// <summary>Fits the windows to a phone: told of each one that comes, opens, moves or closes. In English: "mobile platform of the windows".</summary>
public sealed partial class MobilPlatformUi : IPlatformUi
{
    public UiSet Set => UiSet.Mobil;

    public bool TouchFirst => true;

    public static void Register() => PlatformUi.Register(new MobilPlatformUi());
}
