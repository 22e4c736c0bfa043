namespace Velquor.UI.Mobil;

/// <summary>The box with the server's name, which unfolds what goes on there. In English: "mobile reference: server".</summary>
public sealed partial class MobilRefSunucu
{
    /// <summary>Unfolds or folds it. In English: "touch".</summary>
    public static void Dokun(MobilRefHud hud, MobilRefAction a)
    {
    }
}
