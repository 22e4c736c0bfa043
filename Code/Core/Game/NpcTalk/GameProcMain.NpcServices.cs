namespace Velquor.Core;

// The flag of an NPC's menu may name a service that has a window of its own.
public partial class CGameProcMain
{
    private const uint ServiceToast = 0xFFFFD54A;

    private static readonly Dictionary<int, Action<CGameProcMain, int>> s_npcServices = new()
    {
        [9] = (main, npc) => main.m_pUIPetQuest25?.Open25(false, npc),
        [14] = (main, npc) => main.m_pUIPetQuest25?.Open25(true, npc),
        [21] = (main, npc) => main.m_pUICombine25.Open25(npc),
        [24] = (main, _) => main.m_pUIHair25?.Open25(),
        [28] = (main, _) => main.MsgOutput(
            Q7Lang.L("Use the Familiar items from the quest reward.", "Görev ödülündeki Familiar eşyalarını kullanın."), LineColor.Yellow),
        [48] = (main, _) => main.m_pUIRebirth25?.Open25(reset: false),
        [52] = (main, _) => main.m_pUIRebirth25?.Open25(reset: true),
        [53] = (main, _) => main.m_pUIChangeRace25?.Open25(),
        [54] = (main, _) => main.OpenTorvek25(),
        [57] = (main, _) => main.m_pUIFullMoon25?.Open25(),
    };

    /// <summary>The flag that came last, -1 for none.</summary>
    public int m_iSelectFlag25 = -1;

    /// <summary>Makes the windows of what NPCs do for a character.</summary>
    public void InitNpcWindows25(__TABLE_UI_RESRC row)
    {
        m_pUIHair25 = LoadNpcWnd25<CUIHair25>(row.szUiCoHair);
        m_pUIChangeRace25 = LoadNpcWnd25<CUIChangeRace25>(row.szUiReChangeRace);
        m_pUIFullMoon25 = LoadNpcWnd25<CUIFullMoon25>(row.szUiReFullmoonPopup);
        m_pUINationTransfer25 = LoadNpcWnd25<CUINationTransfer25>(row.szUiReChangeRace);
        InitRebirth25(row);
        InitPet25(row);
        InitBoard25(row);

        // They share a layout.
        Entitle(m_pUIChangeRace25, Q7Lang.L("Gender Change", "Cinsiyet Değişimi"));
        Entitle(m_pUINationTransfer25, Q7Lang.L("Nation Transfer", "Ulus Değişimi"));

        static void Entitle(CQ7UIBase? window, string title) => COfflineUI.FindString(window, "Gender Change Item")?.SetString(title);
    }

    /// <summary>The services that have a panel for touch screens.</summary>
    public bool MobilNpcFlag25(int flag, int npcId)
    {
        Action? open = flag switch
        {
            70 => CUIItemCreator25.Open25,
            71 => CUITalisman25.Open25,
            72 => CUIBoxBatch25.Open25,
            73 => CUIFastUpgrade25.Open25,
            74 => CUISkillUnlock25.Open25,
            _ => null,
        };
        open?.Invoke();
        return open != null;
    }

    /// <summary>Opens the window of an NPC's service; false for a flag of an ordinary menu.</summary>
    public bool SelectMsgWindow25(int flag, int npcId)
    {
        m_iSelectFlag25 = flag;
        if (flag is 10 or 11 or 16 or 32 or 55 or 56 or 58)
        {
            var refusal = Q7Lang.L("This NPC service is not available on this server.", "Bu NPC hizmeti bu sunucuda etkin değil.");
            MsgOutput(refusal, LineColor.Loss);
            UiHostLink.Current?.Toast(Q7Lang.Plain(refusal), ServiceToast);
            return true;
        }
        if (!s_npcServices.TryGetValue(flag, out var open))
            return MobilNpcFlag25(flag, npcId);
        open(this, npcId);
        return true;
    }
}
