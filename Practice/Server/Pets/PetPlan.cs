namespace Velquor.Practice.Server;

/// <summary>The pets of the realm, as "pets.json" describes them.</summary>
/// <param name="Kinds">An egg hatches into the first. A scroll turns each into the next, and the last into the first.</param>
/// <param name="Foods">How much each food fills, in hundredths of a per cent.</param>
internal sealed record PetPlan(uint Egg, uint Scroll, PetKind[] Kinds, Dictionary<uint, short> Foods)
{
    public PetKind? Find(uint item) => Array.Find(Kinds, kind => kind.Item == item);

    public PetKind After(PetKind kind) => Kinds[(Array.IndexOf(Kinds, kind) + 1) % Kinds.Length];
}
