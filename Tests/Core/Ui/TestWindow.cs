namespace Velquor.Tests.Core;

/// <summary>A window that notes what its controls report and can react to it.</summary>
internal class TestWindow : CQ7UIBase
{
    public readonly List<(CQ7UIBase Sender, uint Message)> Received = [];
    public Action<CQ7UIBase, uint>? Reaction;

    public TestWindow(int left, int top, int right, int bottom) => SetRegion(new _RECT(left, top, right, bottom));

    public uint[] Messages => [.. Received.Select(entry => entry.Message)];

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        Received.Add((sender, message));
        Reaction?.Invoke(sender, message);
        return true;
    }

    /// <summary>Puts a control in front of the others.</summary>
    public T Add<T>(T control, int left, int top, int right, int bottom, string id = "") where T : CQ7UIBase
    {
        control.m_szID = id;
        control.SetRegion(new _RECT(left, top, right, bottom));
        AddChild(control);
        return control;
    }
}
