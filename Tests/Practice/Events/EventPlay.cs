using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A warrior of level 60 who goes to the events of the calendar, on either set of windows, and fights with the keys.</summary>
internal sealed class EventPlay : IDisposable
{
    private const int Level = 60;

    private readonly BagPlay _play;

    public EventPlay(UiSet set)
    {
        _play = new BagPlay(new ClientSetup { Set = set, Touch = set == UiSet.Mobil, Size = (1920, 1080), IsLively = true });
        Client.Say($"+level {Level}");
        Client.Until(() => BagPlay.Me.m_InfoBase.iLevel == Level);
        Folder = $"events/{set}";
    }

    public WholeClient Client => _play.Client;

    public CGameProcMain Main => _play.Main;

    public GameWorld World => _play.World;

    public Visitor Hero => _play.OnServer;

    /// <summary>Where its pictures go.</summary>
    public string Folder { get; }

    public void Dispose() => _play.Dispose();

    /// <summary>Has the herald start an event, and joins it by its window.</summary>
    public void Join(string word)
    {
        var known = World.Events.All.Single(known => known.Name == word);
        Client.TalkTo(NpcSteps.Herald);
        Client.Pick(CGameBase.s_pTbl_QuestMenu.Find(EventHerald.EventsMenu)!.szMenu);
        Client.Pick(CGameBase.s_pTbl_QuestMenu.Find((uint)known.HeraldsRow)!.szMenu);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON); // in which the character walks up to whom he attacks
        var entry = Main.m_pUIBdwEnter25!;
        Client.Until(() => entry.m_bVisible);
        Client.Wait(0.5f);
        if (Client.Setup.Touch)
            Client.Tap("btn_enter");
        else
            Client.Click(entry.Control("btn_enter"));
        Client.Until(() => entry.m_bJoined);
        Client.Picture($"{Folder}/{word}-joined");
        Client.Wait(Temples.SecondsWhenAllCome);
    }

    public void ArriveIn(int zone) => Client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone && Hero.Stage == Stage.Playing && Hero.Zone.Players.Contains(Hero));

    public void Beat(Fighter foe) => Client.Beat(foe);

    public int CountOf(uint item) => Bags.CountOf(Hero.Character, item);
}
