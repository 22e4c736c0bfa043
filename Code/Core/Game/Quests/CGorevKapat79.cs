namespace Velquor.Core;

/// <summary>The server's list of the quests that NPCs may offer. In English: "close quests".</summary>
public static class CGorevKapat79
{
    public const byte SYS_GOREV79 = 18;

    private const byte OpenQuests = 1;

    // açık: open
    private static readonly HashSet<int> s_Acik = [];

    /// <summary>Whether the list counts. In English: "active".</summary>
    public static bool Etkin { get; private set; }

    [MobileFeature(SYS_GOREV79)]
    public static void Recv(byte operation, Packet packet)
    {
        if (operation != OpenQuests)
            return;
        Etkin = CMobil25.R8(packet) != 0;
        s_Acik.Clear();
        for (int left = CMobil25.R16(packet); left > 0; left--)
            s_Acik.Add(CMobil25.R16(packet));
    }

    /// <summary>In English: "closed".</summary>
    public static bool Kapali(int quest) => quest != 0 && Etkin && !s_Acik.Contains(quest);

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        Etkin = false;
        s_Acik.Clear();
    }
}
