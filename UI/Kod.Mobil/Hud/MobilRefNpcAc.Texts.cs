using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// What the buttons say.
public sealed partial class MobilRefNpcAc
{
    private const float NamedWidth = 360, LeastWidening = 0.5f;
    private const string Between = " · ";

    private static readonly ConditionalWeakTable<CPlayerNPC, Yazi87> s_Yazi87 = [];

    // Names the buttons that show, and parts them. In English: "name and part".
    private void AdVeAyir()
    {
        _shown.Clear();
        foreach (var button in _pool)
        {
            if (!button.IsShown)
                continue;
            _shown.Add(button);
            Caption(button);
        }
        PartButtons();
    }

    private void Caption(WorldButton button)
    {
        var (text, name) = YaziAl87(button.Id >= 0 ? CGameBase.s_pOPMgr?.NPCGetByID(button.Id, false) : null);
        var width = name.Length == 0 ? _tpl.Rect!.Size.X : Math.Max(_tpl.Rect!.Size.X, NamedWidth);
        if (Math.Abs(button.Rect.Size.X - width) > LeastWidening)
            button.Rect.Size = button.Rect.Size with { X = width };
        if (button.Label is not { } label)
            return;
        label.Overflow = TextOverflow.Ellipsis;
        label.Text = text;
    }

    // The label of somebody's button, and his name in it. In English: "get the text".
    private static (string Label, string Name) YaziAl87(CPlayerNPC? npc)
    {
        var open = MobilPencereDuzen.Dil("Open", "Aç");
        if (npc is null)
            return (open, "");
        var source = npc.IDString();
        if (!s_Yazi87.TryGetValue(npc, out var known) || known.Tr != Q7Lang.IsTurkish || known.Kaynak != source)
        {
            var name = Kisa(Q7Lang.Plain(source));
            known = new Yazi87(Q7Lang.IsTurkish, source, name.Length > 0 ? open + Between + name : open, name);
            s_Yazi87.AddOrUpdate(npc, known);
        }
        return (known.Y, known.Ad);
    }

    /// <summary>A name without the trade in brackets before it. In English: "short".</summary>
    internal static string Kisa(string s)
    {
        s = s.Trim();
        var name = s.IndexOf(']') is >= 0 and var end && end < s.Length - 1 ? s[(end + 1)..].Trim() : "";
        return name.Length > 0 ? name : s.Trim('[', ']', ' ');
    }

    // In Turkish or not, the name (kaynak: source) that it was made of, the label (yazı) and the name (ad) in it.
    private sealed record Yazi87(bool Tr, string Kaynak, string Y, string Ad);
}
