namespace Velquor.Core;

public partial class CGameProcMain
{
    public CQ7UIBase? m_pUITimer25;

    public static void AddMobilMenuTexts25()
    {
    }

    public void MobilDunyaDokunus25(int x, int y, bool quick)
    {
    }
}
