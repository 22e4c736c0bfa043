/*
 * Turns what a sample showed of an effect into a verdict, and writes the log and the final report
 * from the verdicts. Judge calls Classify after each sample, and Report once it wants no further
 * one; StartLog goes before the first effect, and Finish ends the tour with Summarise. Verdict and
 * note stay on the Job, the totals in static counters that Begin sets to zero. Summarise reads
 * TourFallback and TourUndrawn, so Finish has to set both before calling it.
 */
using System.Text;

namespace Velquor.View;

// What becomes of an effect, the lines of the log, and the report.
public sealed partial class FxTour
{
    /// <summary>
    /// WriteReport spells most of these words out again in its prose, so a word changed here has to
    /// be changed there too. Effects that the tour did not reach keep NotJudged.
    /// </summary>
    private const string NotJudged = "-", Visible = "GÖRÜNÜR", Nothing = "BOŞ", Error = "HATA";

    // The comparison with the earlier run: none, not to be compared, alike, different
    private const string NoGolden = "yok", OtherSize = "boy farklı", Alike = "GEÇTİ", Different = "KALDI";

    /// <summary>The pictures of the earlier run.</summary>
    public static string GoldenDir => Path.Combine(Files.Logs, "fx_tour");

    public static string ShotDir => Path.Combine(Files.Logs, "fx_tour_yeni");

    /// <summary>
    /// Lies beside ShotDir, not in it. The report's text repeats both names literally.
    /// </summary>
    public static string LogPath => ShotDir + ".txt";

    public static string ReportPath => Path.Combine(Files.Logs, "12_efekt_turu_yeni.md");

    private static void Line(string text) => TourLog.Line(LogPath, text);

    private static void Fault(Job job, string note)
    {
        (job.Verdict, job.Note) = (Error, note);
        Errors++;
    }

    /// <summary>
    /// The count rises at once, so Judge takes one off again before it sends the effect back. With
    /// Retries at 3 an effect gets up to four samples and still counts once.
    /// </summary>
    private static void ShowsNothing(Job job, string note)
    {
        (job.Verdict, job.Note) = (Nothing, note);
        Empty++;
    }

    /// <summary>
    /// The first case that fits wins, so their order is part of the rule: effects with a template
    /// have to be taken out before the cases that look at Routed and Fallback.
    /// </summary>
    private static void Classify(Job job)
    {
        switch (job)
        {
            // A note that is there before judging counts as a fault. Judge therefore clears the
            // note before a retry; otherwise the text of an empty sample would come back here as
            // an error.
            case { Note.Length: > 0 }:
                Fault(job, job.Note);
                break;
            case { Particle: not null, ParticlesActive: 0 }:
                Fault(job, "Ombra yolu çizmedi (ParticleFxAdapter etkin örnek 0)"); // no template plays
                break;
            case { Particle: not null }:
                Measure(job, withGolden: false);
                break;
            case { Routed: 0, Fallback: 0, Alive: true }: // it never reached the renderer
                Fault(job, "efekt ilkeli View'e yönlenmedi (CQ7FXView.Active yanlış: katman / arayüz sahibi / View kurulu değil)");
                break;
            // Only effects that no longer run get here, as the case above takes the running ones.
            case { Routed: 0, Fallback: 0 }:
                ShowsNothing(job, "demet örnek anında bitmiş"); // it had ended before
                break;
            case { UDraws: not 0 }:
                // Undrawn primitives leave a note but do not decide the verdict: the case for
                // notes has been passed already, and the picture is still measured.
                if (job.Undrawn > 0)
                    job.Note = $"çizilmeyen ilkel {job.Undrawn} (düşen {job.Fallback}; 8.1 S6a kabulü 0 — FxPlayer.Describe)"; // a part was not drawn
                Measure(job, withGolden: true);
                break;
            // UDraws is 0 from here on. Routed 12 with Fallback 0 is merely empty, while Routed 12
            // with Fallback 3 falls to the default and is an error.
            case { Fallback: < 1 }:
                ShowsNothing(job, $"çizim üretmedi (ilkel {job.Routed})"); // nothing came of its primitives
                break;
            default: // the renderer refused them
                Fault(job, $"Ombra yolu çizmedi (View reddetti: düşen {job.Fallback}, reddedilen {job.Rejected} → çizilmedi; cihaz yolu yok)");
                break;
        }
    }

