/*
 * Adds up what the phases of each frame cost, so that one line of text can give averages and worst
 * cases. Add takes a frame's figures into sums and maxima, and ToString divides the sums by the
 * frame count without changing them. Reset clears sums, maxima and count together, as an average
 * is only right when they cover the same frames.
 */
using System.Globalization;

namespace Velquor.View;

public sealed partial class TessunGame
{
    /// <summary>How long the phases of the game's frames took.</summary>
    public PerfStats Perf { get; } = new();

    /// <summary>Milliseconds and bytes of the frames since the last <see cref="Reset"/>.</summary>
    public sealed class PerfStats
    {
        public int Frames { get; private set; }
        public double Server { get; private set; }
        public double Client { get; private set; }
        public double Submit { get; private set; }
        public double Total { get; private set; }
        public double MaxTotal { get; private set; }
        public double MaxServer { get; private set; }
        public double MaxClient { get; private set; }
        public long Alloc { get; private set; }
        public long MaxAlloc { get; private set; }

        /// <summary>Adds a frame.</summary>
        public void Add(double server, double client, double submit, double total, long alloc)
        {
            Frames++;
            Server += server;
            Client += client;
            Submit += submit;
            Total += total;
            Alloc += alloc;
            // The maxima start at 0, so a negative figure lowers its sum but never shows as a
            // maximum.
            MaxTotal = Math.Max(MaxTotal, total);
            MaxServer = Math.Max(MaxServer, server);
            MaxClient = Math.Max(MaxClient, client);
            MaxAlloc = Math.Max(MaxAlloc, alloc);
        }

        public void Reset()
        {
            Frames = 0;
            Server = Client = Submit = Total = MaxTotal = MaxServer = MaxClient = 0;
            Alloc = MaxAlloc = 0;
        }

        public override string ToString()
        {
            // Without frames the divisor is 1, which prints zeros and spares the whole-number
            // Alloc a division by zero.
            var frames = Math.Max(1, Frames);
            // Bytes are divided as whole numbers and cut: 10240 over 4 frames is 2560 each,
            // printed as 2 KB.
            return string.Create(CultureInfo.InvariantCulture,
                $"frames {Frames} avg ms: server {Server / frames:0.00} client {Client / frames:0.00} submit {Submit / frames:0.00} total {Total / frames:0.00} | max total {MaxTotal:0.0} server {MaxServer:0.0} client {MaxClient:0.0} | alloc avg {Alloc / frames / 1024} KB max {MaxAlloc / 1024} KB");
        }
    }
}
