namespace Velquor.Core;

public sealed partial class CUIMobilIlan25
{
    public static bool OtoKatil25 => false;

    public static bool MobilPano25 => false;

    /// <summary>The player that was chosen to be whispered to, told once. In English: "take the whisper's target".</summary>
    public static string? PmHedefAl() => null;

    public static void Open25()
    {
    }

    public static void PanoGeldi25()
    {
    }
}
