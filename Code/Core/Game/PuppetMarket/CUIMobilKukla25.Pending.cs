namespace Velquor.Core;

public static partial class CUIMobilKukla25
{
    /// <summary>Seconds for which the puppet may still mind the stall. In English: "remaining time".</summary>
    public static int KalanSure79 => 0;

    /// <summary>How often the server has told that time. In English: "counter of the state".</summary>
    public static int s_iDurumSayac82 => 0;

    /// <summary>Asks the server for it. In English: "ask for the state".</summary>
    public static void DurumIste79()
    {
    }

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
