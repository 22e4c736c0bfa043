namespace Velquor.Core;

public sealed partial class CUIMobilParti25
{
    public static void Open25()
    {
    }

    public static void Toggle25()
    {
    }

    /// <summary>Opens the page with what the members have done. In English: "score".</summary>
    public static void Skor25()
    {
    }

    /// <summary>Tells that the table of <see cref="CUIPartyScore25"/> has changed. In English: "the score has come".</summary>
    public static void SkorGeldi25()
    {
    }
}
