using System.Net;
using System.Net.Sockets;

namespace Velquor.Practice.Server;

/// <summary>A server cannot listen at its port.</summary>
public sealed class PortException : IOException
{
    private PortException(string message) : base(message)
    {
    }

    /// <summary>Tries the port once more, to learn from the system what is wrong with it.</summary>
    /// <param name="why">What is known without that.</param>
    public static PortException Of(int port, SocketType type, string why)
    {
        try
        {
            using var socket = new Socket(AddressFamily.InterNetwork, type, type == SocketType.Stream ? ProtocolType.Tcp : ProtocolType.Udp);
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        }
        catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            return new PortException($"Port {port} is taken. Another server may be running: end it first.");
        }
        catch (SocketException e)
        {
            why = e.Message;
        }
        return new PortException($"Port {port} cannot be opened: {why}");
    }
}
