namespace Velquor.Core;

/// <summary>Builds and sends the client's messages about skills.</summary>
public static class MagicMessage
{
    /// <summary>The server takes the ids of these messages as 16 bits with a sign.</summary>
    public static MagicRecord Between(uint skill, int source, int target) => new(skill, (short)source, (short)target);

    public static MagicRecord At(this MagicRecord record, __Vector3 place) =>
        record with { X = FloatToInt.Truncate(place.x), Y = FloatToInt.Truncate(place.y), Z = FloatToInt.Truncate(place.z) };

    public static __Vector3 Place(this MagicRecord record) => new(record.X, record.Y, record.Z);

    public static void Send(this MagicRecord record, byte subCode) => CGameProcMain.Send(record.Write(subCode));
}
