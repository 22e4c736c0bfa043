using System.Collections;
using System.Numerics;

namespace Velquor.View;

// The places of the windows, and the order in which Escape closes them.
internal sealed partial class SettingsPanelTour
{
    private const float ClosingSeconds = 3;

    private int _frames; // that the last wait for a window took

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private IEnumerator ResetLayout()
    {
        const string probe = "win/u7_probe";
        _panel.SelectTab(0);
        var character = UiHost.Character;
        WindowLayoutStore.Instance.Put(character, probe, new Dock(Edge.Top | Edge.Left, new Vector2(0.5f), new Vector2(40)));
        var before = IsKept();
        Binder.Click("resetlayout");
        yield return Wait.Frames(3);
        Check("yerleşimi sıfırla: kayıt silindi", before && !IsKept(), $"önce={before} sonra={IsKept()}"); // the place is forgotten; before, after

        bool IsKept() => WindowLayoutStore.Instance.TryGet(character, probe, out _);
    }

    // The panel lies over everything; behind it the window with the focus is next.
    private IEnumerator TryEscape()
    {
        var inventory = Main?.m_pUIInventory;
        var wasVisible = inventory is { m_bVisible: true };
        ShowFocused(inventory);
        if (!_panel.IsOpen)
            _host.OpenSettings();
        yield return Wait.Frames(3);

        var (focus, count) = (FocusName(), UiHost.EscapeCount);
        yield return Escape(pause: 3);
        Check("ESC: panel kapandı", !_panel.IsOpen); // the panel has closed
        Check("ESC: tek devir", UiHost.EscapeCount == count + 1, "devir=" + Text(UiHost.EscapeCount - count)); // asked once
        Check("ESC: port penceresi (envanter) açık kaldı", inventory is null or { m_bVisible: true, m_bClosingNow: false }); // the inventory is still open

        yield return Escape(pause: 1);
        Check("ikinci ESC: port sırasıyla odaktaki pencereye (envanter) ulaştı", inventory is null or { m_bClosingNow: true } or { m_bVisible: false }, "odak=" + focus); // the second one reaches it
        yield return WaitHidden(inventory);
        Check("ikinci ESC: port sırasıyla odaktaki pencere (envanter) kapandı", inventory is not { m_bVisible: true }, "kare=" + Text(_frames)); // and closes it
        Check("ikinci ESC: tek devir", UiHost.EscapeCount == count + 2, "devir=" + Text(UiHost.EscapeCount - count));

        yield return TryHudFocus(inventory);
        if (wasVisible && inventory is { m_bVisible: false })
            inventory.SetVisible(true);
    }

    // A click on the HUD takes the focus, yet Escape is for the window behind.
    private IEnumerator TryHudFocus(CUIInventory? inventory)
    {
        if (inventory == null || Main?.m_pUITaskbar25 is not { m_bVisible: true } taskbar || CGameProcedure.s_pUIMgr is not { } windows)
        {
            Skip("HUD tıklaması → ESC atlandı (görev çubuğu yok / görünmüyor)"); // there is no taskbar, or it does not show
            yield break;
        }
        ShowFocused(inventory);
        yield return Wait.Frames(2);
        windows.SetFocusedUI(taskbar);
        yield return Wait.Frames(2);
        Check("HUD tıklaması: odak HUD parçasında (port kuralı)", windows.m_pUIFocused == taskbar, "odak=" + FocusName()); // the focus is on the HUD
        var count = UiHost.EscapeCount;
        yield return Escape(pause: 1);
        yield return WaitHidden(inventory);
        Check("HUD'dan sonra ESC: HudPos25 kuralıyla envanter kapandı", !inventory.m_bVisible, $"kare={_frames} devir={UiHost.EscapeCount - count}"); // the inventory has closed
    }

    private static void ShowFocused(CUIInventory? inventory)
    {
        if (inventory == null)
            return;
        if (!inventory.m_bVisible)
            inventory.SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(inventory);
    }

    private IEnumerator Escape(int pause)
    {
        Press(Key.Escape);
        yield return Wait.Frames(3);
        Release();
        yield return Wait.Frames(pause);
    }

    private IEnumerator WaitHidden(CQ7UIBase? window)
    {
        var end = Clock.Unscaled + ClosingSeconds;
        for (_frames = 0; window is { m_bVisible: true } && Clock.Unscaled < end; _frames++)
            yield return null;
    }

    private static string FocusName() => UiHost.FocusedPort() is { } focused ? WindowId.From(focused).Value : "-";
}
