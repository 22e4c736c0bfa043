/*
 * Builds the panel and keeps it in step with the update. OnCreate calls Build once; after that
 * Refresh redraws, called by OnChanged on status events and by OnUpdate, which samples the
 * download speed and watches for the end of a ticket fetch. All text, bar and button states go
 * through Show, which resets the buttons, so a caller that wants others sets them afterwards. Fail
 * sets _fatal, and from then on neither path draws over its message.
 */
using System.Numerics;

namespace Velquor.View;

// What stands on the screen.
public sealed partial class ContentUpdateScreen
{
    /// <summary>Seconds between two measurements of the speed.</summary>
    public const float SpeedSampleSec = 0.5f;

    private static readonly Color s_trough = new(0.25f, 0.25f, 0.28f);

    private Entity _root = null!;
    private GuiLabel _title = null!;
    private GuiLabel _msg = null!;
    private GuiLabel _detail = null!;
    private Entity _bar = null!;
    private Entity _buttons = null!;
    private Entity _retry = null!;
    private Entity _update = null!;
    private Entity _quit = null!;
    private bool _fatal;
    /// <summary>
    /// Bytes and time of the last speed sample; a _lastSample of 0 means there is none yet to
    /// measure from.
    /// </summary>
    private long _lastBytes;
    private long _lastTotal;
    private double _lastSample;
    private double _speed;

    protected override void OnUpdate()
    {
        if (_fatal || !_root.Active)
            return;
        var st = ContentUpdateStatus.Current;
        if (st.State != ContentUpdateState.Downloading)
        {
            // No status event is tied to the ticket client, so its result is picked up here by
            // drawing again once no fetch is running.
            if (st.IsReady && !LaunchTicketClient.Running)
                Refresh(st);
            return;
        }
        if (st.TotalBytes != _lastTotal)
        {
            // another download
            _lastTotal = st.TotalBytes;
            // Without a base sample the next pass only records one, so bytes of two different
            // downloads are never subtracted from each other.
            _lastSample = 0;
            _speed = 0;
        }
        var now = Clock.Real;
        // This holds back the redraw as well as the measurement, so the figures change at most
        // twice a second.
        if (now - _lastSample < SpeedSampleSec)
            return;
        // 3 MiB more after 0.5 s gives 6 MiB per second. If the count went down, the old speed
        // stands until the next sample.
        if (_lastSample > 0 && st.DownloadedBytes >= _lastBytes)
            _speed = (st.DownloadedBytes - _lastBytes) / (now - _lastSample);
        (_lastBytes, _lastSample) = (st.DownloadedBytes, now);
        Refresh(st);
    }

    private void Build()
    {
        var box = HostPanel.Screen("canvas", new Vector2(820, 380), Entity);
        // Relies on HostPanel.Screen nesting the box two levels below the entity that is switched
        // on and off here.
        _root = box.Parent!.Parent!;
        _title = HostPanel.Label(box, new Vector2(0.05f, 0.72f), new Vector2(0.95f, 0.95f), "", 34, bold: true);
        _msg = HostPanel.Label(box, new Vector2(0.05f, 0.42f), new Vector2(0.95f, 0.72f), "", 24);
        var trough = HostPanel.Panel(box, "barbg", new Vector2(0.05f, 0.32f), new Vector2(0.95f, 0.38f), s_trough);
        _bar = HostPanel.Panel(trough, "bar", Vector2.Zero, Vector2.UnitY, HostPanel.Gold);
        _detail = HostPanel.Label(box, new Vector2(0.05f, 0.2f), new Vector2(0.95f, 0.3f), "", 20);
        _buttons = HostPanel.Place(box, "buttons", new Vector2(0.05f, 0.04f), new Vector2(0.95f, 0.18f));
        _retry = HostPanel.Button(_buttons, new Vector2(0.1f, 0), new Vector2(0.45f, 1), "Yeniden dene", Retry);
        // Lies in the same place as the retry button, so at most one of the two may be active.
        _update = HostPanel.Button(_buttons, new Vector2(0.1f, 0), new Vector2(0.45f, 1), "İndir", OpenDownloadPage);
        _update.Active = false;
        _quit = HostPanel.Button(_buttons, new Vector2(0.55f, 0), new Vector2(0.9f, 1), "Çık", static () => Loop.Quit());
    }

