/*
 * Receives the answers of the byte channel, with one static class for each kind of window. The
 * methods return at once and read nothing from the answer, so a caller can't count on them to
 * consume its bytes.
 */
namespace Velquor.Core;

// Windows that get answers of the byte channel: signatures only.

public static class COffline2622CharacterSeal
{
    public static void RecvList(COffline2622Seal.Rd answer)
    {
    }

    public static void RecvScroll(COffline2622Seal.Rd answer)
    {
    }

    public static void RecvRing(COffline2622Seal.Rd answer)
    {
    }
}

public static class COffline2622CharSealTip
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}

public static class COffline2622SealKey
{
    /// <summary>
    /// Takes the result byte itself and not a reader, so the byte has to be extracted before the
    /// call.
    /// </summary>
    public static void RecvSetCode(byte result)
    {
    }
}

public static class COffline2622HermeticSeal
{
    public static void RecvNeed(uint item, int count)
    {
    }
}

public static class COffline2622ItemList
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}

public static class COffline2622Vanguard
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}

public static class COffline2622ZivadShout
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}
