namespace Velquor.Practice.Builder;

/// <summary>Leads from a talk's picture key to a row of "Quest_image". The game reads it by columns.</summary>
[RowsOf("Connect_image")]
public sealed class ConnectImageRow
{
    public uint dwID;
    public uint dwImage;
}
