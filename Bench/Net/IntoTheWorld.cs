namespace Velquor.Bench.Net;

/// <summary>
/// The whole client, from the request to enter to the first frame of the village with the player's character in it, beside reading and
/// decoding the zone's terrain, shapes and meshes. Nothing is drawn: that would only measure the screen.
/// It has no limit: the entry also builds the scene, textures, windows and the character, which the files alone say nothing about.
/// </summary>
internal sealed class IntoTheWorld() : Measurement("from \"enter\" to the first frame of the world: times reading and decoding the zone's files", limit: null)
{
    private const int Runs = 4;
    private const uint Village = 210;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Start();
        var entries = Enumerable.Range(0, Runs).Select(_ => EnterAndLeave(client)).ToArray();
        var least = Enumerable.Range(0, Runs).Min(_ => SecondsOf(DecodeZone));
        Remark = $"{entries[0] * 1000:0} ms the first time, {entries.Min() * 1000:0} ms at best, the files alone {least * 1000:0} ms";
        return entries.Min() / least;
    }

    private static double EnterAndLeave(PlayedClient client)
    {
        client.UntilSelection();
        var seconds = SecondsOf(client.Enter);
        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        return seconds;
    }

    private static void DecodeZone()
    {
        var zone = CGameBase.s_pTbl_Zones.Find(Village)!;
        GtdFile.Load(Open(zone.szTerrainFN));
        var parts = OpdFile.Load(Open(zone.szObjectPostDataFN)).Shapes.SelectMany(shape => shape.Parts).ToArray();
        foreach (var mesh in parts.Select(part => part.MeshFile).Distinct())
            Q7PMeshFile.Load(Open(mesh));

        static ZUReader Open(string name) => new(FileIO.FileSource!(name)!, name);
    }
}
