using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The race, and the classes that it opens.
public sealed partial class CUICharacterCreate
{
    public readonly CQ7UIButton?[] m_pBtn_Races = new CQ7UIButton?[Choices], m_pBtn_Classes = new CQ7UIButton?[Choices];

    /// <summary>What stands in the place of a class that the race may not take.</summary>
    public readonly CQ7UIImage?[] m_pImg_Disable_Classes = new CQ7UIImage?[Choices];

    /// <summary>Takes a race, which leaves the class to be chosen anew.</summary>
    public void UpdateRaceAndClassButtons(sbyte race)
    {
        (Player.m_InfoBase.eRace, Player.m_InfoBase.eClass) = (race, GameProcCharacterCreateDef.NoClass);
        Press(m_pBtn_Races, Offered.Races, race);
        var open = CreationChoices.OpenTo(race);
        for (var i = 0; i < Choices; i++)
        {
            var isOpen = open.Contains(i);
            m_pBtn_Classes[i]?.SetState(isOpen ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
            ShowClass(i, isOpen, isClosed: !isOpen && open is not [CreationChoices.Fifth]);
        }
    }

    /// <summary>Shows a class with the stats that it starts with; all points come back.</summary>
    public void UpdateClassButtons(byte job)
    {
        Procedure.SetStats();
        Press(m_pBtn_Classes, Offered.Classes, job);
        foreach (var stat in CreationChoices.StatsOf(job).Marked)
            m_pStr_Stat_Labels[stat]?.SetVisible(true);
        Offline2622StatLabels(job);
    }

    private static void Press(CQ7UIButton?[] buttons, CreationChoices.Choice[] choices, int chosen)
    {
        for (var i = 0; i < choices.Length; i++)
            buttons[i]?.SetState(choices[i].Value == chosen ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    private void BindRacesAndClasses()
    {
        foreach (var (i, race) in Offered.Races.Index())
            m_pBtn_Races[i] = Bind<CQ7UIButton>(race.Id, race.Tip);
        foreach (var (i, job) in Offered.Classes.Index())
            m_pBtn_Classes[i] = Bind<CQ7UIButton>(job.Id, job.Tip);
        foreach (var (i, id) in CreationChoices.ClosedPictures.Index())
            m_pImg_Disable_Classes[i] = Bind<CQ7UIImage>(id);
    }

    private void ShowClass(int place, bool isOpen, bool isClosed)
    {
        m_pBtn_Classes[place]?.SetVisible(isOpen);
        // On small screens the open classes close ranks, over the places of the others.
        m_pImg_Disable_Classes[place]?.SetVisible(isClosed && !(COfflineUI.Mobil25 && m_bOffline2720Layout));
    }

    private void ChooseRaceOrClass(CQ7UIBase sender)
    {
        var info = Player.m_InfoBase;
        var hasNation = info.eNation is GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL;
        if (Array.IndexOf<CQ7UIBase?>(m_pBtn_Races, sender) is >= 0 and var racePlace && hasNation)
        {
            var before = info.eRace;
            info.eRace = (sbyte)Offered.Races[racePlace].Value;
            if (info.eRace != before)
                Procedure.SetChr();
            UpdateRaceAndClassButtons(info.eRace);
        }
        else if (Array.IndexOf<CQ7UIBase?>(m_pBtn_Classes, sender) is >= 0 and var classPlace)
        {
            if (hasNation || classPlace == CreationChoices.Fifth)
                info.eClass = Offered.Classes[classPlace].Value;
            UpdateClassButtons(info.eClass);
        }
    }
}
