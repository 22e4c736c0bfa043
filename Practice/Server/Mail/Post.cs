/*
 * Keeps each character's letters in a list on the character, the newest first, and answers the
 * mail box of the client. A request enters at Take, where Serve picks the handler by sub-code, and
 * held letters are tried afterwards, since the request may have made room. Other features send
 * through Deliver, or through DeliverOrHold when a full box must not lose the letter. Both the
 * handlers and Deliver get the list from LettersOf, which first drops what is too old.
 */
namespace Velquor.Practice.Server;

/// <summary>Letters between characters, also to those who are away. Only the realm's own carry items or money.</summary>
internal sealed class Post
{
    public const byte Family = 6;

    private const byte Unread = 1, NewLetters = 2, ReadLetters = 3, TakeAttachment = 4, Read = 5, Send = 6, Delete = 7;
    private const byte Failed = 0, Done = 1, TooHeavy = 251, NoRoom = 254;
    private const sbyte Sent = 1, NotDelivered = -1, TooLittleMoney = -3, ToOneself = -6, BadLetter = -32;
    private const byte TextOnly = 1, WithAttachment = 2;
    private const int MostListed = 20, MostDeleted = 5, DaysKept = 30, LongestSubject = 31, LongestText = 128;
    private const uint Postage = 1000, Turnip = 389199000;

    private readonly GameWorld _world;

    public Post(GameWorld world)
    {
        _world = world;
        world.Names.GivenUp += Rename;
    }

    /// <summary>False when the character has as many unread letters as a list holds.</summary>
    public bool Deliver(Account account, Character character, Letter letter)
    {
        // The newest stand first, so FindLast takes the oldest letter that can give way. With 20
        // unread, one of them becomes read and the new letter makes it 20 again.
        if (LettersOf(character).FindAll(kept => !kept.IsRead) is { Count: >= MostListed } unread)
        {
            // Phones take gifts out of letters that nobody has opened: one that is empty makes room, and can still be read.
            if (unread.FindLast(kept => kept.IsOfRealm && !HasAttachment(kept)) is not { } emptied)
                return false;
            emptied.IsRead = true;
        }
        // The letter itself is changed and kept, not a copy. Its number counts up for each
        // character, so it names a letter only within one mail box.
        letter.Id = ++character.LastLetter;
        character.Letters.Insert(0, letter);
        _world.Players.Accounts.Save(account);
        _world.Players.Named(character.Name)?.Send(Answer(Unread).U8(1));
        return true;
    }

    /// <summary>Delivers what must not get lost: false when the mail box is full, and the letter comes as soon as it has room.</summary>
    public bool DeliverOrHold(Account account, Character character, Letter letter)
    {
        if (Deliver(account, character, letter))
            return true;
        character.HeldLetters.Add(letter);
        _world.Players.Accounts.Save(account);
        return false;
    }

