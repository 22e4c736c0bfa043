/*
 * Draws the aim that MobilAlanNisan holds, as four lines in the world: a ring for the skill's
 * area, a small one at its middle, one for the reach around the player, and a straight line from
 * player to target. Late in each frame it lets the aim bring itself up to date, reads its state,
 * and then either redraws the lines or hides them. It keeps no aim of its own. The lines share one
 * material and are filled one after another from one buffer of points.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Draws on the ground where a skill is aimed, and how far it reaches. In English: "mobile area indicator".</summary>
public sealed class MobilAlanGosterge : Component
{
    private const int N = 72, Queue = 3900;
    private const float AreaWidth = 0.2f, ThinWidth = 0.1f, ReachWidth = 0.12f;
    private const float InnerShare = 0.2f, LargestInner = 0.6f, AboveGround = 0.15f, LineAboveGround = 0.2f, LineAlpha = 0.55f;

    private static readonly Color Sari = new(1, 0.82f, 0.18f, 0.8f), Kirmizi = new(1, 0.22f, 0.18f, 0.85f); // In English: "yellow" and "red".
    private static readonly Color Beyaz = new(1, 1, 1, 0.45f), s_faintRed = new(1, 0.4f, 0.35f, 0.38f); // In English: "white".

    private static MobilAlanGosterge? s_I;
    private static Material? s_Mat;

    /// <summary>
    /// Room for the longest line. Each line must be handed over by Draw before the next one
    /// overwrites the points.
    /// </summary>
    private readonly Vector3[] _p = new Vector3[N];

    // Made by OnCreate. In English: "area", "inner", "reach" and "line".
    private LineRenderer _alan = null!, _ic = null!, _menzil = null!, _cizgi = null!;

    /// <summary>The one indicator, made when there is none. In English: "take".</summary>
    public static MobilAlanGosterge Al() => s_I is { Alive: true } standing ? standing : s_I = new Entity(nameof(MobilAlanGosterge)).Add<MobilAlanGosterge>();

    protected override void OnCreate()
    {
        // Seen through hills and characters.
        s_Mat ??= Material.Gui.Copy();
        (s_Mat.Name, s_Mat.Queue) = (nameof(MobilAlanGosterge), Queue);
        // The material has to exist by now, because Line gives s_Mat to what it makes.
        _alan = Line("Alan", AreaWidth, isClosed: true);
        _ic = Line("AlanIc", ThinWidth, isClosed: true);
        _menzil = Line("Menzil", ReachWidth, isClosed: true);
        _cizgi = Line("Cizgi", ThinWidth, isClosed: false);
        Show(false);
    }

    protected override void OnLateUpdate()
    {
        // Comes before the state is read: it may end the aim, or move the target along with a
        // walking player.
        MobilAlanNisan.Izle();
        if (!MobilAlanNisan.GostergeDurum(out var centre, out var radius, out var own, out var range, out var cancels))
        {
            // Show switches all four lines together, so this one answers for the rest.
            if (!_alan.Off)
                Show(false);
            return;
        }
        var color = cancels ? Kirmizi : Sari;
        Halka(_alan, centre, radius, color);
        // A fifth of the radius, up to a limit: radius 2 gives 0.4, while 3 and above give 0.6.
        Halka(_ic, centre, Math.Min(InnerShare * radius, LargestInner), color);
        Halka(_menzil, own, range, cancels ? s_faintRed : Beyaz);
        _p[0] = OnGround(own, own.x, own.z, LineAboveGround);
        _p[1] = OnGround(centre, centre.x, centre.z, LineAboveGround);
        Draw(_cizgi, 2, color with { A = LineAlpha });
        Show(true);
    }

    // In English: "ring".
    private void Halka(LineRenderer line, __Vector3 centre, float radius, Color color)
    {
        for (var i = 0; i < N; i++)
        {
            // The points lie 5 degrees apart, so i = 18 is a quarter turn, at z + radius. The last
            // is at 355 degrees, and the closed line joins it to the first.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / N);
            // The height is looked up for each point, which lets the ring follow a slope.
            _p[i] = OnGround(centre, centre.x + cos * radius, centre.z + sin * radius, AboveGround);
        }
        Draw(line, N, color);
    }

    private void Draw(LineRenderer line, int points, Color color)
    {
        line.SetPoints(_p.AsSpan(0, points));
        line.Start = color;
        line.End = color;
    }

    private void Show(bool on) => _alan.Off = _ic.Off = _menzil.Off = _cizgi.Off = !on;

    private LineRenderer Line(string name, float width, bool isClosed)
    {
        var line = new Entity(name, Entity).Add<LineRenderer>();
        line.Shared = s_Mat;
        line.World = true;
        line.Closed = isClosed;
        line.Width = width;
        line.Shadow = Shadow.Off;
        line.Receives = false;
        return line;
    }

    /// <summary>
    /// Without a world the ground counts as height 0.
    /// </summary>
    private static Vector3 OnGround(__Vector3 middle, float x, float z, float above) => new(x, Zemin(middle, x, z) + above, z);

    // In English: "ground".
    private static float Zemin(__Vector3 middle, float x, float z) => CGameBase.ACT_WORLD?.GetHeightAround(middle, x, z) ?? 0;

    /// <summary>
    /// With both gone, the next Al makes a new indicator, whose OnCreate copies the material again.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_I = null;
        s_Mat = null;
    }
}
