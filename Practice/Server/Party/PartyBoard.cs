/*
 * Keeps one note per visitor and serves it through two request formats: Take answers the newer
 * one, TakeClassic the classic one. Both change the notes through Change and Post, and both read
 * them through Listed, which picks the reader's nation and asks Parties at each reading who still
 * seeks. Joining a party therefore deletes no note; it only hides it, and the note shows again
 * once its owner is alone or leads. A note goes when its owner withdraws it or leaves the world.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// The announcements of those who look for a party or for members. Both boards of the client show the same ones, each nation its own.
/// </summary>
[JoinsWorld]
internal sealed class PartyBoard
{
    /// <summary>What the requests of the newer board begin with; those of the classic one begin with their sub-code.</summary>
    public const byte Newer = 0;

    public const byte Register = 1;

    private const byte Withdraw = 2, ClassicPage = 3, SeekMembers = 4, Page = 11;
    private const byte Individual = 2, WholeParty = 3;
    private const int PageLength = 22, ClassicPageLength = 23, EmptyEntryBytes = 12, LongestNote = 20, LevelsAFilter = 10;

    // In the order of their bits, the lowest first.
    private static readonly (string English, string Turkish)[] s_classes = [("Warrior", "Savaşçı"), ("Rogue", "Okçu"), ("Mage", "Büyücü"), ("Priest", "Rahip")];

    private readonly Parties _parties;
    /// <summary>
    /// Classes is a bit mask over s_classes, 0 when none were named. Writing to a key that is
    /// already there keeps its position, so posting again does not move somebody to the end of the
    /// list.
    /// </summary>
    private readonly OrderedDictionary<Visitor, (int Classes, string Note)> _notes = [];

    public PartyBoard(GameWorld world)
    {
        _parties = world.Parties;
        world.Players.Left += visitor => _notes.Remove(visitor);
    }

    [Answers(Packets.WIZ_PARTY_BBS, Newer, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        // Only a registration carries a note, and it stands before the page and the filters, so it
        // has to be read here or all later fields would shift.
        var note = sub == Register ? packet.ReadShortText() : "";
        if (sub == SeekMembers)
        {
            // This request has its own layout and gets no answer. The second number is read only
            // to reach the text behind it.
            int classes = packet.read_ushort();
            packet.read_ushort();
            var wish = packet.ReadText();
            if (!packet.IsCut() && Seeks(visitor)) // Or he waits for the first one he has invited
                Post(visitor, wish, classes);
            return;
        }
        // Registering and withdrawing do not use these fields, yet they are read for them too, so
        // that the check for a cut message covers the whole request before Change touches a note.
        var page = packet.read_short();
        var kind = packet.read_byte();
        var zone = packet.read_byte();
        var levels = packet.read_byte();
        if (packet.IsCut())
            return;

        var answer = PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(Newer).U8(sub);
        if (sub == Page)
            WritePage(answer.U8(1), page, visitor, [.. Listed(visitor).Where(seeker => Passes(seeker, kind, zone, levels))]);
        else
            answer.U8(Convert.ToByte(Change(visitor, sub, note)));
        visitor.Send(answer);
        TellIfHidden(visitor, sub);
    }

    [Answers(Packets.WIZ_PARTY_BBS, Stage.Playing)]
    public void TakeClassic(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        var wanted = sub == ClassicPage ? packet.read_short() : 0;
        // Change runs while the answer is begun, before the list is gathered below, so a new or
        // withdrawn note already shows in this same answer. Asking for a page never reaches
        // Change.
        var answer = PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(sub).U8(Convert.ToByte(sub == ClassicPage || Change(visitor, sub, "")));
        Visitor[] seekers = [.. Listed(visitor)];
        var page = Math.Clamp(wanted, 0, LastPage(seekers, ClassicPageLength));
        // The answer has a fixed number of rows; those past the last seeker are written without a
        // name and with zeros.
        for (var row = 0; row < ClassicPageLength; row++)
        {
            var character = seekers.ElementAtOrDefault(page * ClassicPageLength + row)?.Character;
            answer.Text16(character?.Name).U8(character?.Level ?? 0).U16(character?.Class ?? 0);
        }
        visitor.Send(answer.I16((short)page).I16((short)seekers.Length));
        TellIfHidden(visitor, sub);
    }

    // He would look for himself in vain.
    private void TellIfHidden(Visitor visitor, byte sub)
    {
        // The note must be there as well, since Post may have refused it.
        if (sub == Register && _notes.ContainsKey(visitor) && !Seeks(visitor))
            Chat.Tell(visitor, "The board lists you as soon as you have left your party. / Pano seni partinden ayrılınca listeler.");
    }

    /// <summary>
    /// Pages count from 0, and an empty list still has page 0. With 22 a page, 22 seekers give 21 /
    /// 22 = 0, and 23 give 22 / 22 = 1.
    /// </summary>
    private static int LastPage(Visitor[] seekers, int length) => Math.Max(0, seekers.Length - 1) / length;

    /// <summary>
    /// Withdrawing succeeds even when there was no note. A sub-code other than the two handled here
    /// changes nothing and gives false.
    /// </summary>
    private bool Change(Visitor visitor, byte sub, string note)
    {
        if (sub == Withdraw)
            _notes.Remove(visitor);
        return sub == Withdraw || (sub == Register && Post(visitor, note));
    }

    /// <summary>
    /// A note that is too long is refused and leaves the earlier one standing. An accepted one
    /// replaces the earlier one whole, so a plain registration also clears the classes sought
    /// before.
    /// </summary>
    private bool Post(Visitor visitor, string note, int classes = 0)
    {
        if (note.Length > LongestNote)
            return false;
        _notes[visitor] = (classes, note);
        return true;
    }

    // Whoever has found a party is not listed while he is in it, unless he leads it.
    private bool Seeks(Visitor visitor) => (_parties.Of(visitor)?.Leader ?? visitor) == visitor;

    private IEnumerable<Visitor> Listed(Visitor reader) => _notes.Keys.Where(seeker => seeker.Nation == reader.Nation && Seeks(seeker));

    private byte KindOf(Visitor seeker) => _parties.Of(seeker) == null ? Individual : WholeParty;

    /// <summary>
    /// A filter of 0 lets everybody pass. Levels go in tens from 1: level 10 gives 9 / 10 + 1 = 1,
    /// level 11 gives 2, and level 60 gives 6.
    /// </summary>
    private bool Passes(Visitor seeker, byte kind, byte zone, byte levels) =>
        (kind == 0 || kind == KindOf(seeker)) && (zone == 0 || zone == seeker.Zone.Number)
        && (levels == 0 || levels == (seeker.Character.Level - 1) / LevelsAFilter + 1);

    // The classes that a leader seeks stand before his words, as the list has no column for them.
    private string NoteOf(Visitor seeker, Visitor reader)
    {
        var (classes, note) = _notes[seeker];
        // Bit n stands for entry n, so a mask of 5 (binary 0101) yields Warrior and Mage. None or
        // all four says nothing about a choice, and the note then stands alone.
        var sought = s_classes.Where((_, bit) => (classes >> bit & 1) != 0).ToArray();
        if (sought.Length == 0 || sought.Length == s_classes.Length)
            return note;
        var (english, turkish) = (string.Join(", ", sought.Select(known => known.English)), string.Join(", ", sought.Select(known => known.Turkish)));
        return $"{Wording.For(reader, $"{english} / {turkish}")}: {note}";
    }

    private void WritePage(PacketWriter answer, int wanted, Visitor reader, Visitor[] seekers)
    {
        // A page beyond either end becomes the nearest one there is, and the answer names the page
        // really shown, not the one wished for.
        var page = Math.Clamp(wanted, 0, LastPage(seekers, PageLength));
        Visitor[] shown = [.. seekers.Skip(page * PageLength).Take(PageLength)];
        answer.U16((ushort)page).U16((ushort)shown.Length);
        foreach (var seeker in shown)
        {
            answer.Skip(2).Text16(seeker.Character.Name).U16(seeker.Character.Class).Skip(2).I16(seeker.Character.Level).U8(KindOf(seeker))
                .Text8(NoteOf(seeker, reader)).U8((byte)seeker.Zone.Number).U8((byte)(_parties.Of(seeker)?.Members.Count ?? 1));
        }
        // The rows left over are filled up so that the page count comes after them. It is a count,
        // not an index: 23 seekers have last page 1 and are told as 2.
        answer.Skip((PageLength - shown.Length) * EmptyEntryBytes).U16(0).I32(LastPage(seekers, PageLength) + 1);
    }
}
