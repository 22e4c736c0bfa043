/*
 * Tells how far a nation's election is; MoveOn passes through it in this order.
 */
namespace Velquor.Practice.Server;

internal enum ElectionStage
{
    None,
    Nominations,
    Voting,
}
