namespace Velquor.Practice.Server;

/// <summary>The realm as its files describe it.</summary>
internal sealed class Realm
{
    public Realm(string folder)
    {
        Info = JsonFile.Read<RealmInfo>(Path.Combine(folder, "realm.json"));
        Items = new ItemTable(Path.Combine(folder, "Item_Org.csv"));
        Zone = new Zone(folder);
        NewCharacters = new NewCharacters(folder, Items, Zone);
    }

    public RealmInfo Info { get; }
    public ItemTable Items { get; }
    public Zone Zone { get; }
    public NewCharacters NewCharacters { get; }
}
