/*
 * Runs one hero of each class through eight skills and a potion, comparing what the client shows
 * with what the server keeps. Play looks up a skill's row, hands it to the method for its kind,
 * then clears the monsters and refills health and mana, so each kind starts from the same state.
 * The kinds still share one hero and one stock of arrows, so their order matters.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Each class uses a skill of every kind, one after the other.</summary>
public sealed class ClassSkillTests : IDisposable
{
    private const uint Bow = 700001000, Arrow = 392000000, Broth = 389160000;
    private const int RingEffect = 30002;

    /// <summary>
    /// Made by the test, since it depends on the class; Dispose allows for it still being null when
    /// making it failed.
    /// </summary>
    private Field _field = null!;

    private WholeClient Client => _field.Client;

    private Visitor Hero => _field.Hero;

    public void Dispose() => _field?.Dispose();

    [Theory]
    [InlineData(LaterWarrior, 205001, 205003, 205009, 205008, 205006, 205011, 205007, 205010)]
    [InlineData(LaterRogue, 207001, 207008, 207009, 207007, 207720, 207010, 207003, 207005)]
    [InlineData(LaterWizard, 209007, 209720, 209004, 209009, 209005, 209006, 209008, 209010)]
    [InlineData(LaterPriest, 211001, 211008, 211720, 211003, 211005, 211010, 211007, 211009)]
    public void Every_kind_of_skill_works(ushort job, uint blow, uint stun, uint bolt, uint heal, uint guard, uint area, uint arrow, uint arrows)
    {
        // The five arrows are used up in order: the single shot leaves 4, the triple shot leaves
        // 1.
        _field = new Field(job, "EN", (20, Arrow, 5));
        Play(blow, Blow);
        Play(stun, Stun);
        // The same skill is first broken off and then completed, which also shows that a broken
        // cast does not block the next one.
        Play(bolt, BrokenCast);
        Play(bolt, Bolt);
        Play(heal, Heal);
        Play(guard, Guard);
        Play(area, Area);
        if (job == LaterRogue)
            TakeBow();
        Play(arrow, skill => Shoot(skill, 1, left: 4));
        Play(arrows, skill => Shoot(skill, 3, left: 1));
        Potion();
    }

    private void Play(uint skill, Action<__TABLE_UPC_SKILL> play)
    {
        play(Row(skill));
        // Goes over a copy, because the loop removes from the list itself. Clients are told of
        // each removal, or they would go on showing the monster.
        foreach (var monster in _field.Zone.Creatures.ToArray())
        {
            _field.Zone.Creatures.Remove(monster);
            _field.Zone.Tell(Surroundings.Leaving(monster));
        }
        _field.World.Fights.Heal(Hero, Hero.MaxHealth);
        Vitals.ChangeMana(Hero, Hero.MaxMana);
        Client.Wait(2);
        _field.Settle();
    }

    private void Use(__TABLE_UPC_SKILL skill, Fighter? target = null) =>
        Assert.True(_field.Use(skill.dwID, target), $"{skill.szName}: {_field.LastLine}");

    private void Picture(string kind, float after = 0) => _field.Picture($"classes/{Hero.Character.Class}-{kind}", after);

    private void Blow(__TABLE_UPC_SKILL skill)
    {
        var boar = _field.Spawn(Boar, 1.5f, 1.5f);
        Use(skill, boar);
        // A second use straight away must be refused, and the mana check below shows that only one
        // use was paid for.
        Assert.False(_field.Use(skill.dwID, boar));
        Client.Until(() => Playing(skill.iTargetFX).Count == 1);
        Assert.True(boar.Health < boar.MaxHealth);
        Assert.Equal(Hero.MaxMana - skill.iExhaustMSP, Me.m_InfoExt.iMSP);
        Picture("blow", 0.1f);
    }

    private void Stun(__TABLE_UPC_SKILL skill)
    {
        var boar = _field.Spawn(Boar, 2, 1);
        // The boar has to outlive the blow, as the test later waits for it to attack.
        boar.Health = 1000;
        Use(skill, boar);
        Client.Until(() => boar.Skills.IsStunned);
        // Forgets attacks heard before the stun took hold, so that the next check covers only the
        // stunned time. An attack must follow afterwards, or a boar that never fights would pass.
        _field.Heard.Clear();
        Picture("stun", 0.2f);
        Client.Wait(1.5f);
        Assert.DoesNotContain(_field.Heard, packet => packet[0] == Packets.WIZ_ATTACK);
        Client.Until(() => _field.Heard.Exists(packet => packet[0] == Packets.WIZ_ATTACK));
    }

    private void BrokenCast(__TABLE_UPC_SKILL skill)
    {
        var boar = _field.Spawn(Boar, 12);
        Use(skill, boar);
        Picture("cast", 0.4f);
        Assert.Equal(2, Playing(skill.iSelfFX1).Count);
        Client.Hold(Key.W);
        Client.Until(() => _field.LastLine == "The spell was broken.");
        Client.LetGo(Key.W);
        // Leaves time for a bolt that was wrongly let go to arrive and show in the boar's health.
        Client.Wait(2);
        _field.Settle();
        Assert.Equal((0, Hero.MaxMana, boar.MaxHealth), (Playing(skill.iSelfFX1).Count, Hero.Mana, boar.Health));
    }

    private void Bolt(__TABLE_UPC_SKILL skill)
    {
        var boar = _field.Spawn(Boar, 12, 4);
        Use(skill, boar);
        Client.Until(() => Playing(skill.iFlyingFX).Count == 1);
        Picture("bolt", 0.25f);
        Client.Until(() => Playing(skill.iTargetFX).Count == 1);
        Assert.Equal(HealthAfter(skill, boar), boar.Health);
    }

    private void Heal(__TABLE_UPC_SKILL skill)
    {
        var blows = CPlayerBase.s_iVurusEfekti25;
        // With full health nothing could be gained; from 10 the result is exactly 10 plus the
        // amount in the skill's row.
        Weaken();
        Use(skill);
        Client.Until(() => Me.m_InfoBase.iHP == 10 + Amount(skill));
        Picture("heal", 0.4f);
        Client.Wait(1);
        Assert.True(blows == CPlayerBase.s_iVurusEfekti25, "The healer has struck itself.");
    }

    private void Guard(__TABLE_UPC_SKILL skill)
    {
        var (before, buff) = (Guards(), _field.Skills.m_pTbl_Type_4.Find(skill.dwID)!);
        Use(skill);
        Client.Until(() => Guards() == (before.Shown + buff.iAC, before.Kept + buff.iAC));
        Picture("buff", 0.4f);
        // Looks shortly before the end, when the bonus must still count, and again after it, when
        // both client and server must be back at the old guard.
        Client.Wait(buff.iDuration - 2);
        Assert.NotEqual(before, Guards());
        Client.Wait(2);
        _field.Settle();
        Assert.Equal(before, Guards());

        (int Shown, int Kept) Guards() => (Me.m_InfoExt.iGuard_Delta, Hero.Guard);
    }

    private void Area(__TABLE_UPC_SKILL skill)
    {
        Use(skill);
        var (x, y) = ((int)CQ7Base.s_CameraData.vp.Width * 55 / 100, (int)CQ7Base.s_CameraData.vp.Height * 42 / 100);
        Client.Point(x, y);
        Client.Wait(0.5f);
        // The boars are placed from the spot under the mouse, one 2 to the side and one 7 to the
        // other. With an x offset of 3 they stand at 5 and -4, and only the first may be hurt.
        var offset = _field.Main.m_vMouseSkillPos - Me.Position();
        var (inside, outside) = (_field.Spawn(Boar, offset.z, offset.x + 2), _field.Spawn(Boar, offset.z, offset.x - 7));
        Picture("ring");
        Assert.Equal(8, Playing(RingEffect).Count);
        // Use only starts the aiming here; the click on the ground sets the skill off.
        Client.Click(x, y);
        Client.Until(() => Playing(skill.iTargetFX).Count == 1);
        Picture("area", 0.5f);
        Assert.Equal((HealthAfter(skill, inside), outside.MaxHealth), (inside.Health, outside.Health));
    }

    private void TakeBow()
    {
        Assert.True(_field.World.Bags.Give(Hero, Bow));
        _field.Settle();
        var bag = _field.Main.m_pUIInventory;
        bag.Open();
        Client.Step(2);
        Client.Click(bag.m_pMySlot[WornSlot.RightHand]!.pUIIcon!, WholeClient.RightButton);
        _field.Settle();
        // Looked up after the server has answered, since taking off the old weapon changes the
        // bag. Empty slots are null and are passed over.
        Client.Click(bag.Bag.First(record => record?.GetItemID() == Bow)!.pUIIcon!, WholeClient.RightButton);
        _field.Settle();
        bag.Close();
        Client.Wait(1);
    }

    private void Shoot(__TABLE_UPC_SKILL skill, int arrows, int left)
    {
        // One boar straight ahead and one 2.7 to each side: a single arrow must hurt one of them,
        // three arrows all three.
        Creature[] boars = [_field.Spawn(Boar, 10), _field.Spawn(Boar, 10, -2.7f), _field.Spawn(Boar, 10, 2.7f)];
        Use(skill, boars[0]);
        Client.Until(() => Playing(skill.iFlyingFX).Count == arrows);
        Picture($"arrows-{arrows}", 0.1f);
        Client.Until(() => Playing(skill.iFlyingFX).Count == 0);
        _field.Settle();
        Assert.Equal(arrows, boars.Count(boar => boar.Health < boar.MaxHealth));
        Assert.Equal((left, left), _field.CountOf(Arrow));
    }

    private void Potion()
    {
        Weaken();
        _field.Main.m_pUIInventory.Open();
        Assert.True(_field.UseItem(Broth));
        Assert.False(_field.UseItem(Broth));
        _field.Settle();
        // 55 is the 10 left by Weaken plus 45 from one broth; the refused second one must add
        // nothing and use up nothing.
        Assert.Equal((55, (9, 9)), (Me.m_InfoBase.iHP, _field.CountOf(Broth)));
        Picture("potion", 0.3f);
    }

    private void Weaken()
    {
        (Hero.Health, Hero.LastFight) = (10, double.MaxValue);
        // The server's value is set directly, so the client has to be told before its own health
        // is compared.
        Vitals.SendHealth(Hero);
    }

    private int Amount(__TABLE_UPC_SKILL skill) => _field.Skills.m_pTbl_Type_3.Find(skill.dwID)!.iStartDamage;

    /// <summary>
    /// Counts from full health, so the target must be unhurt beforehand. A hit of 130 on 100 health
    /// gives 0, not -30.
    /// </summary>
    private int HealthAfter(__TABLE_UPC_SKILL skill, Fighter target) => Math.Max(0, target.MaxHealth - _field.HurtBy(skill.dwID, target));
}
