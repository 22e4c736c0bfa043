/*
 * Compares Load, which builds the game's terrain and shape manager, with Decode, which merely
 * parses the terrain, the shapes and all 50 meshes. What Load makes gathers in a list until Tidy
 * disposes of it and empties the list, so that no part is disposed of twice.
 */
namespace Velquor.Bench.Zones;

/// <summary>Loads terrain, shapes and their meshes, beside the plain readers of the same files.</summary>
internal sealed class ZoneLoading() : Measurement("zone: loading, times reading and decoding its files", limit: 2)
{
    public override double Run()
    {
        using var zone = new BenchZone();
        var loaded = new List<IDisposable>();
        return TimesAsLong(41, Load, Decode, Tidy, collect: true);

        void Load()
        {
            using var pause = CollectionPause.Begin(); // as around every zone of the game
            loaded.Add(BenchZone.Load<CQ7Terrain>("z.gtd"));
            loaded.Add(BenchZone.Load<CQ7ClientShapeMgr>("z.opd"));
        }

        void Tidy()
        {
            loaded.ForEach(part => part.Dispose());
            loaded.Clear();
            CQ7MngBekletme86.Bosalt();
        }
    }

    private static void Decode()
    {
        // Pauses collection as Load does, so that both sides are measured under the same
        // condition.
        using var pause = CollectionPause.Begin();
        GtdFile.Load(Open("z.gtd"));
        OpdFile.Load(Open("z.opd"));
        for (var i = 0; i < BenchZone.Meshes; i++)
            Q7PMeshFile.Load(Open(BenchZone.MeshName(i)));

        // Asks the source that the living BenchZone has set, and so gets a fresh copy of the bytes
        // at each call.
        static ZUReader Open(string name) => new(FileIO.FileSource!(name)!, name);
    }
}
