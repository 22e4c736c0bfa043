/*
 * Fills the HUD's small status labels from one endless coroutine. SetupTexts looks the labels up
 * in the given window and starts the loop. Each second it writes frame rate, ping and either clock
 * or battery, then runs the server's name, the menu badges and the folded chat's count through
 * Guard. Write touches a label only where its state or text differs.
 */
using System.Collections;
using System.Globalization;

namespace Velquor.UI.Mobil;

// The texts that are written once a second.
public sealed partial class MobilRefHud
{
    private const string Game = "Velquor";
    private const float ShortestFrame = 0.0001f;

    // In English: "clock" and "battery".
    private GuiText? _fps, _ping, _saat, _pil, _srvTxt;

    private void SetupTexts(UiWindow hud)
    {
        _fps = hud.Txt("txt_fps");
        _ping = hud.Txt("txt_ping");
        _saat = hud.Txt("txt_saat");
        _pil = hud.Txt("txt_pil");
        Run(TextsCo());
        SetActive(hud.Node(MenuList), false);
        SetActive(hud.Node("tpl_npc_ac"), false);
    }

    private IEnumerator TextsCo()
    {
        // Made once before the loop, so that no new delegates are allocated each second.
        Action server = GercekVeri, badges = MenuRozetleri, chat = SohbetAcYazi;
        while (true)
        {
            yield return Wait.Real(1);
            WriteTexts();
            Guard(server, "gerçek veri");
            Guard(badges, "M menü rozetleri");
            Guard(chat, "katlı sohbet yazısı");
        }
    }

    private void WriteTexts()
    {
        var isShown = COption25.s_bHudBilgi86;
        // A smoothed frame of 0.02 s gives FPS 50; the lower bound keeps zero out of the division
        // and caps the figure at 10000.
        Write(_fps, isShown, isShown ? string.Create(CultureInfo.InvariantCulture, $"FPS {MathF.Round(1 / Math.Max(Clock.Smoothed, ShortestFrame)):0}") : "");
        Write(_ping, isShown, isShown && MobilRefKomut.PingMs >= 0 ? string.Create(CultureInfo.InvariantCulture, $"Ping {MobilRefKomut.PingMs} ms") : "");
        if (_pil is { Enabled: true })
            _pil.Enabled = false;
        var battery = Platform.Battery;
        // One label serves both: a battery level below zero shows the time, while 0.57 shows 57
        // percent.
        Write(_saat, isShown, isShown ? battery < 0 ? DateTime.Now.ToString("HH:mm", CultureInfo.InvariantCulture) : Percent(battery) : "");
        PilSimge86(isShown && battery >= 0, battery);
    }

    /// <summary>How full the battery is, as the player's language writes it.</summary>
    internal static string Percent(float level)
    {
        var number = MathF.Round(level * 100).ToString(CultureInfo.InvariantCulture);
        return Q7Lang.IsTurkish ? "%" + number : number + "%";
    }

    /// <summary>
    /// A hidden label keeps its former text, since the empty string passed for it is not written.
    /// </summary>
    private static void Write(GuiText? label, bool isShown, string text)
    {
        if (!label)
            return;
        if (label.Enabled != isShown)
            label.Enabled = isShown;
        if (isShown && label.Text != text)
            label.Text = text;
    }

    // The server's name on its box. In English: "real data".
    private void GercekVeri()
    {
        if (CGameProcedure.s_pProcMain is null || CGameBase.s_pPlayer is null)
            return;
        // Searched again for as long as no live label is held, inactive ones included, so a
        // rebuilt box is found too.
        if (!_srvTxt)
            _srvTxt = HudNode("btn_srv")?.Down<GuiText>(inactive: true);
        var name = CGameProcedure.s_szServer is { Length: > 0 } server ? server : Game;
        if (_srvTxt && _srvTxt.Text != name)
            _srvTxt.Text = name;
    }
}
