/*
 * Runs fourteen chores in shuffled rounds on one client and checks after each that the character
 * still walks. Each turn goes through Prepare, which heals the hero and provides prey, then the
 * chore, then Walks. Most chores begin with Steer, so the joystick is held while the other thumb
 * taps; Fight, Cast and TakeLoot centre it to stay near their prey. Bag, target and position carry
 * over between chores, so each has to close what it opens. Results are often compared with the
 * server's side, reached through Field and Hero, while Me and Main show the client's.
 */
using System.Globalization;
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.Field;
using static Velquor.Tests.Practice.SkillBarPlay;

namespace Velquor.Tests.Practice;

/// <summary>
/// A fight with both thumbs: the left one never leaves the joystick, the right one does all else that one does in a fight, in any order.
/// LUCK plays another one, and MINUTES a longer fight.
/// </summary>
public sealed class TwoThumbsTests : IDisposable
{
    /// <summary>
    /// How far from _start, on the ground, the character may stray before Steer turns it homeward.
    /// </summary>
    private const float Ground = 14;

    /// <summary>
    /// The three fill the ring's places 0, 1 and 2 in this order; Cast taps "0" for the strike and
    /// Drink taps "2" for the broth.
    /// </summary>
    private readonly Thumbs _thumbs = new(Warrior, 1920, [Strike, Sprint, SkillBarPlay.Broth]);
    private readonly Random _dice = new(ServerHost.Luck);
    /// <summary>
    /// Every chore begun so far, the current one last. It tells what led up to a failure, and its
    /// count makes the words in Talk unique.
    /// </summary>
    private readonly List<string> _done = [];

    /// <summary>
    /// Set before the first chore, as Steer measures the way home from it.
    /// </summary>
    private Spot _start;

    private WholeClient Client => _thumbs.Client;

    private Field Field => _thumbs.Field;

    private Visitor Hero => Field.Hero;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public void Dispose() => _thumbs.Dispose();

    [Fact]
    public void Whoever_steers_does_all_else_with_the_other_thumb()
    {
        // Minutes of the server's clock, with a dot for fractions in any locale.
        var minutes = float.Parse(Environment.GetEnvironmentVariable("MINUTES") ?? "2", CultureInfo.InvariantCulture);
        Action[] chores = [Fight, Cast, Drink, UseCard, MoveInBag, ChangeSetting, Talk, FillRing, LookAtMap, OpenMenu, TurnCamera, TakeLoot, ReadEffect, LookAtSelf];
        _start = Hero.Place;
        Field.World.Bags.Give(Hero, BagPlay.Broth, 90);
        var end = Client.ServerTime.AddMinutes(minutes);
        // The time is looked at only between rounds, so a round once begun is finished, and even
        // with 0 minutes each chore runs once.
        for (var round = 0; round == 0 || Client.ServerTime < end; round++)
        {
            _dice.Shuffle(chores);
            foreach (var chore in chores)
            {
                // Noted before it runs, so that a failing chore is the last name in the message.
                _done.Add(chore.Method.Name);
                Prepare();
                try
                {
                    chore();
                    Walks();
                }
                catch (Exception failure)
                {
                    Client.Picture("two-thumbs/failed");
                    throw new InvalidOperationException($"{string.Join(' ', _done.TakeLast(6))}, after {_done.Count} chores: {failure.Message}", failure);
                }
            }
        }
    }

    // Nothing is left over the world, and the left thumb still steers.
    private void Walks()
    {
        Client.Until(() => !MobilRefHud.Instance!.AnyWindowOpen(), "All windows close.");
        Assert.Null(Client.Message);
        var start = Me.Position();
        // Start stays fixed, so the distance adds up over the tries. The first try may head for
        // home; the up to four that follow go in random directions, to get round an obstacle.
        for (var ways = 0; (Me.Position() - start).Magnitude() < 1; ways++)
        {
            Assert.True(ways < 5, $"The left thumb steers no more: {TouchInput.Joystick}, {Me.State()}."); // a house may stand in one way
            Steer(mayWander: ways > 0);
            Client.Wait(0.7f);
        }
    }

    // Back to where it began, when that is far.
    private void Steer(bool mayWander = false)
    {
        // The joystick steers relative to the camera, so the camera's view is flattened to the
        // ground first.
        var camera = WorldOverlay.Instance!.WorldCamera!.Entity;
        var ahead = Vector2.Normalize(new Vector2(camera.Forward.X, camera.Forward.Z));
        var home = new Vector2(_start.X - Me.Position().x, _start.Z - Me.Position().z);
        var (sin, cos) = MathF.SinCos(_dice.NextSingle() * MathF.Tau);
        // Both choices have length 1. Home is normalized only when it is longer than Ground, so
        // never from a zero vector.
        var way = home.Length() > Ground && !mayWander ? Vector2.Normalize(home) : new Vector2(sin, cos);
        // Splits the way into its parts to the right of the view and along it. Looking along (0,
        // 1), right is (1, 0), so a way of (1, 0) pushes the stick fully right.
        Client.Steer(Vector2.Dot(way, new Vector2(ahead.Y, -ahead.X)), Vector2.Dot(way, ahead));
    }

