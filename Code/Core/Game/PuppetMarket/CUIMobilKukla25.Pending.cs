namespace Velquor.Core;

public static partial class CUIMobilKukla25
{
    public static int KalanSure79() => 0;

    public static void TezgahAcildi25(CUIMerchant? window)
    {
    }

    public static void TezgahKapandi25()
    {
    }

    public static void EsyaAdi79()
    {
    }
}
