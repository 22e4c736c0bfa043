/*
 * Holds the exceptions for the test that a character leaves nothing behind, as names of classes or
 * of single members written "Class.member", grouped by the reason why they may stay. The groups
 * are flattened once into a set, and Has looks a name up there while a CoreMemory is made.
 * Outdated holds the same set against what reflection finds in the core, so that an entry whose
 * class or field was renamed or removed comes to light. ForgottenCharacterTests wants that list
 * empty before it starts a client.
 */
using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>What the core rightly keeps when a character leaves: fields, and whole classes, each with the reason.</summary>
internal static class WhatStays
{
    /// <summary>
    /// The code reads only Names; Why is there for whoever has to judge an entry. A bare class name
    /// is the broad form, a dotted one the narrow form: "CUIMessageBoxManager.m_UBMs" excuses one
    /// field and says nothing of the others in that class. Prefer the dotted form where only one
    /// field may stay, since whatever is excused here can no longer fail the test.
    /// </summary>
    private static readonly (string Why, string[] Names)[] s_names =
    [
        ("The next frame draws, lights and plays it anew.",
        [
            "CQ7Base", "CQ7Eng", "CQ7Chr", "CQ7CPlug", "CQ7SPart", "CQ7FXView", "CQ7SkyMng", "CQ7Pond", "CQ7River", "CGameEng", "CDFont", "UiDraw",
            "UiDrawList", "CLightMgr", "CWarMessage", "IDirect3DTexture9", "CQ7SndMgr", "AudioHandle", "VelquorMarkers",
            "CUILoading", "CGameProcedure.s_pUILoading",
            "CPlayerOtherMgr.s_SortDist", "CPlayerBase.m_bitset", "CPlayerBase.m_vTVertex", "CPlayerBase.s_iShadowFrame25",
            "CUIImageTooltipDlg.s_rcMobilCapa25",
        ]),
        ("The land stays until the next one is loaded, and the character gets its place with it.",
        [
            "CQ7Terrain", "CQ7WorldManager", "CPlayerBase.m_vPosFromServer",
        ]),
        ("A window's layout, which is loaded again.",
        [
            "CQ7BaseFileAccess", "CQ7UIBase", "CQ7UIWndBase._areas", "CQ7UIWndBase._strings", "CQ7UIWndBase._childrenVersion", "COfflineUI.s_templates",
        ]),
        ("Pointer, keys and the focus are the player's.",
        [
            "CLocalInput", "CGameCursor", "CQ7UIEdit", "CUIManager._focusChanges",
        ]),
        ("The connection, and buffers that are filled before they are read.",
        [
            "CAPISocket.m_iSendByteCount", "PacketWriter", "CGameProcMain.s_MoveBuf25", "CGameProcedure.s_UnknownOpcodes25",
            "CGameProcedure.s_szReconnectIP25", "CGameProcedure.s_dwReconnectPort25",
        ]),
        ("Measurements, clocks and chance.",
        [
            "ClientProf", "HangWatchdog", "FileIO", "CQ7TableBaseImpl", "CrtRandom", "CGameProcedure.s_swPaket86", "CGameProcMain.OnYukleSon86",
            "CGameProcMain.OnYukleSonMs86", "CGameProcMain.s_fTick_Interval2", "CGameProcMain.s_fTick_Interval4", "CGameProcMain.s_fTick_Interval5",
            "CGameProcMain.s_fTick_TimePrev", "CGameProcMain.s_bTick_TimePrevInit", "CGameProcMain.s_iWorldPress25",
            "CPlayerMySelf.m_fAttackTimeRecent", "CUIChat.s_iMobilIletiSayaci25", "CUIMessageBox._messages",
        ]),
        ("Tables and texts, the same for every character and made when they were first needed.",
        [
            "Q7Lang", "CGameBase.s_OfflineSelfNameBasic", "CGameBase.s_OfflineSelfNameExt", "GameProcMainDef.g_szCmdMsg",
            "CUIAchieve25.s_Main", "CUIAchieve25.s_Titles", "CUIAchieve25.s_TitleRows",
            "CGameProcMain.s_bQuestTablesTried25", "QuestData.s_helpersByQuest", "QuestData.s_helpersByNpc", "CGameProcMain.s_pTbl_ItemExchange25",
            "CGameProcMain.s_pTbl_ItemExchangeExp25", "CGameProcMain.s_pTbl_QuestHelper25", "CGameProcMain.s_QuestGuideCache25",
            "CUIImageTooltipDlg.s_bSetItem25Tried", "CUIImageTooltipDlg.s_pTbl_SetItem25", "CUIKnightsMantleShop.s_b25",
            "CUIKnightsMantleShop.s_Capes", "COffline2622Narration.s_bLoaded", "COffline2622Narration.s_SystemByText", "CQ7FXMgr._lowerCase",
            "CPlayerBase.m_fnCosShown80", "COffline2622Window.s_names", "COfflineIconTooltip.s_records", "COptionDlg.s_supportedResolutions", "CPlayerBase.s_CapeTypes25",
        ]),
        ("Learned for the next start: which files and characters a zone needs.",
        [
            "CQ7MngOgren88", "CGameProcMain.s_bOnYukleOkundu86", "CGameProcMain.s_OnYukleGorulen86", "CGameProcMain.s_fOnYukleKayit86", "CQ7FXMgr.s_Ogrenilen87",
            "CQ7FXMgr.s_bOgrenKirli87", "CQ7FXMgr.s_bOgrenOkundu87", "CQ7FXMgr.s_fOgrenKayit87",
        ]),
        ("Settings, which are the player's, or kept under each character's name.",
        [
            "CGameProcedure.s_Registry", "COption25", "COffline2622Macro.s_bLoaded", "COffline2622FloatingIcons.s_isLoaded", "COffline2622Whisper.Enabled",
            "COffline2622SubHpBar.s_bLocked", "COffline2622SubHpBar.s_bOn",
        ]),
        ("The seal code, which holds for all characters of the account.",
        [
            "CUISealCode25.s_szKod", "CUISealCode25.s_fKodBitis", "CUISealCode25.s_owner",
        ]),
        ("The name for which something was done last; another name does it again.",
        [
            "CGameBase.s_szSelfName", "COffline2622MainStory.s_szCheckedFor", "COffline2622RookieTip.s_szShownFor",
        ]),
        ("The language, or the tables, of which something was made last; others make it anew.",
        [
            "COffline2622InfoColumn.s_language", "COffline2622Narration.s_systemLanguage", "COffline2622NpcShout.s_tableChanges",
            "COfflineUI.s_templateLanguage", "CUIKnightsMantleShop.s_tableChanges",
        ]),
        ("Closed message boxes, known by their texts, and a hidden bar that is filled in every frame.",
        [
            "CUIMessageBoxManager.m_UBMs", "COffline2622SubHpBar.s_pInstance",
        ]),
    ];

