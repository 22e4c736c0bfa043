namespace Velquor.Core;

public sealed partial class CQ7SkyMng
{
    public static Action? HostReset;
}
