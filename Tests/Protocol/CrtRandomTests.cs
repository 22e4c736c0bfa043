/*
 * Pins the generator to the first three numbers the C runtime gives for seed 1.
 */
namespace Velquor.Tests.Protocol;

public class CrtRandomTests
{
    [Fact]
    public void Seed_one_gives_the_runtime_library_sequence()
    {
        var random = new CrtRandom();
        random.srand(1);
        Assert.Equal([41, 18467, 6334], [random.rand(), random.rand(), random.rand()]);
    }
}
