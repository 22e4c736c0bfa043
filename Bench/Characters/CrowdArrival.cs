using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Velquor.Bench.Characters;

/// <summary>
/// Each round has a new client, which has seen none of the gear. In the first rounds the code itself is still being compiled, hundreds of
/// methods in a frame, so the best round is taken. What counts is how long a frame lasts, and whatever else the machine does makes it
/// longer, so there are more rounds while none is within the limit. Drawing in software makes a steady frame long and so the limit wide: the remark also tells the client's own share, without any graphics card.
/// </summary>
internal sealed class CrowdArrival()
    : Measurement("crowd in the client: the longest frame when 50 arrive in new gear, as a share of two steady ones and the packets' time", limit: 1)
{
    private const int Rounds = 5, MostRounds = 15, Arrivals = 50, Frames = 90;

    // One in other gear is there before, so that the driver has compiled the shaders of players and their labels.
    private const int Scout = 55;

    public override double Run()
    {
        var (drawn, undrawn) = (BestRound(draws: true), BestRound(draws: false));
        Remark = $"{drawn.Longest:0.0} of {drawn.Allowed:0.0} ms; without a graphics card {undrawn.Longest:0.0} of {undrawn.Allowed:0.0} ms";
        return drawn.Longest / drawn.Allowed;
    }

    private static (double Longest, double Allowed) BestRound(bool draws)
    {
        var best = (Longest: double.MaxValue, Allowed: 1.0);
        for (var rounds = 0; rounds < Rounds || draws && rounds < MostRounds && best.Longest > best.Allowed; rounds++)
        {
            var round = Round(draws);
            if (round.Longest / round.Allowed < best.Longest / best.Allowed)
                best = round;
        }
        return best;
    }

    private static (double Longest, double Allowed) Round(bool draws)
    {
        using var crowd = new ClientCrowd(draws);
        var gl = draws ? GL.GetApi(AppWindow.GlFunction) : null;
        crowd.Gather(1, Scout);
        gl?.Finish();
        GC.Collect(); // what the log-in left behind is not the crowd's
        var times = new double[Frames];
        crowd.Announce(Arrivals);
        for (var frame = 0; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            crowd.Frame();
            gl?.Finish();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        ClientCrowd.ExpectInView(Arrivals + 1);
        var steady = times.Order().ElementAt(Frames / 2);
        return (times.Max(), 2 * steady + CGameProcedure.PaketSureButce86Ms);
    }
}
