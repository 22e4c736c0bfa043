namespace Velquor.Practice.Server;

/// <summary>Describes characters to clients, with the values that follow from level, stats and items.</summary>
internal sealed class CharacterSheet(ItemTable items)
{
    private const byte Player = 1; // 0 would be an operator
    private const byte Standing = 1, Sitting = 2, Dead = 3;
    private const byte SeeksParty = 2;

    // In the order in which others are told of them; the costumes behind them stay empty.
    private static readonly int[] s_worn =
    [
        WornSlot.Upper, WornSlot.Lower, WornSlot.Head, WornSlot.Gloves,
        WornSlot.Shoes, WornSlot.Cloak, WornSlot.RightHand, WornSlot.LeftHand,
    ];

    /// <summary>Works a player's values out again, after its level, stats or items have changed.</summary>
    public void Refresh(Visitor visitor)
    {
        var character = visitor.Character;
        var worn = character.Items.Where(entry => entry.Key < WornSlot.Count).Select(entry => items[entry.Value.Number]).ToList();
        var weapon = character.Items.GetValueOrDefault(WornSlot.RightHand) is { } held ? items[held.Number] : null;
        visitor.Values = new CharacterValues(
            MaxHealth: 40 + 10 * character.Level + 2 * character.Stamina,
            MaxMana: 20 + 10 * character.Level + 2 * character.Intelligence,
            Attack: character.Strength / 2 + 2 * (character.Level - 1) + worn.Sum(item => item.Damage),
            Guard: character.Level + worn.Sum(item => item.Defence),
            Weight: (uint)character.Items.Values.Sum(item => items[item.Number].Weight * item.Count),
            MaxWeight: 1000u + 10u * character.Strength,
            Range: (weapon?.Range ?? 0) / 10f,
            Interval: weapon is { Interval: > 0 } ? weapon.Interval / 100f : 1);
    }

    /// <summary>What the player's own client is told.</summary>
    public static MyInfo Own(Visitor visitor)
    {
        var (character, values) = (visitor.Character, visitor.Values);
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
            Points = character.StatPoints,
            ExpNext = Growth.Needed(character.Level),
            Exp = character.Experience,
            HpMax = (short)values.MaxHealth,
            Hp = (short)visitor.Health,
            MpMax = (short)values.MaxMana,
            Mp = (short)visitor.Mana,
            WeightMax = values.MaxWeight,
            Weight = values.Weight,
            Str = character.Strength,
            Sta = character.Stamina,
            Dex = character.Dexterity,
            Int = character.Intelligence,
            Cha = character.Magic,
            Attack = (ushort)values.Attack,
            Guard = (ushort)values.Guard,
            Gold = character.Money,
            Authority = Player,
        };
        character.Skills.CopyTo(info.Skill, 0);
        info.RebirthLevel = character.Rebirths;
        character.RebirthPoints.CopyTo(info.RebStat, 0);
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
            Status = !visitor.IsAlive ? Dead : visitor.IsSitting ? Sitting : Standing,
            NeedParty = visitor.SeeksParty ? SeeksParty : (byte)0,
            Authority = Player,
            Zone = character.Zone,
            Rebirth = character.Rebirths,
        };
        for (var i = 0; i < s_worn.Length; i++)
        {
            if (character.Items.GetValueOrDefault(s_worn[i]) is { } item)
                info.Equipment[i] = new UserInfo.Worn { ItemId = item.Number, ItemDur = item.Durability };
        }
        return info;
    }
}
