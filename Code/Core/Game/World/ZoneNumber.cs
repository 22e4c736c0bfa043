namespace Velquor.Core;

/// <summary>The client's tables have ten rows for each zone of the server: the server's zone 21 is the client's 210.</summary>
public static class ZoneNumber
{
    private const int RowsAZone = 10;

    /// <summary>The client's number for a zone of the server.</summary>
    public static int ToClient(int serverZone) => serverZone * RowsAZone;

    /// <summary>The server's number for a zone of the client.</summary>
    public static int ToServer(int clientZone) => clientZone / RowsAZone;
}
