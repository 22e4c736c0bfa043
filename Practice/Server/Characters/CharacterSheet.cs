/*
 * Turns a character's level, stats and items into the figures that play uses, and fills the two
 * messages that describe a player. Refresh does the reckoning and leaves the result in
 * visitor.Values; Own and ForOthers are static and only copy. Own takes maximum health, attack,
 * weight and the bonuses from those Values, so after a change Refresh must run before Own, or the
 * client is told old figures. Other code adds to Grants to have its bonuses counted at the next
 * Refresh.
 */
namespace Velquor.Practice.Server;

/// <summary>Describes characters to clients, with the values that follow from level, stats and items.</summary>
internal sealed class CharacterSheet(ItemTable items)
{
    private const byte Player = 1; // 0 would be an operator
    private const byte Standing = 1, Sitting = 2, Dead = 3;
    private const byte SeeksParty = 2;
    /// <summary>
    /// Item classes are divided by ten without remainder, so 70 to 79 all count as bows.
    /// </summary>
    private const int Bows = 7; // the class of an item, by ten

    // In the order in which others are told of them.
    private static readonly int[] s_worn =
    [
        WornSlot.Upper, WornSlot.Lower, WornSlot.Head, WornSlot.Gloves,
        WornSlot.Shoes, WornSlot.Cloak, WornSlot.RightHand, WornSlot.LeftHand,
        .. ((int[])[0, 1, 2, 3, 4, 8, 7, 5, 9]).Select(costume => ItemSlot.OfCostume(costume)!.Value),
    ];

    /// <summary>Who else grants characters bonuses, in the columns of the table "Set_item".</summary>
    public List<Func<Character, IEnumerable<TableFile.Row>>> Grants { get; } = [];

    /// <summary>Works a player's values out again, after its level, stats or items have changed.</summary>
    public void Refresh(Visitor visitor)
    {
        var character = visitor.Character;
        // Keys below WornSlot.Count, that is 0 to 13, are worn; the bag begins at 14 and adds
        // nothing here but its weight.
        var worn = character.Items.Where(entry => entry.Key < WornSlot.Count).Select(entry => items[entry.Value.Number]).ToList();
        // Only the right hand decides range and interval. With nothing in it weapon is null, which
        // gives range 0 and one second between blows.
        var weapon = character.Items.GetValueOrDefault(WornSlot.RightHand) is { } held ? items[held.Number] : null;
        // These items are also in worn. Whatever is summed over both lists can therefore be taken
        // back by a plain subtraction, as is done for damage, hit rate and stolen health. Only
        // kinds that Wear.Affects accepts count as broken at durability 0 or below.
        var broken = character.Items.Where(entry => entry is { Key: < WornSlot.Count, Value.Durability: <= 0 })
            .Select(entry => items[entry.Value.Number]).Where(Wear.Affects).ToList();
        var damage = DamageOf(worn) - DamageOf(broken);
        // Two sources go into one list of bonus rows: the costume slots, from Costumes up to but
        // without Holders, and whatever each grant yields for this character now. A grant whose
        // answer changes later has no effect until Refresh is called again.
        var costumes = character.Items.Where(entry => entry.Key is >= ItemSlot.Costumes and < ItemSlot.Holders)
            .Select(entry => items.CostumeBonuses(entry.Value.Number)).Concat(Grants.SelectMany(grant => grant(character))).ToList();
        var bonuses = new ItemBonuses(worn, costumes, character.RebirthPoints);
        // The sums stay in locals and Values. The character's own stats must remain without
        // bonuses, because the next Refresh adds them again and would count them twice.
        var strength = character.Strength + bonuses.Stats[0];
        var stamina = character.Stamina + bonuses.Stats[1];
        var dexterity = character.Dexterity + bonuses.Stats[2];
        var intelligence = character.Intelligence + bonuses.Stats[3];
        // Percentages apply last, to the whole sum, and integer division drops the fraction. Level
        // 10 with stamina 60 and no flat bonus gives 40 + 100 + 120 = 260 health, and 286 with 10
        // percent more. Attack at level 10 with strength 65 and damage 30 is 32 + 18 + 30 = 80;
        // with a bow worn, the greater of strength and dexterity is halved instead. Guard still
        // includes broken items, whose share stands apart in BrokenGuard. Range is kept in tenths
        // and interval in hundredths in the table.
        visitor.Values = new CharacterValues(
            MaxHealth: (40 + 10 * character.Level + 2 * stamina + bonuses.Health) * (100 + bonuses.HealthPercent) / 100,
            MaxMana: (20 + 10 * character.Level + 2 * intelligence + bonuses.Mana) * (100 + bonuses.ManaPercent) / 100,
            Attack: ((worn.Exists(item => item.Class / 10 == Bows) ? Math.Max(strength, dexterity) : strength) / 2 + 2 * (character.Level - 1) + damage) * (100 + bonuses.AttackPercent) / 100,
            Guard: character.Level + worn.Sum(item => item.Defence) + bonuses.Guard,
            Weight: (uint)character.Items.Values.Sum(item => items[item.Number].Weight * item.Count),
            MaxWeight: (uint)(1000 + 10 * strength + bonuses.MaxWeight),
            Range: (weapon?.Range ?? 0) / 10f,
            Interval: weapon is { Interval: > 0 } ? weapon.Interval / 100f : 1)
        {
            // Kept whole so that Own can send the same bonuses that went into these figures.
            Bonuses = bonuses,
            Dexterity = dexterity,
            Magic = character.Magic + bonuses.Stats[4] + DamageOf(worn.Where(item => item.IsStaff)) - DamageOf(broken.Where(item => item.IsStaff)),
            BrokenGuard = broken.Sum(item => item.Defence),
            HitRate = worn.Sum(item => item.HitRate) - broken.Sum(item => item.HitRate),
            StolenHealth = worn.Sum(item => item.StolenHealth) - broken.Sum(item => item.StolenHealth),
        };

        // An empty list sums to 0, so nothing is taken off while no item is broken. The parameter
        // hides the item table of the same name.
        static int DamageOf(IEnumerable<ItemTable.Kind> items) => items.Sum(item => item.Damage);
    }

