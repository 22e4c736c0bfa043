namespace Velquor.Core;

public sealed partial class CUIMobilStat25 : CQ7UIBase
{
    public static void Open25(int stat)
    {
    }
}
