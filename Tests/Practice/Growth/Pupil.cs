using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The whole client in the village, with a Vantiel warrior who is about to grow.</summary>
internal sealed class Pupil : IDisposable
{
    public Pupil(int level = 1, int promotions = 0, ClientSetup? setup = null)
    {
        Client = new WholeClient(setup).Start();
        Enter();
        World.Growth.SetLevel(Hero, level);
        for (var i = 0; i < promotions; i++)
            World.ClassMaster.Promote(Hero);
        Settle();
    }

    public static __InfoPlayerBase Me => CGameBase.s_pPlayer!.m_InfoBase;

    public static __InfoPlayerMySelf Own => CGameBase.s_pPlayer!.m_InfoExt;

    public static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static CUISkillTreeDlg Tree => Main.m_pUISkillTreeDlg;

    public static string LastLine => WholeClient.LastInfoLine;

    public WholeClient Client { get; }

    public GameWorld World => Client.Server.World;

    /// <summary>The player's character, as the server has it.</summary>
    public Visitor Hero => Client.OnServer;

    /// <summary>Sends what no window of ours would, and waits for the outcome.</summary>
    public void Send(params byte[] request)
    {
        CGameProcedure.s_pSocket!.Send(request, request.Length);
        Settle();
    }

    /// <summary>Returns when the client has the answers to all that it has sent.</summary>
    public void Settle()
    {
        var isAnswered = false;
        Hero.Hears = packet => isAnswered |= packet[0] == Packets.WIZ_TARGET_HP;
        Main.MsgSend_RequestTargetHP((int)Hero.Id, 0);
        Client.Until(() => isAnswered);

        // Messages keep their order, so a mark behind the answers tells that they have arrived.
        const short Mark = 1;
        Hero.Send(PacketWriter.Of(Packets.WIZ_MSP_CHANGE).I16(Mark).I16((short)Hero.Mana));
        Client.Until(() => Own.iMSPMax == Mark);
        Vitals.ChangeMana(Hero, 0);
        Client.Until(() => Own.iMSPMax != Mark);
    }

    public void Click(string id, int times = 1)
    {
        for (var i = 0; i < times; i++)
            Client.Click(id);
    }

    public void Toggle(Key key)
    {
        Client.Strike(key);
        Client.Step(2);
    }

    /// <summary>Leaves everything that is worn behind, and comes back.</summary>
    public void Undress()
    {
        foreach (var slot in Hero.Character.Items.Keys.Where(slot => slot < WornSlot.Count).ToArray())
            Hero.Character.Items.Remove(slot);
        LogInAgain();
    }

    public void LogInAgain()
    {
        Client.Stop();
        Client.Start();
        Client.Until(() => !World.Players.InWorld.Any());
        Enter();
    }

    public void Picture(string name) => Client.Picture($"growth/{name}");

    public void Dispose() => Client.Dispose();

    private void Enter()
    {
        Client.EnterWorld();
        Client.Until(() => World.Zones[0].Players.Count == 1); // Only then does it hear what the zone is told
    }
}
