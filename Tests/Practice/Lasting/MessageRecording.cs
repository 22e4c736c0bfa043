using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>One message of each kind that servers sent in played tests, in the file messages.txt: a line has its kind and its bytes.</summary>
/// <remarks>
/// The practice server never sends lists of a region, packets inside packets and some rare kinds, such as the greeting; those lines were written by hand.
/// To make it anew, or to add what other tests hear:
/// <code>
/// RECORD=1 ./test Practice
/// cat artifacts/messages/* Tests/Practice/Lasting/messages.txt | sort -u -k1,1 -o Tests/Practice/Lasting/messages.txt
/// </code>
/// </remarks>
internal static class MessageRecording
{
    private const int MostSubCodes = 64, Longest = 6000;

    private static readonly SortedDictionary<string, string> s_heard = new(StringComparer.Ordinal);

    /// <summary>Whether the tests of this process record.</summary>
    public static bool IsMade { get; } = Environment.GetEnvironmentVariable("RECORD") == "1";

    /// <summary>The recorded messages, those of one opcode or, on the extension channel, of one feature or operation together.</summary>
    public static byte[][][] ByFeature() =>
    [
        .. File.ReadLines(Path.Combine(ContentSources.Repository, "Tests", "Practice", "Lasting", "messages.txt"))
            .Select(line => Convert.FromHexString(line.AsSpan(line.IndexOf(' ') + 1)))
            .GroupBy(message => Convert.ToHexString(message, 0, Math.Min(message.Length, CodesOf(message)))).Select(group => group.ToArray()),
    ];

    public static void Add(byte[] message)
    {
        if (message.Length is > 0 and <= Longest)
            s_heard.TryAdd(KindOf(message), Convert.ToHexString(message));
    }

    public static void Save()
    {
        if (!IsMade)
            return;
        var folder = Directory.CreateDirectory(Path.Combine(ContentSources.Repository, "artifacts", "messages"));
        File.WriteAllLines(Path.Combine(folder.FullName, $"{Environment.ProcessId}.txt"), s_heard.Select(pair => $"{pair.Key} {pair.Value}"));
    }

    // Its codes, what may be a further one, and how long it is, roughly.
    private static string KindOf(byte[] message)
    {
        var certain = CodesOf(message);
        var codes = message.Take(certain + 1).TakeWhile((code, place) => place < certain || code < MostSubCodes).ToArray();
        return $"{Convert.ToHexString(codes)}-{BitOperations.Log2((uint)message.Length)}";
    }

    // Behind the opcode of the extension channel stands a feature, or that of phones with a feature and its operation.
    private static int CodesOf(byte[] message) =>
        message[0] != Packets.WIZ_PVORL_HOOK ? 1 : message.ElementAtOrDefault(1) == Extension.Mobile ? 4 : 2;
}
