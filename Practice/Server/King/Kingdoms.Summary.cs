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

    // When the election goes on. While candidates are nominated, clients take a day off for the beginning of the vote.
    private static DateTimeOffset? DateOf(Kingdom kingdom) =>
        (kingdom.Stage == ElectionStage.Nominations ? kingdom.GoesOnAt?.AddDays(1) : kingdom.GoesOnAt)?.ToLocalTime();

    // Everybody may accuse a king.
    private PacketWriter Summary(Kingdom kingdom)
    {
        var summary = Extension.OfMobile(MapFeature, State).U8(Granted).Text16(kingdom.King).Text16("").U32(kingdom.Treasury).U8(kingdom.TaxRate).U32(0)
            .U8(Now(kingdom.Bounty)).U8(Now(kingdom.Lesson)).U8(StageOf(kingdom));
        const int noDate = 6;
        summary = DateOf(kingdom) is { } date
            ? summary.U16((ushort)date.Year).U8((byte)date.Month).U8((byte)date.Day).U8((byte)date.Hour).U8((byte)date.Minute)
            : summary.Skip(noDate);
        return summary.U8(ImpeachmentOf(kingdom)).U8((byte)kingdom.Candidates.Count).U8((byte)kingdom.Accusers.Count).U8(Needed).U8(1);
    }
}
