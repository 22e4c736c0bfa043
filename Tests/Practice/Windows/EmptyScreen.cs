namespace Velquor.Tests.Practice;

/// <summary>The whole client on a procedure that shows nothing, for windows that a test opens itself.</summary>
internal static class EmptyScreen
{
    /// <param name="width">The size of the window.</param>
    /// <param name="height">The size of the window.</param>
    /// <param name="set">Which windows.</param>
    /// <param name="mirrored">Whether the engine shows the windows, or the game draws them.</param>
    /// <param name="touch">Whether the engine's controls take the mouse for a finger.</param>
    public static WholeClient Start(int width = 1064, int height = 798, UiSet set = UiSet.PC, bool mirrored = false, bool touch = false)
    {
        var setup = new ClientSetup { Size = (width, height), Set = set, Adapter = new SmallScreen(touch) };
        var client = new WholeClient(setup).Start();
        client.Show(new CGameProcedure());
        if (!mirrored)
            UiNative25.Install(PlainSink.Around(UiNative25.Sink!));
        return client;
    }

    private sealed record SmallScreen(bool TouchFirst) : IPlatformUi
    {
        public UiSet Set => UiSet.Mobil;
    }
}
