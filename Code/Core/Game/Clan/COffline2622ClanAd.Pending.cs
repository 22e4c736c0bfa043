/*
 * Declares the hooks and the record shapes of the clan recruitment board. Board, Applicants and
 * Result keep nothing of what they are given and show nothing. ResetHooks sets the hooks back to
 * null, so whoever uses them must set them again afterwards.
 */
namespace Velquor.Core;

public static partial class COffline2622ClanAd
{
    public static Action? HostBoard, HostDelete, HostWithdraw, HostApplicants;

    public static Action<string?>? HostPost, HostRemove;

    public static Action<ushort>? HostApply;

    public sealed record Ad(ushort Clan, string Name, string Text, uint Left, int Applicants);

    public sealed record Applicant(string Name, int Level, int Class, uint Left);

    public static void Board(List<Ad> ads, ushort applied, string appliedName)
    {
    }

    public static void Applicants(List<Applicant> applicants)
    {
    }

    public static void Result(byte operation, bool ok)
    {
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostBoard = null;
        HostDelete = null;
        HostWithdraw = null;
        HostApplicants = null;
        HostPost = null;
        HostRemove = null;
        HostApply = null;
    }
}
