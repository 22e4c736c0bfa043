/*
 * Takes a message body in Recv and changes nothing with it.
 */
namespace Velquor.Core;

public static partial class COffline2622Rebuy
{
    public static void Recv(byte[] body)
    {
    }
}
