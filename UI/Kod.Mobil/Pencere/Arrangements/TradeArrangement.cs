using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Has a tap on one's own money in the trade with another player ask how much of it to offer.</summary>
internal static class TradeArrangement
{
    [Arranges("re_personaltrade")]
    public static void Arrange(UiWindow w)
    {
        const string coin = "span.coin", touched = "mobil_para_dokun";
        List<Entity> nodes = [];
        w.Entity.Tree(nodes);
        var fields = nodes.FindAll(static node => node.Name == "div.inp");
        var others = fields.Find(static field => field.Child(coin) is not null);
        if (fields.Find(static field => field.Child(coin) is null) is not { } own || own.Child(touched) is not null)
            return;
        others?.Child(coin)!.Clone(own, coin).SiblingIndex = 0;

        var area = Stretched(own, touched, 0, 0);
        area.Add<GuiImage>().Color = Color.Clear;
        var button = area.Add<GuiButton>();
        button.Look = GuiLook.None;
        button.Clicked.Add(static () => CGameProcedure.s_pProcMain?.m_pSubProcPerTrade?.RequestItemCountEdit());
    }
}
