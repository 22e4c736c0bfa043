namespace Velquor.Bench;

/// <summary>Chooses a text of the code again and again, as windows do in every frame.</summary>
internal sealed class TextsInTurkish() : Measurement("texts of the code in Turkish: bytes allocated for each", limit: 0)
{
    public override double Run()
    {
        Q7Lang.SetLanguage(1);
        var bytes = AllocatedBy(() => Q7Lang.L("Guild chat is closed.", "Lonca sohbeti kapalı, üzgünüz."));
        Q7Lang.SetLanguage(0);
        return bytes;
    }
}
