namespace Velquor.Core;

/// <summary>The controls of one row of the party's list. The classic layout numbers each of them, the newer one has them in a group.</summary>
internal sealed class PartyRow(int number)
{
    private const int OFFLINE_RANK_MARK_SIZE = 16, Gap = 2;
    private const float SecondsUntilBarsMove = 0.7f, PercentASecond = 50;

    private static readonly string[] s_unused = ["meterbar", "BtnCheckTP", "btn_up", "btn_down", "bg_small", "img_voice_play"];
    private static readonly string[] s_rankMarks = [.. Enumerable.Range(50, CPlayerBase.NP_RANK_TIER_NONE).Select(n => $@"symbol_us\s_0_{n}_0.dxt")];

    private CQ7UIProgress? _health, _drain, _slow, _lasting, _mana;
    private CQ7UIStatic? _classicName;
    private CQ7UIBase? _group, _choice;
    private CQ7UIString? _name;
    private CQ7UIImage? _rank;
    private (string Name, bool IsCommander)? _written;
    private bool? _showsNumber;
    private int? _member;

    public CQ7UIBase? Area { get; private set; }

    public void Bind(CQ7UIBase window)
    {
        (_health, _mana) = (Bar(window, $"progress_hp_{number}"), Bar(window, $"progress_mp_{number}_curse"));
        _drain = Bar(window, $"progress_hp_{number}_drop");
        _slow = Bar(window, $"progress_hp_{number}_slow");
        _lasting = Bar(window, $"progress_hp_{number}_lasting");
        _classicName = COfflineUI.Find<CQ7UIStatic>(window, $"static_name_{number}");
        Area = COfflineUI.Find<CQ7UIArea>(window, $"Area_{number}");
        if ((_group = window.GetChildByID($"Base_Party{number}")) is not { } group)
            return;

        (_health, _mana) = (Bar(group, "progress_hp"), Bar(group, "progress_mp"));
        _name = group.GetChildByID<CQ7UIString>("str_name");
        _choice = group.GetChildByID("base_choice");
        _rank = group.GetChildByID<CQ7UIImage>("img_rank")?.Hidden();
        _rank?.SetUVRect(0, 0, 1, 1);
        Area = group.GetChildByID("area");
        if (group.GetChildByID("bg_normal") is { } ground)
            Area?.SetRegion(ground.m_rcRegion);
        foreach (var id in s_unused)
            group.GetChildByID(id)?.SetVisible(false);
    }

    /// <summary>Shows a member's name and values at once, or nobody.</summary>
    public void Fill(__InfoPartyOrForce? member)
    {
        if (_member != member?.iID)
            (_group ?? Area)?.TakeNewMeaning(); // whoever is about to choose somebody does not mean the one who has moved up
        _member = member?.iID;
        if (member == null)
        {
            foreach (var control in (ReadOnlySpan<CQ7UIBase?>)[_health, _drain, _slow, _lasting, _mana, _classicName, _rank])
                control?.SetVisible(false);
            return;
        }
        DebugUtils.__ASSERT(member.iHPMax > 0, "Invalid Party memeber HP");
        if (member.iHPMax <= 0)
            return;
        SetBars(member, 0, 0);
        _classicName?.SetString(member.szID);
        _classicName?.SetVisible(true);
    }

    public void MoveBars(__InfoPartyOrForce member) => SetBars(member, SecondsUntilBarsMove, PercentASecond);

    /// <summary>The health shows in the colour of what ails the member, in turns when both kinds do.</summary>
    public void ShowBars(__InfoPartyOrForce member, bool isOddSecond)
    {
        var showsDrain = member.bSufferDown_HP && (isOddSecond || !member.bSufferDown_Etc);
        _health?.SetVisible(!member.bSufferDown_HP && !member.bSufferDown_Etc);
        _drain?.SetVisible(showsDrain);
        _slow?.SetVisible(member.bSufferDown_Etc && !showsDrain);
        _mana?.SetVisible(true);
    }

    public void ShowGroup(__InfoPartyOrForce? member, int commander, bool isSelected)
    {
        _group?.SetVisible(member != null);
        _choice?.SetVisible(isSelected);
        if (member == null || _written == (member.szID, member.iID == commander))
            return;
        _written = (member.szID, member.iID == commander);
        _name?.SetString((number == 0 ? "★ " : "") + Q7Lang.Plain(member.szID) + (member.iID == commander ? " (C)" : ""));
    }

    /// <summary>The design for small screens numbers its rows.</summary>
    public void ShowNumber(CQ7UIBase window)
    {
        var shows = window.m_bVisible && _group is { m_bVisible: true };
        if (shows != _showsNumber)
            CMobilVeri25.YerliGoster(window, $"str_no{number}", shows);
        _showsNumber = shows;
    }

    public void RenderRank(CQ7UIBase window, int tier)
    {
        if (_classicName is { m_bVisible: true, m_rcRegion: var name } && tier < s_rankMarks.Length)
        {
            var top = name.top + (_classicName.GetHeight() - OFFLINE_RANK_MARK_SIZE) / 2;
            var place = new _RECT(name.left - Gap - OFFLINE_RANK_MARK_SIZE, top, name.left - Gap, top + OFFLINE_RANK_MARK_SIZE);
            _rank ??= COffline2622Window.Image(window, s_rankMarks[tier], place, 0, 0, 1, 1);
        }
        if (_rank == null || tier >= s_rankMarks.Length)
        {
            _rank?.SetVisible(false);
            return;
        }
        if (!s_rankMarks[tier].Equals(_rank.m_szTexFN, StringComparison.OrdinalIgnoreCase))
            _rank.SetTex(s_rankMarks[tier]);
        _rank.SetVisible(true); // a control as any other, which the window moves and draws from now on
    }

    public void RenderSelection()
    {
        if (_classicName is not { m_rcRegion: var name } || _health is not { m_rcRegion: var bar })
            return;
        UiDraw.Frame(new _RECT(Math.Min(name.left, bar.left) - Gap, Math.Min(name.top, bar.top) - Gap,
            Math.Max(name.right, bar.right) + Gap, Math.Max(name.bottom, bar.bottom) + Gap), LineColor.Green);
    }

    private static CQ7UIProgress? Bar(CQ7UIBase parent, string id)
    {
        var bar = COfflineUI.Find<CQ7UIProgress>(parent, id)?.Hidden();
        bar?.SetRange(0, 100);
        return bar;
    }

    private static int Percent(int value, int most) => most > 0 ? value * 100 / most : 0;

    private void SetBars(__InfoPartyOrForce member, float delay, float speed)
    {
        foreach (var bar in (ReadOnlySpan<CQ7UIProgress?>)[_health, _drain, _slow, _lasting])
            bar?.SetCurValue(Percent(member.iHP, member.iHPMax), delay, speed);
        _mana?.SetCurValue(Percent(member.iMP, member.iMPMax), delay, speed);
    }
}
