namespace Velquor.Core;

public partial class CGameProcMain
{
    private const uint AnvilFailureEffect = 10100, AnvilSuccessEffect = 10101;
    private const uint EffectBeforeThreeResults = 30300;

    /// <summary>Shows on an NPC how the event of an object has ended.</summary>
    public void NpcResultEffect25(int iType, int iResult, uint npc)
    {
        if (iType == ObjectEvents.Artifact && iResult is >= 1 and <= 3)
            NpcEffect25(npc, EffectBeforeThreeResults + (uint)iResult);
        else if (iType == ObjectEvents.Anvil)
            NpcEffect25(npc, iResult == 1 ? AnvilSuccessEffect : AnvilFailureEffect);
    }
}
