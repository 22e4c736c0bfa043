namespace Velquor.Tests.Practice;

// The player's road from the log-in on. Each step begins at the start and calls the one before it.
internal sealed partial class WholeClient
{
    public const string Account = "Merel";

    public CUILogIn_1298 LogInWindow => CGameProcedure.s_pProcLogIn!.m_pUILogIn!;

    /// <summary>Types an account and its password and sends them.</summary>
    public void LogIn(string account = Account, string password = ServerHost.Password)
    {
        LogInWindow.InitEditControls();
        Step();
        Type(account);
        Strike(Key.Tab);
        Type(password);
        Strike(Key.Enter);
    }

    /// <summary>Logs in and passes the news.</summary>
    public void ReachServers(string account = Account, string password = ServerHost.Password)
    {
        Until(() => LogInWindow.ServerInfoCount() > 0);
        LogIn(account, password);
        Until(() => LogInWindow.GetChildByID("Group_Notice_1")!.m_bVisible);
        Strike(Key.Enter);
        Assert.True(LogInWindow.CanChooseServer);
    }

    /// <summary>Takes a new account to the choice of its nation.</summary>
    public CGameProcNationSelect ReachNationSelect(string account = Account)
    {
        ReachServers(account);
        Click("Btn_Connect");
        return Until<CGameProcNationSelect>();
    }

    /// <summary>Takes an account to its characters. A character that is named is made on the server first, unless the account has one.</summary>
    public CGameProcCharacterSelect ReachCharacterSelect(string? character = null, string account = Account)
    {
        using (var player = new Player(Server))
            player.Prepare(account, character);
        ReachServers(account);
        Click("Btn_Connect");
        return Until<CGameProcCharacterSelect>();
    }

    /// <summary>Asks the server to let a character in, and returns when the main procedure is wanted.</summary>
    public void ChooseCharacter(string character)
    {
        Show(new Chooser(character));
        Until(() => CGameProcedure.s_pProcActive == CGameProcedure.s_pProcMain);
    }

    private sealed class Chooser(string character) : CGameProcedure
    {
        public override void Init()
        {
            s_pPlayer!.m_InfoBase.szID = character;
            MsgSend_CharacterSelect();
        }

        public override bool MsgRecv_CharacterSelect(Packet packet)
        {
            Assert.True(base.MsgRecv_CharacterSelect(packet));
            ProcActiveSet(s_pProcMain);
            return true;
        }
    }

    /// <summary>Takes an account into the world, with a character that is made for it unless it has one.</summary>
    public CGameProcMain EnterWorld(string character = "Tilda", string account = Account)
    {
        ReachCharacterSelect(character, account);
        ChooseCharacter(character);
        return UntilInWorld();
    }

    /// <summary>Runs frames until the own character stands in its zone and the server has been told so.</summary>
    public CGameProcMain UntilInWorld()
    {
        var main = Until<CGameProcMain>();
        Until(() => main is { m_bLoadComplete: true, AwaitsOwnRecord: false, m_iZonePending25: < 0 });
        Step(2);
        return main;
    }
}
