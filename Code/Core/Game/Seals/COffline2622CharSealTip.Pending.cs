namespace Velquor.Core;

public static partial class COffline2622CharSealTip
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}
