/*
 * Reports texture memory as a constant zero bytes; nothing is measured here.
 */
namespace Velquor.View;

public static partial class VelquorTextureBudget
{
    public static long LastBytes => 0;
}
