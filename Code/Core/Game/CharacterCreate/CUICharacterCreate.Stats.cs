using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The five stats. Each moves between the value that it starts with and what the free points allow.
public sealed partial class CUICharacterCreate
{
    // The captions of the stats that the class has a use for, and of the others
    public const uint OFFLINE_2622_STAT_MAIN = 0xFF6D579B, OFFLINE_2622_STAT_OTHER = 0xFFBBB7A6;

    private const uint LittleUseText = 1203;

    /// <summary>The marks of the stats that suit the class.</summary>
    public readonly CQ7UIBase?[] m_pStr_Stat_Labels = new CQ7UIBase?[Choices];

    public readonly CQ7UIString?[] m_pStr_Stats = new CQ7UIString?[Choices];
    public readonly CQ7UIArea?[] m_pArea_Stats = new CQ7UIArea?[Choices];
    public CQ7UIString? m_pStr_Bonus;

    private readonly COfflineHoldRepeat _repeat = new();
    private readonly CQ7UIButton?[] _arrows = new CQ7UIButton?[2 * Choices];
    private readonly Action<CQ7UIButton> _repeatClick;

    // The points that are left, and all that there are
    public int m_iBonusPoint, m_iMaxBonusPoint;

    public CUICharacterCreate() => _repeatClick = arrow => ReceiveMessage(arrow, UIMSG_BUTTON_CLICK);

    /// <summary>A held arrow goes on moving its stat.</summary>
    public override void Tick()
    {
        base.Tick();
        _repeat.Tick(_arrows, _repeatClick);
    }

    /// <summary>Shows the values and takes the marks away.</summary>
    public void UpdateStats()
    {
        ShowValues();
        foreach (var mark in m_pStr_Stat_Labels)
            mark?.SetVisible(false);
    }

    public void Offline2622StatLabels(byte job)
    {
        var used = CreationChoices.StatsOf(job).Used;
        foreach (var stat in CreationStat.All)
        {
            if (OfflineChildByID<CQ7UIString>($"{stat.Id}_01") is not { } caption)
                continue;
            var isUsed = used.Contains(stat.Index);
            caption.SetColor(isUsed ? OFFLINE_2622_STAT_MAIN : OFFLINE_2622_STAT_OTHER);
            caption.m_szToolTip = isUsed ? "" : fmt.format_text_resource(LittleUseText);
        }
    }

    /// <summary>A layout that only has a caption for the points gets their number beside it.</summary>
    public void Offline2622BonusText()
    {
        const int gap = 4, width = 40;
        const uint style = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER;
        if (OfflineFind(this, "text_bonus") != null || FindLabel(this, "Bonus Point") is not { m_pParent: { } parent } caption)
            return;
        var left = caption.m_rcRegion.right + gap;
        COfflineUI.Label(parent, caption, "0", caption.m_rcRegion with { left = left, right = left + width }, style, caption.m_Color, "text_bonus");
    }

    private void BindStats()
    {
        foreach (var stat in CreationStat.All)
        {
            m_pStr_Stats[stat.Index] = Bind<CQ7UIString>($"text_{stat.Id}");
            m_pArea_Stats[stat.Index] = Bind<CQ7UIArea>($"area_{stat.Id}", stat.Tip);
            m_pStr_Stat_Labels[stat.Index] = Bind<CQ7UIBase>($"img_{stat.Id}");
            _arrows[2 * stat.Index] = OfflineChildByID<CQ7UIButton>(stat.MinusId);
            _arrows[2 * stat.Index + 1] = OfflineChildByID<CQ7UIButton>(stat.PlusId);
        }
        Offline2622BonusText();
        Offline2622StatLabels(0);
        m_pStr_Bonus = Bind<CQ7UIString>("text_bonus");
    }

    private void ShowValues()
    {
        foreach (var stat in CreationStat.All)
            m_pStr_Stats[stat.Index]?.SetStringAsInt(stat.Of(Player.m_InfoExt));
        m_pStr_Bonus?.SetStringAsInt(m_iBonusPoint);
    }

    private void SpendPoint(CQ7UIBase sender)
    {
        foreach (var stat in CreationStat.All)
        {
            ref var value = ref stat.Of(Player.m_InfoExt);
            if (sender.HasId(stat.PlusId) && m_iBonusPoint > 0)
                (value, m_iBonusPoint) = (value + 1, m_iBonusPoint - 1);
            else if (sender.HasId(stat.MinusId) && m_iBonusPoint < m_iMaxBonusPoint
                && Procedure.StartValues is { } start && value > stat.StartIn(start))
                (value, m_iBonusPoint) = (value - 1, m_iBonusPoint + 1);
        }
        ShowValues();
    }
}
