using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

// The player's road from the log-in on. Each step begins at the start and calls the one before it.
internal sealed partial class WholeClient
{
    public const string Account = "Merel";

    private const float LongestFlight = 10;

    public CUILogIn_1298 LogInWindow => CGameProcedure.s_pProcLogIn!.m_pUILogIn!;

    /// <summary>Types an account and its password and sends them.</summary>
    public void LogIn(string account = Account, string password = ServerHost.Password)
    {
        LogInWindow.InitEditControls();
        Step();
        if (Setup.Touch)
            Click(LogInWindow.m_pEdit_id!);
        Type(account);
        if (Setup.Touch)
            Click(LogInWindow.m_pEdit_pw!);
        else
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
        return UntilCharactersStand();
    }

    /// <summary>Waits until the selection has its characters and its view rests.</summary>
    public CGameProcCharacterSelect UntilCharactersStand()
    {
        var selection = Until<CGameProcCharacterSelect>();
        Until(() => CGameProcedure.s_pUIMgr!.m_bEnableOperation);
        for (var frames = 0; selection.m_eCurProcess == GameProcCharacterSelectDef.PROCESS_ROTATEING; frames++)
        {
            Assert.True(frames * Setup.FrameTime < LongestFlight, "The view does not come to rest.");
            Step();
        }
        return selection;
    }

    /// <summary>Starts the account's first character, made if there is none. It ends when the main procedure is the wanted one.</summary>
    public void ChooseCharacter(string character = "Tilda", string account = Account)
    {
        ReachCharacterSelect(character, account);
        if (Setup.Level > 0)
            Server.World.Players.Accounts.Find(account)!.Characters.OfType<Character>().ToList().ForEach(own => own.Level = Math.Max(own.Level, Setup.Level));
        StartSelected();
    }

    /// <summary>Starts the character that the selection rests on, and spares its animation.</summary>
    public void StartSelected()
    {
        Click("btn_start");
        Until(() => CGameProcedure.s_pProcCharacterSelect!.m_bReceivedCharacterSelect);
        if (CGameProcedure.s_pProcActive is not CGameProcMain)
            Strike(Key.Enter);
        Assert.IsType<CGameProcMain>(CGameProcedure.s_pProcActive);
    }

    /// <summary>From the selection to the creation, until its groups have slid in.</summary>
    public CUICharacterCreate OpenCreation()
    {
        Click("btn_create");
        var window = Until<CGameProcCharacterCreate>().m_pUICharacterCreate!;
        while (window.m_bOffline2622Sliding)
            Step();
        return window;
    }

    /// <summary>Fills the open creation, with all points on strength, and sends it. Race and class are the ends of their buttons' ids.</summary>
    public void CreateCharacter(string name, string race = "el_rm", string job = "warrior")
    {
        var window = CGameProcedure.s_pProcCharacterCreate!.m_pUICharacterCreate!;
        Click($"btn_race_{race}");
        Click($"btn_class_{job}");
        for (var points = window.m_iBonusPoint; points > 0; points--)
            Click("btn_str_right");
        window.m_pEdit_Name!.SetString("");
        Click("edit_name");
        Step(2);
        Type(name);
        Step(2);
        Click("btn_create");
    }

    /// <summary>Takes an account into the world, with a character that is made for it unless it has one.</summary>
    public CGameProcMain EnterWorld(string character = "Tilda", string account = Account)
    {
        ChooseCharacter(character, account);
        return UntilInWorld();
    }

    /// <summary>Runs frames until the player's character stands in its zone, and the client has got what it asks for there.</summary>
    public CGameProcMain UntilInWorld()
    {
        var main = Until<CGameProcMain>();
        Until(() => main.IsPlayed);
        Step(2);
        if (!Setup.HasQuickLine)
            Wait(1);
        return main;
    }

    /// <summary>Enters the world, and runs frames until all NPCs and monsters of the zone are there.</summary>
    public CGameProcMain EnterFullWorld()
    {
        var main = EnterWorld();
        Until(() => CGameBase.s_pOPMgr!.m_NPCs.Count == this.OnServer.Zone.Creatures.Count);
        return main;
    }

    /// <summary>Leaves the world by its exit menu, for the account's characters.</summary>
    public CGameProcCharacterSelect BackToCharacters()
    {
        CGameProcedure.s_pProcMain!.RequestExit();
        Step(3);
        if (CUIExitMenu.s_Temp.Count > 0)
            Wait(1); // the server tells the timed items anew, and without any the buttons lie elsewhere
        Click("btn_chr");
        return UntilCharactersStand();
    }

    /// <summary>Leaves the world for the account's characters, and comes back with the same one.</summary>
    public void ReenterWorld()
    {
        BackToCharacters();
        StartSelected();
        UntilInWorld();
    }
}