    /// <summary>
    /// Needs _mode, _sampleAt and _jobs, which Begin fills only after it has added the component,
    /// and _started from OnStart.
    /// </summary>
    private void StartLog()
    {
        TourLog.Start(LogPath);
        var golden = Directory.Exists(GoldenDir) ? GoldenDir : "yok";
        // Inv keeps the decimal point whatever the system's culture: 0.5 is written 0.50, not
        // 0,50.
        Line(string.Create(Inv, $"efekt turu (yeni yol, 8.1 S4g / S6a) {_started:yyyy-MM-dd HH:mm:ss} kip={_mode} efekt={_jobs.Count}"
            + $" sampleAt={_sampleAt:0.00} katman ombra={OmbraLayer} S0 kareleri={golden}"));
        // Follows the order in which Report, Road and GoldenText write their values. Road puts
        // time and attempts in front, and gives a template's effect a particle count instead of
        // these counters.
        Line("sütunlar: sıra fx dosya SONUÇ | yol: uPrim uÇizim reddedilen yönlenenΔ düşenΔ çizilmeyenΔ demetCanlı | maske | s0: sonuç maske eskiMaske fark oran ort enb | not");
    }

    private static void Report(Job job)
    {
        Line($"{job.Index} {job.FxId} {job.File} {job.Verdict} | {Road(job)} | maske={job.Mask} | s0: {GoldenText(job)} | {job.Note}");
        if (job.Verdict == Error || job.Golden == Different)
            EngineLog.Warn($"Velquor efekt turu {job.Verdict} s0={job.Golden}: {job.FxId} {job.File} {job.Note}");
    }

    // How the effect got to the screen.
    private static string Road(Job job) => string.Create(Inv, $"t={job.SampleT:0.00}sn×{job.Attempts} ") + (job.Particle != null
        ? $"parçacık={job.ParticlesActive}"
        : $"uPrim={job.UPrims} uÇizim={job.UDraws} reddedilen={job.Rejected} yönlenenΔ={job.Routed} düşenΔ={job.Fallback}"
            + $" çizilmeyenΔ={job.Undrawn} canlı={(job.Alive ? 1 : 0)}");

    /// <summary>
    /// Figures appear only after a real comparison; otherwise the word stands alone. With GDiff 30
    /// and GMask 1200 the share reads 0.0250.
    /// </summary>
    private static string GoldenText(Job job) => job.Golden is not (Alike or Different) ? job.Golden : string.Create(Inv,
        $"{job.Golden} maske={job.GMask} eski={job.GOldMask} fark={job.GDiff} oran={job.Ratio:0.0000} ort={job.GMean:0.0} enb={job.GMax}");

    private void Summarise()
    {
        // Differing effects are visible too, so Pass 40 and Fail 3 give 43. The closing word
        // depends on the two tour counts alone; Passed also asks for no errors and no differences.
        Summary = $"efekt turu (yeni yol): {Total} efekt, {Visible} {Pass + Fail}, {Nothing} {Empty}, {Error} {Errors}; S0 karşılaştırması {GoldenCompared}"
            + $" ({Alike} {GoldenPass}, {Different} {Fail}); S6a: düşen {TourFallback}, çizilmeyen {TourUndrawn} (efekt {UndrawnJobs}) → "
            + (TourFallback == 0 && TourUndrawn == 0 ? "KABUL" : "KALDI");
        Line(Summary);
        // A report that can't be written must not stop Finish, which still has to destroy the
        // entity.
        try
        {
            WriteReport();
        }
        catch (Exception e)
        {
            Line("HATA rapor: " + e.Message);
            Log.Fault(e);
        }
        EngineLog.Info($"Velquor {Summary} → {ReportPath}");
        EngineLog.Info("Velquor efekt yolu (oturum): " + FxPlayer.Describe());
    }

