/*
 * Lets SkyFade fade a packed colour by mixing each of its four bytes separately.
 */
namespace Velquor.Core;

/// <summary>A colour, 0xAARRGGBB, that fades; white at first.</summary>
public sealed class CQ7ColorChange() : SkyFade<uint>(White)
{
    public const uint White = 0xFFFFFFFF, AlphaMask = 0xFF000000, Transparent = White & ~AlphaMask;

    public void ChangeColor(uint color, float seconds = 0) => Change(color, seconds);

    public uint GetCurColor() => Current;

    public uint GetNextColor() => Next;

    protected override uint Between(uint from, uint to, float share)
    {
        uint color = 0;
        for (var shift = 0; shift < 32; shift += 8)
        {
            // Signed ints let a channel fall as well as rise: 200 to 100 at a share of 0.25 gives
            // 200 - 25 = 175.
            int start = (byte)(from >> shift), end = (byte)(to >> shift);
            color |= (uint)(start + (int)((end - start) * share)) << shift;
        }
        return color;
    }
}
