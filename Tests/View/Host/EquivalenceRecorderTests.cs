/*
 * Records packets and events to a file and compares its lines with the expected JSON. Files.Data
 * is shared by the process, so it points to a temporary folder during a test and is put back
 * afterwards.
 */
using System.Text.RegularExpressions;

namespace Velquor.Tests.View;

public sealed class EquivalenceRecorderTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly string _data = Files.Data;

    public EquivalenceRecorderTests() => Files.Data = _folder.Path;

    public void Dispose()
    {
        // The recorder is stopped first, while its folder still exists and Files.Data still leads
        // there.
        EquivalenceRecorder.Stop();
        Files.Data = _data;
        _folder.Dispose();
    }

    [Fact]
    public void A_record_has_a_line_for_each_packet_and_event_with_its_frame()
    {
        EquivalenceRecorder.Start("run");
        EquivalenceRecorder.Tick();
        CAPISocket.HostOnSend!([0x31], 1);
        // The length is 3, so the fourth byte, 99, is no part of the packet. The record gives the
        // first byte in hex and then the length.
        CAPISocket.HostOnSend!([0x0A, 1, 2, 99], 3);
        EquivalenceRecorder.Rec("x", "a \"b\"\n\\");
        EquivalenceRecorder.Stop();
        EquivalenceRecorder.Rec("x", "too late");

        // The digits after "w" are set to 0, so their value plays no part in the comparison.
        var lines = File.ReadAllLines(Path.Combine(Files.Logs, "equiv", "run.jsonl")).Select(line => Regex.Replace(line, @"(?<=""w"":)\d+", "0"));
        Assert.Equal(
        [
            $$"""{"t":0,"k":"hdr","d":"ombra {{Platform.Version}}","w":0}""",
            """{"t":1,"k":"pkt","d":"31:1:811c9dc5","w":0}""",
            """{"t":1,"k":"pkt","d":"0A:3:ed74208a","w":0}""",
            """{"t":1,"k":"x","d":"a \"b\"\n\\","w":0}""",
        ], lines);
    }

    [Fact]
    public void A_record_that_cannot_be_written_ends()
    {
        EquivalenceRecorder.Start("run");
        Directory.Delete(Path.Combine(Files.Logs, "equiv"), recursive: true);
        // With its folder gone the write fails, and the recorder turns itself off instead of
        // throwing.
        EquivalenceRecorder.Rec("x", "");
        Assert.False(EquivalenceRecorder.Active);
        EquivalenceRecorder.Start("no/folder");
        Assert.False(EquivalenceRecorder.Active);
    }
}
