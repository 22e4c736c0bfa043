/*
 * Sets up the clans that residents lead, and has residents react to what players' clans do.
 * FoundClans fills the store from the plans; AnswerClans subscribes to the events and must run
 * once, or each answer would come twice. A posted notice leads to ApplyTo, where a resident
 * applies; an application leads to InviteApplicant, where a resident chief invites. The answers
 * are the packets a client would send, handed to Later.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// The residents' own clans, and how they answer those of players.
internal sealed partial class ResidentCompany
{
    private const int DaysOfPremium = 3;

    /// <summary>Founds the clans of "clans.json" that the realm lacks, and renews their texts on the board and the premium of those that are accredited.</summary>
    public void FoundClans()
    {
        var store = _world.Clans.Store;
        foreach (var plan in JsonFile.Read<Clan[]>(Path.Combine(_world.Realm.Folder, "clans.json")))
        {
            // A clan that exists keeps its members and standing; the plan is used only where the
            // name is missing.
            if (store.Named(plan.Name) == null)
            {
                // The hours since a member was seen grow with the square of his place: the first
                // was here just now, the fourth (place 3) 9 hours ago.
                foreach (var (place, member) in plan.Members.Index())
                    (member.IsResident, member.LastSeen) = (true, (uint)_world.Date.AddHours(-place * place).ToUnixTimeSeconds());
                store.Add(plan);
            }
            // Looked up again because the name may belong to a clan of players; without a resident
            // as chief it is left alone.
            if (store.Named(plan.Name) is not { } clan || !clan.Members.Exists(member => member is { IsResident: true, Fame: ClanMember.Chief }))
                continue;
            _world.ClanBoard.Advertise(clan, clan.Notice);
            if (clan.Flag >= Clan.FirstAccreditedFlag)
                clan.PremiumUntil = _world.Date.AddDays(DaysOfPremium);
        }
    }

    private void AnswerClans()
    {
        _world.Clans.Invited += (guest, host) => Later(guest, ClanCode.Of(KNIGHTS_JOIN_REQ).U8(1).U32(host.Id).I16(host.Clan!.Id));
        _world.Alliances.Offered += chief => Later(chief, ClanCode.Of(ClanCode.AllyAsk).U8(1));
        _world.ClanBoard.Posted += ApplyTo;
        _world.ClanBoard.Applied += InviteApplicant;
        _world.Travel.Arrived += visitor =>
        {
            // The zones are compared here already, or InviteApplicant would repeat its line of
            // chat at each arrival elsewhere.
            if (_world.ClanBoard.AppliedTo(visitor) is { } clan && ChiefOf(clan) is { } chief && chief.Zone == visitor.Zone)
                InviteApplicant(visitor, clan);
        };
    }

    private void ApplyTo(Clan clan)
    {
        // The first clanless resident of the same nation applies; if there is none, the notice
        // stays unanswered.
        if (_world.Players.InWorld.FirstOrDefault(other => other is { IsResident: true, Clan: null } && other.Nation == clan.Nation) is { } applicant)
            Later(applicant, ClanBoard.Message(ClanBoard.Apply).I16(clan.Id));
    }

    private Visitor? ChiefOf(Clan clan) => _world.Clans.Present(clan).FirstOrDefault(member => member is { Fame: ClanMember.Chief, IsResident: true });

    private void InviteApplicant(Visitor applicant, Clan clan)
    {
        // A clan led by a player, or whose chief is not in the world, gets no answer from here.
        if (ChiefOf(clan) is not { } chief)
            return;
        if (chief.Zone == applicant.Zone)
            Later(chief, ClanCode.Of(KNIGHTS_JOIN).U32(applicant.Id));
        else
            Chat.Tell(applicant, $"{chief.Character.Name} leads that clan, and invites you when you meet. / O klanın lideri {chief.Character.Name}, karşılaşınca seni çağırır.");
    }
}
