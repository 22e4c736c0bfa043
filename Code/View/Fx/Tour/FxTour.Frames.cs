namespace Velquor.View;

// The pictures of an effect, and the pixels that it changed in them.
public sealed partial class FxTour
{
    private const int MaskThreshold = 2, MinMask = 20, DiffThreshold = 24;
    private const double GoldenPassRatio = 0.05;
    private const int DiffContrast = 4;

    // How the names of the pictures end: without anything, with the effect, the earlier run's with the effect, and what differs from it
    private const string Bare = "b", Drawn = "u", OldDrawn = "d", Difference = "s0diff";

    /// <summary>Takes the pictures when an effect's time has come; called once a frame, when the effects are handed to the engine.</summary>
    public void CaptureNow()
    {
        if (!_capRequested)
            return;
        _capRequested = false;
        var job = _jobs[_cur];
        job.UPrims = FxPlayer.LastPrims;
        job.UDraws = FxPlayer.LastDraws;
        job.Rejected = FxPlayer.LastRejected;
        job.Routed = CQ7FXView.s_nRouted - _routed0;
        job.Fallback = CQ7FXView.s_nFallback - _fallback0;
        job.Undrawn = CQ7FXView.Undrawn - _undrawn0;
        if (job.Undrawn > 0)
            UndrawnJobs++;
        (job.ParticlesActive, job.Alive) = (ParticleFxAdapter.ActiveCount, HasPart(job, IsToBeSeen));
        if (FxPlayer.Instance is { WorldCamera: { Alive: true } camera })
            TakePictures(job, camera);
        else
            job.Note = "kamera yok"; // there is no camera
        _capDone = true;
    }

    private static void TakePictures(Job job, Camera camera)
    {
        var mask = camera.Mask;
        try
        {
            camera.Mask = 0;
            FrameCapture.CaptureTo(FrameOf(ShotDir, job, Bare), camera, windows: false);
            camera.Mask = 1u << OmbraLayer;
            FrameCapture.CaptureTo(FrameOf(ShotDir, job, Drawn), camera, windows: false);
        }
        catch (Exception e)
        {
            job.Note = "yakalama: " + e.Message; // the capture failed
            Log.Fault(e);
        }
        finally
        {
            camera.Mask = mask;
        }
    }

    private static string FrameOf(string folder, Job job, string tag) => Path.Combine(folder, $"{job.Index:0000}_{job.FxId}_{tag}.png");

    private static Frame? Load(string folder, Job job, string tag)
    {
        var path = FrameOf(folder, job, tag);
        return File.Exists(path) && Texture.ReadImage(File.ReadAllBytes(path)) is var (width, height, pixels) ? new Frame(width, height, pixels) : null;
    }

    private static void Measure(Job job, bool withGolden)
    {
        try
        {
            if (Load(ShotDir, job, Bare) is not { } bare || Load(ShotDir, job, Drawn) is not { } drawn)
            {
                Fault(job, "kare okunamadı"); // a picture cannot be read
                return;
            }
            if (bare.Pixels.Length != drawn.Pixels.Length)
            {
                Fault(job, "kare boyu farklı"); // the pictures differ in size
                return;
            }
            job.Mask = 0;
            for (var at = 0; at < bare.Pixels.Length; at += 4)
                job.Mask += drawn.Differs(bare, at) ? 1 : 0;
            if (job.Mask < MinMask)
            {
                ShowsNothing(job, job.Note.Length > 0 ? job.Note : $"ekranda < {MinMask} px (kamera dışı / örnek anında boş)"); // outside the picture, or nothing now
                return;
            }
            job.Verdict = Visible;
            if (withGolden)
                CompareWithGolden(job, bare, drawn);
            if (job.Golden == Different)
                Fail++;
            else
                Pass++;
        }
        catch (Exception e)
        {
            Fault(job, e.Message);
            Log.Fault(e);
        }
    }

    private static void CompareWithGolden(Job job, Frame bare, Frame drawn)
    {
        var (oldBare, oldDrawn) = (Load(GoldenDir, job, Bare), Load(GoldenDir, job, OldDrawn));
        if (oldBare == null && oldDrawn == null)
            return;
        if (oldBare?.HasSizeOf(bare) != true || oldDrawn?.HasSizeOf(bare) != true)
        {
            job.Golden = OtherSize;
            return;
        }
        var (differences, sum) = (new byte[bare.Pixels.Length], 0L);
        job.GMask = 0;
        job.GOldMask = 0;
        job.GDiff = 0;
        job.GMax = 0;
        for (var at = 0; at < differences.Length; at += 4)
        {
            var difference = ContributionChange(at);
            differences.AsSpan(at, 3).Fill((byte)Math.Min(DiffContrast * difference, byte.MaxValue));
            var wasChanged = oldDrawn.Differs(oldBare, at);
            if (!wasChanged && !drawn.Differs(bare, at))
                continue;
            job.GMask++;
            job.GOldMask += wasChanged ? 1 : 0;
            job.GDiff += difference > DiffThreshold ? 1 : 0;
            job.GMax = Math.Max(job.GMax, difference);
            sum += difference;
        }
        job.GMean = job.GMask == 0 ? 0 : (double)sum / job.GMask;
        GoldenCompared++;
        if (job.Ratio <= GoldenPassRatio)
        {
            job.Golden = Alike;
            GoldenPass++;
            return;
        }
        job.Golden = Different;
        new Frame(bare.Width, bare.Height, differences).Save(FrameOf(ShotDir, job, Difference));

        // What the effect adds now, against what it added before: the largest of the three colours.
        int ContributionChange(int at)
        {
            var most = 0;
            for (var i = at; i < at + 3; i++)
                most = Math.Max(most, Math.Abs(drawn.Pixels[i] - bare.Pixels[i] - (oldDrawn.Pixels[i] - oldBare.Pixels[i])));
            return most;
        }
    }

    // A picture; four bytes a pixel.
    private sealed record Frame(int Width, int Height, byte[] Pixels)
    {
        public bool HasSizeOf(Frame other) => (Width, Height) == (other.Width, other.Height);

        /// <summary>Whether the pixel at a byte has another colour than in another picture; nearly the same does not count.</summary>
        public bool Differs(Frame other, int at)
        {
            for (var i = at; i < at + 3; i++)
            {
                if (Math.Abs(Pixels[i] - other.Pixels[i]) > MaskThreshold)
                    return true;
            }
            return false;
        }

        public void Save(string path)
        {
            var texture = new Texture(Width, Height);
            texture.Set(Pixels);
            Files.Replace(path, texture.ToPng(opaque: true));
            texture.Destroy();
        }
    }
}
