namespace Velquor.Practice.Server;

// What the mobile channel tells of a kingdom.
internal sealed partial class Kingdoms
{
    private const byte MapFeature = 15, State = 2, Granted = 0;

    private static byte StageOf(Kingdom kingdom) => kingdom.Stage switch
    {
        ElectionStage.Nominations => 1,
        ElectionStage.Voting => 3,
        _ => 0,
    };

    private static byte ImpeachmentOf(Kingdom kingdom) => kingdom.IsOnTrial ? KingCode.Judging
        : kingdom is { King.Length: > 0, Stage: ElectionStage.None } ? KingCode.Proposing : NoPhase;

    // An election has no date here: it goes on when somebody says so. And everybody may accuse a king.
    private PacketWriter Summary(Kingdom kingdom)
    {
        const int date = 6;
        return Extension.OfMobile(MapFeature, State).U8(Granted).Text16(kingdom.King).Text16("").U32(kingdom.Treasury).U8(0).U32(0)
            .U8(Now(kingdom.Bounty)).U8(Now(kingdom.Lesson))
            .U8(StageOf(kingdom)).Skip(date).U8(ImpeachmentOf(kingdom)).U8((byte)kingdom.Candidates.Count)
            .U8((byte)kingdom.Accusers.Count).U8(Needed).U8(1);
    }
}