    private void Refresh(ContentUpdateStatus st)
    {
        var done = ContentDone;
        // Other states, Idle among them, hide the screen unless the content is done and only the
        // ticket is lacking. While it is hidden OnUpdate rests, and a status event has to bring it
        // back.
        var visible = st.State is ContentUpdateState.Checking or ContentUpdateState.Downloading or ContentUpdateState.Failed
            || done && !LaunchTicketClient.Ready;
        _root.Active = visible;
        if (!visible)
            return;
        if (st.IsFailed)
        {
            // A failed source prefetch explains itself in the message; other failures are worded
            // by their error kind.
            Show("İçerik güncellenemedi", SourcePrefetch.Failed ? Sentence(st.Message) : ErrorText(st), 0, st.Version.Length > 0 ? "sürüm " + st.Version : "", true);
        }
        else if (done)
        {
            ShowTicket(st);
        }
        else
        {
            var isDownloading = st.State == ContentUpdateState.Downloading;
            // With no known total the bar stands at 0.15. Otherwise the division is done in
            // double, since whole numbers would give 0 until the end: 30 of 120 bytes gives 0.25.
            Show(
                "İçerik denetleniyor…",
                isDownloading ? "İndiriliyor" : "Sunucudaki içerik sürümü denetleniyor",
                st.TotalBytes < 1 ? 0.15f : Math.Clamp((float)((double)st.DownloadedBytes / st.TotalBytes), 0, 1),
                ProgressText(st.DownloadedBytes, st.TotalBytes, _speed, st.Version),
                false);
        }
    }

    private void ShowTicket(ContentUpdateStatus st)
    {
        // This runs at each redraw, so a fetch starts only if none is running and none has failed.
        // After an error it waits for Retry, which clears the error first.
        if (LaunchTicketClient.NeedsRefresh && !LaunchTicketClient.Running && LaunchTicketClient.Error.Length == 0)
            Run(LaunchTicketClient.Fetch());
        var versions = $"sürüm {Platform.Version}{(st.Version.Length > 0 ? " / içerik " + st.Version : "")}";
        if (LaunchTicketClient.Outdated)
        {
            var least = LaunchTicketClient.MinClientVersion is { Length: > 0 } version ? $" (en az {version})" : "";
            // Show makes the retry button active, so the swap to the download button has to follow
            // it.
            Show("Güncelleme gerekli", $"Oyunun yeni sürümü var{least}. Siteden yeni sürümü indirip kurun.", 1, versions, true);
            (_retry.Active, _update.Active) = (false, true);
        }
        else if (LaunchTicketClient.Error.Length == 0)
        {
            Show("Sunucuya bağlanılıyor…", "Giriş bileti alınıyor", 1, versions, false);
        }
        else
        {
            Show("Sunucuya ulaşılamadı", $"{Sentence(LaunchTicketClient.Error)}. İnternet bağlantınızı denetleyip yeniden deneyin.", 1, versions, true);
        }
    }

    private void Fail(string title, string message)
    {
        // Nothing in this class clears the flag again.
        _fatal = true;
        _root.Active = true;
        Show(title, message, 0, "Ayrıntılar günlükte: " + EngineLogFile.Location, true);
        // With quit as the only button left, it moves to the middle at its old width: 0.325 to
        // 0.675 is 0.35, as 0.55 to 0.9 was.
        _retry.Active = false;
        (_quit.Rect!.AnchorMin, _quit.Rect.AnchorMax) = (new Vector2(0.325f, 0), new Vector2(0.675f, 1));
    }

    private void Show(string title, string message, float share, string detail, bool buttons)
    {
        _title.Text = title;
        _msg.Text = message;
        _detail.Text = detail;
        // The bar fills its trough from the left, so the share must lie between 0 and 1.
        _bar.Rect!.AnchorMax = new Vector2(share, 1);
        _buttons.Active = buttons;
        (_retry.Active, _update.Active) = (true, false);
    }
}
