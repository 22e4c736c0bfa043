using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

public sealed class PhoneMessageTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true, Size = (1920, 1080), BeforeStart = MobilKatman.Install }).Start();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(40)]
    public void A_message_of_any_length_can_be_answered_by_finger(int lines)
    {
        var answers = new List<bool>();
        const int behaviour = 990_001;
        CUIMessageBox.s_Behaviors25[behaviour] = (yes, _) => answers.Add(yes);
        var text = string.Join('\n', Enumerable.Range(1, lines).Select(line => $"{line}. The ferry has left without you, Pim."));
        CGameProcedure.MessageBoxPost(text, "Ferry office", Q7UIDef.MB_YESNO, behaviour);
        _client.Wait(0.5f);
        _client.Picture($"touch/message-{lines}");
        Tap("Btn_No");
        Assert.Equal([false], answers);
    }

    [Fact]
    public void A_question_for_a_text()
    {
        var typed = "";
        COffline2622Prompt.Ask("Ferry office", "Who is to get the parcel?", "Pim", text => typed = text);
        _client.Wait(0.5f);
        _client.Picture("touch/prompt");
        Tap("Btn_Ok");
        Assert.Equal("Pim", typed);
    }

    private void Tap(string id)
    {
        Assert.True(PortBridge.Current!.TryGetNode(_client.Find(id), out var node));
        var middle = Vector3.Transform(new Vector3(node.Rect!.Rect.Center, 0), node.ToWorld);
        var at = VirtualScreen.ScreenToClient(middle.X, middle.Y);
        _client.Click((int)at.X, (int)at.Y);
    }
}
