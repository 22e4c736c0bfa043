/*
 * Answers false to each perk command, whatever its words are.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public bool PerkCommand25(string word, string[] words) => false;
}