    private void WriteReport()
    {
        var text = new StringBuilder();
        text.Append(Inv, $"# Efekt turu — yeni yol (8.1 S4g / S6a, {_started:yyyy-MM-dd HH:mm})\n\n");
        text.Append(Inv, $"Araç: `-tour effects` (`{typeof(FxTour)}`). Kip: {_mode}, örnek anı {_sampleAt:0.00} sn.");
        text.Append(" Eski D3D yolu (tee / D karesi) S4g'de kalktı; S0 altın karşılığı `12_efekt_turu.md` + `fx_tour/`.\n");
        // The player may be gone when leaving the game ended the tour; the line is then left out.
        // Its 3 m repeats FxTrials.Distance by hand.
        if (CGameBase.s_pPlayer?.Position() is { } place)
            text.Append(Inv, $"Konum ({(int)place.x}, {(int)place.z}), efekt oyuncunun 3 m önünde konuma.\n");
        text.Append(Inv, $"Yöntem: **yalıtılmış kare** — efekt çizimleri katman {OmbraLayer}'da; kamera iki kez çizilir");
        text.Append(" (yalnız efekt katmanı; dünya / karakter / gölge / arayüz kapalı, derinlik boş, LDR): B efektsiz, U Ombra yolu.\n");
        text.Append("Yol sayaçları (8.1 S6a — cihaz yolu yok): düşen = View'in çizemediği efekt ilkeli (çizilmez), çizilmeyen = düşen + View'siz (gölge dahil);");
        text.Append(" **kabul: tur boyunca ikisi de 0**.\n");
        text.Append(Inv, $"Görünürlük: maske |U−B| > {MaskThreshold} px; GÖRÜNÜR: maske ≥ {MinMask} px; BOŞ: altında;");
        text.Append(" HATA: Ombra yolu çizmedi / View reddetti (yol sayaçları).\n");
        text.Append(Inv, $"S0 karşılaştırması (`{GoldenDir.Replace('\\', '/')}`, aynı sıra + fx kimliği, `_b` + `_d`): katkı yeni = U−B, eski = D0−B0;");
        // The ratio is a fraction, so 0.025 would read 2.5%.
        text.Append(Inv, $" maske birleşim; fark max kanal |yeni−eski| > {DiffThreshold}; GEÇTİ: oran ≤ {GoldenPassRatio * 100:0.#}% (farklı koşu:");
        text.Append(" rastgele parçacıklı efektler ve saydam karışımda gök rengi gürültü verir — KALDI'lar `_s0diff.png` ile göz denetimine).\n");
        text.Append("Kareler: `fx_tour_yeni/`; satır günlüğü `fx_tour_yeni.txt`.\n\n");
        text.Append(Inv, $"**Sonuç: {Summary}**\n\n");
        text.Append(Inv, $"Efekt yolu (oturum, tur sonu): `{FxPlayer.Describe()}`\n\n");
        text.Append("| # | fx | dosya | sonuç | yol sayaçları | maske px | S0 | not |\n|---|---|---|---|---|---|---|---|\n");
        // Covers the effects not reached as well, with their starting values.
        foreach (var job in _jobs)
        {
            text.Append(Inv, $"| {job.Index} | {job.FxId} | `{job.File}` | {job.Verdict} | {Road(job)} | {job.Mask} | {GoldenText(job)} | ");
            text.Append(Inv, $"{(job.Particle != null ? $"yeni ({nameof(Particles)}) " : "")}{job.Note} |\n");
        }
        // The text is complete before the file is touched, so an exception further up leaves an
        // earlier report as it was.
        Files.Replace(ReportPath, Encoding.UTF8.GetBytes(text.ToString()));
    }
}