    private void Prepare()
    {
        Hero.Health = Hero.MaxHealth;
        Vitals.SendHealth(Hero);
        // At most one boar comes with each chore, at offsets from -6 to 5, as Next leaves out its
        // upper bound.
        if (Field.Zone.Creatures.Count(creature => creature.IsAlive) < 2)
            Field.Spawn(Boar, _dice.Next(-6, 6), _dice.Next(-6, 6));
    }

    /// <summary>
    /// The server's creature behind the client's target. Callers wait for a target above 0 first.
    /// </summary>
    private Creature Prey() => (Creature)Field.Zone.Find((uint)Me.m_iIDTarget)!;

    private void Fight()
    {
        Client.Steer(0, 0);
        Client.Tap("btn_sonraki_hedef");
        Client.Until(() => Me.m_iIDTarget > 0);
        var prey = Prey();
        // Read before the attack is tapped, from the server's creature, so only a blow the server
        // has counted ends the wait.
        var health = prey.Health;
        Client.Tap("btn_saldir");
        Client.Until(() => prey.Health < health);
    }

    private void Cast()
    {
        Client.Steer(0, 0);
        Client.Tap("btn_sonraki_hedef");
        Client.Until(() => Me.m_iIDTarget > 0);
        var prey = Prey();
        var (health, tries) = (prey.Health, 0);
        Client.Tap("btn_saldir"); // which walks there
        Client.Until(() => prey.Health < health);
        // Taken anew after the first blow, which shows that the hero has come within reach; the
        // skill is then tapped up to 20 times, a second apart.
        health = prey.Health;
        while (prey.IsAlive && prey.Health == health)
        {
            Assert.True(tries++ < 20, "The skill never hits.");
            Client.Tap(Thumbs.Part("0"));
            Client.Wait(1);
        }
    }

    private void Drink()
    {
        Steer();
        Client.Wait(3); // the last one still works
        var broth = Field.CountOf(BagPlay.Broth).Kept;
        Client.Tap(Thumbs.Part("2"));
        // Both counts in the pair have to drop by exactly one.
        Client.Until(() => Field.CountOf(BagPlay.Broth) == (broth - 1, broth - 1));
    }

    private void UseCard()
    {
        Steer();
        Client.Tap("btn_06");
        Client.Wait(0.4f);
        Client.Click(InBag(BagPlay.Broth));
        Client.Wait(0.2f);
        Client.Picture("two-thumbs/card");
        // Remembered because older toasts may still be up; only a higher count shows that this tap
        // brought one.
        var toasts = ((UiHost)UiHostLink.Current!).Toasts.Count;
        Client.Tap("btn_kusan");
        Client.Step(2);
        // The broth has been in place 2 of the ring from the start, which the line, counting from
        // one, calls slot 3.
        Assert.Contains(Client.InfoLines.TakeLast(5), line => line.EndsWith("is already on the skill ring (page 1, slot 3).", StringComparison.Ordinal));
        Assert.True(((UiHost)UiHostLink.Current!).Toasts.Count > toasts, "The bag hides the line.");
        Client.Tap("btn_close");
    }

    private void MoveInBag()
    {
        Steer();
        Client.Tap("btn_06");
        Client.Wait(0.4f);
        var bag = Main.m_pUIInventory;
        var from = Array.FindIndex(bag.Bag, item => item?.GetItemID() == BagPlay.Broth);
        // Passes over up to nine empty slots and takes the next: a 3 gives the fourth empty one.
        // With too few empty slots First throws.
        var to = Enumerable.Range(0, Bags.Slots).Where(slot => bag.BagSlot(slot) == null).Skip(_dice.Next(10)).First();
        Client.Drag(bag.BagCell(from)!, bag.BagCell(to)!);
        // Waits for the server to have the broth in its new slot and for the client's bag to
        // settle, so the bag is not closed in mid-move.
        Client.Until(() => Bags.At(Hero.Character, to)?.Number == BagPlay.Broth && !bag.IsUnsettled);
        Client.Tap("btn_close");
    }

