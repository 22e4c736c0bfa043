using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The ballot: each candidate with a button for the vote and one for his pledge.</summary>
public sealed class CUIKingVote25 : CUIClanSub25
{
    private const int Slates = 10;
    private const string Slate = "grp_slate_";

    public override void Open25()
    {
        for (var i = 0; i < Slates; i++)
            SetSlate(i, null);
        base.Open25();
    }

    /// <summary>Shows a candidate at a place from 0 on; null leaves the place empty.</summary>
    public void SetSlate(int place, string? name)
    {
        if (F(string.Create(CultureInfo.InvariantCulture, $"{Slate}{place}")) is not { } slate)
            return;
        slate.SetVisible(name != null);
        Set(F(slate, "str_num"), (place + 1).ToString(CultureInfo.InvariantCulture));
        Set(F(slate, "str_name"), name);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        var readsPledge = sender.HasId("btn_pledge");
        if (message != UIMSG_BUTTON_CLICK || (!readsPledge && !sender.HasId("btn_vote")))
            return base.ReceiveMessage(sender, message);
        if (sender.m_pParent?.m_szID is { } slate && slate.StartsWith(Slate, StringComparison.OrdinalIgnoreCase)
            && int.TryParse(slate.AsSpan(Slate.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var place))
            CGameProcedure.s_pProcMain?.KingVote25(place, readsPledge);
        return true;
    }
}
