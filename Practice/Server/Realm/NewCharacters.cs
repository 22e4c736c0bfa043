namespace Velquor.Practice.Server;

/// <summary>What new characters may be, and what they start with.</summary>
internal sealed class NewCharacters
{
    private readonly Dictionary<int, Start> _starts;
    private readonly StartFile _file;
    private readonly ItemTable _items;
    private readonly ushort _zone;

    public NewCharacters(string folder, ItemTable items, ushort zone)
    {
        _items = items;
        _zone = zone;
        _file = JsonFile.Read<StartFile>(Path.Combine(folder, "newcharacters.json"));
        _starts = TableFile.Read(Path.Combine(folder, "NewChrValue.csv")).ToDictionary(
            row => row["dwID"],
            row => new Start([row["iStr"], row["iSta"], row["iDex"], row["iInt"], row["iMAP"]], row["iBonus"]));
        foreach (var item in _file.Items.Values.SelectMany(list => list))
        {
            if (!_items.Has(item.Number))
                throw new InvalidDataException($"newcharacters.json gives away the item {item.Number}, which is in no table.");
        }
    }

    /// <summary>The nation of a character's race: 1 Dorvask, 2 Vantiel.</summary>
    public static int NationOf(Character character) => NationOf(character.Race);

    public static int NationOf(byte race) => race < 10 ? 1 : 2;

    /// <summary>Whether a race has a class, or the one that it begins with.</summary>
    public bool MayBe(byte race, ushort job) => _starts.ContainsKey(race * 10_000 + Classes.First(job));

    /// <summary>Whether race and class go together and the points are spent as they should.</summary>
    public CreationResult Check(Character character)
    {
        if (!_starts.Keys.Any(key => key / 10_000 == character.Race))
            return CreationResult.UnknownRace;
        if (!_starts.TryGetValue(character.Race * 10_000 + character.Class, out var start))
            return CreationResult.InvalidClass;
        int[] points = [character.Strength, character.Stamina, character.Dexterity, character.Intelligence, character.Magic];
        var left = start.Points.Sum() + start.Bonus - points.Sum();
        if (left > 0)
            return CreationResult.PointsLeft;
        return left < 0 || points.Zip(start.Points).Any(pair => pair.First < pair.Second) ? CreationResult.InvalidPoints : CreationResult.Created;
    }

    /// <summary>The strength, stamina, dexterity, intelligence and magic that a character began with, whatever class it has by now.</summary>
    public byte[] StartingPoints(Character character) =>
        Array.ConvertAll(_starts[character.Race * 10_000 + Classes.First(character.Class)].Points, value => (byte)value);

    /// <summary>Gives a character the points of its race and class, without those that a player spends.</summary>
    public void GiveStartingPoints(Character character) => StatPoints.Set(character, StartingPoints(character));

    /// <summary>Gives a new character its place, its money and its first items, and puts its first skill and its potions on its bar.</summary>
    public void Equip(Character character, int nation)
    {
        var place = nation == 1 ? _file.Dorvask : _file.Vantiel;
        character.Zone = _zone;
        character.X = (ushort)(place.X * 10);
        character.Z = (ushort)(place.Z * 10);
        character.Money = _file.Money;
        foreach (var (slot, number, count) in _file.Items.GetValueOrDefault(character.Class % 100, []))
            character.Items[slot] = new Item(number, count, _items[number].Durability);
        var uses = character.Items.Values.Select(item => (uint)_items[item.Number].Basic["dwEffectID1"]).Where(skill => skill != 0);
        character.SkillBar = [character.Class * 1000u + 1, .. uses];
    }

    private sealed record Start(int[] Points, int Bonus);

    /// <param name="Items">By the last two digits of the class.</param>
    private sealed record StartFile(uint Money, Place Dorvask, Place Vantiel, Dictionary<int, FirstItem[]> Items);

    private sealed record Place(double X, double Z);

    private sealed record FirstItem(int Slot, uint Number, ushort Count);
}
