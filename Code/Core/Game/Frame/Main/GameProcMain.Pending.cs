/*
 * Declares two public methods whose bodies are empty, so calling them changes nothing.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public static void AddMobilMenuTexts25()
    {
    }

    public void MobilDunyaDokunus25(int x, int y, bool quick)
    {
    }
}
