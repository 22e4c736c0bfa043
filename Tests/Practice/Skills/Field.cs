using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The whole client on an empty meadow, with a character of a class that knows all its skills.</summary>
internal sealed class Field : IDisposable
{
    public const ushort Warrior = 201, Rogue = 202, Wizard = 203, Priest = 204;
    public const ushort LaterWarrior = 205, LaterRogue = 207, LaterWizard = 209, LaterPriest = 211, MasterWizard = 210;
    public const short Crab = 101, Boar = 103, Wisp = 104, Toad = 106;

    public const uint Arrow = 392000000;

    private const int FirstTree = 5, Trees = 3;

    private static readonly Spot s_place = new(815, 537);

    public Field(ushort job, string language = "EN", params (int Slot, uint Item, ushort Count)[] items)
        : this(job, new ClientSetup { Size = (1280, 720), Language = language }, items)
    {
    }

    public Field(ushort job, ClientSetup setup, params (int Slot, uint Item, ushort Count)[] items)
    {
        Client = new WholeClient(setup).Start();
        Zone.Creatures.Clear();
        using (var player = new Player(Client.Server))
            Enter(player, WholeClient.Account, "Tilda", job, s_place, items);
        Client.Until(() => !World.Players.InWorld.Any());
        Main = Client.EnterWorld();
        Client.Until(() => Zone.Players.Count == 1);
        Hero = Zone.Players[0];
        Hero.Hears = Heard.Add;

        // The preset of a machine without a graphics card has these off.
        (CQ7FXMgr.s_iOtherPlayerFx25, CQ7FXMgr.s_bSkillFxPreload25) = (2, true);
        CGameProcMain.RequestSkillFxPreload25();
        Client.Until(() => Effects.PreloadStep25(0));
    }

    /// <summary>With a rogue who has a bow in place of his blade.</summary>
    public static Field Archer(ushort job = Rogue, ushort arrows = 900, ClientSetup? setup = null)
    {
        const uint bow = 700001000;
        return new Field(job, setup ?? new ClientSetup { Size = (1280, 720), Language = "EN" }, (6, 0, 0), (8, bow, 1), (20, Arrow, arrows));
    }

    public static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    public static CQ7FXMgr Effects => CGameProcedure.s_pFX!;

    public WholeClient Client { get; }

    public CGameProcMain Main { get; }

    /// <summary>The player's character, as the server has it.</summary>
    public Visitor Hero { get; }

    /// <summary>What the server has sent to it.</summary>
    public List<byte[]> Heard { get; } = [];

    public GameWorld World => Client.Server.World;

    public Zone Zone => World.Zones[0];

    public CMagicSkillMng Skills => Main.m_pMagicSkillMng;

    public string LastLine => WholeClient.LastInfoLine;

    public static __TABLE_UPC_SKILL Row(uint skill) => CGameBase.s_pTbl_Skill.Find(skill)!;

    public static List<CQ7FXBundleGame> Playing(int effect) =>
        Effects.m_ListBundle.FindAll(bundle => bundle.m_iID == effect && bundle.m_dwState == Q7FXDef.FX_BUNDLE_STATE_LIVE);

    /// <summary>A monster that stands still until it is provoked, so far ahead and to the right.</summary>
    public Creature Spawn(short prototype, float ahead, float right = 0)
    {
        var monster = World.Monsters.Spawn(Zone, new CreaturePlace(prototype, Hero.Place.X + right, Hero.Place.Z + ahead));
        monster.NextStep = double.MaxValue;
        Client.Until(() => CGameBase.CharacterGetByID(monster.Id, true) != null);
        Client.Wait(0.3f);
        return monster;
    }

    /// <summary>Keeps somebody from striking back and from walking, for good.</summary>
    public void Stun(Fighter fighter)
    {
        const uint shove = 201003;
        fighter.Skills.Buffs.Add((World.Realm.Skills[shove]!.Buff!, double.MaxValue));
    }

    /// <summary>Takes the player to the Drowned Wood, which has no monsters then.</summary>
    public Zone GoToWood(Spot place)
    {
        var wood = EmptyWood();
        Travel(wood, place);
        return wood;
    }