    private void ChangeSetting()
    {
        Steer();
        Assert.True(Main.MobilPencere25("opt"));
        Client.Wait(0.5f);
        Client.Tap("btn_kat_grafik1");
        Client.Wait(0.2f);
        var steppers = new List<UiKademeli>();
        Client.Shown("btn_kaydet").Up<UiWindow>()!.Entity.All(steppers);
        // Only a value above 0 can be lowered. It is raised again before saving, so the next round
        // finds the settings as they were.
        var stepper = steppers.Find(one => one.Deger > 0)!;
        var value = stepper.Deger;
        Client.Tap(stepper.Entity.Child("eksi")!);
        Client.Step(2);
        Client.Picture("two-thumbs/settings");
        Assert.True(stepper.Deger < value);
        Client.Tap(stepper.Entity.Child("arti")!);
        Client.Step(2);
        Assert.Equal(value, stepper.Deger);
        Client.Tap("btn_kaydet");
        Client.Strike(Key.Escape);
    }

    private void Talk()
    {
        Steer();
        // The count differs each time, so a line from an earlier round cannot satisfy the wait
        // below.
        var words = $"Dry feet, {_done.Count} times";
        Client.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("edit0")!);
        Client.Type(words);
        Client.Picture("two-thumbs/chat");
        Client.Tap("btn_gonder");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains(words)));
    }

    private void FillRing()
    {
        Steer();
        Client.Tap("btn_04");
        Client.Wait(0.6f);
        Client.Picture("two-thumbs/skills");
        // Place 5 lies beyond the three filled at the start, so those that Cast and Drink tap stay
        // as they are.
        Client.Drag(InTree(Sprint), Slot(5));
        Client.Step(2);
        Assert.Equal(Sprint, Bar.OfflineSkillAt(0, 5));
        Client.Tap("btn_close");
    }

    private void LookAtMap()
    {
        Steer();
        MobilRefKomut.Pencere(Main, "map");
        Client.Wait(0.5f);
        Client.Picture("two-thumbs/map");
        Client.Strike(Key.Escape);
    }

    private void OpenMenu()
    {
        Steer();
        Client.Tap("btn_menu");
        Client.Wait(0.6f);
        Client.Picture("two-thumbs/menu");
        // The same button closes the menu; one of its rows, now gone, stands for all of them.
        Client.Tap("btn_menu");
        Client.Wait(0.2f);
        Assert.False(Client.Shows("btn_m_klan"));
    }

    private void TurnCamera()
    {
        Steer();
        var yaw = CGameProcedure.s_pEng!.m_fRotYawVPGod;
        var (x, y) = Client.PointOn(null);
        Client.Drag(x, y, x + 100, y);
        Assert.NotEqual(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod);
    }

    private void TakeLoot()
    {
        Client.Steer(0, 0);
        var prey = Field.Spawn(Boar, 2, 1);
        var money = Me.m_InfoExt.iGold;
        // Damage equal to its whole health kills the boar at once, and the loot is then dropped by
        // hand, so its number is known.
        Field.World.Fights.Damage(Hero, prey, prey.Health);
        var bundle = Field.World.Loot.Drop(prey, Hero, [(Bags.Money, 90), (BagPlay.Claw, 1)]);
        // The client must have tied this bundle to the corpse before there is a chest to tap.
        Client.Until(() => CGameBase.s_pOPMgr!.CorpseGetByID((int)prey.Id)?.m_iDroppedItemID == bundle);
        Client.Wait(0.7f);
        // Any of the four chest buttons may be the one in use; First throws if none is shown.
        Client.Tap(Enumerable.Range(0, 4).Select(chest => $"sandik_topla_{chest}").First(Client.Shows));
        Client.Until(() => Field.Main.m_pUIDroppedItemDlg.m_bVisible); // whoever walks on leaves it
        Client.Tap("btn_topla");
        Client.Until(() => !Field.Main.m_pUIDroppedItemDlg.m_bVisible && Me.m_InfoExt.iGold > money); // it may be another one's
    }

    private void ReadEffect()
    {
        // An effect from an earlier round may still run; one is added only when there is no icon
        // to tap.
        if (Main.m_pUIStateBarAndMiniMap.MobilBufSayisi25() == 0)
            Main.m_pUIStateBarAndMiniMap.AddMagic(Row(Sprint), 60);
        Steer();
        Assert.True(PortBridge.Current!.TryGetNode(Main.m_pUIStateBarAndMiniMap.MobilBufSimge25(0)!, out var icon));
        Client.Tap(icon);
        Client.Wait(0.3f);
        Client.Picture("two-thumbs/effect");
        Assert.True(UiHost.Instance!.NativeSet!.Find("re_hpbar")!.Entity.Parent!.Child("mobil_buf_kart")!.Active);
    }

    private void LookAtSelf()
    {
        Steer();
        Client.Tap("btn_05");
        Client.Wait(0.6f);
        Client.Picture("two-thumbs/character");
        Client.Tap("btn_close");
    }
}
