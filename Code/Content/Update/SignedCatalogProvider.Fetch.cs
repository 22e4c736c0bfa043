using System.Collections;
using System.Globalization;

namespace Velquor.Content;

public static partial class SignedCatalogProvider
{
    /// <summary>Seconds without a byte after which a request counts as failed.</summary>
    public const int RequestTimeoutSec = 20;

    /// <summary>Most bytes of an answer whose length nobody has signed.</summary>
    internal const long MostUnsignedBytes = 64 << 20;

    /// <summary>The same, changed by tests that wait for it.</summary>
    internal static TimeSpan Patience = TimeSpan.FromSeconds(RequestTimeoutSec);

    /// <summary>What measures it.</summary>
    internal static TimeProvider Time = TimeProvider.System;

    private static readonly HttpClient s_Http = new() { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>One GET request of one address.</summary>
    /// <param name="url">With its query.</param>
    /// <param name="most">The length beyond which the answer is refused.</param>
    public sealed class Fetch(string url, long most = MostUnsignedBytes)
    {
        private readonly string? _url = url;
        private long _received;

        /// <summary>An answer that is known already; null when there is none.</summary>
        internal Fetch(byte[]? data) : this("", data?.Length ?? 0)
        {
            _url = null;
            _received = data?.Length ?? 0;
            Data = data;
            Error = data == null ? "önbellekte yok" : null;
            Answered = true;
        }

        /// <summary>The answer; null while there is none and after a failure.</summary>
        public byte[]? Data { get; private set; }

        /// <summary>Why there is no answer; null while it is awaited and after a success.</summary>
        public string? Error { get; private set; }

        /// <summary>Whether the server said anything at all, be it a refusal.</summary>
        public bool Answered { get; private set; }

        /// <summary>Bytes that have come so far.</summary>
        public long Received => Interlocked.Read(ref _received);

        /// <summary>Whether there was more than allowed; the answer is then given up.</summary>
        public bool TooLong => Received > most;

        /// <summary>Waits for the answer: with a step for each frame, or without any while blocking.</summary>
        public IEnumerable Run(bool blocking)
        {
            if (_url == null)
                yield break;
            using var cancel = new CancellationTokenSource(Timeout.InfiniteTimeSpan, Time);
            var request = Task.Run(() => Get(cancel));
            try
            {
                foreach (var wait in Waiting.For(request, blocking))
                    yield return wait;
            }
            finally
            {
                cancel.Cancel(); // ends the request of a run that is given up
            }
            (Data, Error, Answered) = request.Result;
        }

        private async Task<(byte[]? Data, string? Error, bool Answered)> Get(CancellationTokenSource cancel)
        {
            var answered = false;
            try
            {
                cancel.CancelAfter(Patience);
                using var response = await s_Http.GetAsync(_url, HttpCompletionOption.ResponseHeadersRead, cancel.Token).ConfigureAwait(false);
                answered = true;
                if (!response.IsSuccessStatusCode)
                    return (null, string.Create(CultureInfo.InvariantCulture, $"HTTP {(int)response.StatusCode} {response.ReasonPhrase}"), true);

                await using var body = await response.Content.ReadAsStreamAsync(cancel.Token).ConfigureAwait(false);
                using var data = new MemoryStream((int)Math.Clamp(response.Content.Headers.ContentLength ?? 0, 0, Math.Min(most, Array.MaxLength)));
                var buffer = new byte[81920];
                for (int read; (read = await body.ReadAsync(buffer, cancel.Token).ConfigureAwait(false)) > 0;)
                {
                    cancel.CancelAfter(Patience);
                    if (Interlocked.Add(ref _received, read) > most)
                        return (null, "yanıt beklenenden uzun", true);
                    data.Write(buffer, 0, read);
                }
                return (data.Length == data.Capacity ? data.GetBuffer() : data.ToArray(), null, true);
            }
            catch (OperationCanceledException)
            {
                return (null, string.Create(CultureInfo.InvariantCulture, $"{Patience.TotalSeconds} saniye yanıt gelmedi"), answered);
            }
            catch (Exception e) when (e is HttpRequestException or IOException or InvalidOperationException or UriFormatException)
            {
                return (null, e.Message, answered);
            }
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetFetchStatics() => (Patience, Time) = (TimeSpan.FromSeconds(RequestTimeoutSec), TimeProvider.System);
}
