namespace Velquor.Practice.Server;

/// <summary>The mobile features' share of the extension channel: who answers which operation of which feature, and the greeting.</summary>
internal sealed class MobileChannel
{
    private const byte General = 0, Hello = 0;

    private readonly Dictionary<(byte Feature, byte Operation), Action<Visitor, Packet>> _answers = [];
    private ushort _bits;

    public MobileChannel() => Add(General, Hello, Greet);

    /// <summary>How many level gifts wait for a player.</summary>
    public Func<Visitor, int> WaitingGifts { get; set; } = _ => 0;

    /// <summary>Whether the hourly contest is on, and the seconds until its next prizes.</summary>
    public Func<(bool IsOn, uint Seconds)> Contest { get; set; } = () => (false, 0);

    /// <summary>A player's client was greeted, which it asks for when it enters and, on phones, again and again.</summary>
    public event Action<Visitor>? Greeted;

    /// <summary>Sets who answers an operation. The packet's position stands behind it; the answer begins with <see cref="Extension.OfMobile"/>.</summary>
    public void Add(byte feature, byte operation, Action<Visitor, Packet> answer) => _answers.Add((feature, operation), answer);

    /// <summary>Has the greeting tell that the server has what a bit of its mask stands for. A feature needs one when its client asks for it.</summary>
    public void Announce(int bit) => _bits |= (ushort)(1 << bit);

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Mobile, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        if (_answers.TryGetValue((packet.read_byte(), packet.read_byte()), out var answer))
            answer(visitor, packet);
    }

    private void Greet(Visitor visitor, Packet packet)
    {
        var (isOn, seconds) = Contest();
        visitor.Send(Extension.OfMobile(General, Hello).U16(_bits).U16((ushort)WaitingGifts(visitor)).U8(Convert.ToByte(isOn)).U32(seconds));
        Greeted?.Invoke(visitor);
    }
}
