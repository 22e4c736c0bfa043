/*
 * Answers false to both calls, so callers carry on with their own window.
 */
namespace Velquor.Core;

public sealed partial class CUIMobilEsyaKilit25
{
    public static bool Ac25(bool toggle) => false;

    public static bool Sonuc25(byte type, byte result, uint item, int cell) => false;
}
