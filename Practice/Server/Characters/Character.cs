namespace Velquor.Practice.Server;

/// <summary>A character, as it is kept.</summary>
internal sealed class Character
{
    public required string Name { get; set; }
    public required byte Race { get; set; }
    public required ushort Class { get; set; }
    public required byte Face { get; set; }

    /// <summary>The style in the low byte, the colour above.</summary>
    public required uint Hair { get; set; }

    public byte Level { get; set; } = 1;
    public ulong Experience { get; set; }

    /// <summary>The experience that was set aside for a jar.</summary>
    public uint SealedExperience { get; set; }

    public byte Strength { get; set; }
    public byte Stamina { get; set; }
    public byte Dexterity { get; set; }
    public byte Intelligence { get; set; }
    public byte Magic { get; set; }
    /// <summary>The points that are still to be spent on the five above.</summary>
    public short StatPoints { get; set; }

    /// <summary>The free skill points, then those of each tree.</summary>
    public byte[] Skills { get; init; } = new byte[9];

    /// <summary>The skill in each slot of its bar, 0 for none.</summary>
    public uint[] SkillBar { get; set; } = [];

    /// <summary>What is left of its time for the auto-hunt.</summary>
    public double HuntSeconds { get; set; } = 2 * AutoHunts.Hour;

    /// <summary>How often it was reborn.</summary>
    public byte Rebirths { get; set; }

    /// <summary>What its rebirths add to strength, stamina, dexterity, intelligence and magic.</summary>
    public byte[] RebirthPoints { get; init; } = new byte[5];

    /// <summary>Null for all that it can have.</summary>
    public int? Health { get; set; }

    /// <summary>Null for all that it can have.</summary>
    public int? Mana { get; set; }

    public uint Money { get; set; }

    /// <summary>Its national points.</summary>
    public uint Honour { get; set; }

    /// <summary>Null for one that has never won any.</summary>
    public MonthlyHonour? HonourOfMonth { get; set; }

    /// <summary>Its place in its nation by those of the month when the symbols were last dealt out; 0 for none that has one.</summary>
    public byte RankOfMonth { get; set; }

    /// <summary>Its own places in the daily ranking, by the kind of list.</summary>
    public SortedDictionary<byte, DailyPlace> DailyPlaces { get; init; } = [];

    /// <summary>What waits in its system inventory, by slot.</summary>
    public SortedDictionary<int, Item> Deliveries { get; init; } = [];

    public List<Letter> Letters { get; init; } = [];

    /// <summary>Letters with what it has earned, for which its mail box had no room yet.</summary>
    public List<Letter> HeldLetters { get; init; } = [];

    /// <summary>The id of the last letter that it got.</summary>
    public uint LastLetter { get; set; }

    public LootFilter LootFilter { get; set; } = LootFilter.Everything;
    public bool HidesHelmet { get; set; }
    public bool HidesCostume { get; set; }

    public uint[] BlockedItems { get; set; } = [];

    /// <summary>What shops still give back to it, the last first.</summary>
    public List<BuyBack.Sold> Sold { get; init; } = [];

    /// <summary>What it has left with the rental.</summary>
    public List<RentalOffer> Rentals { get; init; } = [];

    /// <summary>Null for one that has never had a puppet mind a stall.</summary>
    public PuppetStall? Puppet { get; set; }

    /// <summary>What it has bought and sold at stalls, the last first.</summary>
    public List<StallDeal> StallDeals { get; init; } = [];

    /// <summary>The levels whose gifts it has taken.</summary>
    public SortedSet<byte> GiftsTaken { get; init; } = [];

    public NameTag? Tag { get; set; }

    /// <summary>Null for all who are no kings.</summary>
    public Reign? Reign { get; set; }

    /// <summary>When it last took a king's tribute, or left that to the nation.</summary>
    public DateTimeOffset LastTribute { get; set; }

    /// <summary>The quests that it has taken or finished.</summary>
    public SortedDictionary<ushort, QuestProgress> Quests { get; init; } = [];

    public Deeds Deeds { get; init; } = new();

    /// <summary>The days of a month on which it took the reward for coming.</summary>
    public List<DateOnly> DaysAttended { get; init; } = [];

    /// <summary>How far it is with each daily quest.</summary>
    public SortedDictionary<int, DailyHunt.Progress> DailyHunts { get; init; } = [];

    /// <summary>When events last brought it experience, by their names.</summary>
    public Dictionary<string, EventLesson> Lessons { get; init; } = [];

    public TowerRecord Tower { get; init; } = new();

    /// <summary>The points that it has given to each perk.</summary>
    public ushort[] Perks { get; init; } = new ushort[Perk.Places];

    /// <summary>Its chances in the next draw.</summary>
    public int LotteryTickets { get; set; }

    public List<string> Friends { get; init; } = [];

    /// <summary>The name of its clan, as far as it has heard: one that it was in when it left may be over, or have removed it.</summary>
    public string? Clan { get; set; }

    /// <summary>The name of the clan that it has applied to, as far as it has heard: the application may be over.</summary>
    public string? Application { get; set; }

    /// <summary>The name of its clan if that holds Mirvane, as far as it has heard: the castle may be lost since.</summary>
    public string? Lordship { get; set; }

    public ushort Zone { get; set; }

    /// <summary>The place, in tenths of a world unit.</summary>
    public ushort X { get; set; }
    public ushort Z { get; set; }
    public ushort Y { get; set; }

    /// <summary>The items by slot: 0 to 13 worn, from 14 on in the bag, then the others of <see cref="ItemSlot"/>.</summary>
    public SortedDictionary<int, Item> Items { get; init; } = [];
}
