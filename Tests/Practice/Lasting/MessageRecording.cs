using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>One message of each kind that servers sent in played tests, in the file messages.txt: a line has its kind and its bytes.</summary>
/// <remarks>
/// The practice server never sends lists of a region, nor packets inside packets; those lines were written by hand.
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

    /// <summary>The recorded messages, those of one opcode together.</summary>
    public static byte[][][] ByOpcode() =>
    [
        .. File.ReadLines(Path.Combine(ContentSources.Repository, "Tests", "Practice", "Lasting", "messages.txt"))
            .Select(line => Convert.FromHexString(line.AsSpan(line.IndexOf(' ') + 1)))
            .GroupBy(message => message[0]).Select(group => group.ToArray()),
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

    // The opcode, what may be its sub-codes, and how long it is, roughly. Behind an opcode of the extension channel stands its feature.
    private static string KindOf(byte[] message)
    {
        var certain = message[0] != Packets.WIZ_PVORL_HOOK ? 1 : message.ElementAtOrDefault(1) == Extension.Mobile ? 4 : 2;
        var codes = message.Take(certain + 1).TakeWhile((code, place) => place < certain || code < MostSubCodes).ToArray();
        return $"{Convert.ToHexString(codes)}-{BitOperations.Log2((uint)message.Length)}";
    }
}
