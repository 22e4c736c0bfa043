namespace Velquor.Practice.Server;

/// <summary>Another program listens where the server should.</summary>
public sealed class PortTakenException(int port) : IOException($"Port {port} is taken. Another server may be running; end it, or choose another port.");
