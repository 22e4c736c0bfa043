using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>What comes again and again at the practice server: the next time nothing of the last one is in a player's way.</summary>
public sealed class NextTimeTests : RequestTest
{
    private const string Vip = "2718";

    [Fact]
    public void What_went_well_once_goes_well_again()
    {
        Hero.Account.VipStorage.Password = PasswordHash.Of(Vip);
        (string Name, Func<bool> Do)[] matters =
        [
            ("an election", Elect),
            ("the right code after four wrong ones", EnterSealCode),
            ("the right password after four wrong ones", EnterPassword),
            ("a ticket for the next draw", DrawLots),
            ("the reward of the next day", TakeReward),
            ("a chat room of the same name", OpenRoom),
        ];
        foreach (var (name, act) in matters)
        {
            for (var time = 1; time <= 3; time++)
                Assert.True(act(), $"{name} fails the time number {time}");
        }
    }

    private bool Elect()
    {
        const int result = 3;
        var (kingdoms, kingdom) = (World.Kingdoms, World.Kingdoms.Of(Hero));
        kingdoms.MoveOn(kingdom);
        var nominated = Ask(KingCode.Of(KingCode.Election, KingCode.Nominate).Text8(Own.Name));
        kingdoms.MoveOn(kingdom);
        var voted = Ask(KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Vote).Text8(Own.Name));
        kingdoms.MoveOn(kingdom);
        return nominated[result] == KingCode.Done && voted[result + 1] == KingCode.Done;
    }

    private bool EnterSealCode()
    {
        const byte status = 1, verify = 2;
        Send(Extension.OfMobile(CMobil25.SYS_MUHUR, status));
        return AfterFourWrong("00000000", World.Realm.Info.SealCode, code => Ask(Extension.OfMobile(CMobil25.SYS_MUHUR, verify).Text16(code))[4] == MobileResult.Done);
    }

    private bool EnterPassword() =>
        AfterFourWrong("0000", Vip, password => Ask(PacketWriter.Of(WIZ_VIPWAREHOUSE).U8(11).Text8(password))[1] == WAREHOUSE_OPEN);

    private static bool AfterFourWrong(string wrong, string right, Func<string, bool> enter)
    {
        for (var tries = 0; tries < 4; tries++)
            Assert.False(enter(wrong));
        return enter(right);
    }

    private bool DrawLots()
    {
        const byte join = 3, bought = 1;
        Own.Money = 300;
        var answer = Ask(Extension.Of(Extension.Lottery).U8(join));
        World.Lottery.Draw();
        return answer[3] == bought && Own.LotteryTickets == 0;
    }

    private bool TakeReward()
    {
        const byte claim = 1;
        World.Attendance.IsOpen = true;
        Clock.Now += TimeSpan.FromDays(1);
        Own.Items.Clear();
        var reward = JsonFile.Read<AttendancePlan>(Path.Combine(World.Realm.Folder, "attendance.json")).Days[Own.DaysAttended.Count];
        Send(Extension.Of(Extension.Attendance).U8(claim).U32(reward));
        return Bags.CountOf(Own, reward) == 1;
    }

    private bool OpenRoom()
    {
        const byte rooms = 11, create = 5, leave = 7, created = 1;
        var answer = Ask(PacketWriter.Of(WIZ_NATION_CHAT).U8(rooms).U8(create).Text16("Eels").U8(0).I32(2));
        Send(PacketWriter.Of(WIZ_NATION_CHAT).U8(rooms).U8(leave).U32(BitConverter.ToUInt16(answer, 4)));
        return answer[3] == created;
    }
}
