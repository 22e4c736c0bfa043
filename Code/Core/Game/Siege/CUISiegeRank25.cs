using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The clans that fight for the castle, by their kills.</summary>
public sealed class CUISiegeRank25 : CUIClanSub25
{
    /// <summary>How many rows the layout has.</summary>
    public int Rows
    {
        get
        {
            var rows = 0;
            while (Row(rows) != null)
                rows++;
            return rows;
        }
    }

    /// <param name="rows">The clans, best first. What goes beyond the layout's rows is left out.</param>
    /// <param name="own">The place of the player's clan among them, -1 for none.</param>
    public void SetRows(IReadOnlyList<SiegeRank> rows, int own)
    {
        for (var i = 0; Row(i) is { } line; i++)
        {
            line.SetVisible(i < rows.Count);
            if (i >= rows.Count)
                continue;
            Set(F(line, "txt_rank"), rows[i].Rank.ToString(CultureInfo.InvariantCulture));
            Set(F(line, "txt_name"), rows[i].Clan);
            Set(F(line, "txt_kill"), rows[i].Kills.ToString(CultureInfo.InvariantCulture));
            Set(F(line, "txt_death"), "");
            F(line, "img_myself_bg")?.SetVisible(i == own);
            F(line, "img_mark")?.SetVisible(false);
        }
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || !sender.HasId("btn_exit"))
            return base.ReceiveMessage(sender, message);
        SetVisible(false);
        return true;
    }

    private CQ7UIBase? Row(int place) => GetChildByID(string.Create(CultureInfo.InvariantCulture, $"grp_user_{place}"));
}
