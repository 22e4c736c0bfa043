/*
 * Plays short scenes in a whole client and compares the sound files heard with a list for each
 * scene. A scene's method sets the stage when it is called and returns the action to be listened
 * to. The theory picks the method by name, lets five seconds pass, opens a listening post and only
 * then runs the action. Scenes either build a Field, which brings its own client, or start a
 * client themselves; the Client property hides the difference. Some actions also check times,
 * loudness or order, which the comparison of names cannot see.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What each scene sounds like. artifacts/pictures/sounds has them as pictures, lists and WAV files.</summary>
public sealed class HeardScenesTests : IDisposable
{
    /// <summary>
    /// Numbers of items, worn through the Field's constructor or looked up in the table of items.
    /// </summary>
    private const uint Sword = 210001000, Bow = 700001000, Staff = 180001000;
    private const short Crab = 101;

    // Below this nobody hears it beside the music.
    private const float Audible = .02f;

    /// <summary>
    /// A scene sets one of these two while it prepares, before anything reads Client.
    /// </summary>
    private Field? _field;
    private WholeClient? _client;

    /// <summary>
    /// Usable only once a scene's method has run; before that both fields are null and this throws.
    /// </summary>
    private WholeClient Client => _client ?? _field!.Client;

    /// <param name="scene">Its method.</param>
    /// <param name="heard">What has to be heard.</param>
    /// <param name="also">What may be heard as well; nothing else may.</param>
    [Theory]
    [InlineData(nameof(WayIntoTheWorld), "intro_old_sound over click portu_bgm heron_flats", "step heron")]
    [InlineData(nameof(WayBackIntoTheWorld), "portu_bgm click heron_flats", "over step heron")]
    [InlineData(nameof(Village), "heron_flats step", "heron")]
    [InlineData(nameof(TenSteps), "heron_flats step", "heron")]
    [InlineData(nameof(FightWithASword), "heron_flats swing_blade blow crab_hurt crab_end", "battle_vantiel crab_attack crab_move crab_idle ouch heron")]
    [InlineData(nameof(FightWithABow), "heron_flats fx_arrow fx_arrow_hit crab_end", "battle_vantiel crab_move crab_idle heron")]
    [InlineData(nameof(FightWithASpell), "heron_flats fx_cast_fire fx_spark fx_spark_hit crab_end", "battle_vantiel crab_move crab_idle heron")]
    [InlineData(nameof(Storms), "heron_flats fx_cast_storm fx_storm fx_storm_hit fx_thunderclap", "boar_idle boar_hurt boar_move heron")]
    [InlineData(nameof(HotBlood), "heron_flats fx_stronger", "heron")]
    [InlineData(nameof(Venom), "heron_flats fx_venom", "boar_idle boar_hurt boar_move heron")]
    [InlineData(nameof(ADorvaskWithBareHands), "heron_flats battle_dorvask swing blow crab_end fx_level_dorvask fx_arrive_vantiel click",
        "crab_attack crab_hurt crab_idle crab_move ouch fall fall_back step open close over quest_done deed heron")]
    [InlineData(nameof(LiftUpAndDown), "deep_water lift turn bump", "heron_flats deed step over heron")]
    [InlineData(nameof(Orders), "heron_flats order_go order_back order_home", "heron")]
    [InlineData(nameof(WayHomeByScroll), "heron_flats fx_haste", "step heron over")]
    [InlineData(nameof(Hunt), "heron_flats battle_vantiel swing_blade blow crab_hurt crab_end", "crab_attack crab_move crab_idle ouch heron")]
    [InlineData(nameof(Death), "heron_flats battle_vantiel click fx_arrive_vantiel", "swing_blade blow crab_hurt crab_end crab_attack crab_move crab_idle ouch fall fall_back open over heron")]
    [InlineData(nameof(RainIntoSnow), "heron_flats rain snow", "step heron")]
    [InlineData(nameof(FightAsAWolf), "heron_flats wolf_attack blow crab_hurt crab_end", "battle_vantiel wolf_idle wolf_move wolf_hurt crab_attack crab_move crab_idle heron")]
    [InlineData(nameof(FerryOutOfTheRain), "heron_flats rain open click close deed", "step heron over deep_water")]
    [InlineData(nameof(Mining), "heron_flats fx_pick_strike fx_found", "step heron")]
    [InlineData(nameof(Fishing), "heron_flats fx_float fx_catch fx_no_catch fx_found", "step heron")]
    [InlineData(nameof(IntoTheWood), "heron_flats deep_water deed", "step heron over")]
    [InlineData(nameof(GoodNews), "heron_flats deed quest_done open", "step heron")]
    [InlineData(nameof(Windows), "heron_flats open close", "step heron")]
    [InlineData(nameof(ThingsOfTheBag), "heron_flats item_weapon item_armour item_other", "step heron")]
    [InlineData(nameof(KillsInARow), "heron_flats 01 02", "step heron")]
    [InlineData(nameof(Question), "heron_flats open click close", "over step heron")]
    [InlineData(nameof(APanelByFinger), "heron_flats open click close", "step heron")]
    [InlineData(nameof(SoundsOffAndOn), "heron_flats rain step", "heron")]
    public void A_scene_sounds_like_this_and_like_nothing_else(string scene, string heard, string also)
    {
        // Calling the method prepares the scene at once, and what it returns is played later, so
        // the noise of preparing stays out of the result. The last arm takes any name that is not
        // listed: a new scene needs its own arm, or SoundsOffAndOn would be played under its name.
        var play = scene switch
        {
            nameof(WayIntoTheWorld) => WayIntoTheWorld(),
            nameof(WayBackIntoTheWorld) => WayBackIntoTheWorld(),
            nameof(Village) => Village(),
            nameof(TenSteps) => TenSteps(),
            nameof(FightWithASword) => FightWithASword(),
            nameof(FightWithABow) => FightWithABow(),
            nameof(FightWithASpell) => FightWithASpell(),
            nameof(Storms) => Storms(),
            nameof(HotBlood) => HotBlood(),
            nameof(Venom) => Venom(),
            nameof(ADorvaskWithBareHands) => ADorvaskWithBareHands(),
            nameof(LiftUpAndDown) => LiftUpAndDown(),
            nameof(Orders) => Orders(),
            nameof(WayHomeByScroll) => WayHomeByScroll(),
            nameof(Hunt) => Hunt(),
            nameof(Death) => Death(),
            nameof(RainIntoSnow) => RainIntoSnow(),
            nameof(FightAsAWolf) => FightAsAWolf(),
            nameof(FerryOutOfTheRain) => FerryOutOfTheRain(),
            nameof(Mining) => Mining(),
            nameof(Fishing) => Fishing(),
            nameof(IntoTheWood) => IntoTheWood(),
            nameof(GoodNews) => GoodNews(),
            nameof(Windows) => Windows(),
            nameof(ThingsOfTheBag) => ThingsOfTheBag(),
            nameof(KillsInARow) => KillsInARow(),
            nameof(Question) => Question(),
            nameof(APanelByFinger) => APanelByFinger(),
            _ => SoundsOffAndOn(),
        };
        Client.Wait(5); // the music begins late
        using var post = Client.Listen("sounds/" + scene);
        play(post);
        // A file counts once however often it sounded, and only if it was louder than Audible at
        // least once.
        var files = post.Sounds.Where(sound => sound.Loudness > Audible).Select(sound => sound.File).Distinct();
        // With TenSteps, hearing heron, heron_flats and step leaves heron_flats and step once
        // heron is taken away, which equals the list. A missing file fails here just as an
        // unlisted one does. A name must not stand in both lists, as it would be taken away and
        // then missed.
        Assert.Equal(heard.Split(' ').Order(), files.Except(also.Split(' ')).Order());
        // The file names alone would not show a mix that is almost silent or one that goes beyond
        // 1.
        Assert.InRange(post.Peak, .1f, 1);
    }

    public void Dispose()
    {
        // The field that the scene did not use is null, and both are if the preparation failed
        // early.
        _client?.Dispose();
        _field?.Dispose();
    }

    /// <summary>
    /// Entering is part of the action here, so the post hears the music before the world, the
    /// clicks on the way and the change to the music of the world.
    /// </summary>
    private Action<ListeningPost> WayIntoTheWorld()
    {
        _client = new WholeClient().Start();
        return _ =>
        {
            _client.EnterWorld();
            _client.Wait(5);
        };
    }

    /// <summary>
    /// The first entry and the way back happen before the post opens. Only the second entry is
    /// heard, and intro_old_sound is on neither of its lists.
    /// </summary>
    private Action<ListeningPost> WayBackIntoTheWorld()
    {
        _client = new WholeClient().Start();
        _client.EnterWorld();
        _client.BackToCharacters();
        return _ =>
        {
            _client.StartSelected();
            _client.UntilInWorld();
            _client.Wait(5);
        };
    }

    /// <summary>
    /// No sound of a spell is on the lists for the village, although others cast there. The scene
    /// counts the casting messages that reach the client.
    /// </summary>
    private Action<ListeningPost> Village()
    {
        _client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        _client.EnterWorld();
        return _ =>
        {
            var casts = 0;
            _client.Heard += message => casts += message is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CASTING, ..] ? 1 : 0;
            _client.Wait(60);
            // Without casts in that minute, the absence of their sounds would prove nothing.
            Assert.True(casts > 3, $"{casts}");
        };
    }

    /// <summary>
    /// Counts the steps as the post hears them while the key is held.
    /// </summary>
    private Action<ListeningPost> TenSteps()
    {
        _field = new Field(Field.Warrior);
        return post =>
        {
            Client.Hold(Key.W);
            Client.Until(() => post.Sounds.Count(sound => sound.File == "step") == 10);
            // The post opened just before the key went down, so its time is that of the ten steps:
            // 3 to 3.6 seconds, or about one step in a third of a second.
            Assert.InRange(post.Seconds, 3, 3.6f);
            Client.LetGo(Key.W);
            Client.Wait(2);
        };
    }

    /// <summary>
    /// Each triple gives a slot, an item and a count, so the sword is in slot 6 and slot 8 holds
    /// nothing. The crab stands within reach of the blade.
    /// </summary>
    private Action<ListeningPost> FightWithASword()
    {
        _field = new Field(Field.Warrior, "EN", (6, Sword, 1), (8, 0, 0));
        return _ => StrikeCrab(1.5f);
    }

    /// <summary>
    /// The crab stands 9 away instead of 1.5, so the arrow has a way to fly before it hits.
    /// </summary>
    private Action<ListeningPost> FightWithABow()
    {
        _field = Field.Archer(arrows: 10);
        return _ => StrikeCrab(9);
    }

    /// <summary>
    /// Uses the spell about once a second until the server counts the crab as dead, so the scene
    /// depends neither on the damage of one hit nor on every try being accepted.
    /// </summary>
    private Action<ListeningPost> FightWithASpell()
    {
        _field = new Field(Field.Wizard, "EN", (6, Staff, 1));
        return post =>
        {
            var crab = _field.Spawn(Crab, 9);
            while (crab.IsAlive)
            {
                _field.Use(203004, crab);
                Client.Wait(1);
            }
            // Leaves time for the last hit and the crab's end to be heard after the server has
            // decided its death.
            Client.Wait(4);
            Assert.InRange(post.Sounds.First(sound => sound.File == "fx_spark_hit").Loudness, .1f, .3f); // where it hits
        };
    }

    /// <summary>
    /// Both storms are used one after the other on the same boar, 12 ahead.
    /// </summary>
    private Action<ListeningPost> Storms() => Skills(new Field(Field.LaterWizard, "EN", (6, Staff, 1)), 12, 209710, 209720);

    /// <summary>
    /// Without a boar the skill is used with no target.
    /// </summary>
    private Action<ListeningPost> HotBlood() => Skills(new Field(Field.LaterWarrior), null, 205710);

    private Action<ListeningPost> Venom() => Skills(new Field(Field.Rogue), 1.5f, 202006);

    // With a pause after each. A boar may stand ahead, which does nothing about it.
    private Action<ListeningPost> Skills(Field field, float? boarAhead, params uint[] skills)
    {
        _field = field;
        var boar = boarAhead is { } ahead ? field.Spawn(Field.Boar, ahead) : null;
        if (boar != null)
        {
            // With ten times its health the boar is meant to outlive the skills, so the later ones
            // still find a living target.
            boar.Health = boar.Health * 10;
            field.Stun(boar);
        }
        return _ =>
        {
            foreach (var skill in skills)
            {
                // Asks again until the skill is accepted, as it may be refused while the one
                // before is not over yet.
                Client.Until(() => field.Use(skill, boar));
                Client.Wait(2);
                Client.Picture($"skills/{skill}");
                Client.Wait(4);
            }
        };
    }

    /// <summary>
    /// Creates a new character of another nation, then takes it through a fight, a rise in level, a
    /// short journey, death and resurrection in one recording.
    /// </summary>
    private Action<ListeningPost> ADorvaskWithBareHands()
    {
        const string name = "Borg";
        _client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        var world = _client.Server.World;
        // This player exists only to create the character through the server's own messages. It is
        // disposed before the client logs in with the same account.
        using (var player = new Player(_client.Server))
        {
            player.LogIn(name);
            player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(1));
            Assert.Equal(0, player.Create(name, race: 1, job: 101));
        }
        // Done before the character enters the world, so it arrives with the hand already empty;
        // the scene has to sound of swing and not of swing_blade.
        world.Players.Accounts.Find(name)!.Characters[0]!.Items.Remove(WornSlot.RightHand);
        var main = _client.EnterWorld(name, name);
        var hero = _client.OnServer;
        return _ =>
        {
            var crab = world.Monsters.Spawn(hero.Zone, new CreaturePlace(Crab, hero.Place.X, hero.Place.Z + 1.5f));
            // The server has the crab at once, but the client learns of it by message and cannot
            // beat what it does not know yet.
            _client.Until(() => CGameBase.CharacterGetByID(crab.Id, true) != null);
            _client.Beat(crab);
            _client.Wait(4);
            _client.Say("+level 5");
            _client.Wait(3);
            world.Travel.Send(hero, hero.Zone, hero.Place with { X = hero.Place.X + 3 });
            _client.Wait(3);
            // The crab was beaten before and only serves as the one who deals the damage. An
            // amount equal to the hero's whole health brings up the window of resurrection.
            world.Fights.Damage(crab, hero, hero.Health);
            _client.Until(() => main.m_pOffline2622Resurrection!.m_bVisible);
            _client.Click("btn_ok");
            _client.Until(Field.Me.IsAlive);
            _client.Wait(5);
        };
    }

    /// <summary>
    /// Goes to the wood and finds the lift there before the post opens, so the journey itself is
    /// not heard.
    /// </summary>
    private Action<ListeningPost> LiftUpAndDown()
    {
        const short lift = 14002;
        // Long enough for one way, so that the bump at its end falls into the recording before the
        // next order.
        const float secondsOfTheWay = 20;
        _field = new Field(Field.Warrior);
        var wood = _field.GoToWood(new Spot(128, 150));
        // Single also checks the place: it throws if no creature, or more than one, counts as the
        // lift.
        var id = wood.Creatures.Single(creature => creature.CountsAs(lift)).Id;
        return _ =>
        {
            foreach (var state in (ReadOnlySpan<byte>)[1, 0])
            {
                // The message is handed straight to the client as if the server had sent it, first
                // with state 1 and then with 0. The client alone has to make the sounds of the
                // way.
                Client.Hear(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(CGameProcMain.OBJ2622_GETHRIN_GATE).U8(1).U32(id).U8(state));
                Client.Wait(secondsOfTheWay);
            }
        };
    }

    /// <summary>
    /// Shows the three orders directly, without giving them to anybody. The two seconds between
    /// them keep their sounds apart.
    /// </summary>
    private Action<ListeningPost> Orders()
    {
        _client = new WholeClient().Start();
        _client.EnterWorld();
        return _ =>
        {
            foreach (var order in (ReadOnlySpan<int>)[COffline2622Commander.Forward, COffline2622Commander.Back, COffline2622Commander.Home])
            {
                COffline2622Commander.ShowOrder(order);
                _client.Wait(2);
            }
        };
    }

    /// <summary>
    /// Repeats the journey four times, since a single one could meet only one of the two orders in
    /// which the messages arrive.
    /// </summary>
    private Action<ListeningPost> WayHomeByScroll()
    {
        const uint scroll = 810943000;
        const int times = 4; // the way and the sound may arrive in one frame or in two
        _field = new Field(Field.Warrior, "EN", (20, scroll, times));
        return post =>
        {
            var start = _field.Hero.Place;
            for (var time = 0; time < times; time++)
            {
                Client.Until(() => _field.UseItem(scroll));
                Client.Wait(3);
                // Only a hero who is really far from the start can show whether the sound went
                // with him.
                Assert.True(_field.Hero.Place.DistanceTo(start) > 40);
                // Puts him back, so each round covers the same way.
                _field.World.Travel.Jump(_field.Hero, start);
                Client.Wait(7);
            }
            // Every one of them has to be loud. A sound left at the place the hero came from would
            // be more than 40 away and faint.
            Assert.All(post.Sounds.Where(sound => sound.File == "fx_haste"), sound => Assert.InRange(sound.Loudness, .1f, 1));
        };
    }

    /// <summary>
    /// The shape is applied on the server before the post opens, with the hero as both caster and
    /// target, so no sound of casting gets into the scene. The hero still wears the sword, yet
    /// wolf_attack has to be heard and swing_blade must not.
    /// </summary>
    private Action<ListeningPost> FightAsAWolf()
    {
        const uint wolf = 500050;
        _field = new Field(Field.Warrior, "EN", (6, Sword, 1), (8, 0, 0));
        var (self, skill) = (_field.Hero.Id, _field.World.Realm.Skills[wolf]!);
        _field.World.Magic.Effects.Apply(_field.Hero, skill, new MagicRecord(wolf, self, self));
        return _ => StrikeCrab(1.5f);
    }

    /// <summary>
    /// Beats four crabs with six seconds after each.
    /// </summary>
    private Action<ListeningPost> Hunt()
    {
        _field = new Field(Field.Warrior, "EN", (6, Sword, 1), (8, 0, 0));
        return post =>
        {
            for (var prey = 0; prey < 4; prey++)
            {
                Client.Beat(_field.Spawn(Crab, 1.5f));
                Client.Wait(6);
            }
            // The battle music has to last over the pauses; starting it anew for each crab would
            // give up to four entries.
            Assert.Single(post.Sounds, sound => sound.File == "battle_vantiel");
        };
    }

    /// <summary>
    /// Wins one fight first, so that the battle music is in play when the hero dies.
    /// </summary>
    private Action<ListeningPost> Death()
    {
        _field = new Field(Field.Warrior, "EN", (6, Sword, 1), (8, 0, 0));
        return post =>
        {
            Client.Beat(_field.Spawn(Crab, 1.5f));
            Client.Wait(4);
            // The first crab is dead, so a second one deals the damage, all of the hero's health
            // at once.
            _field.World.Fights.Damage(_field.Spawn(Crab, 3), _field.Hero, _field.Hero.Health);
            Client.Until(() => _field.Main.m_pOffline2622Resurrection!.m_bVisible);
            Client.Click("btn_ok");
            Client.Until(Field.Me.IsAlive);
            var risen = post.Seconds;
            Client.Wait(5);
            // The last start of heron_flats has to fall within four seconds after the hero rose:
            // one from before his death does not count, and a later one would leave him in
            // silence.
            Assert.InRange(post.Sounds.Last(sound => sound.File == "heron_flats").Second, risen, risen + 4);
        };
    }

    /// <summary>
    /// Changes the weather without a pause between the two kinds, to hear how one gives way to the
    /// other.
    /// </summary>
    private Action<ListeningPost> RainIntoSnow()
    {
        _field = new Field(Field.Warrior);
        return post =>
        {
            Sky.SetWeather(_field.Zone, new Weather(CQ7SkyMng.SW_RAINY, 100));
            Client.Wait(5);
            Sky.SetWeather(_field.Zone, new Weather(CQ7SkyMng.SW_SNOW, 100));
            Client.Wait(10);
            // The rain is ordered at about 0 and the snow at 5, so an end between 9 and 11 means
            // that the rain fades for 4 to 6 seconds. Single also demands that it was one sound
            // and never started again.
            Assert.InRange(post.Sounds.Single(sound => sound.File == "rain").End, 9, 11);
        };
    }

    /// <summary>
    /// Lets it rain long enough to be heard well, then leaves the zone by ferry.
    /// </summary>
    private Action<ListeningPost> FerryOutOfTheRain()
    {
        _client = new WholeClient().Start();
        _client.EnterFullWorld();
        return post =>
        {
            Sky.SetWeather(_client.OnServer.Zone, new Weather(CQ7SkyMng.SW_RAINY, 100));
            _client.Wait(12);
            _client.Cross(NpcSteps.Ferrywoman);
            // Taken as soon as the crossing is done; the 12 seconds after it would show a rain
            // that goes on.
            var landed = post.Seconds;
            _client.Wait(12);
            Assert.True(post.Sounds.Single(sound => sound.File == "rain").End <= landed, "It rains on in the next zone.");
        };
    }

    /// <summary>
    /// Mining and Fishing differ only in the tool and in a place where it can be used.
    /// </summary>
    private Action<ListeningPost> Mining() => Work(CraftingPlay.Pickaxe, new Spot(798.6f, 594.2f));

    private Action<ListeningPost> Fishing() => Work(CraftingPlay.Rod, new Spot(816.5f, 608));

    /// <summary>
    /// Wears the tool, goes to the place before the post opens and then starts the work with one
    /// key.
    /// </summary>
    private Action<ListeningPost> Work(uint tool, Spot place)
    {
        _field = new Field(Field.Warrior, "EN", (6, tool, 1), (8, 0, 0));
        _field.World.Travel.Jump(_field.Hero, place);
        Client.Wait(2);
        return _ =>
        {
            Client.Strike(Key.Space);
            // One try is not enough: Fishing has to bring a catch, a failure and a find within
            // this time for its list to be met.
            Client.Wait(40);
        };
    }

    /// <summary>
    /// The journey is inside the action, as its own sounds are what the scene is about.
    /// </summary>
    private Action<ListeningPost> IntoTheWood()
    {
        _field = new Field(Field.Warrior);
        return _ =>
        {
            _field.GoToWood(new Spot(128, 100));
            Client.Wait(10);
        };
    }

    /// <summary>
    /// Shows an achievement, takes one quest through its states and opens a whisper, all on the
    /// client's side alone.
    /// </summary>
    private Action<ListeningPost> GoodNews()
    {
        const byte update = 2;
        const ushort quest = 101;
        _client = new WholeClient().Start();
        _client.EnterWorld();
        return post =>
        {
            COffline2622AchieveComplete.Show("Crabs", 5, 0);
            _client.Wait(6);
            foreach (var state in (ReadOnlySpan<int>)[QuestState.InProgress, QuestState.Complete, QuestState.Finished, QuestState.Finished])
            {
                // The server knows nothing of this quest's progress; the client only hears the
                // messages about it.
                _client.Hear(PacketWriter.Of(Packets.WIZ_QUEST).U8(update).U16(quest).U8((byte)state));
                _client.Wait(5);
            }
            COffline2622Whisper.OpenFor("Odo");
            _client.Wait(1);
            // Four states were sent, with Finished repeated, and only two of them may bring
            // quest_done. The list of names could not tell two from four.
            Assert.Equal(2, post.Sounds.Count(sound => sound.File == "quest_done"));
        };
    }

    /// <summary>
    /// Each key is struck twice, once to open its window and once to close it, so both sounds are
    /// heard from both windows.
    /// </summary>
    private Action<ListeningPost> Windows()
    {
        _client = new WholeClient().Start();
        _client.EnterFullWorld();
        return _ =>
        {
            foreach (var key in (ReadOnlySpan<Key>)[Key.I, Key.M])
            {
                _client.Strike(key);
                _client.Wait(1);
                _client.Strike(key);
                _client.Wait(1);
            }
            _client.TalkTo(NpcSteps.Grocer);
            _client.Wait(1);
        };
    }

    /// <summary>
    /// Plays the sound for six rows of the item table, so the things themselves need not be in the
    /// bag.
    /// </summary>
    private Action<ListeningPost> ThingsOfTheBag()
    {
        _client = new WholeClient().Start();
        var bag = _client.EnterWorld().m_pUIInventory;
        return post =>
        {
            foreach (var thing in (ReadOnlySpan<uint>)[Sword, Bow, BagPlay.Axe, BagPlay.Shield, BagPlay.Helmet, BagPlay.Claw])
            {
                bag.PlayItemSound(CGameBase.s_pTbl_Items_Basic.Find(thing));
                _client.Wait(1);
            }
            // The names in the theory show only that all three sounds occurred. This list also
            // shows which thing made which: sword, bow and axe a weapon's, shield and helmet an
            // armour's, the claw the other.
            Assert.Equal(
                ["weapon", "weapon", "weapon", "armour", "armour", "other"],
                post.Sounds.Where(sound => sound.File.StartsWith("item_", StringComparison.Ordinal)).Select(sound => sound.File["item_".Length..]));
        };
    }

    /// <summary>
    /// Asks for the second announcement 0.3 seconds after the first, which is meant to be still
    /// speaking then.
    /// </summary>
    private Action<ListeningPost> KillsInARow()
    {
        _client = new WholeClient().Start();
        _client.EnterWorld();
        return post =>
        {
            COffline2622Narration.PlayKill(0);
            _client.Wait(.3f);
            COffline2622Narration.PlayKill(1);
            _client.Wait(3);
            // The second has to wait for the end of the first. Each must have been played exactly
            // once, or Single throws.
            Assert.True(post.Sounds.Single(sound => sound.File == "01").End <= post.Sounds.Single(sound => sound.File == "02").Second, "They speak at once.");
        };
    }

    /// <summary>
    /// The question comes some time after the words in the chat, so the scene waits for it before
    /// it answers.
    /// </summary>
    private Action<ListeningPost> Question()
    {
        _client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        _client.EnterWorld();
        return _ =>
        {
            _client.Say("+duel");
            _client.Until(() => _client.Message != null);
            _client.Wait(1);
            _client.Click("Btn_No");
            _client.Wait(1);
        };
    }

    /// <summary>
    /// A finger does not hover over a button as a pointer does, so over is on neither list of this
    /// scene.
    /// </summary>
    private Action<ListeningPost> APanelByFinger()
    {
        _client = new WholeClient(ClientSetup.Phone).Start();
        _client.EnterWorld();
        return _ =>
        {
            Assert.True(PanelKeys.Run("opt"));
            _client.Wait(1);
            _client.Tap("btn_close");
            _client.Wait(1);
        };
    }

    /// <summary>
    /// Effects are off before the rain begins, and the walk begins while they are still off.
    /// Switching them on has to bring back both rain and steps in the two seconds that follow,
    /// though neither the weather nor the key changes then.
    /// </summary>
    private Action<ListeningPost> SoundsOffAndOn()
    {
        _field = new Field(Field.Warrior);
        CUIOption.ApplySound25(music: true, effects: false);
        Sky.SetWeather(_field.Zone, new Weather(CQ7SkyMng.SW_RAINY, 100));
        return _ =>
        {
            Client.Hold(Key.W);
            Client.Wait(2);
            CUIOption.ApplySound25(music: true, effects: true);
            Client.Wait(2);
            Client.LetGo(Key.W);
            Client.Wait(1);
        };
    }

    /// <summary>
    /// Shared by the fights with sword, bow and wolf; only the distance differs. It needs _field,
    /// so those scenes build a Field first.
    /// </summary>
    private void StrikeCrab(float ahead)
    {
        var crab = _field!.Spawn(Crab, ahead);
        Client.Strike(Key.Z);
        Client.Strike(Key.R);
        // This is the server's view: the crab's life is over there before the client has shown it.
        Client.Until(() => !crab.IsAlive);
        // The client has to follow within 1.2 seconds, or the crab would stand on after the blow
        // that killed it.
        Client.Within(1.2f, () => CGameBase.CharacterGetByID(crab.Id, false)?.IsDead() == true); // it falls under the blow
        Client.Wait(4);
    }
}
