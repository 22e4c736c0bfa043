/*
 * Checks the rules of the server through bare packets, without a client window. Each test starts
 * with the account Ada, which has Tilda in slot 0 and Osric in slot 1. Rings are laid straight
 * into the server's data, and the tests then ask to delete a character, change the nation or seal
 * something. The clock moves only when a test moves it, so a lock can be watched from both sides.
 * Deletes logs in anew, so whoever is in the world has to Leave first.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Nobody who is sealed in a ring gets lost with it, and a seal code cannot be guessed.</summary>
public sealed class SealRuleTests : IDisposable
{
    private const string WrongCode = "00000000";

    private readonly StoppedClock _clock = new();
    private readonly ServerHost _server;
    private readonly Player _player;

    public SealRuleTests()
    {
        _server = new ServerHost(clock: _clock, isLively: true);
        _player = new Player(_server);
        _player.Prepare("Ada", "Tilda");
        Assert.Equal(0, _player.Create("Osric", slot: 1));
    }

    private GameWorld World => _server.World;

    private Account Account => World.Players.Accounts.Find("Ada")!;

    private Character Osric => Account.Characters[1]!;

    private Visitor Tilda => World.Players.Named("Tilda")!;

    private string Code => World.Realm.Info.SealCode;

    /// <summary>
    /// Each use makes a new ring with a label only; nobody is sealed behind it. The rules must go
    /// by the ring itself.
    /// </summary>
    private Item Ring => World.Bags.Make(CharacterSeals.Ring) with { Ring = new RingLabel(7, "Wenna", 1, 7, 12) };

    public void Dispose()
    {
        _player.Dispose();
        _server.Dispose();
    }

    [Theory]
    [InlineData("bag")]
    [InlineData("system inventory")]
    [InlineData("letter")]
    [InlineData("puppet stall")]
    public void Whoever_has_somebody_in_a_ring_is_neither_deleted_nor_goes_to_the_other_nation(string place)
    {
        var puppet = new Character { Name = "Osric", Race = 12, Class = 201, Face = 1, Hair = 0 };
        Osric.Puppet = new PuppetStall { Puppet = puppet };
        var letter = new Letter("Ada", "Yours", "Here.", World.Date);
        Osric.Letters.Add(letter);
        Keep(Ring);
        Assert.False(Deletes("Osric", Code));

        _player.Enter("Ada", "Tilda");
        // Tilda has what a transfer takes, so Osric's ring is the one thing left to prevent it.
        // The whole account is looked at, not just the character who asks.
        World.Bags.Give(Tilda, NationTransfers.TransferItem);
        Assert.Equal(0, AskForTransfer());
        Keep(null);
        Assert.NotEqual(0, AskForTransfer());
        Leave();
        Assert.True(Deletes("Osric", Code));

        void Keep(Item? ring)
        {
            letter.Item = place == "letter" ? ring : null;
            if (place == "letter")
                return;
            var items = place switch { "bag" => Osric.Items, "system inventory" => Osric.Deliveries, _ => puppet.Items };
            if (ring != null)
                items[ItemSlot.Bag + 5] = ring;
            else
                items.Remove(ItemSlot.Bag + 5);
        }
    }

    [Fact]
    public void The_last_character_stays_while_a_ring_lies_in_the_warehouse()
    {
        Account.Warehouse.Items[3] = Ring; // another nation could be chosen, in which it would not open
        // Osric may go because Tilda remains. She is then the last one, and the ring in the
        // warehouse holds her.
        Assert.True(Deletes("Osric", Code));
        Assert.False(Deletes("Tilda", Code, slot: 0));
        Account.Warehouse.Items.Clear();
        Assert.True(Deletes("Tilda", Code, slot: 0));
    }

    [Fact]
    public void Wrong_codes_count_together_wherever_they_are_entered()
    {
        _player.Enter("Ada", "Tilda");
        var items = Tilda.Character.Items;
        (items[ItemSlot.Bag], items[ItemSlot.Bag + 1]) = (World.Bags.Make(BagPlay.Axe), World.Bags.Make(CharacterSeals.Scroll));
        // Enough for all three calls of SealAxe, so that none can fail for want of money.
        Tilda.Character.Money = 3 * ItemSeals.Fee;
        _player.Send(Extension.OfMobile(12, 1));
        _player.Send(Extension.OfMobile(12, 2).Text16(WrongCode));
        SealAxe(WrongCode);
        Ask(CharacterSeals.Answer(CharacterSeals.Seal).U32(0).U8(1).U32(CharacterSeals.Scroll).Text16("Osric").Text16(WrongCode));
        Leave();
        Assert.False(Deletes("Osric", WrongCode));
        Assert.False(Deletes("Osric", WrongCode));
        // Five wrong codes have been entered by now: one by phone, one for the axe, one for the
        // scroll and two for deletion. The sixth try is refused although its code is right.
        Assert.False(Deletes("Osric", Code));

        _player.Enter("Ada", "Tilda");
        SealAxe(Code);
        Assert.Equal(ItemFlag.None, items[ItemSlot.Bag].Flag);
        _clock.Now += TimeSpan.FromMinutes(5);
        SealAxe(Code);
        Assert.Equal(ItemFlag.Sealed, items[ItemSlot.Bag].Flag);

        void SealAxe(string code) => Ask(Forge.Answer(ItemSeals.Request).U8(1).U32(0).U32(BagPlay.Axe).U8(0).Text16(code));
    }

    /// <summary>
    /// Waits for the answer, which starts with the same byte as the request, so that the caller can
    /// look at the server's state right away.
    /// </summary>
    private void Ask(PacketWriter request)
    {
        _player.Send(request);
        _player.SkipTo(request.Written[0]);
    }

    private bool Deletes(string name, string code, byte slot = 1)
    {
        _player.LogIn("Ada");
        return _player.Ask(PacketWriter.Of(Packets.WIZ_DEL_CHAR).U8(slot).Text16(name).Text16(code)).read_byte() == 1;
    }

    private int AskForTransfer()
    {
        _player.Send(PacketWriter.Of(Packets.WIZ_NATION_TRANSFER).U8(2).U8(2).U8(0));
        var answer = _player.NextOf(Packets.WIZ_NATION_TRANSFER);
        answer.read_byte();
        // The first byte is skipped; the second is the outcome, which is 0 while a ring is in the
        // way.
        return answer.read_byte();
    }

    private void Leave()
    {
        _player.Link.Dispose();
        _player.Connect(_server.GamePort);
        // The server notices the lost connection in its own time, and what follows must not meet
        // Tilda still in the world.
        _player.Until(() => World.Players.Named("Tilda") == null);
    }
}
