using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the server tells. The party's panel for small screens shows the same table, so it is kept without a window too.
public sealed partial class CUIPartyScore25
{
    private const byte ScoreTable = 1, ScoreReset = 2;
    private const byte OutsideParty = MobileResult.Unsuitable;

    /// <summary>The last table, in the server's order. In English: "members".</summary>
    public static readonly List<Uye> Uyeler = [];

    /// <summary>The party's number, 0 without a party. In English: "party".</summary>
    public static int Parti { get; private set; }

    // Who was in the party when the table was asked for
    private static int s_members;

    /// <summary>Asks for the table.</summary>
    internal static void Ask()
    {
        s_members = Members();
        Send(SYS_PSKOR, ScoreTable);
    }

    /// <summary>Asks again when somebody has come or gone since: the table that shows is of another party.</summary>
    internal static void FollowParty()
    {
        if (s_members != Members())
            Ask();
    }

    [MobileFeature(SYS_PSKOR)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case ScoreTable:
                TakeTable(R8(packet), packet);
                CUIMobilParti25.SkorGeldi25();
                break;
            case ScoreReset:
                TakeReset(R8(packet));
                break;
        }
    }

    private static void TakeTable(int result, Packet packet)
    {
        Uyeler.Clear();
        Parti = result == MobileResult.Done ? R16(packet) : 0;
        for (var left = result == MobileResult.Done ? R8(packet) : 0; left > 0 && packet.rpos < packet.size; left--)
            Uyeler.Add(Uye.From(packet));

        if (s_p is not { IsShown: true } panel)
            return;
        panel.Ciz();
        if (result != MobileResult.Done)
            panel.Txt(panel, "txt_bilgi", result == OutsideParty ? NoParty : Rc(result));
    }

    private static void TakeReset(int result)
    {
        CMobil25.Box(result, Title, result switch
        {
            MobileResult.Forbidden => Q7Lang.L("Only the party leader can reset.", "Yalnız parti lideri sıfırlayabilir."),
            OutsideParty => NoParty,
            _ => null,
        });
        if (result == MobileResult.Done)
            Ask();
    }

    private static int Members()
    {
        var (members, mark) = (CUIMobilParti25.Uyeler, new HashCode());
        for (var i = 0; i < members.Count; i++)
            mark.Add(members[i].iID);
        return mark.ToHashCode();
    }

    /// <summary>A member of the party, and what he has done in its fights.</summary>
    /// <param name="Ad">His name.</param>
    /// <param name="Oyunda">Whether he is in the game.</param>
    /// <param name="Npc">How many creatures he killed.</param>
    /// <param name="Pk">How many players.</param>
    /// <param name="Hasar">The damage that he dealt.</param>
    /// <param name="Iyi">The health that he gave back.</param>
    public readonly record struct Uye(string Ad, bool Oyunda, uint Npc, uint Pk, uint Hasar, uint Iyi)
    {
        public static Uye From(Packet packet) =>
            new(Q7Lang.WireToGame(RStr(packet)), R8(packet) != 0, R32(packet), R32(packet), R32(packet), R32(packet));
    }
}
