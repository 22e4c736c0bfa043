namespace Velquor.Practice.Server;

/// <summary>Describes characters to clients, with the values that follow from level, stats and items.</summary>
internal sealed class CharacterSheet(ItemTable items)
{
    private const byte Player = 1; // 0 would be an operator

    // In the order in which others are told of them; the costumes behind them stay empty.
    private static readonly int[] s_worn =
    [
        WornSlot.Upper, WornSlot.Lower, WornSlot.Head, WornSlot.Gloves,
        WornSlot.Shoes, WornSlot.Cloak, WornSlot.RightHand, WornSlot.LeftHand,
    ];

    /// <summary>What the player's own client is told.</summary>
    public MyInfo Own(Visitor visitor)
    {
        var character = visitor.Character;
        var health = (short)(40 + 10 * character.Level + 2 * character.Stamina);
        var mana = (short)(20 + 10 * character.Level + 2 * character.Intelligence);
        var worn = character.Items.Where(entry => entry.Key < WornSlot.Count).Select(entry => items[entry.Value.Number]).ToList();
        var info = new MyInfo
        {
            Id = visitor.Id,
            Name = character.Name,
            X = character.X,
            Z = character.Z,
            Y = character.Y,
            Nation = visitor.Account.Nation,
            Race = character.Race,
            Class = character.Class,
            Face = character.Face,
            Hair = character.Hair,
            Level = character.Level,
            ExpNext = 100ul * character.Level * character.Level,
            Exp = character.Experience,
            HpMax = health,
            Hp = health,
            MpMax = mana,
            Mp = mana,
            WeightMax = 1000u + 10u * character.Strength,
            Weight = (uint)character.Items.Values.Sum(item => items[item.Number].Weight * item.Count),
            Str = character.Strength,
            Sta = character.Stamina,
            Dex = character.Dexterity,
            Int = character.Intelligence,
            Cha = character.Magic,
            Attack = (ushort)(character.Strength / 2 + worn.Sum(item => item.Damage)),
            Guard = (ushort)(character.Level + worn.Sum(item => item.Defence)),
            Gold = character.Money,
            Authority = Player,
        };
        foreach (var (slot, item) in character.Items)
            (info.Items[slot].Num, info.Items[slot].Count, info.Items[slot].Dur) = (item.Number, item.Count, item.Durability);
        return info;
    }

    /// <summary>What the clients of others are told.</summary>
    public static UserInfo ForOthers(Visitor visitor)
    {
        var character = visitor.Character;
        var info = new UserInfo
        {
            Name = character.Name,
            Nation = visitor.Account.Nation,
            Level = character.Level,
            Race = character.Race,
            Class = character.Class,
            X = character.X,
            Z = character.Z,
            Y = character.Y,
            Face = character.Face,
            Hair = character.Hair,
            Status = 1,
            Authority = Player,
            Zone = character.Zone,
        };
        for (var i = 0; i < s_worn.Length; i++)
        {
            if (character.Items.GetValueOrDefault(s_worn[i]) is { } item)
                info.Equipment[i] = new UserInfo.Worn { ItemId = item.Number, ItemDur = item.Durability };
        }
        return info;
    }
}
