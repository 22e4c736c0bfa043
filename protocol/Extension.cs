namespace Velquor.Protocol;

/// <summary>The sub-codes of the extension channel, <see cref="Packets.WIZ_PVORL_HOOK"/>, in both directions.</summary>
public static class Extension
{
    public const byte Store = 168, Balance = 169, Reset = 173, Drops = 174, LootFilter = 179, TemporaryItems = 184, RouletteWin = 186;
    public const byte Support = 187, InfoLine = 188, TitledNotice = 190, Lottery = 199, Tags = 209, DailyQuests = 211, Refunds = 212;
    public const byte StoreCategories = 214, Roulette = 218, Perks = 227, Message = 228, DropBlockList = 229, RightExchange = 230;
    public const byte Attendance = 232, ClanAds = 236, Mobile = 237, CorpseRemoval = 240;

    /// <summary>Begins a message of the channel.</summary>
    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_PVORL_HOOK).U8(subCode);

    /// <summary>Begins a message of a mobile feature.</summary>
    public static PacketWriter OfMobile(byte feature, byte operation) => Of(Mobile).U8(feature).U8(operation);
}
