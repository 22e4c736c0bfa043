namespace Velquor.Bench;

/// <summary>Finds and walks the objects of a map, as every frame does.</summary>
internal sealed class MapLookUps() : Measurement("map look-ups and walks: bytes allocated for each walk over 500 objects", limit: 0)
{
    private readonly CIdHarita87<string> _map = new();
    private int _found;

    public override double Run()
    {
        for (var id = 0; id < 500; id++)
            _map[id * 7919 % 10_007] = "object";
        return AllocatedBy(() =>
        {
            foreach (var (id, value) in _map)
                _found += _map.TryGetValue(id, out var same) && ReferenceEquals(same, value) ? 1 : 0;
        });
    }
}