    /// <summary>What the player's own client is told.</summary>
    public static MyInfo Own(Visitor visitor)
    {
        // Health and mana come from the visitor, as they stand now; their maxima come from Values.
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
            SealedExp = character.SealedExperience,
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
            GenieTime = AutoHunts.HoursOf(character),
            Authority = Player,
            CoverTitle = character.Deeds.CoverTitle,
            SkillTitle = character.Deeds.SkillTitle,
            PersonalRankC = (sbyte)character.RankOfMonth,
        };
        // Str to Cha above are the bare stats of the character; the bonuses travel in fields of
        // their own.
        values.Bonuses.WriteInto(info);
        Clans.Describe(visitor, info);
        // CopyTo throws when the target is shorter than the source, so the arrays in MyInfo must
        // have room for all skills, and below for all rebirth points.
        character.Skills.CopyTo(info.Skill, 0);
        info.RebirthLevel = character.Rebirths;
        character.RebirthPoints.CopyTo(info.RebStat, 0);
        // The slot is itself the index in the message, for worn items and bag alike. Slots without
        // an item keep what MyInfo starts with.
        foreach (var (slot, item) in character.Items)
        {
            info.Items[slot].Unique = item.Unique;
            info.Items[slot].Num = item.Number;
            info.Items[slot].Count = item.Count;
            info.Items[slot].Dur = item.Durability;
            (info.Items[slot].Expire, info.Items[slot].Flag) = (item.Expires, (byte)item.Flag);
        }
        return info;
    }

    /// <summary>What the clients of others are told.</summary>
    public static UserInfo ForOthers(Visitor visitor)
    {
        var character = visitor.Character;
        // Death is asked about before sitting, so somebody who died while seated is shown as dead.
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
            PartyLeader = Convert.ToByte(visitor.ShowsAsLeader),
            Authority = Player,
            Zone = character.Zone,
            HideHelmet = Convert.ToByte(character.HidesHelmet),
            HideCospre = Convert.ToByte(character.HidesCostume),
            Rebirth = character.Rebirths,
            InGenie = Convert.ToByte(visitor.IsHunting),
            CoverTitle = character.Deeds.CoverTitle,
            PersonalRankC = (sbyte)character.RankOfMonth,
        };
        Clans.Describe(visitor, info);
        // The index in Equipment is the place in s_worn, not the slot: 0 is Upper (slot 4), 7 is
        // LeftHand (slot 8), and from 8 on come the costumes. Reordering s_worn changes what
        // others see worn where.
        for (var i = 0; i < s_worn.Length; i++)
        {
            // An empty slot leaves its entry untouched, so that the later ones keep their places.
            if (character.Items.GetValueOrDefault(s_worn[i]) is { } item)
                info.Equipment[i] = new UserInfo.Worn { ItemId = item.Number, ItemDur = item.Durability };
        }
        return info;
    }
}
