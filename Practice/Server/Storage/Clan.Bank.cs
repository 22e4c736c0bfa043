/*
 * Gives a clan its bank, a vault that starts out empty.
 */
namespace Velquor.Practice.Server;

internal sealed partial class Clan
{
    public Vault Bank { get; init; } = new();
}
