/*
 * Keeps the names in the party window legible. PartiAdlariTick folds the text and size of the
 * visible rows into one number, and only a changed number leads to the full pass in PartiAdlari.
 * That pass rewrites the window's title and fits each row's name to its area. ForgetPart zeroes
 * the number when another window takes the list's place.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The names in the party's list.
public sealed partial class MobilRefHud
{
    private const int PartySlots = 8;
    private const float NameShare = 0.72f, SmallestName = 12;

    private static readonly string[] s_partyRows = [.. Enumerable.Range(0, PartySlots).Select(slot => $"Base_Party{slot}")];

    private int _partiImza; // In English: "party's signature".

    // In English: "party names".
    private void PartiAdlariTick()
    {
        if (!_ready || Part(PartyList) is not { Entity.ActiveInTree: true } party)
            return;
        // Starts from 17, so a list without visible rows still differs from the reset value 0 and
        // gets its title written.
        var signature = 17;
        foreach (var id in s_partyRows)
        {
            if (party.Node(id) is not { ActiveInTree: true } row || row.Down<GuiText>() is not { } name)
                continue;
            unchecked
            {
                signature = signature * 31 + name.Text.GetHashCode() + (int)MathF.Round(name.Size * 10);
            }
        }
        if (signature == _partiImza)
            return;
        Guard(PartiAdlari, "parti adları");
        // Holds the state from before the fit: if that changed a size counted above, the next call
        // runs the pass once more.
        _partiImza = signature;
    }

    private void PartiAdlari()
    {
        if (Part(PartyList) is not { } party)
            return;
        var texts = new List<GuiText>();
        party.Entity.All(texts, inactive: true);
        foreach (var title in texts.Where(static text => text.Name == "div.kp-a 'Party'"))
            title.Text = MobilPencereDuzen.Dil("Party", "Parti");
        foreach (var id in s_partyRows)
        {
            if (party.Node(id)?.Child("str_name") is { } name)
                FitPartyName(name, party.Node(id)!.Child("area"));
        }
    }

    private static void FitPartyName(Entity node, Entity? area)
    {
        if (node.Rect is not { } rect)
            return;
        if (area?.Rect is { } room && room.Rect.Width - rect.Rect.Width is > 0.5f and var missing)
            rect.Size += new Vector2(missing, 0);
        if (node.Get<GuiText>() is not { } text)
            return;
        text.AutoSize = false;
        // A name 30 high allows size 21 (21.6 rounded down), one 10 high still 12; larger text
        // shrinks, smaller is left alone.
        var most = MathF.Floor(Math.Max(rect.Rect.Height * NameShare, SmallestName));
        if (text.Size > most + 0.01f)
            text.Size = most;
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
    }
}
