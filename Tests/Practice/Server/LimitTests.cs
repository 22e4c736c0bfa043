using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Of what there may be so many, the last one still goes through and the next one does not. What is over and done with does not count.</summary>
public sealed class LimitTests : RequestTest
{
    [Fact]
    public void The_last_that_is_allowed_is_taken_and_the_next_is_not()
    {
        var (osric, store, pieces) = (World.Players.Accounts.Find("Bob")!.Characters[0]!, World.Store.Of(Hero), AnvilPlan.Of(World.Realm).Fast.Limit);
        var neighbour = World.Players.InWorld.First(player => player.IsResident).Character.Name;
        var puppet = Own.Puppet = new PuppetStall();
        World.Forge.Wins = _ => true;
        Limit[] limits =
        [
            new("hours of market time", 9, count => puppet.Seconds = count * 2 * 3600, () => Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.UseScroll))),
            new("open tickets", 4, count =>
            {
                Hero.Account.Tickets.Clear();
                Hero.Account.Tickets.AddRange(Enumerable.Range(0, count + 9).Select(number => new Ticket
                {
                    Number = (uint)number, Category = 0, Subject = "A boat", Message = "It is in the tree.", Opened = World.Date.AddHours(-1),
                    State = number < count ? TicketState.Answered : TicketState.Closed,
                }));
            }, () => Send(Extension.OfMobile(CMobil25.SYS_DESTEK, 3).U8(4).Text16("A boat").Text16("It is in the tree."))),
            new("trusted devices", 4, count =>
            {
                Hero.Device = "mine";
                Hero.Account.Devices.Clear();
                Hero.Account.Devices.AddRange(Enumerable.Range(0, count).Select(id => new TrustedDevice((uint)id, "Old", $"{id}", World.Date)));
            }, () => Send(Extension.OfMobile(CMobil25.SYS_CIHAZ, 2).Text16("New"))),
            new("friends", 23, count =>
            {
                Own.Friends.Clear();
                Own.Friends.AddRange(Enumerable.Range(0, count).Select(number => $"Friend{number}"));
            }, () => Send(PacketWriter.Of(WIZ_FRIEND_PROCESS).U8(Friends.Add).Text16(neighbour))),
            new("unread letters", 19, count =>
            {
                osric.Letters.Clear();
                osric.Letters.AddRange(Enumerable.Range(0, count + 9).Select(number => new Letter("Tilda", "Eels", "Come.", World.Date) { Id = (uint)number, IsRead = number >= count }));
            }, () => Send(PacketWriter.Of(WIZ_SHOPPING_MALL).U8(Post.Family).U8(6).Text8("Osric").Text8("Eels").U8(1).Text8("Come."))),
            new("things left with the rental", 2, count =>
            {
                Own.Rentals.Clear();
                Own.Rentals.AddRange(Enumerable.Range(0, count).Select(_ => new RentalOffer { Item = World.Bags.Make(Axe), Fee = 5, Hours = 6 }));
            }, () => SendBefore(NpcRole.Lender, PacketWriter.Of(WIZ_RENTAL).U8(Rentals.Family).U8(RENTAL_REGISTER).U8(0).U32(Sword).U32(5).U8(6))),
        ];
        Assert.Multiple([.. limits.Select(limit => (Action)(() => Check(limit)))]);

        // Those that ask for all at once
        Assert.Multiple(
            () => CheckRequest("pieces of gear in one run", pieces, static () => { }, count => SendBefore(NpcRole.Forgemaster, Enumerable.Range(0, count)
                .Aggregate(Extension.OfMobile(CMobil25.SYS_HIZLI, 2).U8((byte)count), static (run, slot) => run.U8((byte)slot).U32(Sword)))),
            () => CheckRequest("lines of a basket", 7, Own.Items.Clear, count => Send(Enumerable.Range(0, count)
                .Aggregate(Extension.Of(Extension.Store).U8(PowerUpStore.Basket).U8((byte)count), static (basket, _) => basket.U32(401).U8(1)))));

        void Check(Limit limit)
        {
            Assert.True(Changes(() => limit.Have(limit.LastFree), limit.Ask), $"The last of the {limit.Name} is refused.");
            Assert.False(Changes(() => limit.Have(limit.LastFree + 1), limit.Ask), $"There are too many {limit.Name}.");
        }

        void CheckRequest(string name, int most, Action prepare, Action<int> ask)
        {
            Assert.True(Changes(prepare, () => ask(most)), $"As many {name} as allowed are refused.");
            Assert.False(Changes(prepare, () => ask(most + 1)), $"There are too many {name}.");
        }

        bool Changes(Action prepare, Action ask)
        {
            Own.Items.Clear();
            for (var slot = 0; slot <= pieces; slot++)
                Put(slot, new Prize(Sword));
            Put(20, new Prize(PuppetStalls.Scroll));
            Put(21, new Prize(Rentals.Voucher));
            Own.Money = store.Tc = 1_000_000;
            prepare();
            World.Sheet.Refresh(Hero);
            var before = Kept();
            ask();
            return !before.SequenceEqual(Kept());
        }
    }

    /// <summary>Something of which there may be so many.</summary>
    /// <param name="LastFree">How many there are when just one more is allowed.</param>
    /// <param name="Have">Makes it so many.</param>
    /// <param name="Ask">Asks for one more.</param>
    private sealed record Limit(string Name, int LastFree, Action<int> Have, Action Ask);
}
