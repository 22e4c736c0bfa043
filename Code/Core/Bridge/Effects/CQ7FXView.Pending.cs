namespace Velquor.Core;

public static partial class CQ7FXView
{
    public static Func<float, float, bool>? HostShadowSuppress25;

    [Reset(Lifetime.Host)]
    private static void ForgetShadowTest() => HostShadowSuppress25 = null;
}
