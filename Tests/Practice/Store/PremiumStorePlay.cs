using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>A player in the open premium store. Places count from the upper left corner of the window, as in its code.</summary>
internal sealed class PremiumStorePlay : IDisposable
{
    private static readonly string[] s_sheets = [.. Enumerable.Range(0, COfflinePusAtlas.PAGES).Select(page => $"ui/doku/kod/pus_flash_{page}")];

    public PremiumStorePlay(ClientSetup? setup = null)
    {
        Play = new BagPlay(setup);
        Play.World.Store.Of(Play.OnServer).Tc = 12000;
        Open();
        Client.Until(() => Store.BalanceKnown && s_sheets.All(sheet => UiIcons.TryGetReady(sheet, null, out _)));
    }

    public BagPlay Play { get; }

    public WholeClient Client => Play.Client;

    public COfflinePusStore Window => COfflinePusStore.Instance!;

    public void Dispose() => Play.Dispose();

    public void Open()
    {
        Play.Main.PowerUpStoreOpen25();
        Client.Until(() => COfflinePusStore.IsOpen && Window.m_All.Count > 0);
    }

    public void Press(float x, float y) => Client.Click(Window.m_rcRegion.left + (int)x, Window.m_rcRegion.top + (int)y);

    /// <summary>Presses a place of the open pop-up, which counts from the corner of its picture.</summary>
    public void PressPopup(string piece, float x, float y)
    {
        Assert.True(COfflinePusAtlas.TryGet(piece, out var picture));
        Client.Wait(0.6f); // to read it: it takes no click yet
        Press((980 - picture.W) / 2 + COfflinePusStore.FX + x, (700 - picture.H) / 2 + COfflinePusStore.FY + y);
    }

    /// <summary>Whether a text shows in the window that contains this one.</summary>
    public bool Shows(string text) => Texts(Window).Any(shown => shown.Contains(text, StringComparison.Ordinal));

    public void UntilShows(string text) => Client.Until(() => Shows(text), text);

    public void Picture(string name) => Client.Picture("store/" + name);

    private static IEnumerable<string> Texts(CQ7UIBase control) => !control.m_bVisible ? []
        : control.m_Children.SelectMany(Texts).Concat(control is CQ7UIString text ? [Q7Lang.Plain(text.m_szString).Replace('\n', ' ')] : []);
}