    /// <summary>Takes the player to the Drowned Wood, where nothing lives but a boar that stands still until it is provoked.</summary>
    public Creature GoToWood(Spot place, Spot boar)
    {
        var monster = World.Monsters.Spawn(EmptyWood(), new CreaturePlace(Boar, boar.X, boar.Z));
        monster.NextStep = double.MaxValue;
        Travel(monster.Zone, place);
        Client.Until(() => CGameBase.CharacterGetByID(monster.Id, true) != null);
        return monster;
    }

    /// <summary>Has another player come and stand to the left.</summary>
    public Visitor Join(Player player, ushort job)
    {
        var other = Enter(player, "Joris", "Joris", job, s_place with { X = s_place.X - 2 }, []);
        player.Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(2));
        Client.Until(() => CGameBase.CharacterGetByID(other.Id, true) != null);
        Client.Wait(0.3f);
        return other;
    }

    public bool Use(uint skill, Fighter? target = null) => Skills.MsgSend_MagicProcess(target?.Id ?? -1, Row(skill));

    /// <summary>What a spell takes from a target at once, as the server reckons it.</summary>
    public int HurtBy(uint skill, Fighter target, Visitor? caster = null)
    {
        var dose = World.Realm.Skills[skill]!.Dose!;
        return Fights.Strengthen(caster ?? Hero, target, dose.Element, -dose.AtOnce);
    }

    /// <summary>How many of an item the client shows in the bag, and how many the server has there.</summary>
    public (int Shown, int Kept) CountOf(uint item) => (Main.m_pUIInventory.GetCountInInvByID(item), Bags.CountOf(Hero.Character, item));

    public bool UseItem(uint item) => Use(CGameBase.s_pTbl_Items_Basic.Find(item)!.dwEffectID1);

    /// <summary>Returns when the server has answered all that the client has sent, and the client has taken the answers.</summary>
    public void Settle()
    {
        var (asked, before) = (PacketWriter.Of(Packets.WIZ_TARGET_HP).U32(Hero.Id).U8(0), Heard.Count);
        CGameProcedure.s_pSocket!.Send(asked.ToArray(), asked.Length);
        Client.Until(() => Heard.Skip(before).Any(packet => packet[0] == Packets.WIZ_TARGET_HP && BitConverter.ToInt32(packet, 1) == Hero.Id));

        // A message about no skill does nothing, but shows in the trace.
        CGameProcMain.s_BuyuIz25.Clear();
        CGameProcMain.s_bBuyuIz25 = true;
        Hero.Send(new MagicRecord(0, -1, -1).Write(Packets.MAGIC_CASTING));
        Client.Until(() => CGameProcMain.s_BuyuIz25.Contains("1;0;-1;-1;0;0;0;0;0;0;0"));
        CGameProcMain.s_bBuyuIz25 = false;
        Client.Step(2);
    }

    public void Picture(string name, float after = 0)
    {
        Client.Wait(after);
        Client.Picture($"skills/{name}");
    }

    public void Dispose() => Client.Dispose();

    private Zone EmptyWood()
    {
        var wood = World.ZoneOf(71)!;
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        return wood;
    }

    private void Travel(Zone zone, Spot place)
    {
        World.Travel.Send(Hero, zone, place);
        Client.Until(() => zone.Players.Contains(Hero) && !VelquorPerfStats.ZoneLoading);
        Client.Wait(3);
    }

    private Visitor Enter(Player player, string account, string name, ushort job, Spot place, (int Slot, uint Item, ushort Count)[] items)
    {
        player.Enter(account, name);
        var visitor = World.Players.InWorld.Single(other => other.Character.Name == name);
        var made = visitor.Character;
        foreach (var (slot, item, count) in items)
        {
            made.Items[slot] = new Item(item, count, 1000);
            if (count == 0)
                made.Items.Remove(slot);
        }
        visitor.Character = visitor.Account.Characters[0] = new Character
        {
            Name = name, Race = made.Race, Class = job, Face = made.Face, Hair = made.Hair, Level = 20, Zone = made.Zone, Items = made.Items,
            Strength = 70, Stamina = 70, Dexterity = 70, Intelligence = 70, Magic = 70, X = place.TenthsX, Z = place.TenthsZ,
        };
        if (job > Priest)
            visitor.Character.Skills.AsSpan(FirstTree, Trees).Fill((byte)visitor.Character.Level);
        World.Sheet.Refresh(visitor);
        World.Players.Save(visitor);
        return visitor;
    }
}
