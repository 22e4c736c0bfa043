namespace Velquor.Core;

public partial class CGameProcMain
{
    private bool OpenEventWindowFor(int flag) => false;
}
