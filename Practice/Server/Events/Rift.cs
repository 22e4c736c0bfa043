/*
 * Lets one party at a time fight through stages of monsters for vouchers. The event's offer only
 * shows the guide and tells what is missing; the way in is TakeSignUp, which checks the party,
 * takes the vouchers and opens the zone. Begin makes the Waves and calls the first stage, and
 * GoOn, which hears of deaths, calls each further one until the last has fallen. _stages and
 * _isCleared belong to the current run and are set anew by Begin.
 */
namespace Velquor.Practice.Server;

/// <summary>The full-moon rift, which a party enters together. Each of its stages begins when the monsters of the one before have fallen.</summary>
[JoinsWorld]
internal sealed class Rift : ZoneEvent
{
    public const uint Voucher = 379_217_000;

    private const byte SignUp = 58;
    private const byte StageBegins = 60, GuideFlag = 57, Elsewhere = 2, Busy = 3, MemberIsDead = 4, NoParty = 5, OtherParty = 6, NoVoucher = 7;
    private const int Lasts = 300, SecondsToLoot = 20;

    private readonly GameWorld _world;
    /// <summary>
    /// Null until the first run begins, which is why GoOn asks with care and Standing may only be
    /// used after Begin.
    /// </summary>
    private Waves? _stages;
    private bool _isCleared;

    public Rift(GameWorld world) : base(world, "rift", 89, Lasts)
    {
        _world = world;
        world.Fights.Died += GoOn;
        world.Events.Offer(Name, "the full-moon rift, as its guide shows it / Dolunay Yarığı, rehberinin gösterdiği gibi", visitor =>
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(GuideFlag));
            TellWhatIsMissing(visitor);
        }, heraldsRow: 3845);
    }

    [Answers(Packets.WIZ_EVENT, SignUp, Stage.Playing)]
    public void TakeSignUp(Visitor visitor, Packet packet)
    {
        var party = _world.Parties.Of(visitor);
        // The first obstacle that holds is the answer, 0 when there is none. The party itself must
        // come first, since all later tests read its members. Vouchers come last, so a party that
        // lacks them while another is inside hears Busy.
        var obstacle = party == null || party.Leader != visitor ? NoParty
            : !party.IsForRift ? OtherParty
            : party.Members.Exists(member => !member.IsAlive) ? MemberIsDead
            : party.Members.Exists(IsElsewhere) ? Elsewhere
            : IsOn ? Busy
            : party.Members.Exists(Lacks) ? NoVoucher : (byte)0;
        if (obstacle != 0)
        {
            // Sent with whatever obstacle was found, so the leader hears of missing vouchers even
            // when the answer names something else.
            TellWhatIsMissing(visitor);
            if (obstacle == Busy)
                Chat.Tell(visitor, $"Another party has the rift. It is free in {MinutesLeft} min at the latest. / Yarıkta başka bir parti var. En geç {MinutesLeft} dk sonra boşalır.");
            visitor.Send(Event(SignUp).U8(obstacle));
            return;
        }
        // All have passed Lacks by now, so each player has a voucher to give. Residents pay
        // nothing.
        foreach (var player in party!.Members.Where(other => !other.IsResident))
            _world.Bags.Take(player, Voucher);
        Open(party.Members);
    }

    protected override string Task =>
        "Fell all monsters of a stage, and the next begins. Clear the last within five minutes, and each of you gets a chest. / Bir aşamanın bütün canavarlarını devirince sonraki başlar. Sonuncuyu beş dakika içinde bitirin, her birinize bir sandık.";

    protected override string Farewell(Visitor visitor) => "The rift has closed. / Yarık kapandı.";

    private PacketWriter Standing => Event(StageBegins).U8((byte)_stages!.Count).U8((byte)_stages.Number);

    protected override void Begin()
    {
        (_stages, _isCleared) = (new Waves(_world, Zone, Level), false);
        // The first stage has to be called here, for Summon brings nobody in.
        _stages.CallNext();
    }

    // They come stage by stage.
    protected override void Summon(CreaturePlace place)
    {
    }

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(Standing);
        visitor.Send(Clock);
    }

    /// <summary>
    /// The party wins or loses together, so the visitor makes no difference.
    /// </summary>
    protected override bool? HasWon(Visitor visitor) => _isCleared;

    // Who is still on his way to the village would pay and stay behind.
    private bool IsElsewhere(Visitor member) => member.Zone != _world.Zones[0] || (!member.IsResident && member.Stage != Stage.Playing);

    // Residents go wherever a player leads them.
    private static bool Lacks(Visitor member) => !member.IsResident && Bags.CountOf(member.Character, Voucher) == 0;

    // All at once: a refusal names only the first obstacle, and grocers are far from the herald.
    private void TellWhatIsMissing(Visitor visitor)
    {
        var party = _world.Parties.Of(visitor);
        // Without a party only the visitor himself is looked at.
        var poor = string.Join(", ", (party?.Members ?? [visitor]).Where(Lacks).Select(member => member.Character.Name));
        if (poor.Length > 0)
            Chat.Tell(visitor, $"Full Moon Rift Vouchers are needed for: {poor}. Grocers sell them. / Dolunay Yarığı Kuponu gerekenler: {poor}. Bakkallar satar.");
        if (party == null)
            Chat.Tell(visitor, "The rift takes a party that was made for it: tick the box first, then invite. / Yarığa onun için kurulan parti girer: önce kutuyu işaretle, sonra davet et.");
        else if (!party.IsForRift)
            Chat.Tell(visitor, "Your party was not made for the rift. Leave it, tick the box, then invite again. / Partin yarık için kurulmadı. Ayrıl, kutuyu işaretle, sonra yeniden davet et.");
    }

    private void GoOn(Fighter fallen, Fighter killer)
    {
        // Deaths from elsewhere come here too. Only one with which the current stage ends goes
        // further.
        if (!IsOn || _stages?.EndsWith(fallen) != true)
            return;
        // Asked before CallNext, while the stage that has just fallen is still the current one.
        _isCleared = _stages.IsLast;
        if (_isCleared)
        {
            Zone.Players.ForEach(player => Chat.Tell(player, $"The rift is cleared. It closes in {SecondsToLoot} seconds. / Yarık temizlendi. {SecondsToLoot} saniye sonra kapanıyor."));
            EndIn(SecondsToLoot);
            return;
        }
        // Comes before the message, which reads the number of the stage from _stages.
        _stages.CallNext();
        Zone.Tell(Standing);
    }
}
