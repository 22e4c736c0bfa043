namespace Velquor.Core;

public static partial class CUIMobilKukla25
{
    public static void EsyaAdi79()
    {
    }
}
