namespace Velquor.Practice.Server;

/// <summary>The kings of the two nations. The registrar in the town serves both.</summary>
internal sealed partial class Kingdoms
{
    private const int ElectionText = 3820, TreasuryText = 3821, NotablesText = 3822;
    private const short Done = KingCode.Done, OnlyTheKing = -1;

    // The names of the kings, by nation. A king who is no player has no character that would keep his crown.
    private const string NamesFile = "kings.json";

    private readonly GameWorld _world;
    private readonly Kingdom[] _kingdoms;

    public Kingdoms(GameWorld world)
    {
        _world = world;
        _kingdoms = [new(1, world.Realm.Info.Dorvask), new(2, world.Realm.Info.Vantiel)];
        var file = Accounts.Files.PathOf(NamesFile);
        var kings = File.Exists(file) ? JsonFile.ReadKept<string[]>(file) : [.. _kingdoms.Select(kingdom => kingdom.King)];
        foreach (var (kingdom, name) in _kingdoms.Zip(kings))
        {
            kingdom.Since = world.Date;
            kingdom.Resume(name, KingIn(kingdom.Nation));
            SeekKing(kingdom, SecondsUntilElection);
        }
        world.Names.GivenUp += (name, now) =>
        {
            if (now == null)
                Forget(name);
        };
        world.Mobile.Add(MapFeature, State, (visitor, _) => visitor.Send(Summary(Of(visitor))));
        world.NpcTalk.Offer(NpcRole.Registrar, ElectionText, (visitor, _) =>
            visitor.Send(PacketWriter.Of(Packets.WIZ_KING).U8(KingCode.Menu).Text8(Of(visitor).King)));
        world.NpcTalk.Offer(NpcRole.Registrar, TreasuryText, (visitor, _) => OpenTreasury(visitor));
        world.NpcTalk.Offer(NpcRole.Registrar, NotablesText, (visitor, _) => new Notables(world).Send(visitor));
    }

    private AccountStore Accounts => _world.Players.Accounts;

    public Kingdom Of(int nation) => _kingdoms[nation - 1];

    public Kingdom Of(Visitor visitor) => Of(visitor.Nation);

    /// <summary>Whether a name belongs to a king or to somebody who would be one. Who lost an election stays on its list, but is free.</summary>
    public bool Involves(string name) => Array.Exists(_kingdoms, kingdom => PersonName.AreSame(kingdom.King, name)
        || (kingdom.Stage != ElectionStage.None && kingdom.Candidate(name) != null));

    /// <summary>Tells a player who has entered the world what his nation is about to decide.</summary>
    public void Greet(Visitor visitor)
    {
        if (NewsOf(Of(visitor)) is { } news)
            Chat.Tell(visitor, news);
    }

    [Answers(Packets.WIZ_KING, KingCode.Introduction, Stage.Playing)]
    public void TakeIntroduction(Visitor visitor, Packet packet)
    {
        var what = packet.read_byte();
        var text = what == KingCode.WriteIntroduction ? packet.ReadText() : "";
        if (packet.IsCut() || !Of(visitor).IsKing(visitor) || text.Length > KingCode.LongestIntroduction)
            return;
        if (what == KingCode.WriteIntroduction)
        {
            Of(visitor).Notice = text;
            _world.Players.Save(visitor);
        }
        visitor.Send(KingCode.Of(KingCode.Introduction, what));
    }

    /// <summary>Takes the characters of an account, which goes to the other nation, off the list of those who would be king.</summary>
    public void DropCandidates(Account account) => Of(account.Nation).Candidates.RemoveAll(candidate => account.Characters.Contains(candidate.Character));

    private static string? NewsOf(Kingdom kingdom) => kingdom switch
    {
        { Stage: ElectionStage.Nominations } => "A king is to be elected. Everybody may nominate at the registrar's. / Kral seçilecek. Herkes kâtipte aday gösterebilir.",
        { Stage: ElectionStage.Voting } => "The nominations are closed. Everybody may vote at the registrar's. / Adaylıklar kapandı. Herkes kâtipte oy verebilir.",
        { IsOnTrial: true } => $"The nation votes on its king. Shall {kingdom.King} go? The registrar counts. / Ulus kralını oyluyor. {kingdom.King} gitsin mi? Oyları kâtip sayar.",
        _ => null,
    };

    private static void Answer(Visitor visitor, byte operation, byte subCode, short result) =>
        visitor.Send(KingCode.Of(operation, subCode).I16(result));

    // Who is deleted leaves the crown to nobody.
    private void Forget(string name)
    {
        foreach (var kingdom in _kingdoms)
        {
            kingdom.Candidates.RemoveAll(candidate => candidate.Name == name);
            if (kingdom.Wearer?.Name == name)
                Crown(kingdom, null);
        }
    }

    private void Crown(Kingdom kingdom, Character? character)
    {
        var former = kingdom.Wearer;
        kingdom.Crown(character);
        foreach (var account in new[] { former, character }.Select(AccountOf).OfType<Account>())
            Accounts.Save(account);
        Accounts.Files.Change(NamesFile, _kingdoms.Select(one => one.King).ToArray());
        if (character != former)
        {
            WriteToAbsent(former, "Your reign / Krallığın", "The nation has changed its mind: you are king no more. / Ulus başka karar verdi: artık kral değilsin.");
            WriteToAbsent(character, "The crown / Taç", kingdom.Tribute > 0
                ? "You were elected king. The registrar keeps your tribute. / Kral seçildin. Haracın kâtipte duruyor."
                : "You were elected king. / Kral seçildin.");
        }
        SeekKing(kingdom, SecondsUntilElection);
        Publish(kingdom);
    }

    // Whoever is there hears it announced.
    private void WriteToAbsent(Character? character, string subject, string text)
    {
        if (AccountOf(character) is { } account && _world.Players.InWorld.All(player => player.Character != character))
            _world.Post.DeliverOrHold(account, character!, Letter.OfRealm("Wick", subject, text, _world.Date));
    }

    // The crown stays with a character that is sealed into a ring.
    private Character? KingIn(byte nation) =>
        Accounts.All.SelectMany(account => account.AllCharacters()).FirstOrDefault(character => character.Reign != null && NewCharacters.NationOf(character) == nation);

    private Account? AccountOf(Character? character) => Accounts.All.FirstOrDefault(account => account.AllCharacters().Contains(character));

    // Every client of the nation keeps the king's name, and its windows may stand open and offer what is no longer to be done.
    private void Publish(Kingdom kingdom)
    {
        foreach (var player in People(kingdom))
            player.Send(Summary(kingdom));
    }

    private IEnumerable<Visitor> People(Kingdom kingdom) => _world.Players.InWorld.Where(player => player.Nation == kingdom.Nation);

    private void Announce(Kingdom kingdom, string news)
    {
        foreach (var player in People(kingdom))
            Chat.Tell(player, news);
    }
}
