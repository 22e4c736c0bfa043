/*
 * Checks when a skill use is refused, on the client and on the server separately. A Field joins
 * the two: Skills, Me and LastLine show the client's side, Hero and World the server's. Client
 * cases pass a changed copy of a table row to the skill manager and read the line it shows. Server
 * cases send a MagicRecord by hand, past the client's checks, and look at the target's health or
 * the packets heard. A sent record shows its result only after the field has settled, so Settle
 * comes before the assertion.
 */
using static Velquor.Core.TextResources;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillRefusalTests
{
    [Theory]
    [InlineData("EN", "You have too little mana.")]
    [InlineData("TR", "Manan yetmiyor.")]
    public void Each_refusal_has_its_text(string language, string tooTired)
    {
        using var field = new Field(Warrior, language);
        var (near, far) = (field.Spawn(Boar, 2), field.Spawn(Boar, 15));
        // Changes a clone, so one case cannot leak into the next through the shared table row. The
        // target is the near boar unless one is given; -1 is a value of its own and stands for no
        // target.
        void Refused(string text, Action<__TABLE_UPC_SKILL> change, int? target = null)
        {
            var skill = Row(201004).Clone();
            change(skill);
            Assert.False(field.Skills.MsgSend_MagicProcess(target ?? near.Id, skill));
            // A text resource that is missing would give an empty string, which could match an
            // empty last line and pass unnoticed.
            Assert.NotEqual("", text);
            Assert.Equal(text, field.LastLine);
        }

        // The expected text is written out in the test data, so this case also proves that the
        // language asked for is in use; Text would follow whatever language is loaded.
        Refused(tooTired, skill => skill.iExhaustMSP = 9999);
        Refused(Text(IDS_SKILL_FAIL_LACK_HP), skill => skill.iExhaustHP = 9999);
        Refused(Text(IDS_SKILL_FAIL_DIFFURENTCLASS), skill => skill.iNeedSkill = 2070);
        Refused(Q7Lang.L("Only the war commander can use this skill.", "Bu beceriyi yalnız savaş komutanı kullanabilir."), skill => skill.iNeedSkill = 2019);
        Refused(Text(IDS_SKILL_FAIL_INVALID_ITEM), skill => skill.dwNeedItem = 7);
        Refused(Text(IDS_SKILL_FAIL_LACK_ITEM), skill => skill.dwExhaustItem = 389205000);
        Refused(Text(IDS_SKILL_FAIL_SOFAR), _ => { }, far.Id);
        Refused(Q7Lang.L("This skill needs an enemy. Choose one first.", "Bu beceri bir düşman ister. Önce birini seç."), _ => { }, -1);
        Refused(Q7Lang.L("This skill is not for enemies. Tap the ground to let go of yours, and it works on you.", "Bu beceri düşmana karşı kullanılamaz. Kendi üzerinde kullanmak için yere dokunup hedefini bırak."), skill => skill.iTarget = SkillTarget.FriendOrSelf);
        Refused(Q7Lang.L("This skill needs an ally. Choose one first.", "Bu beceri bir dost ister. Önce birini seç."), skill => skill.iTarget = SkillTarget.Friend);
        Refused(Q7Lang.L("This skill needs a dead ally. Choose one first.", "Bu beceri ölü bir dost üzerinde kullanılır. Önce birini seç."), skill => skill.iTarget = SkillTarget.DeadFriend);
        // From here on the cases change lasting state of the client instead of the row, so they
        // have to stay behind those above: a running recast, an active effect or a missing weapon
        // could give its own refusal first.
        field.Skills.KomboDamga82(Row(201001), false);
        Refused(Text(IDS_SKILL_FAIL_EFFECTING), _ => { });
        field.Client.Wait(1);
        field.Skills.EffectingType4(201006);
        Assert.False(field.Use(201006));
        Assert.Equal(Q7Lang.L("An effect of the same kind is already active.", "Aynı türde bir etki zaten etkin."), field.LastLine);
        Me.PlugSet(GameDef.PLUG_POS_RIGHTHAND, "", null, null);
        Refused(Text(IDS_SKILL_FAIL_PLEASE_EQUIP_YOUR_WEAPON), _ => { });
        // Only the client's copy of the class changes. For a wizard the lack of mana has another
        // text than for the warrior in the first case.
        Me.m_InfoBase.eClass = (byte)Wizard;
        Refused(Text(IDS_MSG_CASTING_FAIL_LACK_MP), skill => (skill.iNeedSkill, skill.iExhaustMSP) = (2030, 9999));

        static string Text(uint id) => fmt.format_text_resource(id, "");
    }

    [Fact]
    public void The_server_checks_skill_range_cost_and_recast_itself()
    {
        using var field = new Field(Warrior);
        var (near, far) = (field.Spawn(Boar, 2), field.Spawn(Boar, 20));
        // Refills the target first, so that damage of an earlier call does not count, then sends
        // the hit as if the client had allowed it. Only the server can stop it here.
        bool Hurts(uint skill, Velquor.Practice.Server.Creature target, int? source = null)
        {
            target.Health = target.MaxHealth;
            new MagicRecord(skill, source ?? field.Hero.Id, target.Id).Send(Packets.MAGIC_EFFECTING);
            field.Settle();
            return target.Health < target.MaxHealth;
        }

        Assert.False(Hurts(202001, near), "of another class");
        Assert.False(Hurts(300104, near), "of a monster");
        Assert.False(Hurts(203001, near), "a hit without a flight");
        Assert.False(Hurts(201004, near, far.Id), "in the name of another");
        Assert.False(Hurts(201004, far), "too far");
        field.Hero.Character.Level = 1;
        Assert.False(Hurts(201004, near), "not learned yet");
        (field.Hero.Character.Level, field.Hero.Mana) = (20, -1000);
        Assert.False(Hurts(201004, near), "without mana");
        field.Hero.Mana = 100;
        // The one use that succeeds comes after the other refusals, because it starts the recast,
        // which would then be a second reason to refuse them. The same call right after it fails
        // for that reason alone.
        Assert.True(Hurts(201004, near));
        Assert.False(Hurts(201004, near), "too soon");
        Assert.Equal(fmt.format_text_resource(IDS_SKILL_FAIL_EFFECTING, "Double Strike"), field.LastLine);
    }

    [Fact]
    public void A_cast_that_a_stun_forbids_is_refused_once_though_the_client_lets_it_go()
    {
        using var field = new Field(Wizard);
        var use = new MagicRecord(203001, field.Hero.Id, field.Spawn(Boar, 12).Id);
        field.Hero.Skills.Buffs.Add((field.World.Realm.Skills[201003]!.Buff!, double.MaxValue)); // the client has not heard of it
        use.Send(Packets.MAGIC_CASTING);
        use.Send(Packets.MAGIC_FLYING);
        field.Settle();
        // Both steps belong to one use, so the two packets must bring exactly one failure; none at
        // all would fail here too.
        Assert.Single(field.Heard, packet => packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL, ..]);
    }

    [Theory]
    [InlineData(0.2, true)] // his client counts the stun by itself, and has already ended it
    [InlineData(1, false)]
    public void Who_is_stunned_may_cast_only_when_it_is_as_good_as_over(double seconds, bool mayCast)
    {
        using var field = new Field(Wizard);
        var (hero, skills) = (field.Hero, field.World.Realm.Skills);
        // The stun ends at the server's present time plus the seconds given: with 0.2 left the
        // cast is allowed, with 1 left it is not.
        hero.Skills.Buffs.Add((skills[201003]!.Buff!, field.World.Now + seconds));
        Assert.Equal(mayCast, new Velquor.Practice.Server.SkillRules(field.World).MayUse(hero, skills[203001]!));
    }

    [Fact]
    public void Just_enough_is_enough_on_both_sides()
    {
        using var field = new Field(Warrior);
        var (boar, skill) = (field.Spawn(Boar, 2), Row(201004));
        var costly = skill.Clone();
        field.Hero.LastFight = double.MaxValue; // or mana comes back
        // The refused case has to run first. The boar is not healed in between, so after a hit
        // that lands its health would stay below the maximum and the refused case could not be
        // told apart.
        foreach (var (more, isEnough) in new[] { (-1, false), (0, true) })
        {
            field.Hero.Mana = skill.iExhaustMSP + more;
            // The mana was set directly on the server. A change by zero brings the new value to
            // the client, which the next line waits for before the client is asked.
            Velquor.Practice.Server.Vitals.ChangeMana(field.Hero, 0);
            field.Client.Until(() => Me.m_InfoExt.iMSP == field.Hero.Mana);
            Assert.Equal(isEnough, field.Skills.CheckValidSkillMagic(skill));
            new MagicRecord(skill.dwID, field.Hero.Id, boar.Id).Send(Packets.MAGIC_EFFECTING);
            field.Settle();
            Assert.Equal(isEnough, boar.Health < boar.MaxHealth);
            // The sign turns round here, since the cost moves and not the health: with 500 health,
            // -1 makes a cost of 501, which is too much, and 0 a cost of 500, which is just
            // enough.
            costly.iExhaustHP = Me.m_InfoBase.iHP - more;
            Assert.Equal(isEnough, field.Skills.HasRequiredHealth(costly));
        }
    }

    [Fact]
    public void Cut_and_senseless_messages_do_no_harm()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 5);
        int[] ids = [field.Hero.Id, boar.Id, -1, 0, 777, int.MaxValue];
        uint[] skills = [0, 999, 201001, 201006, 202005, 203001, 203006, 300104, uint.MaxValue];
        int[] values = [0, -100, -101, -102, -103, -104, int.MinValue, int.MaxValue];
        // The fixed seed repeats the same run each time. One more draw anywhere in the loop shifts
        // all later messages.
        var dice = new Random(1);
        for (var i = 0; i < 600; i++)
        {
            var message = new MagicRecord(Any(skills), Any(ids), Any(ids), Any(values), Any(values), Any(values), Any(values), Any(values));
            var bytes = message.Write((byte)dice.Next(1, 6)).ToArray();
            // The server sends this one to the client. In every third pass it is cut to between
            // one byte and one less than its full length; the next line sends the same record the
            // other way, uncut.
            field.Hero.Send(new PacketWriter().Bytes(bytes.AsSpan(0, i % 3 == 0 ? dice.Next(1, bytes.Length) : bytes.Length)));
            message.Send((byte)dice.Next(1, 5));
            // The client steps only once in ten passes, so it meets messages in heaps and not one
            // by one.
            if (i % 10 == 0)
                field.Client.Step();
        }
        field.Settle();
        field.Client.Draw();
        field.Client.Wait(20);
        // After the flood the client must not be stuck in a cast, and an ordinary spell must still
        // work.
        Assert.False(field.Skills.IsCasting());
        Assert.True(field.Use(203005));

        T Any<T>(T[] choices) => choices[dice.Next(choices.Length)];
    }
}
