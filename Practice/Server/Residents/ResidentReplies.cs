/*
 * Answers whispers that players send to residents. Hear puts an answer into _owed, and Tick sends
 * those that are due. Each entry waits the same 1.5 seconds, so the front of the queue is due
 * first and Tick can stop at the first that is not.
 */
namespace Velquor.Practice.Server;

/// <summary>Has a resident answer a whisper, a moment later and with the messages of a client.</summary>
internal sealed class ResidentReplies
{
    private const double SecondsToReply = 1.5;

    private static readonly string[] s_replies =
    [
        "Well met! :e0: / Hoş geldin! :e0:",
        "The crabs on the flats are slow. Start with them. / Kıyıdaki yengeçler yavaştır. Onlardan başla.",
        "The ferry leaves from the end of the jetty. / Sal iskelenin ucundan kalkar.",
        "Keep out of the Sorvell Zone until you are stronger. :e8: / Güçlenene dek Koloni Bölgesi'nden uzak dur. :e8:",
        "Good hunting! :e2: / İyi avlar! :e2:",
    ];

    private readonly GameWorld _world;
    private readonly MessageTable _messages;
    private readonly Queue<(double Due, Visitor Resident, Visitor Speaker)> _owed = [];
    private int _given;

    public ResidentReplies(GameWorld world, MessageTable messages)
    {
        (_world, _messages) = (world, messages);
        world.Ticked += Tick;
    }

    public void Hear(Visitor speaker, Visitor listener)
    {
        // The speaker must have a peer and the listener none. Without the first test, two
        // residents could answer each other without end.
        if (listener.Peer == null && speaker.Peer != null)
            _owed.Enqueue((_world.Now + SecondsToReply, listener, speaker));
    }

    private void Tick()
    {
        while (_owed.TryPeek(out var reply) && reply.Due <= _world.Now)
        {
            _owed.Dequeue();
            if (reply.Resident.Stage != Stage.Playing)
                continue;
            _messages.Take(reply.Resident, PacketWriter.Of(Packets.WIZ_CHAT_TARGET).U8(Chat.ChoosePartner).Text16(reply.Speaker.Character.Name).ToArray());
            // One counter serves all speakers, so the five replies go round in turn: the sixth
            // whisper gets the first reply again, whoever sent it.
            var text = Wording.For(reply.Speaker, s_replies[_given++ % s_replies.Length]);
            _messages.Take(reply.Resident, PacketWriter.Of(Packets.WIZ_CHAT).U8(Chat.Whisper).Text16(text).ToArray());
        }
    }
}
