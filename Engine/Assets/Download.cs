/*
 * Fetches packages one after another on a background task, while other threads watch the progress.
 * Start copies what it needs from the catalogs; the task then streams each package into a
 * temporary file, checks its length and SHA-256, and moves it into place. The first failure ends
 * the whole run, but packages already moved stay. After a full run, old files that no catalog
 * lists are deleted from the folder of the first package.
 */
using System.Net.Sockets;
using System.Security.Cryptography;

namespace Ombra;

/// <summary>Packages on their way to this machine.</summary>
public sealed class Download
{
    internal static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>What measures the server's silence.</summary>
    internal static TimeProvider Time = TimeProvider.System;

    /// <summary>
    /// No limit on the whole request, since a large package may take long; the timer in Fetch ends
    /// it on silence instead.
    /// </summary>
    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    private long done;
    /// <summary>
    /// Set last, after Error and Fault, so whoever reads true here also sees both.
    /// </summary>
    private volatile bool finished;

    private Download(long total) => Total = total;

    public long Done => Interlocked.Read(ref done);

    public long Total { get; }

    /// <summary>
    /// With 30 of 40 bytes done this is 0.75; with nothing to fetch it goes from 0 to 1 at the end.
    /// </summary>
    public float Fraction => Total > 0 ? (float)((double)Done / Total) : Finished ? 1 : 0;

    public bool Finished => finished;

    public bool Ok => finished && Error is null;

    /// <summary>Why it ended early, once it has.</summary>
    public string? Error { get; private set; }

    /// <summary>The same, for programs that tell their users in their own words.</summary>
    public DownloadFault Fault { get; private set; }

    internal static Download Start(IReadOnlyList<Package> packages)
    {
        var download = new Download(packages.Sum(static p => p.Size));
        // Taken along, since the catalogs belong to the main thread.
        var wanted = packages.Select(static p => (p.Name, p.Size, p.Hash, p.File, Source: p.Source!)).ToArray();
        // Taken from all registered catalogs, not just from the wanted packages, since the
        // cleaning spares these names.
        var listed = Assets.Packages.Select(static p => Convert.ToHexStringLower(p.Hash)).ToHashSet();
        _ = Task.Run(async () =>
        {
            try
            {
                foreach (var (name, size, hash, file, source) in wanted)
                    await download.Fetch(name, size, hash, file, source);
                if (wanted.Length > 0)
                    DeleteAllBut(listed, Path.GetDirectoryName(wanted[0].File)!);
            }
            catch (Exception e)
            {
                // Nobody awaits the task, so a failure shows only through these two properties.
                download.Error = e is OperationCanceledException ? "The server does not answer." : e.Message;
                download.Fault = e switch
                {
                    InvalidDataException => DownloadFault.Damaged,
                    HttpRequestException or OperationCanceledException or HttpIOException or IOException { InnerException: SocketException } => DownloadFault.Server,
                    _ => DownloadFault.Disk,
                };
            }
            download.finished = true;
        });
        return download;
    }

    private async Task Fetch(string name, long size, byte[] hash, string file, Uri source)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // The random suffix keeps two downloads of the same package from writing into one file.
        var part = $"{file}.{Path.GetRandomFileName()}";
        using var silence = new CancellationTokenSource(Patience, Time);
        try
        {
            await using (var into = File.Create(part))
            {
                using var answer = await Client.GetAsync(source, HttpCompletionOption.ResponseHeadersRead, silence.Token);
                answer.EnsureSuccessStatusCode();
                await using var from = await answer.Content.ReadAsStreamAsync(silence.Token);
                using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
                var buffer = new byte[81920];
                var left = size;
                for (int read; (read = await from.ReadAsync(buffer, silence.Token)) > 0; left -= read)
                {
                    if (read > left)
                        throw new InvalidDataException($"The package {name} is longer than it was signed.");
                    // Starts the 20 seconds anew with each piece, so they bound this write and the
                    // next read, not the whole transfer.
                    silence.CancelAfter(Patience);
                    sum.AppendData(buffer, 0, read);
                    await into.WriteAsync(buffer.AsMemory(0, read), silence.Token);
                    Interlocked.Add(ref done, read);
                }
                // Bytes still left mean that the stream ended early; otherwise the hash decides.
                if (left > 0 || !sum.GetHashAndReset().AsSpan().SequenceEqual(hash))
                    throw new InvalidDataException($"The package {name} is not the one that was signed.");
            }
            // Comes after the block that closes the file, so the final name appears only with
            // checked content.
            File.Move(part, file, overwrite: true);
        }
        finally
        {
            // After the move nothing lies there and this does nothing; after a failure it removes
            // the partial file.
            File.Delete(part);
        }
    }

    // What no catalog lists any more belongs to an older version, or to a download that was cut off.
    private static void DeleteAllBut(HashSet<string> listed, string folder)
    {
        foreach (var file in new DirectoryInfo(folder).GetFiles())
        {
            // Unlisted files stay for a day after their last write, as another download may still
            // be filling them.
            if (listed.Contains(file.Name) || DateTime.UtcNow - file.LastWriteTimeUtc < TimeSpan.FromDays(1))
                continue;
            try
            {
                file.Delete();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // still read; the next download tries again
            }
        }
    }
}
