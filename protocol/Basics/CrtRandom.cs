namespace Velquor.Protocol;

/// <summary>The C runtime's random numbers, which client and server must draw alike: 0 to 32767.</summary>
public sealed class CrtRandom
{
    private uint _state = 1;

    /// <summary>Starts the sequence that belongs to <paramref name="seed"/>.</summary>
    public void srand(uint seed) => _state = seed;

    /// <summary>The next number of the sequence.</summary>
    public int rand()
    {
        _state = unchecked(_state * 214013 + 2531011);
        return (int)(_state >> 16) & 0x7FFF;
    }
}
