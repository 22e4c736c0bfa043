namespace Velquor.Core;

// A finger may slip: on small screens the choice is confirmed.
public sealed partial class CUINationSelectDlg
{
    /// <summary>The chosen nation, until the player has confirmed it; 0 for none. In English: "mobile nation".</summary>
    public static sbyte s_eMobilUlus25;

    // In English: "mobile: ask for the nation".
    private static void MobilUlusSor25(sbyte nation)
    {
        s_eMobilUlus25 = nation;
        CUIMessageBox.s_Behaviors25[GameDef.BEHAVIOR_MOBIL_ULUS25] = (yes, _) => MobilUlusCevap25(yes);
        var name = nation == GameDef.NATION_DORVASK ? "Dorvask" : "Vantiel";
        var question = CGameProcedure.MessageBoxPost(
            Q7Lang.L($"You chose the {name} nation.\nDo you confirm?", $"{name} ulusunu seçtiniz.\nOnaylıyor musunuz?"),
            Q7Lang.L("Nation Selection", "Ulus Seçimi"), Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_MOBIL_ULUS25);
        if (CGameProcedure.s_pMsgBoxMgr?.m_UBMs.TryGetValue(question, out var box) != true)
            return;
        COfflineUI.MobilDugmeYazisi25(box!.m_pBtn_Yes, Q7Lang.IsTurkish ? "Onayla" : "Confirm");
        COfflineUI.MobilDugmeYazisi25(box.m_pBtn_No, Q7Lang.IsTurkish ? "Vazgeç" : "Cancel");
    }

    /// <summary>The player has answered; a yes sends the choice. In English: "mobile: the nation's answer".</summary>
    public static void MobilUlusCevap25(bool yes)
    {
        if (yes && s_eMobilUlus25 != GameDef.NATION_NOTSELECTED)
            CGameProcedure.s_pProcNationSelect?.MsgSendNationSelect(s_eMobilUlus25);
        s_eMobilUlus25 = GameDef.NATION_NOTSELECTED;
    }

    [Reset(Lifetime.Client)]
    private static void ResetMobilStatics() => s_eMobilUlus25 = 0;
}
