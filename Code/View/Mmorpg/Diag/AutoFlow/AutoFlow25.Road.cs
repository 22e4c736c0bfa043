using System.Globalization;
using static Velquor.Core.CGameProcedure;

namespace Velquor.View;

// From the log-in to the game, through what the procedures offer to their own windows.
public static partial class AutoFlow25
{
    private const string CreateSent = "olustur gonderildi"; // "create" was sent
    private const int SlotsUsed = 3, MageButton = 2, MostPoints = 40;

    // Seconds that a procedure is left alone after its start, and the pauses after each action
    private const float SettleTime = 3, IdlePause = 0.5f, NationPause = 3, SelectPause = 6, CreatePause = 4, WaitPause = 1;

    private static string _name = "";
    private static sbyte _nation;
    private static bool _created;

    private static void Begin()
    {
        _inited = true;
        var parts = s_Spec!.Split(':');
        (LogInProcedure.s_szAutoLogInID, LogInProcedure.s_szAutoLogInPW) = (parts[0], parts.ElementAtOrDefault(1) ?? "");
        _name = parts.ElementAtOrDefault(2) ?? "Af" + DateTime.Now.ToString("MMddHHmm", CultureInfo.InvariantCulture);
        _nation = sbyte.TryParse(parts.ElementAtOrDefault(3), CultureInfo.InvariantCulture, out var nation) ? nation : (sbyte)GameDef.NATION_DORVASK;
        Step("giris"); // log-in
    }

    private static void Drive(float now)
    {
        if (now - _procSince < SettleTime)
            return;
        _next = now + s_pProcActive switch
        {
            CGameProcNationSelect nations => ChooseNation(nations),
            CGameProcCharacterSelect selection => ChooseCharacter(selection),
            CGameProcCharacterCreate creation => Create(creation.m_pUICharacterCreate),
            CGameProcMain main => Windows(main, now),
            _ => IdlePause,
        };
    }

    // Each action gives the pause before the next one.
    private static float ChooseNation(CGameProcNationSelect nations)
    {
        const string step = "ulus"; // nation
        if (_step != step)
        {
            Step(step);
            nations.MsgSendNationSelect(_nation);
        }
        return NationPause;
    }

    private static float ChooseCharacter(CGameProcCharacterSelect selection)
    {
        // While window input is off the list or an answer is still on its way, and every slot would look free.
        if (selection is not { m_eCurProcess: GameProcCharacterSelectDef.PROCESS_PRESELECT, m_bReceivedCharacterSelect: false }
            || !s_pUIMgr!.m_bEnableOperation)
            return IdlePause;
        var free = Array.IndexOf(selection.m_pChrs, null, 0, SlotsUsed);
        var own = Array.FindLastIndex(selection.m_InfoChrs, SlotsUsed - 1,
            info => !info.IsEmpty && Q7Lang.Plain(info.szID).Equals(_name, StringComparison.OrdinalIgnoreCase));
        if (own < 0 && (_created || free < 0))
        {
            // "the created character is not in the list", "no free slot"
            Finish(_created ? $"HATA olusturulan karakter listede yok: {_name}" : "HATA bos yuva yok");
            return IdlePause;
        }
        Step(own < 0 ? $"karakter olustur (yuva {free})" : $"oyuna gir (yuva {own})"); // create a character, enter the game (slot)
        s_iChrSelectIndex = own < 0 ? free : own;
        selection.CharacterSelectOrCreate();
        return SelectPause;
    }

    private static float Create(CUICharacterCreate? window)
    {
        if (_step.StartsWith(CreateSent, StringComparison.Ordinal) || window == null)
            return WaitPause;
        _ = int.TryParse(Cfg("class", "VELQUOR_AUTOFLOW_CLASS"), CultureInfo.InvariantCulture, out var job);
        job = Math.Clamp(job, 0, window.m_pBtn_Classes.Length - 1);
        Press(window.m_pBtn_Races[0]);
        Press(window.m_pBtn_Classes[job]);
        var stat = window.GetChildByPath<CQ7UIButton>("Group_class", job == MageButton ? "btn_int_right" : "btn_str_right");
        for (var presses = 0; presses < MostPoints && window.m_iBonusPoint > 0; presses++)
            Press(stat);

        // Layouts differ in the group that holds the button.
        if (window.m_pEdit_Name is not { } edit || window.OfflineChildByID("btn_create") is not { } create)
        {
            Finish("HATA olusturma denetimleri yok"); // the creation's controls are missing
            return IdlePause;
        }
        edit.SetString(_name);
        Press(create);
        _created = true;
        var chosen = CGameBase.s_pPlayer!.m_InfoBase;
        Step($"{CreateSent} {_name} irk {chosen.eRace} sinif {chosen.eClass}"); // race, class
        return CreatePause;

        void Press(CQ7UIBase? button)
        {
            if (button != null)
                window.ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK);
        }
    }
}
