namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MobilGunlukIste25()
    {
    }

    public void MobilGunlukOdulAl25(byte idx)
    {
    }

    public void MobilPencere25(string id)
    {
    }
}
