/*
 * Lets the player pick another race, face and hair and asks the server for them. Open25 needs a
 * player: it fills m_Races from nation and class, sets the choice to the start and ends in the
 * base's Open, which calls Show. After that the base turns arrow clicks into Step followed by
 * Show, and the OK button into Confirm. The character itself changes only when CGameProcMain
 * receives the answer.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Gives the player's character another race of its nation and class, which is also how it becomes a man or a woman.</summary>
public sealed class CUIChangeRace25 : LookChooser
{
    /// <summary>The races that are offered.</summary>
    public List<int> m_Races = [];

    // Counted from 0
    public int m_iSel, m_iFace, m_iHair;

    /// <summary>The races that a class of a nation may have.</summary>
    public static List<int> RacesFor(int nation, int cls) => (nation, CGameBase.GetRepresentClass((byte)cls)) switch
    {
        (GameDef.NATION_DORVASK, GameDef.CLASS_REPRESENT_WARRIOR) => [1],
        (GameDef.NATION_DORVASK, GameDef.CLASS_REPRESENT_ROGUE) => [2],
        (GameDef.NATION_DORVASK, GameDef.CLASS_REPRESENT_WIZARD) => [3, 4],
        (GameDef.NATION_DORVASK, GameDef.CLASS_REPRESENT_PRIEST) => [2, 4],
        (GameDef.NATION_DORVASK, _) or (_, GameDef.CLASS_REPRESENT_UNKNOWN) => [],
        (_, GameDef.CLASS_REPRESENT_WARRIOR) => [11, 12, 13],
        _ => [12, 13],
    };

    /// <summary>
    /// Serves the nation transfer and the chat line too; a number without a name is shown as it is,
    /// so 5 gives "5".
    /// </summary>
    public static string RaceName(int race) => race switch
    {
        1 => "Arch Morvish",
        2 => "Morvish",
        3 => "Wrinkle Morvish",
        4 => "Puri Morvish",
        6 => "Ostrel",
        11 => Q7Lang.L("Barbarian", "Barbar"),
        12 => Q7Lang.L("Vantielian Male", "Vantiel Erkek"),
        13 => Q7Lang.L("Vantielian Female", "Vantiel Kadın"),
        14 => "Amblet",
        _ => race.ToString(CultureInfo.InvariantCulture),
    };

    public static string ClassName(int cls) => CGameBase.GetRepresentClass((byte)cls) switch
    {
        GameDef.CLASS_REPRESENT_WARRIOR => Q7Lang.L("Warrior", "Savaşçı"),
        GameDef.CLASS_REPRESENT_ROGUE => Q7Lang.L("Rogue", "Okçu"),
        GameDef.CLASS_REPRESENT_WIZARD => Q7Lang.L("Magician", "Büyücü"),
        GameDef.CLASS_REPRESENT_PRIEST => Q7Lang.L("Priest", "Rahip"),
        _ => "Ostrel",
    };

    public override void Open25()
    {
        var me = CGameBase.s_pPlayer!.m_InfoBase;
        // The present race is no change, so it is left out: a Dorvask priest of race 2 is offered
        // only 4, and a Dorvask warrior of race 1 nothing.
        m_Races = [.. RacesFor(me.eNation, me.eClass).Where(race => race != me.eRace)];
        m_iSel = m_iFace = m_iHair = 0;
        Set("str_ID", me.szID);
        Set("str_cur_race", RaceName(me.eRace));
        Set("str_cur_class", ClassName(me.eClass));
        // Rows without a race are written as empty, or they would keep the text of an earlier
        // opening.
        for (var i = 0; i < 2; i++)
        {
            Set($"str_change{i}_race", i < m_Races.Count ? RaceName(m_Races[i]) : "");
            Set($"str_change{i}_class", i < m_Races.Count ? ClassName(me.eClass) : "");
        }
        Open(
            Q7Lang.L("1. Current character's gender and appearance will be changed.", "1. Karakterin cinsiyeti ve görünümü değişir."),
            Q7Lang.L("2. A Gender Change item is consumed.", "2. Bir Cinsiyet Değişimi eşyası harcanır."));
    }

    public override void Show()
    {
        Set("str_race", m_Races.Count == 0 ? Q7Lang.L("No other gender", "Başka cinsiyet yok") : RaceName(m_Races[m_iSel]));
        Set("str_face", LookTexts.Face(m_iFace + 1));
        Set("str_hair", LookTexts.Hair(m_iHair + 1));
    }

    protected override void Step(Look look, int by)
    {
        // The count is a divisor in LookTexts.Step, so an empty list must count as 1; the index
        // then stays 0. With two races, a step back from 0 gives 1.
        if (look == Look.Race)
            m_iSel = LookTexts.Step(m_iSel, by, Math.Max(1, m_Races.Count));
        else if (look == Look.Face)
            m_iFace = LookTexts.Step(m_iFace, by, CUIHair25.MAX_FACE);
        else
            m_iHair = LookTexts.Step(m_iHair, by, CUIHair25.MAX_HAIR);
    }

    protected override void Confirm()
    {
        // With no race to offer nothing is sent, but the window still closes.
        if (m_Races.Count > 0)
            CGameProcedure.s_pProcMain?.MsgSend_GenderChange25(m_Races[m_iSel], m_iFace, m_iHair);
        SetVisible(false);
    }
}
