/*
 * Enters the world once with each UI set and expects AllWindows to find no window coming back,
 * naming each offender once by type and file.
 */
namespace Velquor.Tests.Practice;

public sealed class ClosedWindowTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void No_window_comes_back_after_it_was_closed(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set) with { IsLively = true }).Start();
        client.EnterWorld();
        Assert.Empty(new AllWindows(client).ComingBack().Select(window => $"{window.GetType().Name} {window.m_szFileName}").Distinct());
    }
}
