namespace Velquor.Core;

public sealed partial class CUIMobilIlan25
{
    public static bool OtoKatil25 => false;

    public static bool MobilPano25 => false;

    public static void Open25()
    {
    }

    public static void PanoGeldi25()
    {
    }
}