    /// <summary>
    /// This has to stand below s_names: static fields are set in the order in which they are
    /// written, and above it s_names would still be null. A name given under two reasons is simply
    /// held once.
    /// </summary>
    private static readonly HashSet<string> s_all = [.. s_names.SelectMany(reason => reason.Names)];

    /// <summary>Whether a class, or a field as in "CQ7Eng.s_frameEnd", is named.</summary>
    public static bool Has(string name) => s_all.Contains(name);

    /// <summary>The names that the core no longer has.</summary>
    public static string[] Outdated()
    {
        // DeclaredOnly ties a member to the class that declares it, so an inherited field has to
        // be listed under its base class, as "CQ7UIWndBase._areas" is. Without NonPublic the
        // private fields would seem to be gone.
        const BindingFlags declared = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Each type yields its own name and one dotted name for each member, for instance "CQ7Eng"
        // and "CQ7Eng.s_frameEnd". Only the assemblies that hold CQ7Base and Log are searched, so
        // a class from elsewhere would be called outdated. Type.Name has no namespace, and for a
        // generic class it ends in a backtick and the number of its parameters, which an entry
        // would have to spell out.
        var names = typeof(CQ7Base).Assembly.GetTypes().Concat(typeof(Log).Assembly.GetTypes())
            .SelectMany(type => type.GetMembers(declared).Select(member => $"{type.Name}.{member.Name}").Append(type.Name)).ToHashSet();
        return [.. s_all.Where(name => !names.Contains(name))];
    }
}
