using System.Globalization;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The page of the character window with the player's values, where free points are spent on the stats.</summary>
public sealed partial class CUIState : CQ7UIBase
{
    /// <summary>Light, for dark panes.</summary>
    public const uint OFFLINE_STAT_TITLE_BLUE = 0xff4fb3ff;

    private const uint NoManner = uint.MaxValue, UsualTitleColor = 0xffcbc9a9;

    // As the server numbers them.
    private const byte Strength = 1, Stamina = 2, Dexterity = 3, Intelligence = 4, MagicAttack = 5;

    private static readonly string[] s_titles = ["Title_Strength", "Title_Stamina", "Title_Dexterity", "Title_Intelligence", "Title_MagicAttack"];

    // The stat of each of the RaiseButtons.
    private static readonly byte[] s_raised = [Strength, Stamina, Dexterity, MagicAttack, Intelligence];

    private uint m_dwManner25 = NoManner;
    private uint m_dwOfflineTitleColor;

    // In the order of the panel that spends points on small screens.
    private CQ7UIBase?[] RaiseButtons => [m_pBtn_Strength, m_pBtn_Stamina, m_pBtn_Dexterity, m_pBtn_MagicAttak, m_pBtn_Intelligence];

    /// <summary>Asks the server to spend one free point on a stat, 1 to 5. The delta is not sent.</summary>
    public void MsgSendAblityPointChange(byte byType, short siValueDelta) => CGameProcedure.s_pSocket?.Send([Packets.WIZ_POINT_CHANGE, byType], 2);

    /// <summary>The value of a stat, by the place of its button.</summary>
    public static int StatAt(int button) => CGameBase.s_pPlayer?.m_InfoExt is not { } own ? 0 : button switch
    {
        0 => own.iStrength,
        1 => own.iStamina,
        2 => own.iDexterity,
        3 => own.iMagicAttak,
        _ => own.iIntelligence,
    };

    /// <summary>Whether a stat can take one more point beside those that wait for it. The player is told when not.</summary>
    public static bool MayRaise(int button, int waiting = 0)
    {
        if (StatAt(button) + waiting < byte.MaxValue)
            return true;
        COffline2622Window.SystemMsg(Q7Lang.L("A stat cannot go above 255.", "Bir stat 255'i geçemez."));
        return false;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return true;
        var stat = Array.IndexOf(RaiseButtons, sender);
        if (stat >= 0 && CMobilVeri25.MobilPrefab(this))
            CUIMobilStat25.Open25(stat);
        else if (stat >= 0 && MayRaise(stat))
            MsgSendAblityPointChange(s_raised[stat], 1);
        else if (sender.HasId("btn_preset"))
            sender.Toggles(COffline2622StatPreset.Toggle);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || m_pText_Manner25 == null || CGameBase.s_pPlayer?.m_InfoExt is not { } own || own.dwMannerPoint == m_dwManner25)
            return;
        m_dwManner25 = own.dwMannerPoint;
        if (m_dwManner25 != NoManner)
            m_pText_Manner25.SetString(m_dwManner25.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Colours the titles of the two stats that matter most to a class.</summary>
    public void Offline2622StatTitleColors(byte eClass)
    {
        var (first, second) = CGameBase.GetRepresentClass(eClass) switch
        {
            CLASS_REPRESENT_WARRIOR => (Strength, Stamina),
            CLASS_REPRESENT_ROGUE => (Stamina, Dexterity),
            CLASS_REPRESENT_WIZARD => (Intelligence, MagicAttack),
            CLASS_REPRESENT_PRIEST => (Strength, Intelligence),
            _ => default,
        };
        for (var stat = Strength; stat <= MagicAttack; stat++)
        {
            if (COfflineUI.Find<CQ7UIString>(this, s_titles[stat - Strength]) is not { } title)
                continue;
            if (m_dwOfflineTitleColor == 0 && title.m_Color != OFFLINE_STAT_TITLE_BLUE)
                m_dwOfflineTitleColor = title.m_Color;
            var normal = m_dwOfflineTitleColor != 0 ? m_dwOfflineTitleColor : UsualTitleColor;
            title.SetColor(stat == first || stat == second ? OFFLINE_STAT_TITLE_BLUE : normal);
        }
    }
}
