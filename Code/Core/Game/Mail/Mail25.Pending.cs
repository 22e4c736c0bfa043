/*
 * Declares a Send with an empty body, which never invokes the given writer.
 */
namespace Velquor.Core;

public static partial class Mail25
{
    public static void Send(byte subCode, Action<PacketWriter>? body)
    {
    }
}