    [Answers(Packets.WIZ_SHOPPING_MALL, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        Serve(visitor, packet);
        DeliverHeld(visitor);
    }

    private void Serve(Visitor visitor, Packet packet)
    {
        var letters = LettersOf(visitor.Character);
        switch (packet.read_byte())
        {
            case Unread: visitor.Send(Answer(Unread).U8((byte)letters.Count(letter => !letter.IsRead))); break;
            case (NewLetters or ReadLetters) and var list: SendList(visitor, list, letters); break;
            case TakeAttachment: visitor.Send(Answer(TakeAttachment).U8(HandOver(visitor, Named()))); break;
            case Read: SendText(visitor, Named()); break;
            case Send: TakeLetter(visitor, packet); break;
            case Delete: TakeDeletion(visitor, packet, letters); break;
        }

        // A message that ends within the number gives null, so no letter is looked up by a number
        // that was not sent in full.
        Letter? Named() => packet.read_uint() is var id && !packet.IsCut() ? letters.Find(letter => letter.Id == id) : null;
    }

    private static PacketWriter Answer(byte sub) => PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(Family).U8(sub);

    // What players wrote stays as it is.
    private static string Worded(Visitor visitor, Letter letter, string text) => letter.IsOfRealm ? Wording.For(visitor, text) : text;

    private static bool HasAttachment(Letter letter) => letter.Item != null || letter.Money > 0;

    /// <summary>
    /// Only whole days count: a letter sent 12 days and 5 hours ago has 18 left. The upper bound
    /// matters when the letter's date lies after the world's.
    /// </summary>
    private int DaysLeft(Letter letter) => Math.Min(DaysKept, DaysKept - (_world.Date - letter.Sent).Days);

    private void DeliverHeld(Visitor visitor)
    {
        var held = visitor.Character.HeldLetters;
        while (held is [var next, ..])
        {
            // It leaves the held letters first because Deliver saves the account, which would
            // otherwise be stored with the letter in both lists. If the box is full, it returns to
            // the front and keeps its turn. Its 30 days begin only on delivery, as the copy gets
            // today's date.
            held.RemoveAt(0);
            if (Deliver(visitor.Account, visitor.Character, next with { Sent = _world.Date }))
                continue;
            held.Insert(0, next);
            return;
        }
    }

    // Or the answer would go to whoever takes the old name.
    private void Rename(string before, string? now)
    {
        if (now == null)
            return;
        foreach (var account in _world.Players.Accounts.All)
        {
            var letters = account.AllCharacters().SelectMany(character => character.Letters)
                .Where(letter => letter.Sender == before && !letter.IsOfRealm).ToList();
            // The list was made before this step, or the search by the old name would find nothing
            // afterwards, and the count below would be 0 and the account not saved.
            letters.ForEach(letter => letter.Sender = now);
            if (letters.Count > 0)
                _world.Players.Accounts.Save(account);
        }
    }

    // The newest first.
    private List<Letter> LettersOf(Character character)
    {
        // The list returned is the character's own, so what a caller removes from it is gone from
        // the mail box.
        character.Letters.RemoveAll(letter => DaysLeft(letter) <= 0);
        return character.Letters;
    }

    /// <summary>
    /// OrderBy puts false before true, so letters with an attachment lead, and being stable it
    /// leaves the newest first within both groups.
    /// </summary>
    private void SendList(Visitor visitor, byte sub, List<Letter> letters)
    {
        // Of more read letters than a list holds, those that still carry something come first: nobody would find them again.
        Letter[] listed = sub == ReadLetters
            ? [.. letters.Where(letter => letter.IsRead).OrderBy(letter => !HasAttachment(letter)).Take(MostListed)]
            : [.. letters.Where(letter => !letter.IsRead).Take(MostListed)];
        var list = Answer(sub).U8(Done).U8((byte)listed.Length);
        foreach (var letter in listed)
        {
            list.U32(letter.Id).U8(letter.IsRead ? (byte)2 : (byte)1).Text8(Worded(visitor, letter, letter.Subject)).Text8(Worded(visitor, letter, letter.Sender));
            if (HasAttachment(letter))
                list.U8(WithAttachment).U32(letter.Item?.Number ?? 0).U16(letter.Item?.Count ?? 0).U32(letter.Money);
            else
                list.U8(TextOnly);
            // The date becomes one number, year, month and day in two digits each: 9 March of a
            // year ending in 24 gives 240309.
            list.U32((uint)(letter.Sent.Year % 100 * 10000 + letter.Sent.Month * 100 + letter.Sent.Day)).U16((ushort)DaysLeft(letter));
        }
        visitor.Send(list);
    }

    private void SendText(Visitor visitor, Letter? letter)
    {
        // Reading moves the letter out of the unread ones, which can make room for a held letter
        // as soon as Serve returns.
        letter?.IsRead = true;
        _world.Players.Save(visitor);
        visitor.Send(letter == null ? Answer(Read).U8(Failed) : Answer(Read).U8(Done).U32(letter.Id).Text8(Worded(visitor, letter, letter.Text)));
    }

    private byte HandOver(Visitor visitor, Letter? letter)
    {
        // Room for the money is checked before the item is handed over, so that a letter with both
        // is not left half taken.
        if (letter == null || !HasAttachment(letter) || !Bags.HasRoom(visitor, letter.Money, visitor))
            return Failed;
        var (item, money) = (letter.Item, letter.Money);
        // When the item cannot be given, the letter keeps everything and can be tried again.
        // CanCarry only tells which reason to report.
        if (item != null && !_world.Bags.Give(visitor, item))
            return _world.Bags.CanCarry(visitor, item.Number, item.Count) ? NoRoom : TooHeavy;
        (letter.Item, letter.Money) = (null, 0);
        if (money > 0)
            _world.Bags.GiveMoney(visitor, money);
        return Done;
    }

    private void TakeLetter(Visitor visitor, Packet packet)
    {
        var to = packet.ReadShortText();
        var subject = packet.ReadShortText();
        var kind = packet.read_byte();
        var text = packet.ReadShortText();
        if (packet.IsCut())
            return;
        var letter = new Letter(visitor.Character.Name, subject, text, _world.Date);
        var resident = _world.Players.Named(to) is { Peer: null } scripted ? scripted : null;
        // The order matters: Deliver stores the letter, so it stands behind every check that can
        // refuse it. A subject of 31 characters passes and one of 32 does not. An unknown name and
        // a full mail box both end as NotDelivered, and a letter to a resident counts as sent
        // without being stored.
        var result =
            kind != TextOnly || subject.Length is 0 or > LongestSubject || text.Length is 0 or > LongestText ? BadLetter
            : PersonName.AreSame(to, letter.Sender) ? ToOneself
            : visitor.Character.Money < Postage ? TooLittleMoney
            : resident != null || _world.Players.Accounts.FindCharacter(to) is var (account, character) && Deliver(account, character, letter) ? Sent
            : NotDelivered;
        // Postage is taken only for a letter that was sent, so a refused one costs nothing.
        if (result == Sent)
            _world.Bags.SpendMoney(visitor, Postage);
        visitor.Send(Answer(Send).I8(result));

        // Residents write back, so that one player alone gets mail.
        if (result == Sent && resident != null)
        {
            var reply = Letter.OfRealm(resident.Character.Name, "Thank you / Teşekkürler", "Nobody ever writes to me. Have some turnips. / Bana kimse yazmaz. Biraz şalgam al.", _world.Date);
            Deliver(visitor.Account, visitor.Character, reply with { Item = _world.Bags.Make(Turnip, 3) });
        }
    }

    private void TakeDeletion(Visitor visitor, Packet packet, List<Letter> letters)
    {
        var ids = Enumerable.Range(0, packet.read_byte()).Select(_ => packet.read_uint()).ToArray();
        if (packet.IsCut())
            return;
        // More than five numbers delete nothing, though the client still gets its answer.
        var named = ids.Length <= MostDeleted ? letters.FindAll(letter => ids.Contains(letter.Id)) : [];
        if (named.Exists(HasAttachment))
            Chat.Tell(visitor, "Take what a letter carries before you delete it. / Mektubu silmeden önce içindekini al.");
        // Letters that still carry something stay. Of three named letters, one with an item, two
        // are deleted and the player is told about the other.
        letters.RemoveAll(letter => named.Contains(letter) && !HasAttachment(letter));
        _world.Players.Save(visitor);
        visitor.Send(Answer(Delete));
    }
}
